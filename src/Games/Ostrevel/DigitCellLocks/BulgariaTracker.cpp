/*
 * Sets up the cells against the code and draws their faces from the sprite list.
 */
#include "BulgariaTracker.h"

namespace com::quarrow::ozc::bulgariatrackercodepuzzle {

DATA_ASSET(BulgariaPuzzleDatabase)
COMPONENT(GpsCell)
COMPONENT(BulgariaTrackerCodeManager)

void GpsCell::ShowFace() {
    // Takes back the green of ShowLocked, which would otherwise tint the next sprite too.
    _Renderer->_Color = {1, 1, 1};
    _Renderer->_Sprite = GetSpriteFromList(Game()->_PuzzleDatabase, &BulgariaPuzzleDatabase::_BulgariaSpriteData, Face());
}

bool BulgariaTrackerCodeManager::SetUp() {
    for (size_t cell = 0; cell < gpsCells.size(); cell++)
        Add(gpsCells[cell], {.start = -1, .target = DigitOfCode(cell)});
    return NeedsAllRight();
}

} // namespace com::quarrow::ozc::bulgariatrackercodepuzzle
