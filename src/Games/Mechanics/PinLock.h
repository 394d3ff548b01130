#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// The base of a lock's pick. It moves quickly at first and then ever more slowly.
class SlidingPick : public Component {
public:
    float FIELD(lerpSpeed, 7.5f);

protected:
    Routine SlideTo(Ref<Object> part, Vec2 place); // moves the pick or a part of it
    Routine TiltTo(float degrees);
};

// The base of a pin. The player taps it to bring the pick there. It moves like the pick.
class LockPin : public Component, public PointerClickHandler {
public:
    float FIELD(lerpSpeed, 7.5f);

    int lockIndex = 0; // from the left

protected:
    RoutineTicket MoveTo(Ref<Object> part, float y, float yScale = 1); // ends the previous move

private:
    Routine Move(Ref<Object> part, float y, float yScale);

    RoutineTicket mMove;
};

// The base of a pin that goes down in equal steps. Each lock's own class sets the defaults of the fields.
class SteppedPin : public LockPin {
public:
    float FIELD(defaultCylinderYPos); // its height at step 0
    float FIELD(lockCylinderLength);  // the travel to full depth
    int FIELD(lockPushLimit);         // the steps to full depth

    int lockPushCount = 0;

    virtual void InitLockPipe() { JumpTo(0); }
    void JumpTo(int step);
    RoutineTicket FollowCount() { return MoveTo(Cylinder(), CylinderY(), Cylinder()->Scale().y); }
    float DropAt(int step) const { return lockCylinderLength * step / lockPushLimit; }
    float CylinderY() const { return defaultCylinderYPos - DropAt(lockPushCount); }

private:
    virtual Ref<Object> Cylinder() const { return Owner(); } // the part that moves
};

// The base of a lock with a row of stepped pins. It opens when each pin is at its step of the combination.
class PinLock : public Puzzle {
public:
    Ref<Object> REQUIRED(puzzleTransform); // the parent of the pins
    Ref<Object> REQUIRED(lockPipePrefab);  // a pin
    std::vector<Vec2> FIELD(lockPipePositions);
    std::vector<int> FIELD(solutionCombo); // the step of each pin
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
