// The inventory has no file of its own: it is three texts of the chapter's record.
#include "App/Base/GameMessageKeys.h"
#include "App/PlayerData/UserGameData.h"
#include "Chapter/HUD/Inventory/InventoryContents.h"

namespace Quarrow::Common {

template <class T> static std::optional<std::vector<T>> ReadList(const std::string& text, std::string_view what) {
    if (text.empty() || text == "null")
        return {};
    auto list = FromJson<std::vector<T>>(text);
    if (!list)
        LogError("The saved inventory can't be read: its {} are lost", what);
    return list;
}

void InventoryContents::Save() { SaveInventory(UserGameData::Instance()->CurrentChapterData(), true); }

void InventoryContents::SaveInventory(ChapterData* data, bool Notify) {
    if (!data)
        return;
    std::vector<CollectedItemData> held = mItemsWithoutSlot; // the first, so that they get their old slots back
    held.insert(held.end(), mCollectedItems.begin(), mCollectedItems.end());
    data->inventoryCollectedItems = ToJson(held);
    data->invAllCollectedItems = ToJson(mAllCollectedItems);
    data->inventoryCraftingData = mHasCrafted ? ToJson(mCraftingSaveStates) : "null";
    if (Notify)
        Post(key_inventory_saved);
}

void InventoryContents::LoadInventory(ChapterData* data) {
    if (!data)
        return;
    if (auto history = ReadList<std::string>(data->invAllCollectedItems, "past items"))
        mAllCollectedItems = *history;
    if (!data->inventoryCollectedItems.empty()) {
        if (auto held = ReadList<CollectedItemData>(data->inventoryCollectedItems, "items"))
            std::ranges::for_each(*held, [this](const CollectedItemData& saved) { Restore(saved); });
        else
            LogInfo("No saved inventory data found");
        if (auto states = ReadList<CraftingStateData>(data->inventoryCraftingData, "recipes")) {
            mCraftingSaveStates = *states;
            mHasCrafted = true;
            FinishRecipes();
            SaveInventory(data, false);
        }
    }
    RefreshUI();
    for (const CollectedItemData& record : mCollectedItems)
        AddToItemSlot(record.item);
    Post(key_inventory_loaded);
}

// The chapter's items and the strip may have changed since the save was written.
void InventoryContents::Restore(const CollectedItemData& saved) {
    if (!WasCollected(saved.item))
        mAllCollectedItems.push_back(saved.item);
    Ref<InventoryItem> item = GetItem(saved.item);
    if (!item)
        LogWarning("Collected Item with Item id {} not found in chapter inventory item list", saved.item);
    if (!item || !HasRoomFor(item->id))
        return mItemsWithoutSlot.push_back(saved);
    if (CollectedItemData* record = RecordOf(item->id)) { // more of them were found while these had no slot
        record->collectCount += item->isStackable ? saved.collectCount : 0;
        return;
    }
    if (SetCompletedBy(*item)) { // the missing part is no longer needed, or this one was unknown when the others were found
        Take(item->id, true);
        return;
    }
    int slot = GetInventorySlot(*item), was = saved.whichSlot;
    if (bool isShared = SlotOfSet(item->setIndex) >= 0; isShared && slot != was) {
        LogInfo("items of same set should be assigned to same slot ");
        LogInfo("Fixing slot index of {} from {} to {}", item->id, was, slot);
    } else if (!item->isSpecialItem && was >= 0 && was < std::ssize(mInventorySlots) && !mInventorySlots[was].isOccupied()) {
        slot = was;
    }
    CreateCollecedItem(*item, slot);
    mCollectedItems.back().collectCount = saved.collectCount;
}

// ---- Recipes ----

static bool TakesIngredient(const Ref<InventoryItem>& base, const std::string& id) {
    return base && base->craftingRecipe && std::ranges::count(base->craftingRecipe->Ingredients, id, &CraftingIngredient::itemId);
}

// If a recipe has all its ingredients but isn't completed, the player has left during its final animation. He gets the result
// now. If its base is still there, an update has taken the missing ingredients out of the recipe.
void InventoryContents::FinishRecipes() {
    RefreshUI(); // so that it comes after what is held
    for (CraftingStateData& state : mCraftingSaveStates) {
        if (state.completed)
            continue;
        Ref<InventoryItem> base = GetItem(state.baseItem);
        // An update may need elsewhere what it has taken out of the recipe.
        std::erase_if(state.addedItems,
                      [&](const std::string& id) { return !TakesIngredient(base, id) && GetItem(id) && Take(id, true); });
        if (HasAllIngredients(state)) {
            state.completed = Take(base->craftingRecipe->OutputItemId, true);
            if (state.completed && RecordOf(base->id) && !base->isStackable) // of a stack, others may be left
                ConsumeItem(base->id);
        }
    }
    std::erase_if(mCraftingSaveStates, [](const CraftingStateData& state) { return state.completed; });
}

bool InventoryContents::HasAllIngredients(const CraftingStateData& state) const {
    Ref<InventoryItem> base = GetItem(state.baseItem);
    return base && base->craftingRecipe &&
           std::ranges::all_of(base->craftingRecipe->Ingredients, [&](const CraftingIngredient& ingredient) {
               return std::ranges::count(state.addedItems, ingredient.itemId) > 0;
           });
}

const InventoryContents::CraftingStateData* InventoryContents::GetCarftingSaveState(const std::string& baseItem) const {
    for (const CraftingStateData& state : mCraftingSaveStates)
        if (state.baseItem == baseItem && !state.completed)
            return &state;
    return nullptr;
}

bool InventoryContents::WasCraftingIngredientAdded(const InventoryItem& baseItem, const std::string& ingredientId) const {
    const CraftingStateData* state = GetCarftingSaveState(baseItem.id);
    return state && std::ranges::count(state->addedItems, ingredientId) > 0;
}

bool InventoryContents::SaveCraftingState(const InventoryItem& baseItem, const std::string& ingredientAdded) {
    mHasCrafted = true;
    auto* state = const_cast<CraftingStateData*>(GetCarftingSaveState(baseItem.id));
    if (!state)
        state = &mCraftingSaveStates.emplace_back(CraftingStateData{baseItem.id, {}, false});
    AddOnce(state->addedItems, ingredientAdded);
    bool all = HasAllIngredients(*state);
    Save();
    return all;
}

void InventoryContents::OnCraftingDone(const std::string& baseItem) {
    for (CraftingStateData& state : mCraftingSaveStates)
        state.completed |= state.baseItem == baseItem;
    Save();
}

} // namespace Quarrow::Common
