#include "AugustaTunnel.h"

namespace Quarrow::Puzzles::AugustaTunnelLightPuzzle {

COMPONENT(Connection)
COMPONENT(ControlPoint)
COMPONENT(ConnectionController)
COMPONENT(ConnectionNode)
COMPONENT(ConnectionNodeController)
COMPONENT(AugustaTunnelLightPuzzleManager)

} // namespace Quarrow::Puzzles::AugustaTunnelLightPuzzle
