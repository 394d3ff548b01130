#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// The pick of a lock. Each frame it covers a fraction of the way that is left.
class SlidingPick : public Component {
public:
    float FIELD(lerpSpeed, 7.5f);

protected:
    Routine SlideTo(Ref<Object> part, Vec2 place); // the pick itself, or a part of it
    Routine TiltTo(float degrees);
};

// A pin that the player taps to call the pick. It moves the way the pick does.
class LockPin : public Component, public PointerClickHandler {
public:
    float FIELD(lerpSpeed, 7.5f);

    int lockIndex = 0; // from the left

protected:
    RoutineTicket MoveTo(Ref<Object> part, float y, float yScale = 1); // ends the move before it

private:
    Routine Move(Ref<Object> part, float y, float yScale);

    RoutineTicket mMove;
};

// A pin that goes down in even steps. Each lock's own class gives the defaults.
class SteppedPin : public LockPin {
public:
    float FIELD(defaultCylinderYPos); // at step 0
    float FIELD(lockCylinderLength);  // the travel to full depth
    int FIELD(lockPushLimit);         // the steps to full depth

    int lockPushCount = 0;

    virtual void InitLockPipe() { JumpTo(0); }
    void JumpTo(int step);
    RoutineTicket FollowCount() { return MoveTo(Cylinder(), CylinderY()); }
    float DropAt(int step) const { return lockCylinderLength * step / lockPushLimit; }
    float CylinderY() const { return defaultCylinderYPos - DropAt(lockPushCount); }

private:
    virtual Ref<Object> Cylinder() const { return Owner(); } // the part that moves
};

// A row of stepped pins, which opens when each of them stands at its step of the combination.
class PinLock : public Puzzle {
public:
    Ref<Object> REQUIRED(puzzleTransform); // the parent of the pins
    Ref<Object> REQUIRED(lockPipePrefab);
    std::vector<Vec2> FIELD(lockPipePositions);
    std::vector<int> FIELD(solutionCombo);
    int FIELD(lockPipeCount, 4);

protected:
    using Puzzle::Puzzle;

    bool SpawnLockPipes(); // for SetUp
    void InitLockPipes();
    void ShowCombination();
    void ValidateLockCombination();

    std::vector<Ref<SteppedPin>> mPins;
};

} // namespace Games
