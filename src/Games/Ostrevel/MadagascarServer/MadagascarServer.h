#pragma once
// A server full of sockets that are joined by cables. The player taps a socket next to the intruder, which moves there; then
// every guard takes one step, after the intruder if it is near. A meeting begins the level again. Solved when the intruder has
// reached the key of the last level. "Madagascar-ServerHeckPuzzle"
#include "Games/Mechanics/LevelRun.h"

namespace com::quarrow::ozc::madagascarserverhackpuzzle {

class ServerChase;

// A socket.
class ServerHackPathWidget : public Piece<ServerChase>, public PointerDownHandler {
public:
    std::vector<Ref<ServerHackPathWidget>> FIELD(m_PathWidgetList); // where a piece may step from here
    bool FIELD(IsDestination);

    bool IsNextTo(Ref<ServerHackPathWidget> node) const { return std::ranges::count(m_PathWidgetList, node) > 0; }

    bool IsEnemyOccupied = false; // an enemy stands here, or is on its way
    SHOWN(IsEnemyOccupied);

protected:
    void Created() override;

private:
    void OnPointerDown(PointerEvent&) override;
};

// The intruder, or a guard.
class ServerHackPiece : public Piece<ServerChase> {
public:
    Ref<ServerHackPathWidget> REQUIRED(m_StartPoint);

    virtual void SetData(); // puts it on its start
    void OnBackButtonClick() { mMove.Finish(); }
    Ref<ServerHackPathWidget> Node() const { return mNode; } // where it stands, or is moving to
    TweenTicket StepTo(Ref<ServerHackPathWidget> node);

private:
    Ref<ServerHackPathWidget> mNode;
    TweenTicket mMove;
};

class ServerHackPlayerManager : public ServerHackPiece {
public:
    void OnPathWidgetClicked(Ref<ServerHackPathWidget> node);
};

class ServerHackEnemyManager : public ServerHackPiece {
public:
    void SetData() override;
    virtual TweenTicket MoveTo(Ref<ServerHackPathWidget> node);
};

class ServerHackLevelManager : public Component {
public:
    Ref<ServerHackPlayerManager> REQUIRED(m_PlayerManager);
    std::vector<Ref<ServerHackEnemyManager>> FIELD(m_EnemyManagerList); // the enemies in the order in which they move
};

// All but the id, in which the twin in the Nimbrel collection differs.
class ServerChase : public Puzzle {
public:
    Ref<Object> REQUIRED(parentObject);                                            // the parent object of the level in play
    std::vector<Ref<ServerHackLevelManager>> REQUIRED(serverHackLevelManagerList); // templates
    Ref<Object> FIELD(_LevelFailedGO);
    Ref<SoundClip> FIELD(_playerMovingSound);
    Ref<SoundClip> FIELD(_enemyMovingSound);
    Ref<SoundClip> FIELD(_levelFailSound);
    Ref<SoundClip> FIELD(_levelCompleteSound);

    void OnAllLevelsCompleted() { Completed(); }
    void TryMove(Ref<ServerHackPathWidget> node);

protected:
    using Puzzle::Puzzle;

private:
    bool SetUp() override;
    void LayOut() override { mLevels.LayOut(); }
    void Opened() override { mNotice.Stop(); }
    void Solved() override { mLevels.StartOver(); }
    void Closed() override { mTap.Stop(); }
    void LoadNextLevel(int level);

    Routine Tap(Ref<ServerHackPathWidget> node);
    Routine PlayTurn(Ref<ServerHackPathWidget> node);
    Routine MoveEnemy();
    Ref<ServerHackPathWidget> NextNodeOf(const ServerHackEnemyManager& enemy) const;
    Ref<ServerHackPathWidget> CheckPlayerNearToEnemy(Ref<ServerHackPathWidget> enemyNode) const;
    static Ref<ServerHackPathWidget> GetUnOccupiedPos(const std::vector<Ref<ServerHackPathWidget>>& nodes);

    void GameOver(bool isPlayerWon);

    LevelRun mLevels;
    Ref<ServerHackLevelManager> mLevel; // the level in play
    RoutineTicket mTap, mNotice;
};

class ServerHackPuzzleManager : public ServerChase {
public:
    ServerHackPuzzleManager();
};

} // namespace com::quarrow::ozc::madagascarserverhackpuzzle
