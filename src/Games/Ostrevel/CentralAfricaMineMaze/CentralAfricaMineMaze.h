#pragma once
// A maze that the player walks through. The board shows what lies before him, with an arrow for each open way, and a map on which
// a marker turns and moves along. Solved at the checkpoint "60", where a lift waits.
// "CentralAfrica-DirectionalPuzzle"
#include "Chapter/Utilities/Swipe.h"
#include "Flow/Flowchart.h"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::ozc::centralafricadirectionalpuzzle {

class CentralAfricaGameManager;

// Its object is named by its number, lies on the map, and is active while the player is there. "Up" is the way ahead.
class CentralAfricaCheckPoint : public Component {
public:
    Ref<CentralAfricaCheckPoint> FIELD(upPoint);
    Ref<CentralAfricaCheckPoint> FIELD(downPoint);
    Ref<CentralAfricaCheckPoint> FIELD(leftPoint);
    Ref<CentralAfricaCheckPoint> FIELD(rightPoint);
    float FIELD(upAngleInMap); // where the marker turns for such a move
    float FIELD(downAngleInMap);
    float FIELD(rightAngleInMap);
    float FIELD(leftAngleInMap);
    std::string FIELD(bgName);
    std::vector<Ref<Object>> FIELD(arrows); // up, down, left, right
    bool FIELD(isUp, false);                // whether its arrow is shown
    bool FIELD(isDown, false);
    bool FIELD(isLeft, false);
    bool FIELD(isRight, false);
    bool FIELD(_IsDeadEnd, false);
    bool FIELD(_IsFrontWall, false);
    float FIELD(checkPointAngle, -1); // the marker's, at the first arrival; -1: not yet known

    struct Way {
        Ref<CentralAfricaCheckPoint> to;
        float angle;
    };
    Way WayTo(SwipeDirection direction) const;
    bool Is(std::string_view name) const { return Owner()->Name() == name; }

private:
    void Enabled() override;
};

class CentralAfricaArrowController : public Piece<CentralAfricaGameManager>, public PointerDownHandler {
public:
    Ref<SoundClip> FIELD(arrowTapSound);
    bool FIELD(_Up, false);
    bool FIELD(_Down, false);
    bool FIELD(_Left, false);
    bool FIELD(_Right, false);
    Ref<Flow::Flowchart> REQUIRED(flowchart); // its "is_directional_pzl_dialog_done" lets the arrows answer

private:
    void OnPointerDown(PointerEvent&) override;
    SwipeDirection Direction() const;
};

struct BgInfo {
    std::string FIELD(bgName);
    Ref<Object> FIELD(bgObject);
};

class CentralAfricaGameManager : public Puzzle {
public:
    std::vector<BgInfo> FIELD(_BgInfo);
    std::vector<Ref<CentralAfricaCheckPoint>> REQUIRED(checkPoints); // the first is the entrance
    Ref<Object> REQUIRED(player);                                    // the marker on the map
    Ref<Object> FIELD(finalDoorAndLift);
    Ref<Object> FIELD(arrowParent);
    Ref<Object> FIELD(frontWallObject);
    Ref<Object> FIELD(welcomeSignObject);         // stands at the entrance
    Ref<Flow::Flowchart> FIELD(deadendflowchart); // has a block "DeadEnd"

    CentralAfricaGameManager()
        : Puzzle({.id = "CentralAfrica-DirectionalPuzzle", .completion = cButtonsBackFirst, .hides = Buttons::Close}) {}

    Routine MovePlayer(SwipeDirection direction);

private:
    void Enabled() override;
    void BaseDisabled() override;
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void ShowSolved() override;

    void SetCheckPoint(Ref<CentralAfricaCheckPoint> checkPoint);
    void SettingWallAndBackground() const;

    Ref<CentralAfricaCheckPoint> mCurrentCheckPoint, mDestination;
};

} // namespace com::quarrow::ozc::centralafricadirectionalpuzzle
