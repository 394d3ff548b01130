#pragma once
// An arrow in a maze of pipes. Two buttons turn it by a quarter; one moves it on to the next checkpoint that it faces, and one
// back to the checkpoint that it left last. Solved when it comes to the checkpoint "36", where a cufflink lies.
// "ElSalvador-Pipe1puzzle"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::ozc::elsalvadorpuzzle {

class ElSalvadorPuzzleManager;
class ElSalvadorCheckPoint;

struct UpcomingCheckPoint {
    Ref<ElSalvadorCheckPoint> FIELD(_CheckPoint);
    float FIELD(_CheckpointAngle); // where it lies: 0 right, 90 up, 180 left, -90 down
};

class ElSalvadorCheckPoint : public Component {
public:
    std::vector<UpcomingCheckPoint> FIELD(_UpcomingCheckPoints);
};

class ElSalvadorPlayerArrow : public Piece<ElSalvadorPuzzleManager> {
public:
    Ref<ElSalvadorCheckPoint> REQUIRED(currentCheckPoint); // the three checkpoints as they are at the start
    Ref<ElSalvadorCheckPoint> FIELD(frontCheckPoint);      // if none is set, the way ahead is closed
    Ref<ElSalvadorCheckPoint> FIELD(backCheckPoint);
    std::vector<Ref<Object>> FIELD(finalpathPoints); // the solution, from the start on
    Ref<SoundClip> FIELD(arrowMovingSound);

    void RotatePlayerArrow(int degrees);
    void MovePlayerArrow(bool forward);
    void StandAtStart();
    void SetInitState();  // back to the start, through all checkpoints that it has visited
    void SetFinalState(); // runs through the solution, and stays there
    bool IsResetting() const { return mRewind.IsRunning(); }

private:
    void Created() override;
    Routine Turn(int degrees);
    Routine MoveForward();
    Routine MoveBack();
    Routine Rewind();
    Routine TravelSolution();
    TweenTicket GoTo(const Object& point, float seconds);
    void Arrive();
    void CalculateFrontCheckPoint();

    struct Place {
        Ref<ElSalvadorCheckPoint> current, front, back;
        Vec2 place;
        float angle;
    } mBegin;
    int mCorrectedAngle = 90, mBackAngle = 0;              // angles as checkpoints count them
    std::vector<Ref<ElSalvadorCheckPoint>> mVisitedPoints; // in the order of the first visits
    RoutineTicket mRewind;
    Puzzle::Lock mTravels;
};

class ElSalvadorArrowController : public Piece<ElSalvadorPuzzleManager>, public PointerDownHandler {
public:
    bool FIELD(isClockwise, false);
    bool FIELD(isRotationArrow, false); // whether it turns the arrow. If not, it moves it
    bool FIELD(isForwardArrow, false);  // whether it moves the arrow forward. If not, back
    Ref<ElSalvadorPlayerArrow> REQUIRED(player);
    Ref<Collider> FIELD(myCollider);
    Ref<Object> FIELD(myGlowObject); // shown for a moment after a tap
    Ref<SoundClip> FIELD(tappingArrowSound);

private:
    void OnPointerDown(PointerEvent&) override;
};

class ElSalvadorPuzzleManager : public Puzzle {
public:
    Ref<ElSalvadorPlayerArrow> REQUIRED(player);
    Ref<Object> FIELD(leftJoyStick);
    Ref<Object> FIELD(rightJoyStick);
    Ref<Object> FIELD(upJoyStick);
    Ref<Object> FIELD(idleJoyStick);
    Ref<Object> FIELD(cufflink); // taken at the end

    ElSalvadorPuzzleManager() : Puzzle({.id = "ElSalvador-Pipe1puzzle", .resetsAtOnce = false}) {}

    void ResetGame() override;
    void SkipPuzzle();
    void OnWinningCondtion() { Completed(); }
    void MoveJoyStick(const std::string& direction); // "left", "right" or "up"
    void SetIdleJoyStick() { ShowJoyStick(idleJoyStick); }

private:
    void LayOut() override;
    void Solved() override;
    void SetButtonsAlive(bool alive) const;
    void ShowJoyStick(const Ref<Object>& pose) const;
};

} // namespace com::quarrow::ozc::elsalvadorpuzzle
