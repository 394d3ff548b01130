/*
 * Turns circuit tiles by taps and finds out when all are right. A tile that ends a turn on its win
 * rotation raises an event, upon which the board checks every tile and raises COMPLETED. The board
 * answers state changes by putting all tiles at their start or their solution.
 */
#include "DurgapurGateCircuit.h"

namespace com::quarrow::bx::DurgapurMatchSequencePuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Circuit)
COMPONENT(CircuitBoard, OnCircuitRotationComplete)

void Circuit::Put(int rotation) {
    mCurrentRotation = rotation;
    Owner()->SetLocalAngle(-90 * rotation);
}

void Circuit::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Turn());
}

Routine Circuit::Turn() {
    Puzzle::Lock busy = Game()->Busy();
    // Wraps after 3, so m_WinRotation has to lie between 0 and 3 to be reached by tapping.
    mCurrentRotation = (mCurrentRotation + 1) % 4;
    if (!m_SoundsRotate.empty())
        Puzzle::PlaySound(m_SoundsRotate[mSoundIndex++ % m_SoundsRotate.size()]);
    co_await Play(LocalTurnTo(Owner(), -90 * mCurrentRotation, m_RotationDuration));
    if (IsCorrectOrder())
        OnRotationComplete.Raise();
}

void CircuitBoard::OnPuzzleStateChanged(PuzzleState state) {
    // The tiles are collected before the loop below, which also resets them on INIT.
    if (state == PuzzleState::INIT)
        mCircuits = Owner()->GetAllBelow<Circuit>();
    for (const Ref<Circuit>& circuit : mCircuits)
        if (state == PuzzleState::COMPLETED)
            circuit->Solve();
        else
            circuit->ResetCircuit();
}

void CircuitBoard::OnCircuitRotationComplete() {
    if (std::ranges::all_of(mCircuits, &Circuit::IsCorrectOrder))
        Raise(PuzzleState::COMPLETED);
}

} // namespace com::quarrow::bx::DurgapurMatchSequencePuzzle
