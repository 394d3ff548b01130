#include "ZagrebSatellite.h"

namespace com::quarrow::nimbrel::ZagrebHackingPuzzle {

COMPONENT(PatternItem)
COMPONENT(ArrowClickEventHandler)
COMPONENT(HackingPuzzleStartHandler)
COMPONENT(ZagrebHackingPuzzleManager, StartPuzzle)

} // namespace com::quarrow::nimbrel::ZagrebHackingPuzzle
