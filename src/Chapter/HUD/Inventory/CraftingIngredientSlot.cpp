/*
 * Takes one expected item when the player has it selected and taps here, then shows its image and
 * posts its id. SetData gives the slot its item and count, and SetComplete brings the picture in
 * line with either state.
 */
#include "Chapter/HUD/Inventory/CraftingIngredientSlot.h"

#include "App/Base/GameMessageKeys.h"
#include "Chapter/HUD/Inventory/Inventory.h"

namespace Quarrow::Common {

COMPONENT(CraftingIngredientSlot, OnClicked)

void CraftingIngredientSlot::SetData(int index, const std::string& expectedItem, int expectedCount, bool added) {
    _Index = index;
    _ExpectedItem = expectedItem;
    mExpectedCount = expectedCount;
    _Image->_DrawMode = DrawMode::Fitted;
    SetComplete(added);
}

void CraftingIngredientSlot::OnClicked() {
    Ref<Inventory> inventory = Inventory::Instance();
    if (_Complete || inventory->SelectedIds() != _ExpectedItem || inventory->GetItemCollectCount(_ExpectedItem) != mExpectedCount)
        return;
    SetComplete(true);
    Post(key_inventory_crafting_item_drop, _ExpectedItem);
}

void CraftingIngredientSlot::SetComplete(bool complete) {
    _Complete = complete;
    _ExpectedCountText->Owner()->SetActive(mExpectedCount >= 2);
    // An expected 3 reads "0/ 3" and then "3/ 3", with no step between. An expected 1 shows no
    // count.
    _ExpectedCountText->_Text = fmt::format("{}/ {}", complete ? mExpectedCount : 0, mExpectedCount);
    _Image->Owner()->SetActive(complete);
    // An older fade would work against the new one. The hidden image waits at 0.01, from where
    // completing fades it in.
    TweensOf(_Image).Kill();
    Play(complete ? FadeTo(_Image, 1, 0.3f) : FadeTo(_Image, 0.01f, 0));
}

} // namespace Quarrow::Common
