/*
 * Tells the story whether the scanner is among the selected inventory items, and moves its picture
 * to a set place among the images of its slot.
 */
#include "DanapurScanner.h"

#include "Chapter/HUD/Inventory/Inventory.h"
#include "Chapter/HUD/Inventory/InventorySlotImage.h"
#include "Flow/Command.h"

COMPONENT(DanapurInventorySelected, UpdateInventoryImagesSiblingIndex)

static constexpr char cScanner[] = "ThermalScanner";

bool DanapurInventorySelected::FindInventoryItem() const {
    // Without an inventory the answer is false. The ID is looked for as a part of the text.
    return Inventory::Instance() && Inventory::Instance()->SelectedIds().find(cScanner) != std::string::npos;
}

void DanapurInventorySelected::UpdateInventoryImagesSiblingIndex() {
    Ref<Inventory> inventory = Inventory::Instance();
    // A missing inventory and an uncollected scanner both end as -1, and nothing is moved.
    int slot = inventory ? inventory->GetCollectedItemSlot(cScanner) : -1;
    if (slot < 0)
        return;
    for (const Ref<Image>& image : inventory->mInventorySlots[slot].slotImage->Owner()->GetAllBelow<Image>())
        if (image->_Sprite == thermalScannerSP)
            return image->Owner()->SetSiblingIndex(1);
}

// The story's question: { "FindInventoryItem": "Script", "returnValue": "$found" }
class FindInventoryItem : public Flow::Command {
    Ref<DanapurInventorySelected> REQUIRED(source);
    Flow::Holder<bool> FIELD(returnValue);

    void Act() override { SetValue(returnValue, source && source->FindInventoryItem()); }
};
COMPONENT(FindInventoryItem)
