#pragma once
#include "Chapter/HUD/Inventory/InventoryData.h"

#include <algorithm>

namespace Quarrow::App {
struct ChapterData;
}

namespace Quarrow::Common {

class InventorySlotImage;
class InventoryUI;

// The part of Inventory that knows what is held and in which slot, and keeps that in the chapter's save.
class InventoryContents : public Component {
public:
    struct InventorySlot {
        Ref<InventorySlotImage> slotImage;
        std::vector<std::string> itemIds; // several only for the parts of a set
        bool isMultiPart = false;
        int setIndex = 0;

        bool isOccupied() const { return !itemIds.empty(); }
        bool Holds(const std::string& id) const { return std::ranges::count(itemIds, id) > 0; }
        std::string combined_itemIds() const; // "left,right"
        void AddItem(const InventoryItem& item);
        void Reset(bool clearImages);
    };
    struct CollectedItemData {
        std::string FIELD(item);
        int FIELD(whichSlot); // a slot of the strip, or one of the special slots
        int FIELD(collectCount);
        bool FIELD(multiPartItem);
        bool FIELD(CraftedItem);
        bool FIELD(craftingCompleted);     // always false. Saves contain it
        bool FIELD(multiPartAllCollected); // always false. Saves contain it
        int FIELD(setIndex);
    };
    struct CraftingStateData {
        std::string FIELD(baseItem);
        std::vector<std::string> FIELD(addedItems);
        bool FIELD(completed);
    };

    Ref<ChapterInventoryData> FIELD(inventoryData); // a chapter without it has no strip

    std::vector<InventorySlot> mInventorySlots, mSpecialInventorySlots;
    Ref<InventoryUI> pUI() const { return mUI; }
    const std::vector<CollectedItemData>& pCollectedItems() const { return mCollectedItems; } // in the order of collection

    // ---- Questions. Counts and indices are -1 for what isn't there. ----
    Ref<InventoryItem> GetItem(const std::string& itemId) const;
    const ItemSet* GetItemSet(const std::string& setId) const;
    int ItemCountInSet(int setIndex) const;
    bool WasCollected(const std::string& itemId) const;
    bool WasConsumed(const std::string& itemId) const;
    int GetItemCollectCount(const std::string& itemId) const;
    int GetCorrectedSlotIndex(const std::string& itemId) const; // special slots too
    int GetCollectedItemSlot(const std::string& collectedItemId) const;
    int GetSlotIndexForItem(const std::string& itemId) const { return GetCollectedItemSlot(itemId); }
    Ref<Object> SlotObjectOf(const std::string& itemId) const;
    Vec2 GetCollectedItemSlotPosition(const std::string& collectedItemId) const;
    int GetInventorySlot(const InventoryItem& item) const; // the one that the item has or would get
    bool HasRoomFor(const std::string& itemId) const;      // if there is none, or no such item, it says so in the log

    // ---- Taking out. The gaps stay until the next refresh. ----
    virtual void ConsumeItem(const std::string& itemId); // one unit
    void ConsumeAllItems();
    void RemoveItem(const std::string& itemId, bool clearImages);
    void ClearInventorySlot(int index) { mInventorySlots.at(index).Reset(true); }

    // ---- Scrolling. The strip jumps, so it is there when these return. ----
    void ScrollItemToView(const std::string& itemId) { ScrollItemToLastItemView(itemId, false); }
    void ScrollItemToLastItemView(const std::string& itemId, bool half);
    void ScrollSlotToView(int index);
    void ReAlignScrollView();
    void SetScrollInput(bool enable);

    // ---- What has been put into recipes ----
    bool SaveCraftingState(const InventoryItem& baseItem, const std::string& ingredientAdded); // true: that was the last
    bool WasCraftingIngredientAdded(const InventoryItem& baseItem, const std::string& ingredientId) const;
    const CraftingStateData* GetCarftingSaveState(const std::string& baseItem) const; // the state of a recipe that is still open
    void OnCraftingDone(const std::string& baseItem);

    void LoadInventory(ChapterData* data);
    void SaveInventory(ChapterData* data, bool Notify);

protected:
    void SetUIInstance(Ref<InventoryUI> ui);
    // Gives the player an item and a slot for it, which has no picture yet. Returns the item that he has now: if this was the
    // last part of a set, that is the set's own item. Unless clearImages is set, the pictures of the parts then stay until that
    // item has landed. Returns null, and logs an error, if the item is unknown or there is no slot.
    Ref<InventoryItem> Take(const std::string& itemId, bool clearImages);
    void Save();
    virtual void RefreshUI();                                                                  // closes the gaps
    void AddToItemSlot(const std::string& itemId) { Schedule(SetItemSlotImageAsync(itemId)); } // its picture, special or not
    Routine LoadPicture(std::string address);
    Ref<Sprite> Picture(const std::string& address) const;

    Ref<InventoryUI> mUI;

private:
    const CollectedItemData* RecordOf(const std::string& itemId) const;
    CollectedItemData* RecordOf(const std::string& itemId);
    const InventorySlot* SlotOf(const std::string& itemId) const;
    InventorySlot* SlotOf(const std::string& itemId);
    const ItemSet* SetAt(int setIndex) const;
    int SlotOfSet(int setIndex) const;
    Ref<InventoryItem> SetCompletedBy(const InventoryItem& part) const;
    void CreateCollecedItem(const InventoryItem& item, int whichSlot);
    Routine SetItemSlotImageAsync(std::string itemId);
    void ScrollToLastItem();

    bool HasAllIngredients(const CraftingStateData& state) const;
    void Restore(const CollectedItemData& saved);
    void FinishRecipes();

    std::vector<CollectedItemData> mCollectedItems;
    // Also held, but this version of the chapter doesn't know these items, or has no slot for them. The save keeps them for one
    // that does.
    std::vector<CollectedItemData> mItemsWithoutSlot;
    // All that the player ever had.
    std::vector<std::string> mAllCollectedItems;
    std::vector<CraftingStateData> mCraftingSaveStates;
    bool mHasCrafted = false; // until this is true, the save has "null" in place of the list of states
    std::map<std::string, std::shared_ptr<Sprite>> mSpriteHandles;
};

} // namespace Quarrow::Common
