/*
 * A tap on a pin schedules a push on the manager. The push raises that pin's count, lets the pin
 * follow it, sends the pick to the pose stored for the new count and only then checks the
 * combination. The pose lists are measured once in SetUp, and the push relies on that when it
 * indexes them.
 */
#include "UjjainBarLock.h"

#include "Games/Mechanics/ApproachPlace.h"

namespace Quarrow::Puzzles::UjjainBarLockPuzzle {

COMPONENT(LockPick)
COMPONENT(LockPipe)
COMPONENT(UjjainBarLockPuzzleManager)

void LockPick::Rest() {
    Owner()->SetLocalPosition(defaultPosn);
    Owner()->SetLocalAngle(0);
}

// The tilt is scheduled first so that it runs beside the slide. Awaiting it last means that the
// caller goes on only when both are over.
Routine LockPick::GoTo(LockPickPositionData pose) {
    RoutineTicket tilt = Schedule(TiltTo(pose.rotationAngle));
    co_await ApproachPlace(Owner(), pose.pickPosn, lerpSpeed, 0.01f);
    co_await tilt;
}

LockPipe::LockPipe() {
    defaultCylinderYPos = -0.145f;
    lockCylinderLength = 1.035f;
    lockPushLimit = 3;
}

void LockPipe::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Game()->Push(this));
}

UjjainBarLockPuzzleManager::UjjainBarLockPuzzleManager() : PinLock({.id = "Ujjain-Barlockpuzzle"}) {
    solutionCombo = {3, 2, 0, 2};
}

bool UjjainBarLockPuzzleManager::SetUp() {
    if (!SpawnLockPipes())
        return false;
    auto poses = PickPoses();
    // A limit of 3 allows the counts 0 to 3, so a pipe needs four poses; with three, the last push
    // would read past the end.
    for (int i = 0; i < lockPipeCount; i++)
        if (i >= std::ssize(poses) || std::ssize(poses[i]) <= mPins[i]->lockPushLimit)
            return WrongData("LockPipe{}PositionData needs an entry for each count of pushes", i + 1);
    if (screwPrefab)
        InitScrews();
    return true;
}

void UjjainBarLockPuzzleManager::LayOut() {
    InitLockPipes();
    lockPick->Rest();
}

void UjjainBarLockPuzzleManager::InitScrews() {
    // With the default heights, a pin that needs 3 pushes gets its screw at 4.56 - 3 * 0.37 =
    // 3.45.
    for (int i = 0; i < lockPipeCount; i++)
        Spawn(screwPrefab, puzzleTransform, {lockPipePositions[i].x, screwRefYPos - screwOffset * solutionCombo[i]});
}

std::array<std::span<const LockPickPositionData>, 4> UjjainBarLockPuzzleManager::PickPoses() const {
    return {LockPipe1PositionData, LockPipe2PositionData, LockPipe3PositionData, LockPipe4PositionData};
}

Routine UjjainBarLockPuzzleManager::Push(Ref<LockPipe> pipe) {
    Lock busy = Busy();
    // With a limit of 3 the count runs 0, 1, 2, 3 and then 0 again.
    pipe->lockPushCount = (pipe->lockPushCount + 1) % (pipe->lockPushLimit + 1);
    PlaySound(rodclicksound);
    pipe->FollowCount();
    co_await lockPick->GoTo(PickPoses()[pipe->lockIndex][pipe->lockPushCount]);
    ValidateLockCombination();
}

} // namespace Quarrow::Puzzles::UjjainBarLockPuzzle
