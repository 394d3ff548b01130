/*
 * Ties the inventory's contents to the strip, the scene and the story. New items queue in
 * mArrivals and fly to their slots one at a time, with the scene locked until the last has
 * settled. A slot is chosen by message, which opens the item's close-up or the crafting panel, and
 * flowcharts learn of it through inv_selected. SelectedItemSlot points into mInventorySlots, so it
 * is cleared before the slots are refreshed or the selected item is consumed.
 */
#include "Chapter/HUD/Inventory/Inventory.h"

#include "App/Base/GameMessageKeys.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/HUD/Hints/HintSystem.h"
#include "Chapter/HUD/Inventory/CraftingIngredientUI.h"
#include "Chapter/HUD/Inventory/InventoryUI.h"
#include "Engine/Content/Content.h"
#include "Engine/Core/Assets/SceneFile.h"
#include "Flow/EventDispatcher.h"
#include "Flow/Flowchart.h"

namespace Quarrow::Common {

COMPONENT(Inventory, AddToInventoryInstant, ConsumeItem, ConsumeSelectedItem, DeSelectAll, DeSelectOnScroll, RefreshUI,
          RefreshInventorySlots, ItemInspect, HideExpanedView, HideCraftingUI, ShowHint, SetScrollInput, ScrollItemToView)

void Inventory::Enabled() {
    Observe(key_inventory_item_selected, &Inventory::OnInventoryItemSelected);
    Observe(key_inventory_refresh, &Inventory::RefreshUI);
}

void Inventory::Initialize(ChapterData* chData, Ref<InventoryUI> ui) {
    // A file may show them.
    SetShown(ui->inspectCanvas, false);
    SetShown(ui->mMovingItem, false);
    SetShown(ui->mCraftingScript, false);
    SetShown(ui->Strip(), false);
    if (inventoryData) {
        ui->Initialize(this);
        SetUIInstance(ui);
    }
    LoadInventory(chData);
    // The story starts with the same empty value that TellStory sets when nothing is selected.
    Flow::Flowchart::SetInAll("inv_selected", std::string());
}

// ---- Adding ----

void Inventory::AddToInventory(const std::string& inItemId, bool isSceneitem, Ref<Object> sceneObjectTransform,
                               float inMoveDuration, std::function<void()> complete, bool worldSpace) {
    Ref<InventoryItem> held = Take(inItemId, false);
    // The callback runs even if nothing was taken, because callers wait for it: the crafting
    // panel, for one, closes in it.
    if (!held) {
        if (complete)
            complete();
        return;
    }
    Ref<Object> start = isSceneitem ? sceneObjectTransform : mRewardItemTransform;
    // The item collected gives the picture that flies; the one held, which can differ for a part
    // of a set, gives the name, the slot and the sound. The start position is read now, as the
    // object may be gone by the time its turn comes.
    mArrivals.push_back({GetItem(inItemId), held, worldSpace && start ? std::optional(start->Position()) : std::nullopt,
                         inMoveDuration, std::move(complete)});
    // Only an arrival that finds the queue empty starts a flight. With three items added quickly,
    // the second and third are started by the FlyIn before them.
    bool isFirst = mArrivals.size() == 1;
    LockScene(true);
    DeSelectAll();
    ItemCollectClickedEvent.Raise(held->id, held->isMultipart);
    // Saved before the flight, so that breaking off the flight doesn't cost the player the item.
    Save();
    if (isFirst)
        Schedule(FlyIn());
}

Routine Inventory::FlyIn() {
    // A copy, since the entry is popped before the routine is done with it. Until then it stays in
    // the queue, where it keeps a new arrival from starting a second flight.
    Arrival arrival = mArrivals.front();
    if (std::string name = arrival.held->_Name.GetLocalized(); !name.empty())
        Post(key_ui_showInfo, name, false);
    if (arrival.start)
        mUI->ShowCollectionParticle(*arrival.start);
    const InventoryItem& item = *arrival.collected;
    std::string picture = item.collectionImage.empty() ? item.collectedImage : item.collectionImage;
    co_await LoadPicture(picture);
    // The slot's picture may differ from the flying one. Both are loaded before the flight, so the
    // slot's is ready when the item lands.
    co_await LoadPicture(arrival.held->collectedImage);
    co_await mUI->AddToInventory(Picture(picture), arrival.start, SlotObjectOf(arrival.held->id), arrival.duration);

    // Popped before Settle, which frees the scene only when the queue is empty.
    mArrivals.pop_front();
    Settle(*arrival.held);
    ReAlignScrollView();
    if (!mArrivals.empty())
        Schedule(FlyIn());
    // Runs last because it may add an item itself. Before the test above, an item added to an
    // empty queue would be started twice, once by AddToInventory and once here.
    if (arrival.complete)
        arrival.complete();
}

void Inventory::AddToInventoryInstant(const std::string& inItemId) {
    Ref<InventoryItem> held = Take(inItemId, true);
    if (!held)
        return;
    DeSelectAll();
    Settle(*held);
    Save();
}

void Inventory::Settle(const InventoryItem& item) {
    RefreshUI(); // the parts of a set may have left slots
    AddToItemSlot(item.id);
    ItemSettledInSlotEvent.Raise(item.collectedSound);
    // An item added instantly during another's flight also gets here and must leave the scene
    // locked.
    if (mArrivals.empty()) {
        Post(key_ui_hideInfo);
        LockScene(false);
    }
}

void Inventory::LockScene(bool locked) {
    Flow::EventDispatcher::Current().IgnoreEvents(locked);
    Pointer::Current().SetSceneInput(!locked);
    Post(key_disable_gui_input, locked);
}

// ---- The selection ----

std::string Inventory::SelectedIds() const { return SelectedItemSlot ? SelectedItemSlot->combined_itemIds() : ""; }

Ref<InventoryItem> Inventory::GetSelectedSlotItem() const {
    return SelectedItemSlot && SelectedItemSlot->isOccupied() ? GetItem(SelectedItemSlot->itemIds.front()) : nullptr;
}

bool Inventory::CheckIfMultiPartHasItem(const std::string& itemIdToCheck) const {
    return SelectedItemSlot && SelectedIds().find(itemIdToCheck) != std::string::npos;
}

void Inventory::OnInventoryItemSelected(int slotIndex) {
    if (IsBusy())
        return;
    // Read before the slot changes, to recognise a second tap: "rope" after "rope" skips Select
    // and ends in DeSelectAll.
    std::string before = SelectedIds();
    // Any index out of range means no slot. DeSelectOnScroll sends -1 for this.
    SelectedItemSlot = slotIndex >= 0 && slotIndex < std::ssize(mInventorySlots) ? &mInventorySlots[slotIndex] : nullptr;
    HideExpanedView();
    Ref<InventoryItem> item = GetSelectedSlotItem();
    if (item && item->id != before)
        return Select(*item);
    if (item && item->isCrafted && IsCrafting())
        HideCraftingUI(true);
    DeSelectAll();
}

void Inventory::Select(const InventoryItem& item) {
    std::string ids = SelectedIds();
    mIsDeselected = false;
    mUI->SelectSlot(SelectedItemSlot->slotImage);
    // With true, closing the panel would deselect the item that was just chosen.
    if ((item.inspectable || item.isCrafted) && IsCrafting())
        HideCraftingUI(false);
    if (item.inspectable)
        LoadExpanedItemView();
    else if (item.isCrafted)
        ShowCraftingUI(GetItem(item.id));
    Flow::Flowchart::BroadcastStoryMessage(ids + "_Selected");
    ItemSelectedEvent.Raise(item.id, item.isMultipart, item.inspectable);
    if (std::string name = item._Name.GetLocalized(); !name.empty())
        Post(key_ui_showInfo, name, true);
    TellStory(SelectedIds(), true); // a block may have taken the item by now
}

void Inventory::DeSelectAll() {
    SelectedItemSlot = nullptr;
    // The crafting panel's OnClose calls this too, so it can run twice for one tap. The flag lets
    // the story hear of it once.
    if (std::exchange(mIsDeselected, true))
        return;
    if (mUI)
        mUI->ResetSelection();
    TellStory("", true);
}

void Inventory::DeSelectOnScroll() { Post(key_inventory_item_selected, -1); }

void Inventory::TellStory(const std::string& selected, bool broadcast) {
    if (!flowChart)
        LogError("flowchart reference not assigned to inventory object");
    // The variable is set before the message goes out, so that blocks started by it read the new
    // selection.
    Flow::Flowchart::SetInAll("inv_selected", selected);
    if (broadcast)
        Flow::Flowchart::BroadcastStoryMessage("inventory_selected");
}

void Inventory::ConsumeItem(const std::string& itemId) {
    if (SelectedItemSlot && SelectedItemSlot->Holds(itemId)) {
        SelectedItemSlot = nullptr;
        // The story's variable is emptied without the message, so consuming an item doesn't start
        // the blocks that react to a selection.
        TellStory("", false);
    }
    InventoryContents::ConsumeItem(itemId);
}

void Inventory::ConsumeSelectedItem() {
    if (Ref<InventoryItem> item = GetSelectedSlotItem()) {
        ConsumeItem(item->id);
        Post(key_inventory_refresh);
    }
}

void Inventory::RefreshUI() {
    // mIsDeselected stays as it is, so a later DeSelectAll still tells the story.
    SelectedItemSlot = nullptr;
    if (mUI)
        mUI->ResetSelection();
    InventoryContents::RefreshUI();
}

// ---- The close-up ----

static void AllowHints(bool allowed) {
    if (Ref<HintSystem> hints = HintSystem::Instance())
        hints->UpdateGameHintButtonState(allowed);
}

void Inventory::LoadExpanedItemView() {
    Ref<InventoryItem> item = GetSelectedSlotItem();
    if (!item)
        return;
    // Closing the earlier close-up allows hints again, so they must be forbidden after it and not
    // before.
    HideExpanedView();
    AllowHints(false);
    // Set before the routine starts: if loading fails, HideExpanedView does its work only when an
    // id is present.
    mCurrentInspectedItem = item->id;
    mInspecting = Start(ShowExpandedView(item->expandedView));
}

Routine Inventory::ShowExpandedView(std::string address) {
    std::shared_ptr<SceneFile> file = co_await Content::Load<SceneFile>(address);
    if (!file || !file->Template()) {
        LogError("Not able to instantiate {}", address);
        co_return HideExpanedView();
    }
    GameHUD::HideFeedback();
    HintSystem::HideAll();
    mUI->inspectCanvas->SetActive(true);
    mExpView = file->Template()->Copy(mUI->inspectCanvas);
}

void Inventory::HideExpanedView() {
    // The id marks a close-up as open from the moment it begins to load. Closing it during the
    // load stops the routine, and there may be no copy to destroy yet.
    if (std::exchange(mCurrentInspectedItem, "").empty())
        return;
    mInspecting.Stop();
    if (mExpView)
        mExpView->Destroy();
    mUI->inspectCanvas->SetActive(false);
    AllowHints(true);
}

// ---- The crafting panel ----

void Inventory::ShowCraftingUI(Ref<InventoryItem> craftingBaseitem) {
    // The crafting panel reads the recipe without testing it, so a base without one must stop
    // here.
    if (!craftingBaseitem->craftingRecipe)
        return LogError("{}: {} is the base of no recipe", Who(), craftingBaseitem->id);
    mCraftingOutputItemId = craftingBaseitem->craftingRecipe->OutputItemId;
    mUI->ShowCraftingPanel(craftingBaseitem);
}

void Inventory::HideCraftingUI(bool deselectItem) {
    if (mUI)
        mUI->HideCraftingPanel(deselectItem);
}

bool Inventory::IsCrafting() const { return mUI && mUI->IsCrafting(); }
// PlayFinale disables the close button, so this is false during the finale although the panel is
// open.
bool Inventory::GetCraftingUIState() const { return IsCrafting() && mUI->mCraftingScript->closeButton->_Interactable; }
bool Inventory::GetCraftingAnimationState() const { return mUI && mUI->GetCraftingAnimationState(); }

void Inventory::ShowHint() {
    if (IsCrafting())
        mUI->mCraftingScript->ShowHint();
}

} // namespace Quarrow::Common
