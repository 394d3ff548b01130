#pragma once
// A boat's engine with four wheels that carry arrows. The player turns a wheel by circling with the finger, and the wheels that
// are linked to it turn too. Two arrows of one name that are close as it is let go lock both their wheels. Solved when all are
// locked: a door slides open over the key. "Taree-Boatenginepuzzle"
#include "Games/Base/StateController.h"
#include "Games/Mechanics/Turnable.h"

namespace Quarrow::Puzzles::TareeboatenginePuzzle {

enum class PuzzleState { INIT, RESET, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController() : StateController({.id = "Taree-Boatenginepuzzle"}) {}

private:
    bool SetUp() override;
};

// What turns, and carries the arrows, is its child "Wheel".
class Wheel : public StateListener<PuzzleState, Turnable> {
public:
    Ref<SoundClip> FIELD(sndTurn);
    Ref<SoundClip> FIELD(sndWheelLock);
    std::vector<Ref<Wheel>> FIELD(connectedWheels); // wheels that turn with it. The wheels that are linked to them don't
    float FIELD(deltaLimit, 1.8f);                  // degrees: the most that one step of the finger turns
    int FIELD(totalWheels, 4);                      // how many locked wheels solve the puzzle

    Ref<Object> WheelTransform() const { return Owner()->Child("Wheel"); }
    void Lock();

private:
    void OnPuzzleStateChanged(PuzzleState state) override;

    bool Grip() override;
    std::vector<Driven> DrivenWheels() const override;
    void Turn(float degrees) override;
    void LetGo(bool forced) override;

    Vec2 Finger() const { return Owner()->ToLocal(Pointer::Current().World()); }
    void FindPairs();

    float mDefaultRotation = 0;
    Vec2 mStartPosition;     // where the drag began
    float mLastRotation = 0; // the finger's direction from there; kept between drags
    bool mIsLocked = false;
};

// The arrow of the same name is its partner. It is out of play while its picture is off.
class Arrow : public StateListener<PuzzleState> {
public:
    float FIELD(radius_range, 1); // units of the board within which it finds its partner's collider

    bool IsPairFound(); // also locks the wheels of both

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
};

class KeyDoor : public StateListener<PuzzleState> {
public:
    Ref<Object> FIELD(leftDoor);
    Ref<Object> FIELD(rightDoor);
    Ref<SoundClip> FIELD(sndDoorOpen);
    float FIELD(doorOpenDistance, 1); // how far each half of the door moves
    float FIELD(doorOpenDuration, 1); // seconds

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
};

} // namespace Quarrow::Puzzles::TareeboatenginePuzzle
