/*
 * Moves the parts of a lock over several frames, and sets up and checks a row of pins.
 * SpawnLockPipes tests the settings and gives each pin its lockIndex, which the later methods use
 * to find its place and its step of the solution. It therefore has to succeed before they are
 * called.
 */
#include "Games/Mechanics/PinLock.h"

#include "Games/Mechanics/ApproachPlace.h"

namespace Games {

static constexpr float cArrived = 0.001f; // units
static constexpr float cAligned = 0.1f;   // degrees

Routine SlidingPick::SlideTo(Ref<Object> part, Vec2 place) { return ApproachPlace(part, place, lerpSpeed, cArrived); }

Routine SlidingPick::TiltTo(float degrees) {
    AtTheEnd arrive([pick = Ref<Object>(Owner()), degrees] { // also if a skip ends the move
        if (pick)
            pick->SetLocalAngle(degrees);
    });
    // With a lerpSpeed of 0 this would never arrive, so it ends after one frame and the guard
    // above sets the angle.
    do {
        co_await NextFrame();
        Owner()->SetLocalAngle(ApproachAngle(Owner()->LocalAngle(), degrees, lerpSpeed * World::Current().FrameTime()));
    } while (std::abs(ShortestTurn(Owner()->LocalAngle(), degrees)) > cAligned && lerpSpeed > 0);
}

RoutineTicket LockPin::MoveTo(Ref<Object> part, float y, float yScale) {
    // Two moves at once would both write the place of the part.
    mMove.Stop();
    return mMove = Schedule(Move(part, y, yScale));
}

Routine LockPin::Move(Ref<Object> part, float y, float yScale) {
    // Both are measured once, and left then falls from 1 to 0. From y 2 to 5 the way is 3: at a
    // left of 0.5 the part is at 3.5, and at 0 exactly at 5.
    float way = y - part->LocalPosition().y, growth = yScale - part->Scale().y;
    for (float left = 1; left > 0;) {
        co_await NextFrame();
        left = Approach(left, 0, lerpSpeed * World::Current().FrameTime());
        if (std::abs(way * left) <= cArrived || lerpSpeed <= 0)
            left = 0;
        part->SetLocalPosition({part->LocalPosition().x, y - way * left});
        part->SetScale({part->Scale().x, yScale - growth * left});
    }
}

void SteppedPin::JumpTo(int step) {
    lockPushCount = step;
    Cylinder()->SetLocalPosition({Cylinder()->LocalPosition().x, CylinderY()});
}

bool PinLock::SpawnLockPipes() {
    if (lockPipeCount < 1 || std::ssize(lockPipePositions) < lockPipeCount || std::ssize(solutionCombo) < lockPipeCount)
        return WrongData("lockPipePositions and solutionCombo need an entry for each of the {} pipes", lockPipeCount);
    Ref<SteppedPin> original = lockPipePrefab->Get<SteppedPin>();
    if (!original || original->lockPushLimit < 1)
        return WrongData("lockPipePrefab needs a LockPipe with a lockPushLimit of 1 or more");
    for (int i = 0; i < lockPipeCount; i++) {
        // Step 0 counts too: with a lockPushLimit of 4, the steps 0 to 4 are valid.
        if (solutionCombo[i] < 0 || solutionCombo[i] > original->lockPushLimit)
            return WrongData("solutionCombo asks for a step that pipe {} doesn't have", i);
        mPins.push_back(Spawn(original, puzzleTransform));
        mPins.back()->lockIndex = i;
    }
    return true;
}

void PinLock::InitLockPipes() {
    for (const Ref<SteppedPin>& pin : mPins) {
        pin->InitLockPipe();
        pin->Owner()->SetLocalPosition(lockPipePositions[pin->lockIndex]);
    }
}

void PinLock::ShowCombination() {
    for (const Ref<SteppedPin>& pin : mPins)
        pin->JumpTo(solutionCombo[pin->lockIndex]);
}

void PinLock::ValidateLockCombination() {
    auto isRight = [this](const Ref<SteppedPin>& pin) { return pin->lockPushCount == solutionCombo[pin->lockIndex]; };
    // This would also hold for an empty list, but SpawnLockPipes insists on at least one pipe.
    if (std::ranges::all_of(mPins, isRight))
        Completed();
}

} // namespace Games
