#pragma once
// A lock with a row of spring pins. For each tap the pick slides to that pin, presses it and goes back to its rest. A pin that
// is out of turn lets all pressed ones spring up. Solved when the pins have been pressed in the designer's order.
// "Jacksonville-Lockpickerpuzzle"
#include "Games/Mechanics/CodeEntry.h"
#include "Games/Mechanics/PinLock.h"

namespace com::quarrow::kh::JacksonvilleLockpickerPuzzle {

class LockpickerManager;

class LockPipe : public Piece<LockpickerManager, LockPin> {
public:
    Ref<Object> REQUIRED(lockPipeRect); // the housing
    Ref<Object> REQUIRED(lockStick);    // the pin in it
    float FIELD(defaultYPosition, 0.605f);
    float FIELD(pressedYPosition, 0.175f);
    float FIELD(pressedPipeScale, 0.75f);
    Ref<SoundClip> FIELD(pistonTapSound);

    void InitLockPipe(int index, Vec2 place);
    void ResetPipe() { PutStick(defaultYPosition, 1); }
    void Solved() { PutStick(pressedYPosition, pressedPipeScale); }
    void PressLockPipe();
    void ResetLockPipe();

    bool IsPressed = false;

private:
    void OnPointerClick(PointerEvent&) override;
    Routine PlayLockpickSound(float delay);
    void PutStick(float y, float yScale);

    float mDuration = 0; // seconds by which the sound of its next tap comes late. Only its first tap sounds at once
};

class LockPick : public SlidingPick {
public:
    Ref<Object> REQUIRED(lockPickRect);
    float FIELD(defaultPickXPosn, 6.5f);
    float FIELD(defaultPickYPosn, 2.15f);
    float FIELD(offsetToClosestLockPick, 0.85f); // the way from its rest to the fifth pin
    float FIELD(lockPipeSpacing, 0.875f);
    float FIELD(verticalTravel, 0.9f);
    float FIELD(returnSpeed, 10);

    void InitLockPick() { lockPickRect->SetLocalPosition({defaultPickXPosn, defaultPickYPosn}); }
    Routine MoveLockPick(Ref<LockPipe> pipe); // there, down, up and back
};

class LockpickerManager : public Puzzle {
public:
    Ref<LockPipe> REQUIRED(lockPipePrefab);
    Ref<Object> REQUIRED(lockPipeGrid); // the parent of the pins
    Ref<LockPick> REQUIRED(lockPick);
    std::vector<int> FIELD(lockPipeIndexOrder); // the solution
    Ref<SoundClip> FIELD(wrongFeedbackSound);
    int FIELD(lockPipeCount, 5);
    float FIELD(lockPipeSpacing, 0.875f);
    float FIELD(lockPipeWidth, 0.41f);
    float FIELD(lockPipeHeight, 4.82f);

    LockpickerManager() : Puzzle({.id = "Jacksonville-Lockpickerpuzzle"}) {}

    Routine Press(Ref<LockPipe> pipe);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void InitPuzzle();
    void ValidateSolution(int pressed);

    std::vector<Ref<LockPipe>> mPipes;
    CodeEntry mOrder;
};

} // namespace com::quarrow::kh::JacksonvilleLockpickerPuzzle
