/*
 * Each tap adds one step of -1 to its piece's face, a quarter clockwise, and the board counts as
 * right once all nine faces are 0.
 */
#include "DodomaCabinet.h"

namespace com::quarrow::ozc::cabinetpuzzle {

COMPONENT(CabinetPuzzlePiece)
COMPONENT(CabinetPuzzleManager)

void CabinetPuzzlePiece::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(TurnRight());
}

Routine CabinetPuzzlePiece::TurnRight() {
    Puzzle::Lock dead = Game()->DeadButtons();
    co_await StepAndTurn(blockRotationSound, -1);
}

bool CabinetPuzzleManager::SetUp() {
    for (const Ref<CabinetPuzzlePiece>& piece : Owner()->GetAllBelow<CabinetPuzzlePiece>()) {
        // Angle and face both come from the rounded quarters, so they agree: 89.9 / 90 rounds to
        // 1, which gives 90 degrees.
        int quarters = Notches{.count = 4}.Beside(RoundToInt(piece->initAngle / 90));
        piece->Owner()->SetLocalAngle(90 * quarters);
        Add(piece, {.count = 4, .start = quarters, .target = 0, .collider = piece->myCollider});
    }
    return NeedsRight(9);
}

} // namespace com::quarrow::ozc::cabinetpuzzle
