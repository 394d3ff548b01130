/*
 * Registers the locker's parts and finds the picture of a lit lamp by its colour id in the
 * database; ColourLocker does the rest.
 */
#include "BujumburaLocker.h"

namespace com::quarrow::ozc::bujumburalockerpuzzle {

DATA_ASSET(BujumburaPuzzleDatabase)
COMPONENT_AS(BujumburaLockerPuzzleBtn, LockerButton)
COMPONENT(BujumburaLockerPuzzleLight)
COMPONENT(BujumburaLockerPuzzleManager, ResetPuzzle)

Ref<Sprite> BujumburaLockerPuzzleManager::LitSprite(int colour) const {
    return GetSpriteFromList(_PuzzleDatabase, &BujumburaPuzzleDatabase::_BujumburaSpriteData, colour);
}

} // namespace com::quarrow::ozc::bujumburalockerpuzzle
