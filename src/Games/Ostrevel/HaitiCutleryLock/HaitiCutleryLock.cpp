#include "HaitiCutleryLock.h"

#include "Chapter/Scene/GameScene.h"

namespace com::quarrow::ozc::haiticupboardlockpuzzle {

DATA_ASSET(HaitiPuzzleDatabase)
COMPONENT(HaitiCuttleryHandler)
COMPONENT(HaitiPuzzleManager)

void HaitiCuttleryHandler::OnPointerDown(PointerEvent&) { Game()->StepAndJudge(*this, Game()->_TapSound); }

void HaitiCuttleryHandler::ShowFace() {
    mySpriteRenderer->_Sprite = GetSpriteFromList(Game()->_PuzzleDatabase, &HaitiPuzzleDatabase::_HaitiSpriteData, Face());
}

bool HaitiPuzzleManager::SetUp() {
    if (Ref<GameScene> scene = GameScene::Instance())
        scene->CloseHitsAndFeedbackOnBackButtonClick();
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

void HaitiPuzzleManager::ShowCard(bool inserted) {
    SetShown(accessCardFull, !inserted);
    SetShown(accessCardHalf, inserted);
}

} // namespace com::quarrow::ozc::haiticupboardlockpuzzle
