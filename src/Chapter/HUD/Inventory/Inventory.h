#pragma once
#include "App/Base/Singleton.h"
#include "Chapter/HUD/Inventory/InventoryContents.h"

#include <deque>

namespace Flow {
class Flowchart;
}

namespace Quarrow::Common {

// The player's items in a chapter. This class lets items fly in, and handles the selected item, its close-up and its recipe. The
// base class InventoryContents keeps the list of items.
class Inventory : public SceneSingleton<Inventory, InventoryContents> {
public:
    Ref<Flow::Flowchart> FIELD(flowChart); // has no effect: all flowcharts hear of the selection

    Event<std::string, bool> ItemCollectClickedEvent; // id, multi-part
    Event<Ref<SoundClip>> ItemSettledInSlotEvent;
    Event<std::string, bool, bool> ItemSelectedEvent; // id, multi-part, inspectable

    void Initialize(ChapterData* chData, Ref<InventoryUI> ui);

    // ---- Adding ----
    // The player has the item at once, and it is saved. Then its picture flies to the middle of the screen and on to its slot.
    // Each of these two moves takes inMoveDuration. If other items are still flying, it waits for them. The completion is called
    // when the item has landed, or before this returns if it can't be added. Without isSceneitem, the flight begins where rewards
    // do, and without worldSpace in the middle of the screen.
    void AddToInventory(const std::string& inItemId, bool isSceneitem, Ref<Object> sceneObjectTransform, float inMoveDuration,
                        std::function<void()> complete, bool worldSpace);
    void AddToInventoryInstant(const std::string& inItemId);
    Ref<Object> mRewardItemTransform; // where items fly from that don't lie in the scene. Null: the middle of the screen
    void SetRewardItemTransform(Ref<Object> xform) { mRewardItemTransform = xform; }

    bool IsBusy() const { return mInTransition || GetItemCollectionTransitioState(); }
    bool GetItemCollectionTransitioState() const { return !mArrivals.empty(); }
    void StartTransition() { mInTransition = true; }
    void EndTransition() { mInTransition = false; }

    // ---- The selection ----
    const InventorySlot* SelectedItemSlot = nullptr;
    std::string SelectedIds() const; // the ids as the story's "inv_selected" has them. Empty without a selection
    Ref<InventoryItem> GetSelectedSlotItem() const;
    bool CheckIfMultiPartHasItem(const std::string& itemIdToCheck) const;
    void OnInventoryItemSelected(int slotIndex);
    void DeSelectAll();
    void DeSelectOnScroll();
    void ConsumeItem(const std::string& itemId) override;
    void ConsumeSelectedItem();
    void RefreshUI() override;
    void RefreshInventorySlots() { RefreshUI(); }

    // ---- The selected item's close-up ----
    void LoadExpanedItemView();
    void ItemInspect() { LoadExpanedItemView(); }
    void HideExpanedView();
    const std::string& GetCurrentInspectedItem() const { return mCurrentInspectedItem; }

    // ---- The crafting panel ----
    void ShowCraftingUI(Ref<InventoryItem> craftingBaseitem);
    void HideCraftingUI(bool deselectItem);
    bool IsCrafting() const;
    bool GetCraftingUIState() const; // it is open, and may be closed
    bool GetCraftingAnimationState() const;
    void ShowHint();
    const std::string& CraftedItemId() const { return mCraftingOutputItemId; }

private:
    struct Arrival {
        Ref<InventoryItem> collected, held; // these two differ for the last part of a set
        std::optional<Vec2> start;          // a place in the scene
        float duration;
        std::function<void()> complete;
    };

    void Enabled() override;
    void Disabled() override { ReleaseInstance(); }

    Routine FlyIn(); // the first arrival, and then the next
    void Settle(const InventoryItem& item);
    void LockScene(bool locked);

    void Select(const InventoryItem& item);
    void TellStory(const std::string& selected, bool broadcast);
    Routine ShowExpandedView(std::string address);

    std::deque<Arrival> mArrivals; // the first is in flight
    bool mInTransition = false;    // a recipe's finale is playing
    bool mIsDeselected = false;    // the story has been told that nothing is selected
    std::string mCurrentInspectedItem, mCraftingOutputItemId;
    RoutineTicket mInspecting;
    Ref<Object> mExpView;
};

} // namespace Quarrow::Common
