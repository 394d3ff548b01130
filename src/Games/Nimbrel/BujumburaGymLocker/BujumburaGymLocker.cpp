/*
 * Registers the locker's button, lamp and manager under the names of this game.
 */
#include "BujumburaGymLocker.h"

namespace com::quarrow::nimbrel::bujumburalockerpuzzle {

COMPONENT_AS(BujumburaLockerPuzzleBtn, LockerButton)
COMPONENT(BujumburaLockerPuzzleLight)
COMPONENT(BujumburaLockerPuzzleManager, ResetPuzzle)

} // namespace com::quarrow::nimbrel::bujumburalockerpuzzle
