/*
 * Moves lock cylinders up and down in steps with a pick that slides and tilts to reach them. A tap
 * on a pipe runs Push, which changes the count first, then plays the pick's motion from the new
 * count, and checks the combination at the end. The busy lock covers the whole run, since the pick
 * is shared by the pipes.
 */
#include "VictoriaTerraceDoor.h"

#include <numbers>

namespace Quarrow::Puzzles::VictoriaTerraceDoorPuzzle {

COMPONENT(LockPipe)
COMPONENT(LockPick)
COMPONENT(VictoriaTerraceDoorPuzzleManager)

constexpr int cRestPipe = 3; // the tip of the resting pick is over this pipe

LockPipe::LockPipe() {
    defaultCylinderYPos = 1.215f;
    lockCylinderLength = 3.37f;
    lockPushLimit = 4;
}

void LockPipe::InitLockPipe() {
    // Step moves the collider, so its offset is saved just once, before the first step.
    if (!mDefaultColliderOffset)
        mDefaultColliderOffset = _Collider->Offset();
    _Collider->SetOffset(*mDefaultColliderOffset);
    isReverse = false;
    JumpTo(0);
}

void LockPipe::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Game()->Push(this));
}

// The count swings between its ends. With a limit of 4 it goes 0, 1, 2, 3, 4, 3, 2, 1, 0 and then
// up again: the direction turns at 4 and at 0, before the count changes.
void LockPipe::Step() {
    isReverse = isReverse ? lockPushCount > 0 : lockPushCount >= lockPushLimit;
    lockPushCount += isReverse ? -1 : 1;
    _Collider->SetOffset({_Collider->Offset().x, CylinderY() + _BufferSpace});
}

void LockPick::Rest() {
    Owner()->SetLocalAngle(0);
    pickHandle->SetLocalPosition({});
    pickHandle->SetScale({defaultLockPickScale, 1});
}

Routine LockPick::Work(Ref<LockPipe> pipe) {
    // Step has already run, so this is the new count. At step 4 the pick's scale grows by 0.1 for
    // pipe 0, by 0.055 for pipe 1 and by 0.04 for pipe 3.
    int step = pipe->lockPushCount, index = pipe->lockIndex;
    // The steeper the pick, the longer it has to be to reach the cylinder.
    float scaleOffset = index == 0 ? step * 0.025f : step * 0.01f + (cRestPipe - index) * 0.0075f;
    pickHandle->SetScale({defaultLockPickScale + scaleOffset, 1});
    // The index changes before Shift runs, as HandleX uses it to find the goal. A second tap on
    // the same pipe needs no shift.
    if (std::exchange(currentLockIndex, index) != index)
        co_await Shift();
    // When the count has gone down, step + 1 is the count before this push.
    if (pipe->isReverse)
        co_await Rotate(pipe->DropAt(step + 1)); // it hooks the cylinder where that stands
    pipe->FollowCount();
    co_await Rotate(pipe->DropAt(step));
}

Routine LockPick::Shift() {
    Puzzle::PlaySound(Game()->lockPickReturn);
    RoutineTicket levelling = Schedule(TiltTo(0));
    co_await SlideTo(pickHandle, {HandleX(), 0});
    // Ends the levelling with the slide, so that it can't work against the tilt that Rotate starts
    // next.
    levelling.Stop();
}

Routine LockPick::Rotate(float drop) {
    Puzzle::PlaySound(Game()->lockPickPress);
    // The level distance from the keyhole to the pipe. With a distance of 5 and a drop of 5, the
    // tilt is -45 degrees and the handle moves in by 5 * (1 - 0.707), about 1.46.
    float keyholeToLockXOffset = pickHandleLength * 0.5f * defaultLockPickScale + HandleX();
    float radians = std::atan2(-drop, keyholeToLockXOffset);
    // The handle moves in as it tilts, so that the tip stays over the pipe.
    RoutineTicket following = Schedule(SlideTo(pickHandle, {HandleX() + keyholeToLockXOffset * (1 - std::cos(radians)), 0}));
    co_await TiltTo(radians * 180 / std::numbers::pi_v<float>);
    following.Stop();
}

// Pipe 3 gives 0, the resting place, and pipe 1 gives two spacings to the left.
float LockPick::HandleX() const { return lockSpacing * (currentLockIndex - cRestPipe); }

void VictoriaTerraceDoorPuzzleManager::LayOut() {
    InitLockPipes();
    lockPick->Rest();
}

void VictoriaTerraceDoorPuzzleManager::ShowSolved() {
    lockPick->Rest();
    ShowCombination();
}

Routine VictoriaTerraceDoorPuzzleManager::Push(Ref<LockPipe> pipe) {
    Lock busy = Busy();
    pipe->Step();
    co_await lockPick->Work(pipe);
    ValidateLockCombination();
}

} // namespace Quarrow::Puzzles::VictoriaTerraceDoorPuzzle
