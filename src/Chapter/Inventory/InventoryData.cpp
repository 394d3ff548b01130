/*
 * Looks up a chapter's items by id and adds new ones, refusing an id that is already listed.
 */
#include "Chapter/Inventory/InventoryData.h"

namespace Quarrow::Common {

DATA_ASSET(InventoryCraftingRecipe)
DATA_ASSET(InventoryItem)
DATA_ASSET(ChapterInventoryData)

Ref<InventoryItem> ChapterInventoryData::Find(const std::string& id) const {
    // Empty entries are skipped, and of equal ids the first wins.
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
