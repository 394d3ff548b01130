/*
 * Follows a chain of arrows in which each press names the arrow that must come next. The last
 * arrow ends the attempt, which counts only if all arrows are on. A mistake shows the red light
 * for a while and then raises RESET.
 */
#include "TirupurArrows.h"

namespace com::quarrow::bx::TirupurArrowWayPuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Arrow)
COMPONENT(WayController, OnArrowClicked)

PuzzleStateController::PuzzleStateController()
    : StateController({.id = "Tirupur-ArrowWayPuzzle", .nimbrelId = "Tirupur-ArrowWayPuzzle_NW"}) {}

void Arrow::OnPointerClick(PointerEvent&) {
    // An arrow that is on ignores further clicks until it is reset.
    if (!Game()->TakesInput() || IsOn())
        return;
    SetOn(true);
    onArrowPressed.Raise(m_Index, m_NextArrowIndex);
}

void Arrow::SetOn(bool on) {
    mIsOn = on;
    SetShown(m_On, on);
    SetShown(m_Off, !on);
}

void WayController::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::COMPLETED)
        return Completed();
    // The arrows must be collected before ResetPuzzle goes through them.
    if (state == PuzzleState::INIT)
        mArrows = Owner()->GetAllBelow<Arrow>();
    ResetPuzzle();
}

void WayController::ResetPuzzle() {
    mNextArrowIndex = cAny;
    SetShown(m_RedLight, false);
    SetShown(m_GreenLight, false);
    std::ranges::for_each(mArrows, &Arrow::ResetArrow);
}

void WayController::Completed() {
    SetShown(m_RedLight, false);
    SetShown(m_GreenLight, true);
    std::ranges::for_each(mArrows, &Arrow::Solve);
}

void WayController::OnArrowClicked(int arrow, int next) {
    // After a reset any arrow may start. If arrow 3 then names 5, a press of 4 is wrong.
    bool isRight = mNextArrowIndex == cAny || mNextArrowIndex == arrow;
    Puzzle::PlaySound(isRight ? m_SoundCorrectSequence : m_SoundWrongSequence);
    if (!isRight)
        Schedule(WrongArrow());
    else if (arrow == m_LastArrowIndex)
        CheckSequence();
    else
        mNextArrowIndex = next;
}

void WayController::CheckSequence() {
    // A start in the middle also reaches the last arrow: on a way 0, 1, 2, 3, starting at 2 leaves
    // 0 and 1 off.
    if (std::ranges::all_of(mArrows, &Arrow::IsOn))
        Raise(PuzzleState::COMPLETED);
    else
        Schedule(WrongArrow());
}

Routine WayController::WrongArrow() {
    // Held until the routine ends, so it also covers the RESET raised below.
    Puzzle::Lock busy = Game()->Busy();
    SetShown(m_RedLight, true);
    co_await Seconds(m_RedLightDuration);
    Raise(PuzzleState::RESET);
}

} // namespace com::quarrow::bx::TirupurArrowWayPuzzle
