#include "SofiaRoses.h"

namespace com::quarrow::ozc::sofiasymbolrotationpuzzle {

DATA_ASSET(SofiaPuzzleDatabase)
COMPONENT(SofiaDial)
COMPONENT(SofiaDialPart)
COMPONENT(SofiaPuzzleManager)

} // namespace com::quarrow::ozc::sofiasymbolrotationpuzzle
