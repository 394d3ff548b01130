/*
 * Lets plays select items and check what the player holds or has selected. The step and the
 * conditions all go through Inventory::Instance(), and without an inventory the conditions see
 * "nothing" while the step fails.
 */
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Harness/Play.h"

#include <fmt/ranges.h>

namespace Quarrow::Common {

// Taps the slot of an item, and scrolls to it if necessary.
PLAY_STEP("select", "ITEM") {
    Ref<Object> slot = Inventory::Instance() ? Inventory::Instance()->SlotObjectOf(words.at(0)) : nullptr;
    if (!slot)
        FailPlay("the player doesn't hold " + words.at(0));
    // The slot may lie outside the visible part of the list, so it is scrolled into view before
    // the tap.
    Inventory::Instance()->ScrollItemToView(words.at(0));
    play.Tap(slot);
}

// Everything in the inventory, from the top: "key left,right coin*3".
PLAY_CONDITION("holds", "nothing | ITEMS...") {
    std::vector<std::string> slots;
    if (Ref<Inventory> inventory = Inventory::Instance())
        for (const Inventory::InventorySlot& slot : inventory->mInventorySlots)
            if (int count = slot.isOccupied() ? inventory->GetItemCollectCount(slot.itemIds.front()) : -1; count >= 0)
                slots.push_back(slot.combined_itemIds() + (count > 1 ? fmt::format("*{}", count) : ""));
    found = slots.empty() ? "nothing" : fmt::format("{}", fmt::join(slots, " "));
    return found == words.Joined();
}

PLAY_CONDITION("selected", "nothing | ITEM") {
    found = Inventory::Instance() ? Inventory::Instance()->SelectedIds() : "";
    return (found.empty() ? "nothing" : found) == words.at(0);
}

// An empty text means that nothing has to be waited for.
PLAY_BUSY {
    Ref<Inventory> inventory = Inventory::Instance();
    return inventory && (inventory->IsBusy() || inventory->GetCraftingAnimationState()) ? "an item is on its way" : "";
}

} // namespace Quarrow::Common
