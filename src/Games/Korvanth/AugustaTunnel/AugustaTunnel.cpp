/*
 * Registers the shared light search components under this puzzle's namespace, so that a scene
 * which uses it finds them beside the puzzle's own manager.
 */
#include "AugustaTunnel.h"

namespace Quarrow::Puzzles::AugustaTunnelLightPuzzle {

COMPONENT_AS(Connection, LightSearch::Connection)
COMPONENT_AS(ControlPoint, LightSearch::ControlPoint)
COMPONENT_AS(ConnectionController, LightSearch::ConnectionController)
COMPONENT_AS(ConnectionNode, LightSearch::ConnectionNode)
COMPONENT_AS(ConnectionNodeController, LightSearch::ConnectionNodeController)
COMPONENT(AugustaTunnelLightPuzzleManager)

} // namespace Quarrow::Puzzles::AugustaTunnelLightPuzzle
