#pragma once
#include "App/Base/Singleton.h"
#include "Chapter/Scene/TransformUtils.h"

#include <set>

namespace Quarrow::Common {

class IMiniGame;
class MiniGameRoot;
class MiniGameView;

// The host of a chapter's mini-games: opens one by its id, passes the HUD's requests on to it, tells the story of its completion
// and closes it. One is open at a time. docs/chapters.md lists what puzzles can count on.
class MiniGameHandler : public SceneSingleton<MiniGameHandler> {
public:
    enum class State {
        Idle,
        Opening,
        Open,       // also a completed board that stays open
        Completing, // solved, and waiting to close
        Closing,
    };

    bool FIELD(_UnloadMiniGameAssetWhenClosed, true); // if false, no MiniGameClosedHandler is called
    bool FIELD(_CenterToCamera, true);                // boards stand in the middle of the screen, and not at their _Target
    bool FIELD(_ScaleWithResolution, false);
    bool FIELD(_ScaleFor4by3Only, true);
    bool FIELD(m_CanSkipAgain, false);
    Vec2 FIELD(_ReferenceResolution, {1920, 1080});

    // Opens a mini-game, after it has closed any other board. The ticket runs until the new one has its full size. If the id is
    // unknown or already open, it ends at once.
    RoutineTicket LoadMiniGame(const std::string& gameId) { return Schedule(Open(gameId)); }
    // From now on, the blocks that handle its closing run even if the player leaves. Done for each board that has opened.
    void MakeClosingDue(const std::string& gameId) const;
    void ResetMiniGame();
    void SkipMiniGame();
    void OnShowPuzzleHint(bool isClosed);
    void OnCompleteGame(const std::string& gameid);
    void OnComplete_CloseAfterDelay(const std::string& gameid);
    void CloseMiniGame();

    State GetState() const { return mState; }
    Ref<MiniGameView> Board() const { return mBoard; }                       // the one that was opened last
    const std::string& GetCurrentGameID() const { return mCurrentMinigame; } // empty when none is open
    bool IsOfAnotherBoard(const std::string& gameid) const { return gameid != mCurrentMinigame && mBoards.contains(gameid); }
    Ref<IMiniGame> GameInPlay() const; // null unless the board is open
    bool IsMinigameInTransition() const { return mState == State::Opening || mState == State::Closing; }
    bool GetMinigameTransitionState() const { return IsMinigameInTransition(); }

private:
    void Enabled() override;
    void Enter(State state);
    void CoverView();

    Routine Open(std::string gameId);
    void LoadingMinigame();
    Routine OpenBoard(std::string gameId);
    void StartedMiniGame();
    Ref<MiniGameView> FindBoard(const std::string& gameId) const;
    void SwitchOn(bool isFirstTime);
    Placement AnchorPlace() const;
    Placement TargetPlace() const;
    float FinalScale() const;

    bool TakeCompletion(const std::string& gameid);
    Routine CloseAfter(float seconds);
    Routine GiveCloseButtonBack();
    Routine Close();

    State mState = State::Idle;
    std::string mCurrentMinigame;
    Ref<MiniGameView> mBoard, mLastSkipped;
    Ref<MiniGameRoot> mRoot;                                       // that of the view in which the board was opened
    std::map<std::string, std::vector<Ref<MiniGameView>>> mBoards; // all that have been opened. Views may have copies of one
    std::set<std::string> mCompleted;                              // the ids that the story has been told of
    RoutineTicket mPendingClose;
};

} // namespace Quarrow::Common
