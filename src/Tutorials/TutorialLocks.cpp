/*
 * Switches scene objects, buttons and inventory slots off and on for a tutorial. Scene objects are
 * noted in a list, so that FreeScene can bring back those it took and no others. The HUD and
 * puzzle buttons have no such memory: FreeScene leaves them alone, and the caller has to unlock
 * them.
 */
#include "Tutorials/TutorialLocks.h"

#include "Chapter/HUD/GameHUD.h"
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Chapter/HUD/Inventory/InventorySlotImage.h"
#include "Chapter/HUD/Inventory/InventoryUI.h"
#include "Chapter/MiniGames/MiniGameHUD.h"

namespace Tutorials {

// An object that is switched on again leaves the list. Otherwise the end of the tutorial would bring back things that the
// player has used up.
void TutorialLocks::Switch(Ref<Object> object, bool state) {
    if (!object)
        return;
    // Only an object that is on gets noted, before SetActive changes that. One that was off
    // already stays off at the end, and none is noted twice.
    if (state)
        std::erase(mSwitchedOff, object);
    else if (object->IsActiveSelf())
        mSwitchedOff.push_back(object);
    object->SetActive(state);
}

void TutorialLocks::FreeScene() {
    // The list is emptied before the objects come back, so a second call finds nothing to show.
    ShowAll(std::exchange(mSwitchedOff, {}), true);
    SetAllInventorySlotsClickState(true);
    SetScrolling(true);
}

void TutorialLocks::UpdateHudButtonState(bool live) {
    Ref<GameHUD> hud = GameHUD::Instance();
    for (const auto& button :
         {hud->hintButton, hud->addStarButton, hud->settingsButton, hud->Get<MiniGameHUD>()->puzzleSettingsButton})
        button->SetInteractable(live);
}

void TutorialLocks::SetPuzzleButtons(bool helps, bool store) {
    Ref<MiniGameHUD> bar = GameHUD::Instance()->Get<MiniGameHUD>();
    for (const auto& button : {bar->puzzleHintButton, bar->skipMiniGameButton, bar->walkThruButton})
        button->SetInteractable(helps);
    bar->puzzleStoreButton->SetInteractable(store);
}

void TutorialLocks::SetAllInventorySlotsClickState(bool live) {
    for (int index = 0; index < std::ssize(Inventory::Instance()->mInventorySlots); index++)
        SetInventoryItemClickState(index, live);
}

void TutorialLocks::SetInventoryItemClickState(int index, bool live) {
    // The index has to lie within mInventorySlots. A slot without an image is passed over.
    if (Ref<InventorySlotImage> slot = Inventory::Instance()->mInventorySlots[index].slotImage)
        slot->Owner()->GetBelow<Button>(true)->SetInteractable(live);
}

void TutorialLocks::SetScrolling(bool live) {
    Ref<InventoryUI> strip = Inventory::Instance()->pUI();
    if (strip && !live)
        strip->ScrollToView(0);
    if (strip)
        strip->scrollRect->SetEnabled(live);
}

} // namespace Tutorials
