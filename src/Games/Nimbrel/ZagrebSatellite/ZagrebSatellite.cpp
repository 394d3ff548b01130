/*
 * Registers the alarm system's pieces under this namespace, with a manager that changes the ids
 * and inherits the race itself.
 */
#include "ZagrebSatellite.h"

namespace com::quarrow::nimbrel::ZagrebHackingPuzzle {

COMPONENT_AS(PatternItem, OZC::ZagrebHackingPuzzle::PatternItem)
COMPONENT_AS(ArrowClickEventHandler, OZC::ZagrebHackingPuzzle::ArrowClickEventHandler)
COMPONENT_AS(HackingPuzzleStartHandler, OZC::ZagrebHackingPuzzle::HackingPuzzleStartHandler)
COMPONENT(ZagrebHackingPuzzleManager, StartPuzzle)

} // namespace com::quarrow::nimbrel::ZagrebHackingPuzzle
