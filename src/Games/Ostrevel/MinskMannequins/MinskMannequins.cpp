/*
 * Ties the dolls to the stepping mechanic: a tap steps a doll and has the result judged, and the
 * doll's face is looked up in the sprite table.
 */
#include "MinskMannequins.h"

namespace com::quarrow::ozc::minskmannequinpuzzle {

DATA_ASSET(MinskPuzzleDatabase)
COMPONENT(MinskMannequinPuzzleDollController)
COMPONENT(MinskMannequinPuzzleManager, SkipMannequinPuzzle)

void MinskMannequinPuzzleDollController::RotateDoll() { Game()->StepAndJudge(*this, Game()->_RotatingSound); }

void MinskMannequinPuzzleDollController::ShowFace() {
    mySpriteRenderer->_Sprite = GetSpriteFromList(Game()->_PuzzleDatabase, &MinskPuzzleDatabase::_MinskSpriteData, Face());
}

bool MinskMannequinPuzzleManager::SetUp() {
    // Here 6 is the number of facings of one doll, while the 6 below is how many dolls must be
    // right.
    for (const Ref<MinskMannequinPuzzleDollController>& doll : dollList)
        Add(doll, {.count = 6, .target = doll->finalClickCount, .collider = doll->myCollider});
    return NeedsRight(6);
}

} // namespace com::quarrow::ozc::minskmannequinpuzzle
