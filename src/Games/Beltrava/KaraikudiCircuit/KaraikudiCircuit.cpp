/*
 * Registers the LightSearch components under this puzzle's own names and adds a sound to the end
 * of a swap, while the rest of the swap's end stays with the base class.
 */
#include "KaraikudiCircuit.h"

namespace com::Quarrow::bx::KaraikudiLightCircuitPuzzle {

COMPONENT_AS(Connection_BX, LightSearch::Connection)
COMPONENT_AS(ControlPoint_BX, LightSearch::ControlPoint)
COMPONENT_AS(ConnectionController_BX, LightSearch::ConnectionController)
COMPONENT_AS(ConnectionNode_BX, LightSearch::ConnectionNode)
COMPONENT(ConnectionNodeController_BX)
COMPONENT(PuzzleStateController_BX)

void ConnectionNodeController_BX::OnSwapDone() {
    Puzzle::PlaySound(sndSwapDone);
    ConnectionNodeController::OnSwapDone();
}

} // namespace com::Quarrow::bx::KaraikudiLightCircuitPuzzle
