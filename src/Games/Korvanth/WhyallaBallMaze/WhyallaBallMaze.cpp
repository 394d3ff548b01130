/*
 * Rolls a ball from stop to stop by swipes. SwipeManager turns a release into one of four events,
 * whose handlers in BallController call Move; that looks up the neighbour of mCurrentTarget and
 * schedules RollTo. The arrows are set from the same neighbours, so they show just the ways that
 * Move would take.
 */
#include "WhyallaBallMaze.h"

namespace Quarrow::Puzzles::Whyalla_MazePuzzle {

COMPONENT(Target)
COMPONENT(Arrow)
COMPONENT(SwipeManager)
COMPONENT(BallController, OnSwipeLeft, OnSwipeRight, OnSwipeUp, OnSwipeDown, ResetButtonClicked)

Ref<Target> Target::GetNextTarget(SwipeDirection direction) const {
    switch (direction) {
    case SwipeDirection::Left: return left;
    case SwipeDirection::Right: return right;
    case SwipeDirection::Up: return up;
    case SwipeDirection::Down: return down;
    case SwipeDirection::None: break;
    }
    return {};
}

// ---- Swipes ----

void SwipeManager::OnPointerUp(PointerEvent& event) {
    // A forced release is no swipe, however far the finger went.
    if (event.forced || !Game()->TakesInput())
        return;
    switch (DirectionOfSwipe(event.board - event.pressedBoard, _SwipeThreshold)) {
    case SwipeDirection::Left: return OnSwipeLeft.Raise();
    case SwipeDirection::Right: return OnSwipeRight.Raise();
    case SwipeDirection::Up: return OnSwipeUp.Raise();
    case SwipeDirection::Down: return OnSwipeDown.Raise();
    case SwipeDirection::None: return;
    }
}

// ---- An arrow ----

void Arrow::Enabled() {
    Picture()->_Color.a = 0;
    Play(FadeTo(Picture(), 1, 0.5f, {.loops = -1}));
}

void Arrow::Disabled() {
    // The fade loops without end, so it has to be killed before the alpha is set, or it could go
    // on changing it.
    TweensOf(Picture()).Kill();
    Picture()->_Color.a = 0;
}

void Arrow::IsAllowedToActivate(bool allowed) {
    Owner()->SetActive(false); // the blinking starts again
    Owner()->SetActive(allowed);
}

// ---- The maze ----

bool BallController::SetUp() { return _EntitySpeed > 0 || WrongData("_EntitySpeed needs to be above 0"); }

void BallController::LayOut() {
    mCurrentTarget = startingTarget;
    UpdateArrows();
}

void BallController::ShowReset() {
    entityToMove->SetLocalPosition(startingTarget->Owner()->LocalPosition());
    // RollTo hides the arrows on the way and leaves them hidden at the final stop.
    SetShown(_ArrowsParent, true);
}

void BallController::UpdateArrows() const {
    const Target& here = *mCurrentTarget;
    for (const auto& [arrow, way] :
         {std::pair(upArrow, here.up), {downArrow, here.down}, {leftArrow, here.left}, {rightArrow, here.right}})
        if (arrow)
            arrow->IsAllowedToActivate(way != nullptr);
}

// A swipe towards no neighbour does nothing, and one made while input is off is dropped, not kept
// for later.
void BallController::Move(SwipeDirection direction) {
    if (Ref<Target> next = mCurrentTarget->GetNextTarget(direction); next && TakesInput())
        Schedule(RollTo(next));
}

Routine BallController::RollTo(Ref<Target> target) {
    Lock busy = Busy();
    PlaySound(_ItemMovement);
    SetShown(_ArrowsParent, false);
    const Vec2 from = mCurrentTarget->Owner()->LocalPosition(), to = target->Owner()->LocalPosition();
    // Dividing by the speed keeps the pace equal on long and short ways: 25 units at speed 10 take
    // 2.5 seconds. mCurrentTarget changes only after the arrival.
    co_await Play(LocalMoveTo(entityToMove, to, Distance(from, to) / _EntitySpeed));
    mCurrentTarget = target;
    SetShown(_ArrowsParent, !target->IsFinalPos());
    UpdateArrows();
    if (target->IsFinalPos())
        Completed();
}

} // namespace Quarrow::Puzzles::Whyalla_MazePuzzle
