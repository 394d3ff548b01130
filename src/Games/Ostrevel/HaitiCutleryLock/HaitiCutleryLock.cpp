/*
 * Connects four cutlery handles to the shared stepping puzzle. SetUp registers each handle with
 * its start and target face, a tap goes through StepAndJudge, and ShowFace looks up the sprite for
 * the current Face().
 */
#include "HaitiCutleryLock.h"

#include "Chapter/Props/Props.h"

namespace com::quarrow::ozc::haiticupboardlockpuzzle {

DATA_ASSET(HaitiPuzzleDatabase)
COMPONENT(HaitiCuttleryHandler)
COMPONENT(HaitiPuzzleManager)

void HaitiCuttleryHandler::OnPointerDown(PointerEvent&) { Game()->StepAndJudge(*this, Game()->_TapSound); }

void HaitiCuttleryHandler::ShowFace() {
    mySpriteRenderer->_Sprite = GetSpriteFromList(Game()->_PuzzleDatabase, &HaitiPuzzleDatabase::_HaitiSpriteData, Face());
}

bool HaitiPuzzleManager::SetUp() {
    CloseHint();
    for (const Ref<HaitiCuttleryHandler>& handle : haitiCuttleryHandlers)
        Add(handle, {.count = 6, .start = handle->initSpriteID, .target = handle->finalSpriteID, .collider = handle->myCollider});
    return NeedsRight(4);
}

void HaitiPuzzleManager::LayOut() {
    ShowCard(false);
    PutAtStart();
}

void HaitiPuzzleManager::Solved() {
    LockAll();
    ShowCard(true);
    PlaySound(_CardInsertSound);
}

// The two card pictures are switched in opposite directions, so the card isn't seen both outside
// and inside its slot.
void HaitiPuzzleManager::ShowCard(bool inserted) {
    SetShown(accessCardFull, !inserted);
    SetShown(accessCardHalf, inserted);
}

} // namespace com::quarrow::ozc::haiticupboardlockpuzzle
