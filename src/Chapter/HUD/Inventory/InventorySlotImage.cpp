/*
 * Stacks copies of one inactive template image in a slot and keeps the slot's counters and icons
 * in step with them. SetImage counts its own calls to number a set's parts, so RReset has to come
 * before a slot is filled anew. A click only posts the slot's index.
 */
#include "Chapter/HUD/Inventory/InventorySlotImage.h"

#include "App/Base/GameMessageKeys.h"
#include "Chapter/HUD/Inventory/InventoryData.h"

namespace Quarrow::Common {

COMPONENT(InventorySlotImage, OnClicked)

void InventorySlotImage::SetImage(const InventoryItem& item, Ref<Sprite> spr, int itemCountInSet) {
    mCollectedCount++;
    SetShown(craftingItemIcon, item.isCrafted);
    SetShown(inspectItemIcon, item.inspectable);
    ShowOnly<Label>({text, countText}, item.isMultipart ? text : countText);
    // The second call since RReset gives "2/3" for a set of 3.
    text->_Text = item.isMultipart && itemCountInSet > 0 ? fmt::format("{}/{}", mCollectedCount, itemCountInSet) : "";
    // Parts pile up, while any other item replaces the picture, so a stack of coins shows one.
    if (!item.isMultipart)
        ClearImages();
    AddImage(spr);
}

void InventorySlotImage::AddImage(Ref<Sprite> inSprite) {
    if (!inSprite)
        return;
    Ref<Object> copy = mImages.emplace_back(image->Owner()->Copy());
    copy->SetParent(imageParent); // stays where the original is
    Ref<UIRect> rect = copy->Get<UIRect>();
    rect->SetSize(image->Get<UIRect>()->Size());
    rect->_IsTouchable = false;
    Ref<Image> picture = copy->Get<Image>();
    picture->_Sprite = inSprite;
    picture->_DrawMode = DrawMode::Fitted;
    copy->SetActive(true);
    for (const Ref<Label>& counter : {text, countText}) // in front of the pictures
        counter->Owner()->SetSiblingIndex(counter->Owner()->Parent()->ChildCount() - 1);
}

// The list is emptied first, so it holds no copy that is being destroyed.
void InventorySlotImage::ClearImages() {
    for (const Ref<Object>& copy : std::exchange(mImages, {}))
        copy->Destroy();
}

void InventorySlotImage::UpdateDisplay(int collectCount) { countText->_Text = fmt::format("X{}", collectCount); }

void InventorySlotImage::RReset(bool clearImages) {
    mCollectedCount = 0;
    text->_Text = countText->_Text = "";
    SetShown(text, false);
    ShowAll<Image>({craftingItemIcon, inspectItemIcon, selectedImage}, false);
    if (clearImages)
        ClearImages();
}

void InventorySlotImage::OnClicked() { Post(key_inventory_item_selected, SlotIndex); }

} // namespace Quarrow::Common
