#include "KaraikudiCircuit.h"

namespace com::Quarrow::bx::KaraikudiLightCircuitPuzzle {

COMPONENT(Connection_BX)
COMPONENT(ControlPoint_BX)
COMPONENT(ConnectionController_BX)
COMPONENT(ConnectionNode_BX)
COMPONENT(ConnectionNodeController_BX)
COMPONENT(PuzzleStateController_BX)

void ConnectionNodeController_BX::OnSwapDone() {
    Puzzle::PlaySound(sndSwapDone);
    ConnectionNodeController::OnSwapDone();
}

void PuzzleStateController_BX::Solved() {
    Tiles()->Reset();
    LightPuzzle::Solved();
}

} // namespace com::Quarrow::bx::KaraikudiLightCircuitPuzzle
