/*
 * Tells whether a recipe's ingredients are held, takes them from the inventory, and looks up a
 * chapter's items by id.
 */
#include "Chapter/HUD/Inventory/InventoryData.h"

#include "Chapter/HUD/Inventory/InventoryContents.h"

namespace Quarrow::Common {

DATA_ASSET(InventoryCraftingRecipe)
DATA_ASSET(InventoryItem)
DATA_ASSET(ChapterInventoryData)

bool InventoryCraftingRecipe::CanCraft(const InventoryContents& inventory) const {
    return std::ranges::all_of(Ingredients, [&](const CraftingIngredient& ingredient) {
        return inventory.GetItemCollectCount(ingredient.itemId) >= ingredient.count;
    });
}

std::string InventoryCraftingRecipe::Craft(InventoryContents& inInventory) const {
    // Takes the full count of each ingredient, one unit per call, without asking CanCraft, so the
    // caller has to ask that first.
    for (const CraftingIngredient& ingredient : Ingredients)
        for (int unit = 0; unit < ingredient.count; unit++)
            inInventory.ConsumeItem(ingredient.itemId);
    return OutputItemId;
}

Ref<InventoryItem> ChapterInventoryData::Find(const std::string& id) const {
    // Null entries are skipped, and the first match wins if an id occurs twice.
    for (const Ref<InventoryItem>& item : _ItemList)
        if (item && item->id == id)
            return item;
    return {};
}

bool ChapterInventoryData::AddItem(Ref<InventoryItem> item) {
    if (HasItem(item->id)) {
        LogError("Item Id Already present");
        return false;
    }
    _ItemList.push_back(item);
    return true;
}

} // namespace Quarrow::Common
