#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

struct InventoryItem;

// What a slot shows: an item, a stack with its count, or the parts of a set on top of each other.
class InventorySlotImage : public Component {
public:
    Ref<Image> REQUIRED(image); // inactive: each picture is a copy of it
    Ref<Object> REQUIRED(imageParent);
    Ref<Label> REQUIRED(text);      // "2/3"
    Ref<Label> REQUIRED(countText); // "X2"
    Ref<Image> REQUIRED(craftingItemIcon);
    Ref<Image> REQUIRED(inspectItemIcon);
    Ref<Image> REQUIRED(selectedImage);

    int SlotIndex = -1; // its place in the strip; a special slot has none

    void SetImage(const InventoryItem& item, Ref<Sprite> spr, int itemCountInSet);
    void AddImage(Ref<Sprite> inSprite);
    void ClearImages();
    void UpdateDisplay(int collectCount);
    void RReset(bool clearImages);
    void OnClicked();
    void OnSelected(bool selected) { SetShown(selectedImage, selected); }
    bool IsSelected() const { return selectedImage->Owner()->IsActiveSelf(); }
    Vec2 GetPosition() const { return image->Owner()->Position(); }

private:
    int mCollectedCount = 0;
    std::vector<Ref<Object>> mImages;
};

} // namespace Quarrow::Common
