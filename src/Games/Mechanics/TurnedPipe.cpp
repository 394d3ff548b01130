/*
 * A tap schedules a quarter turn, and the board stays busy until the callback has run.
 */
#include "Games/Mechanics/TurnedPipe.h"

namespace Games {

void TurnedPipe::ResetPipe() {
    mRotationIndex = m_StartRotationIndex;
    TurnTo(mRotationIndex);
    ShowFlow(false);
}

void TurnedPipe::OnPointerClick(PointerEvent&) {
    if (FindOnBoard<Puzzle>(*Owner())->TakesInput())
        Schedule(Turn());
}

Routine TurnedPipe::Turn() {
    Puzzle::Lock busy = FindOnBoard<Puzzle>(*Owner())->Busy();
    // With 2 positions the index goes 0, 1, 0 while the angle goes on by 90. A total of 0 counts
    // as 1, or this would divide by zero.
    mRotationIndex = (mRotationIndex + 1) % std::max(m_TotalRotation, 1);
    Puzzle::PlaySound(TakeTurnSound());
    co_await Play(LocalTurnTo(Owner(), Owner()->LocalAngle() + 90, m_RotationDuration));
    if (OnRotationComplete)
        OnRotationComplete();
}

} // namespace Games
