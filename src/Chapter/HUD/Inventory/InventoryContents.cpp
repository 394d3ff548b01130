/*
 * Puts items into slots and takes them out again, keeping the records of held items in step with
 * the ids in the slots. GetInventorySlot picks a place, Take fills it and turns a full set of
 * parts into one item, and ConsumeItem and RemoveItem empty it. Removal leaves gaps, which
 * RefreshUI closes by moving slots and rewriting each record's index, so a slot index or pointer
 * is good only until the next refresh. SetUIInstance has to come first, since it makes the slots.
 * Pictures arrive later through coroutines, which find their slot again by item id.
 */
#include "Chapter/HUD/Inventory/InventoryContents.h"

#include "Chapter/HUD/Inventory/InventorySlotImage.h"
#include "Chapter/HUD/Inventory/InventoryUI.h"
#include "Engine/Content/Content.h"

#include <fmt/ranges.h>

namespace Quarrow::Common {

using Slot = InventoryContents::InventorySlot;

static constexpr int cFewSlots = 5; // while only these are taken, the strip scrolls back to its top

// Gives -1 if nothing matches, which callers pass on as "no slot".
template <class Matches> static int IndexOf(const std::vector<Slot>& slots, const Matches& matches) {
    auto found = std::ranges::find_if(slots, matches);
    return found == slots.end() ? -1 : static_cast<int>(found - slots.begin());
}

// ---- Slots ----

std::string Slot::combined_itemIds() const { return fmt::format("{}", fmt::join(itemIds, ",")); }

// The last item added decides isMultiPart and setIndex, by which SlotOfSet finds this slot again
// for the next part.
void Slot::AddItem(const InventoryItem& item) {
    itemIds.push_back(item.id);
    isMultiPart = item.isMultipart;
    setIndex = item.setIndex;
}

// The slot keeps its slotImage, which belongs to it for good. The ids go, isMultiPart becomes
// false and setIndex 0.
void Slot::Reset(bool clearImages) {
    *this = {.slotImage = slotImage, .itemIds = {}};
    slotImage->RReset(clearImages);
}

// One slot is made for each entry of the UI, so the UI sets how many items fit. The slots are
// appended, so a second call would add them again.
void InventoryContents::SetUIInstance(Ref<InventoryUI> ui) {
    mUI = ui;
    for (const InventoryUI::ItemSlotUI& entry : ui->_ItemSlots)
        mInventorySlots.emplace_back().slotImage = entry.image();
    for (const InventoryUI::ItemSlotUI& entry : ui->_SpecialItemSlot)
        mSpecialInventorySlots.emplace_back().slotImage = entry.image();
    RefreshUI();
}

void InventoryContents::RefreshUI() {
    // Taken slots move to the front in their old order, each with its slotImage. With a, gap, b
    // the result is a, b, gap, and the record of b goes from slot 2 to 1. Special slots have fixed
    // places and aren't touched.
    std::ranges::stable_partition(mInventorySlots, &Slot::isOccupied);
    for (int index = 0; auto& slot : mInventorySlots) {
        if (!slot.isOccupied())
            slot.Reset(true);
        for (const std::string& id : slot.itemIds)
            if (CollectedItemData* record = RecordOf(id))
                record->whichSlot = index;
        // The image has moved along with its slot, so it must be told its new position.
        slot.slotImage->SlotIndex = index++;
    }
    if (mUI)
        mUI->ArrangeSlots(static_cast<int>(std::ranges::count_if(mInventorySlots, &Slot::isOccupied)));
}

// ---- Questions ----

const InventoryContents::CollectedItemData* InventoryContents::RecordOf(const std::string& itemId) const {
    auto record = std::ranges::find(mCollectedItems, itemId, &CollectedItemData::item);
    return record == mCollectedItems.end() ? nullptr : &*record;
}

InventoryContents::CollectedItemData* InventoryContents::RecordOf(const std::string& itemId) {
    // The const overload does the search. The cast is allowed because this object isn't const
    // here. The pointer is good until a record is added or erased.
    return const_cast<CollectedItemData*>(std::as_const(*this).RecordOf(itemId));
}

const Slot* InventoryContents::SlotOf(const std::string& itemId) const {
    for (const std::vector<Slot>* slots : {&mInventorySlots, &mSpecialInventorySlots})
        for (const Slot& slot : *slots)
            if (slot.Holds(itemId))
                return &slot;
    return nullptr;
}

Slot* InventoryContents::SlotOf(const std::string& itemId) { return const_cast<Slot*>(std::as_const(*this).SlotOf(itemId)); }

Ref<InventoryItem> InventoryContents::GetItem(const std::string& itemId) const {
    return inventoryData ? inventoryData->Find(itemId) : nullptr;
}

const ItemSet* InventoryContents::GetItemSet(const std::string& setId) const {
    // SetAt gives null past the last set, or at once without inventoryData, and that ends the
    // loop.
    for (int index = 0; const ItemSet* set = SetAt(index); index++)
        if (set->id == setId)
            return set;
    return nullptr;
}

const ItemSet* InventoryContents::SetAt(int setIndex) const {
    bool exists = inventoryData && setIndex >= 0 && setIndex < std::ssize(inventoryData->_Sets);
    return exists ? &inventoryData->_Sets[setIndex] : nullptr;
}

int InventoryContents::ItemCountInSet(int setIndex) const {
    const ItemSet* set = SetAt(setIndex);
    return set ? static_cast<int>(set->_Items.size()) : -1;
}

bool InventoryContents::WasCollected(const std::string& itemId) const {
    return std::ranges::count(mAllCollectedItems, itemId) > 0;
}

bool InventoryContents::WasConsumed(const std::string& itemId) const {
    // Items without a slot are still held, so they don't count as consumed. Parts that have turned
    // into their set's item do.
    return WasCollected(itemId) && !RecordOf(itemId) && !std::ranges::count(mItemsWithoutSlot, itemId, &CollectedItemData::item);
}

int InventoryContents::GetItemCollectCount(const std::string& itemId) const {
    const CollectedItemData* record = RecordOf(itemId);
    return record ? record->collectCount : -1;
}

int InventoryContents::GetCorrectedSlotIndex(const std::string& itemId) const {
    const CollectedItemData* record = RecordOf(itemId);
    return record ? record->whichSlot : -1;
}

int InventoryContents::GetCollectedItemSlot(const std::string& collectedItemId) const {
    // This searches the strip itself, so a special item gives -1 here, though
    // GetCorrectedSlotIndex has an index for it.
    return IndexOf(mInventorySlots, [&](const Slot& slot) { return slot.Holds(collectedItemId); });
}

Ref<Object> InventoryContents::SlotObjectOf(const std::string& itemId) const {
    const Slot* slot = SlotOf(itemId);
    return slot ? slot->slotImage->Owner() : nullptr;
}

Vec2 InventoryContents::GetCollectedItemSlotPosition(const std::string& collectedItemId) const {
    const Slot* slot = SlotOf(collectedItemId);
    // Without a slot this is the zero vector, so a caller who must tell the difference has to ask
    // for the slot first.
    return slot ? slot->slotImage->GetPosition() : Vec2{};
}

// Finds the slot where parts of this set already lie. Index 0 never matches, so such parts don't
// share a slot.
int InventoryContents::SlotOfSet(int setIndex) const {
    return IndexOf(mInventorySlots,
                   [&](const Slot& slot) { return setIndex != 0 && slot.isMultiPart && slot.setIndex == setIndex; });
}

// An item that is held keeps its slot. A special item has a fixed one, which isn't checked for
// being taken. Any other joins the parts of its set, or else gets the first free slot. The result
// is -1 if the strip is full.
int InventoryContents::GetInventorySlot(const InventoryItem& item) const {
    if (const CollectedItemData* record = RecordOf(item.id))
        return record->whichSlot;
    if (int index = item.specialItemSlotIndex; item.isSpecialItem)
        return index >= 0 && index < std::ssize(mSpecialInventorySlots) ? index : -1;
    int shared = SlotOfSet(item.setIndex);
    return shared >= 0 ? shared : IndexOf(mInventorySlots, [](const Slot& slot) { return !slot.isOccupied(); });
}

bool InventoryContents::HasRoomFor(const std::string& itemId) const {
    Ref<InventoryItem> item = GetItem(itemId);
    if (!item)
        LogError("No item with item id [{}] is Inventory ", itemId);
    else if (GetInventorySlot(*item) < 0)
        LogError("No empty slot found for item... {}{}", itemId, item->isSpecialItem ? ", which needs a special slot" : "");
    else
        return true;
    return false;
}

// ---- Putting in ----

Ref<InventoryItem> InventoryContents::Take(const std::string& itemId, bool clearImages) {
    if (!HasRoomFor(itemId))
        return {};
    Ref<InventoryItem> item = GetItem(itemId);
    // A held item gets no second record or slot: a stackable one counts up, and another stays as
    // it is.
    if (CollectedItemData* record = RecordOf(itemId)) {
        record->collectCount += item->isStackable ? 1 : 0;
        return item;
    }
    // This must be found before the parts are removed. If left lies in slot 2 and right completes
    // the set, right would share slot 2, so the set's item goes there.
    int slot = GetInventorySlot(*item);
    mAllCollectedItems.push_back(itemId);
    if (Ref<InventoryItem> whole = SetCompletedBy(*item)) {
        LogInfo("All parts collected {}", ItemCountInSet(item->setIndex));
        // The part that has just been taken has no record or slot yet, so removing it does
        // nothing.
        for (const std::string& part : SetAt(item->setIndex)->_Items)
            RemoveItem(part, clearImages);
        // Special slots are numbered apart from the strip, so the part's index is no use if either
        // item is special. SetCompletedBy has already made sure that there is a slot.
        if (whole->isSpecialItem || item->isSpecialItem)
            slot = GetInventorySlot(*whole);
        item = whole;
        mAllCollectedItems.push_back(item->id);
    }
    CreateCollecedItem(*item, slot);
    return item;
}

// Returns the item that the parts of a set turn into when this part is added; null if others are missing. If that item doesn't
// exist, or there is no slot for it, the player keeps the parts.
Ref<InventoryItem> InventoryContents::SetCompletedBy(const InventoryItem& part) const {
    const ItemSet* set = part.isMultipart ? SetAt(part.setIndex) : nullptr;
    // The new part has no record yet, so it is counted as present by its id.
    if (!set || !std::ranges::count(set->_Items, part.id) ||
        !std::ranges::all_of(set->_Items, [&](const std::string& id) { return id == part.id || RecordOf(id); }))
        return {};
    Ref<InventoryItem> whole = GetItem(set->id);
    if (!whole)
        LogError("Collected Item with Item id {} not found in chapter inventory item list", set->id);
    // Without special items the set's item takes the slot found for the part, so there is room.
    // Otherwise this is checked now, while the parts can still be kept.
    return whole && (!(whole->isSpecialItem || part.isSpecialItem) || HasRoomFor(whole->id)) ? whole : nullptr;
}

// The caller must have a valid slot: at() throws for -1 or an index past the end.
void InventoryContents::CreateCollecedItem(const InventoryItem& item, int whichSlot) {
    (item.isSpecialItem ? mSpecialInventorySlots : mInventorySlots).at(whichSlot).AddItem(item);
    // New records go to the end, which keeps the order of collection. This can move the others in
    // memory, so pointers from RecordOf must not be used afterwards.
    mCollectedItems.push_back({.item = item.id,
                               .whichSlot = whichSlot,
                               .collectCount = 1,
                               .multiPartItem = item.isMultipart,
                               .CraftedItem = item.isCrafted,
                               .setIndex = item.setIndex});
}

// ---- Taking out ----

void InventoryContents::ConsumeItem(const std::string& itemId) {
    CollectedItemData* record = RecordOf(itemId);
    if (!record)
        return LogError("item {}Not present in collected item list but user is trying to consume it", itemId);
    // A part is used up at once, whatever its count. Otherwise one unit goes, and the count stops
    // at 0.
    record->collectCount = record->multiPartItem ? 0 : std::max(record->collectCount - 1, 0);
    // Special items stay, and so do parts that share their slot.
    int index = IndexOf(mInventorySlots, [&](const Slot& slot) { return slot.combined_itemIds() == itemId; });
    // Some are left, so the slot stays and just shows the new number.
    if (index >= 0 && record->collectCount > 0) {
        mInventorySlots[index].slotImage->UpdateDisplay(record->collectCount);
    } else if (index >= 0) {
        // These must be read before RemoveItem erases the record that they compare with.
        bool wasFirst = record == &mCollectedItems.front(), wasLast = record == &mCollectedItems.back();
        RemoveItem(itemId, true);
        // An item that wasn't the first leaves at least one other behind, so back() has something
        // to return. The strip scrolls if the newest item went, or if the newest one left is among
        // the first five slots.
        if (!wasFirst && (wasLast || mCollectedItems.back().whichSlot < cFewSlots))
            ScrollToLastItem();
    }
    Save();
}

void InventoryContents::RemoveItem(const std::string& itemId, bool clearImages) {
    // This empties the whole slot, including other parts in it, but erases just one record. Take
    // therefore calls it for each part of the set.
    if (Slot* slot = SlotOf(itemId))
        slot->Reset(clearImages);
    std::erase_if(mCollectedItems, [&](const CollectedItemData& record) { return record.item == itemId; });
}

void InventoryContents::ConsumeAllItems() {
    // The history in mAllCollectedItems stays, so WasCollected is still true for these items.
    mCollectedItems.clear();
    mItemsWithoutSlot.clear();
    for (Slot& slot : mInventorySlots)
        slot.Reset(true);
    RefreshUI();
    Save();
}

// ---- Pictures ----

Routine InventoryContents::LoadPicture(std::string address) {
    if (address.empty() || mSpriteHandles.contains(address))
        co_return;
    std::shared_ptr<Sprite> sprite = co_await Content::Load<Sprite>(address);
    // The handle is kept so that the sprite stays loaded for the plain reference that Picture
    // gives out, and so that the next request needn't load it again.
    mSpriteHandles[address] = sprite;
}

Ref<Sprite> InventoryContents::Picture(const std::string& address) const {
    auto handle = mSpriteHandles.find(address);
    return handle == mSpriteHandles.end() ? nullptr : handle->second.get();
}

// While the picture loads, the item may have moved to another slot, or gone. So its slot is looked up afterwards.
Routine InventoryContents::SetItemSlotImageAsync(std::string itemId) {
    co_await LoadPicture(GetItem(itemId)->collectedImage);
    Slot* slot = SlotOf(itemId);
    if (!slot)
        co_return;
    bool isSelected = slot->slotImage->IsSelected(); // the player may have been faster than the picture
    // The reset clears what other parts have drawn in this slot too, so the loop below draws each
    // of them again. A part whose picture is still loading has null for now.
    slot->slotImage->RReset(true);
    slot->slotImage->OnSelected(isSelected);
    for (const std::string& id : slot->itemIds) {
        Ref<InventoryItem> item = GetItem(id);
        slot->slotImage->SetImage(*item, Picture(item->collectedImage), ItemCountInSet(item->setIndex));
    }
    // A single item shows no number.
    if (int count = GetItemCollectCount(itemId); count > 1)
        slot->slotImage->UpdateDisplay(count);
}

// ---- Scrolling ----

void InventoryContents::ScrollItemToLastItemView(const std::string& itemId, bool half) {
    // Special items aren't in the strip, so for them nothing scrolls.
    if (int index = GetSlotIndexForItem(itemId); index >= 0)
        mUI->ScrollToViewOnConsumeItem(index, half);
}

void InventoryContents::ScrollSlotToView(int index) { mUI->ScrollToView(index); }

// There must be at least one record. If the newest item is in slot 4, the strip goes to the oldest
// item. If it is in slot 5, the strip goes to the newest, with half set because there is more than
// one item.
void InventoryContents::ScrollToLastItem() {
    if (mCollectedItems.back().whichSlot < cFewSlots)
        ScrollItemToView(mCollectedItems.front().item);
    else
        ScrollItemToLastItemView(mCollectedItems.back().item, mCollectedItems.size() > 1);
}

void InventoryContents::ReAlignScrollView() {
    // An empty inventory has no last item to scroll to, and a strip at its top is left there.
    if (!mCollectedItems.empty() && !mUI->IsScrollViewAtTop())
        ScrollToLastItem();
}

void InventoryContents::SetScrollInput(bool enable) {
    if (enable)
        mUI->EnableScrollInput();
    else
        mUI->DisableScrollInput();
}

} // namespace Quarrow::Common
