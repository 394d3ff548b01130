#include "BujumburaGymLocker.h"

namespace com::quarrow::nimbrel::bujumburalockerpuzzle {

COMPONENT(BujumburaLockerPuzzleBtn)
COMPONENT(BujumburaLockerPuzzleLight)
COMPONENT(BujumburaLockerPuzzleManager, ResetPuzzle)

} // namespace com::quarrow::nimbrel::bujumburalockerpuzzle
