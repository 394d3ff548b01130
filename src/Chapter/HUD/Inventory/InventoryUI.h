#pragma once
#include "App/Base/Namespaces.h"
#include "Engine/UI/ScrollView.h"

namespace Quarrow::Common {

class CraftingIngredientUI;
class Inventory;
struct InventoryItem;
class InventorySlotImage;

// The strip of slots at the HUD's edge, the flight into it, and the places of an item's close-up and of the crafting panel.
class InventoryUI : public Component {
public:
    struct ItemSlotUI {
        Ref<UIRect> FIELD(_transform); // the entry of the list

        Ref<InventorySlotImage> image() const;
    };

    std::vector<ItemSlotUI> FIELD(_ItemSlots);
    std::vector<ItemSlotUI> FIELD(_SpecialItemSlot);
    Ref<Object> FIELD(mRaycaster); // the strip: this object, unless given. It is inactive in a chapter without items
    Ref<ScrollView> REQUIRED(scrollRect);
    Ref<UIRect> REQUIRED(contentParent);
    Ref<Object> FIELD(_MoreAbove); // shown while items lie beyond that end of the window
    Ref<Object> FIELD(_MoreBelow);
    float FIELD(itemHeight, 168);
    bool FIELD(showSlotScaleOnSelect, false);
    Vec2 FIELD(slotSelectedScale, {1.1f, 1.1f});
    Ref<Object> REQUIRED(mScreenCenter);
    Ref<Image> REQUIRED(mMovingItem);
    Ref<Particles> FIELD(collectionParticle); // its parent is moved
    Ref<Object> REQUIRED(inspectCanvas);
    Ref<CraftingIngredientUI> REQUIRED(mCraftingScript);

    void Initialize(Ref<Inventory> inventory);
    void SetInventory(Ref<Inventory> inventory) { mInventory = inventory; }
    Ref<Object> Strip() const { return mRaycaster ? mRaycaster : Owner(); }
    Ref<Image> pMovingItemImage() const { return mMovingItem; }
    Ref<ScrollView> pScrollrect() const { return scrollRect; }

    void ArrangeSlots(int occupied); // by their SlotIndex
    Ref<Object> GetInventorySlotTransform(int slotIndex) const;
    void SelectSlot(Ref<InventorySlotImage> slot);
    void ResetSelection();

    // Only shows it: the picture flies from a place in the scene to the middle of the screen, and on to the slot. Takes as long
    // without a picture.
    Routine AddToInventory(Ref<Sprite> picture, std::optional<Vec2> start, Ref<Object> slot, float inMoveDuration);
    void ShowCollectionParticle(Vec2 inScene);

    void ScrollToView(int index) { ScrollTo(itemHeight * index); } // it becomes the top row
    void ScrollToViewOnConsumeItem(int index, bool scrollHalfOfItemMore);
    void ScrollByRows(int rows);
    bool IsScrollViewAtTop() const;
    void DisableScrollInput() { SetScrollInput(false); }
    void EnableScrollInput() { SetScrollInput(true); }

    void ShowCraftingPanel(Ref<InventoryItem> baseItem);
    void HideCraftingPanel(bool deselectItem);
    bool IsCrafting() const;
    bool GetCraftingAnimationState() const;
    void ClickInspectBG();

private:
    void Created() override;
    void LateFrame() override;
    void MiniGameLoading(const std::string& id);
    void MiniGameClosed();
    void ShowStrip();
    void SetScrollInput(bool on);
    void ScrollTo(float y);
    void Reveal(const InventorySlotImage& slot);
    void Highlight(bool on);

    Ref<Inventory> mInventory;
    Ref<InventorySlotImage> mHighlightedSlot;
    int mOccupied = 0;
    bool mIsBehindMiniGame = false;
};

// Where a place of the scene is seen on the HUD.
Vec2 SceneToHUD(Vec2 world);

} // namespace Quarrow::Common
