/*
 * Carries a tap on a pin through to its verdict. The pin marks itself pressed and schedules the
 * manager's Press, which holds the puzzle busy while the pick slides over, pushes the pin down and
 * returns. Only then is the pin's index entered into the order, and a wrong one releases the
 * pressed pins.
 */
#include "JacksonvilleLockPick.h"

#include "Games/Mechanics/ApproachPlace.h"

namespace com::quarrow::kh::JacksonvilleLockpickerPuzzle {

COMPONENT(LockPipe)
COMPONENT(LockPick)
COMPONENT(LockpickerManager)

void LockPipe::InitLockPipe(int index, Vec2 place) {
    lockIndex = index;
    lockPipeRect->SetLocalPosition(place);
}

void LockPipe::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput() || IsPressed)
        return;
    // Set at the tap, before the pick arrives, so that a wrong verdict releases this pin along
    // with the earlier ones.
    IsPressed = true;
    Schedule(Game()->Press(this));
    Schedule(PlayLockpickSound(mDuration));
}

Routine LockPipe::PlayLockpickSound(float delay) {
    co_await Seconds(delay);
    Puzzle::PlaySound(pistonTapSound);
}

void LockPipe::PressLockPipe() {
    mDuration = lerpSpeed * World::Current().FrameTime();
    MoveTo(lockStick, pressedYPosition, pressedPipeScale);
}

void LockPipe::ResetLockPipe() {
    IsPressed = false;
    MoveTo(lockStick, defaultYPosition);
}

// Puts the pin in place at once. It clears IsPressed even for the solved look, where the pins are
// down.
void LockPipe::PutStick(float y, float yScale) {
    IsPressed = false;
    lockStick->SetLocalPosition({0, y});
    lockStick->SetScale({1, yScale});
}

Routine LockPick::MoveLockPick(Ref<LockPipe> pipe) {
    constexpr int cClosestPipe = 4;
    // The way is reckoned from where the pick is now, so it has to be at rest when a run starts.
    Vec2 rest = lockPickRect->LocalPosition();
    // With the default fields and a rest at x 6.5, pin 4 is reached at 6.5 - 0.85 = 5.65, and pin
    // 0 at 6.5 - (0.85 + 4 * 0.875) = 2.15.
    Vec2 above = rest - Vec2(offsetToClosestLockPick + lockPipeSpacing * (cClosestPipe - pipe->lockIndex), 0);
    co_await SlideTo(lockPickRect, above);
    // Isn't awaited, so the pin sinks while the pick comes down on it.
    pipe->PressLockPipe();
    co_await SlideTo(lockPickRect, above - Vec2(0, verticalTravel));
    co_await ApproachPlace(lockPickRect, above, returnSpeed, 0.001f);
    co_await ApproachPlace(lockPickRect, rest, returnSpeed, 0.001f);
}

bool LockpickerManager::SetUp() {
    // A negative count is taken as no pins, so that every index fails. The order may leave pins
    // out.
    if (lockPipeIndexOrder.empty() || !AreDifferentIndexes(lockPipeIndexOrder, std::max(lockPipeCount, 0)))
        return WrongData("lockPipeIndexOrder has to name pins of the lock, and none of them twice");
    mOrder = CodeEntry(lockPipeIndexOrder);
    InitPuzzle();
    return true;
}

void LockpickerManager::InitPuzzle() {
    Vec2 first = lockPipeGrid->LocalPosition() + Vec2(lockPipeWidth, -lockPipeHeight) * 0.5f;
    for (int i = 0; i < lockPipeCount; i++) {
        mPipes.push_back(Spawn(lockPipePrefab, lockPipeGrid));
        mPipes.back()->InitLockPipe(i, first + Vec2(lockPipeSpacing * i, 0));
    }
    // Has to follow the loop, because the pins' places are reckoned from the grid's earlier
    // position.
    lockPipeGrid->SetLocalPosition({-2.06f, 1.49f});
}

void LockpickerManager::LayOut() {
    mOrder.Clear();
    lockPick->InitLockPick();
    for (const Ref<LockPipe>& pipe : mPipes)
        pipe->ResetPipe();
}

void LockpickerManager::ShowSolved() {
    lockPick->InitLockPick();
    for (const Ref<LockPipe>& pipe : mPipes)
        pipe->Solved();
}

Routine LockpickerManager::Press(Ref<LockPipe> pipe) {
    // Held until the routine ends, so also through the second of rest after a press that doesn't
    // solve the lock.
    Lock busy = Busy();
    co_await lockPick->MoveLockPick(pipe);
    ValidateSolution(pipe->lockIndex);
    if (!IsSolved())
        co_await Seconds(1);
}

void LockpickerManager::ValidateSolution(int pressed) {
    CodeEntry::Verdict verdict = mOrder.Enter(pressed);
    if (verdict == CodeEntry::Verdict::Complete)
        Completed();
    if (verdict != CodeEntry::Verdict::Wrong)
        return;
    for (const Ref<LockPipe>& pipe : mPipes)
        if (pipe->IsPressed) {
            PlaySound(wrongFeedbackSound);
            pipe->ResetLockPipe();
        }
}

} // namespace com::quarrow::kh::JacksonvilleLockpickerPuzzle
