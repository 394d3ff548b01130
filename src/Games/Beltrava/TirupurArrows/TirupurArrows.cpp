#include "TirupurArrows.h"

namespace com::quarrow::bx::TirupurArrowWayPuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Arrow)
COMPONENT(WayController, OnArrowClicked)

PuzzleStateController::PuzzleStateController()
    : StateController({.id = "Tirupur-ArrowWayPuzzle", .nimbrelId = "Tirupur-ArrowWayPuzzle_NW"}) {}

void Arrow::OnPointerClick(PointerEvent&) {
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
    if (state == PuzzleState::INIT)
        m_Arrows = Owner()->GetAllBelow<Arrow>();
    ResetPuzzle();
}

void WayController::ResetPuzzle() {
    m_NextArrowIndex = cAny;
    SetShown(m_RedLight, false);
    SetShown(m_GreenLight, false);
    std::ranges::for_each(m_Arrows, &Arrow::ResetArrow);
}

void WayController::Completed() {
    SetShown(m_RedLight, false);
    SetShown(m_GreenLight, true);
    std::ranges::for_each(m_Arrows, &Arrow::Solve);
}

void WayController::OnArrowClicked(int arrow, int next) {
    bool isRight = m_NextArrowIndex == cAny || m_NextArrowIndex == arrow;
    Puzzle::PlaySound(isRight ? m_SoundCorrectSequence : m_SoundWrongSequence);
    if (!isRight)
        Schedule(WrongArrow());
    else if (arrow == m_LastArrowIndex)
        CheckSequence();
    else
        m_NextArrowIndex = next;
}

void WayController::CheckSequence() {
    if (std::ranges::all_of(m_Arrows, &Arrow::IsOn))
        Raise(PuzzleState::COMPLETED);
    else
        Schedule(WrongArrow());
}

Routine WayController::WrongArrow() {
    Puzzle::Lock busy = Game()->Busy();
    SetShown(m_RedLight, true);
    co_await Seconds(m_RedLightDuration);
    Raise(PuzzleState::RESET);
}

} // namespace com::quarrow::bx::TirupurArrowWayPuzzle
