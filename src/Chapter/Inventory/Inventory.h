#pragma once
#include "App/Base/Singleton.h"
#include "Chapter/Inventory/InventoryContents.h"

#include <deque>

namespace Flow {
class Flowchart;
}

namespace Quarrow::Common {

// What the player carries in a chapter scene: how items arrive, which one is selected, its close-up and its recipe. The base
// knows what is held.
class Inventory : public SceneSingleton<Inventory, InventoryContents> {
public:
    Ref<Flow::Flowchart> FIELD(flowChart); // hears of the selection; the chapter's own when none is given

    Event<std::string, bool> ItemCollectClickedEvent; // id, multi-part
    Event<Ref<SoundClip>> ItemSettledInSlotEvent;
    Event<std::string, bool, bool> ItemSelectedEvent; // id, multi-part, inspectable

    void Initialize(ChapterData* chData, Ref<InventoryUI> ui);

    // ---- Adding ----
    // The item is held and saved at once, and its picture flies in after those that are still on their way; each of the two
    // legs lasts inMoveDuration. The completion runs once: when it has landed, or inside the call when it is refused.
    void AddToInventory(const std::string& inItemId, bool isSceneitem, Ref<Object> sceneObjectTransform, float inMoveDuration,
                        std::function<void()> complete, bool worldSpace);
    void AddToInventoryInstant(const std::string& inItemId);
    Ref<Object> mRewardItemTransform; // where what is no scene item starts; without it, the middle of the screen
    void SetRewardItemTransform(Ref<Object> xform) { mRewardItemTransform = xform; }

    bool IsBusy() const { return mInTransition || GetItemCollectionTransitioState(); }
    bool GetItemCollectionTransitioState() const { return !mArrivals.empty(); }
    void StartTransition() { mInTransition = true; }
    void EndTransition() { mInTransition = false; }

    // ---- The selection ----
    const InventorySlot* SelectedItemSlot = nullptr;
    std::string SelectedIds() const; // as the story's "inv_selected" has them; empty without a selection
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
    const std::string& GetCurrentInspectedItem() const { return mCurrentinspectedItem; }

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
        Ref<InventoryItem> collected, held; // they differ for the last part of a set
        std::optional<Vec2> start;          // in the scene
        float duration;
        std::function<void()> complete;
    };

    void Enabled() override;
    void Disabled() override { ReleaseInstance(); }

    Routine SetItemCollectionmageAsync(Arrival arrival);
    void CollectionVisualCompleted();
    void Settle(const InventoryItem& item);
    void LockScene(bool locked);

    void Select(const InventoryItem& item);
    void TellStory(const std::string& selected, bool broadcast);
    Routine ShowExpandedView(std::string address);

    std::deque<Arrival> mArrivals; // the first is in flight
    bool mInTransition = false;    // a recipe's finale is playing
    bool mIsDeselected = false;    // and the story has been told so
    std::string mCurrentinspectedItem, mCraftingOutputItemId;
    RoutineTicket mInspecting;
    Ref<Object> mExpView;
};

} // namespace Quarrow::Common
