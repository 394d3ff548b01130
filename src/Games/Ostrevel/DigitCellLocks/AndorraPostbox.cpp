/*
 * Pairs the boxes with the digits of the code and draws a cell by looking its face up in the
 * sprite list.
 */
#include "AndorraPostbox.h"

namespace com::quarrow::ozc::andorrapostboxlockpuzzle {

DATA_ASSET(AndorraPuzzleDatabase)
COMPONENT(PostBoxSegments)
COMPONENT(AndorraPostBoxLockPuzzleManager)

void PostBoxSegments::ShowFace() {
    NumberSprite->_Sprite = GetSpriteFromList(Game()->_PuzzleDatabase, &AndorraPuzzleDatabase::_AndorraSpriteData, Face());
}

bool AndorraPostBoxLockPuzzleManager::SetUp() {
    // The index picks the digit: with the code 407, box 1 has the target 0.
    for (size_t cell = 0; cell < Boxes.size(); cell++)
        Add(Boxes[cell], {.target = DigitOfCode(cell), .collider = Boxes[cell]->boxCollider});
    return NeedsAllRight();
}

void AndorraPostBoxLockPuzzleManager::LayOut() {
    Announce(Announce::ButtonsBack);
    PutAtStart();
}

} // namespace com::quarrow::ozc::andorrapostboxlockpuzzle
