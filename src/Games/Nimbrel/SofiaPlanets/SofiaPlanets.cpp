#include "SofiaPlanets.h"

namespace com::quarrow::nimbrel::sofiasymbolrotationpuzzle {

COMPONENT(SofiaDial)
COMPONENT(SofiaDialPart)
COMPONENT(SofiaPuzzleManager)

} // namespace com::quarrow::nimbrel::sofiasymbolrotationpuzzle
