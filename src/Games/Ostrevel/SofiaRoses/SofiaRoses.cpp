/*
 * Registers the puzzle's database and manager, and its names for the shared dial and part.
 */
#include "SofiaRoses.h"

namespace com::quarrow::ozc::sofiasymbolrotationpuzzle {

DATA_ASSET(SofiaPuzzleDatabase)
COMPONENT_AS(SofiaDial, InterlockingDial)
COMPONENT_AS(SofiaDialPart, DialPart)
COMPONENT(SofiaPuzzleManager)

} // namespace com::quarrow::ozc::sofiasymbolrotationpuzzle
