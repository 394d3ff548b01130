#include "Chapter/HUD/Inventory/InventoryUI.h"

#include "App/Base/GameMessageKeys.h"
#include "Chapter/HUD/Inventory/CraftingIngredientUI.h"
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Chapter/HUD/Inventory/InventorySlotImage.h"
#include "Engine/UI/LayoutGroup.h"

namespace Quarrow::Common {

COMPONENT(InventoryUI, ClickInspectBG, HideCraftingPanel, ScrollByRows, DisableScrollInput, EnableScrollInput)

static constexpr int cRows = 4; // that are seen at once

Vec2 SceneToHUD(Vec2 world) { return Camera::UI()->ScreenToWorld(Camera::Main()->WorldToScreen(world)); }

Ref<InventorySlotImage> InventoryUI::ItemSlotUI::image() const { return _transform->Owner()->GetBelow<InventorySlotImage>(true); }

void InventoryUI::Initialize(Ref<Inventory> inventory) {
    SetInventory(inventory);
    if (!Strip()->Get<CanvasGroup>())
        Strip()->Add<CanvasGroup>();
    for (std::vector<ItemSlotUI>* slots : {&_ItemSlots, &_SpecialItemSlot})
        std::erase_if(*slots, [](const ItemSlotUI& entry) { return !entry._transform || !entry.image(); });
    ShowStrip();
}

// ---- Mini-games ----

// It may lie on the strip itself, which is inactive meanwhile.
void InventoryUI::Created() {
    Observe(key_MiniGame_Loading, &InventoryUI::MiniGameLoading, Lifetime::Destroyed);
    Observe(key_MiniGame_Closed, &InventoryUI::MiniGameClosed, Lifetime::Destroyed);
}

// An item's close-up or the crafting panel would cover the board. The item stays selected, as the story may ask for it.
void InventoryUI::MiniGameLoading(const std::string&) {
    if (mInventory)
        mInventory->HideExpanedView();
    if (IsCrafting())
        HideCraftingPanel(false);
    mIsBehindMiniGame = true;
    ShowStrip();
}

void InventoryUI::MiniGameClosed() {
    mIsBehindMiniGame = false;
    ShowStrip();
}

// The strip is hidden while a board is open, but shown while an item flies to it, such as the board's reward.
void InventoryUI::ShowStrip() { Strip()->SetActive(mInventory && (!mIsBehindMiniGame || mMovingItem->Owner()->IsActiveSelf())); }

// ---- Slots ----

// The list ends after the first free slot, so that it never scrolls to where there is nothing to see.
void InventoryUI::ArrangeSlots(int occupied) {
    mOccupied = occupied;
    int rows = std::min(std::max(cRows, occupied + 1), static_cast<int>(_ItemSlots.size()));
    std::ranges::sort(_ItemSlots, {}, [](const ItemSlotUI& entry) { return entry.image()->SlotIndex; });
    for (int index = 0; const ItemSlotUI& entry : _ItemSlots) {
        entry._transform->Owner()->SetActive(index < rows);
        entry._transform->Owner()->SetSiblingIndex(index++);
    }
    contentParent->SetSize({contentParent->Size().x, itemHeight * rows});
    if (Ref<LayoutGroup> layout = contentParent->Get<LayoutGroup>(); layout && layout->IsActive())
        layout->Arrange();
    ScrollTo(contentParent->AnchoredPosition().y);
}

Ref<Object> InventoryUI::GetInventorySlotTransform(int slotIndex) const {
    return slotIndex >= 0 && slotIndex < std::ssize(_ItemSlots) ? _ItemSlots[slotIndex].image()->Owner() : nullptr;
}

void InventoryUI::SelectSlot(Ref<InventorySlotImage> slot) {
    if (!slot || slot == mHighlightedSlot)
        return;
    ResetSelection();
    mHighlightedSlot = slot;
    Highlight(true);
    Reveal(*slot);
}

void InventoryUI::ResetSelection() {
    if (mHighlightedSlot)
        Highlight(false);
    mHighlightedSlot = nullptr;
}

void InventoryUI::Highlight(bool on) {
    mHighlightedSlot->OnSelected(on);
    // In front of its neighbours, as it may grow.
    _ItemSlots[mHighlightedSlot->SlotIndex]._transform->Owner()->SetLocalDepth(on ? -1 : 0);
    if (showSlotScaleOnSelect)
        Play(ScaleTo(mHighlightedSlot->Owner(), on ? slotSelectedScale : Vec2{1, 1}, 0.05f));
}

// ---- The flight ----

Routine InventoryUI::AddToInventory(Ref<Sprite> picture, std::optional<Vec2> start, Ref<Object> slot, float inMoveDuration) {
    Ref<Object> flying = mMovingItem->Owner();
    flying->SetActive(true);
    ShowStrip();
    DisableScrollInput();
    if (slot)
        Reveal(*slot->Get<InventorySlotImage>());
    mMovingItem->_Sprite = picture;
    mMovingItem->_DrawMode = DrawMode::Fitted;
    mMovingItem->SetEnabled(picture);
    if (picture)
        flying->Get<UIRect>()->SetSize(picture->Size() * 100); // the size in pixels
    flying->SetPosition(start ? SceneToHUD(*start) : mScreenCenter->Position());
    flying->SetScale(0.1f);
    Play(ScaleTo(flying, 1, inMoveDuration));
    co_await Play(MoveTo(flying, mScreenCenter->Position(), inMoveDuration));
    Play(SizeTo(flying->Get<UIRect>(), {100, 100}, inMoveDuration));
    co_await Play(MoveTo(flying, (slot ? slot : flying)->Position(), inMoveDuration));

    EnableScrollInput();
    flying->SetActive(false);
    ShowStrip();
}

void InventoryUI::ShowCollectionParticle(Vec2 inScene) {
    if (!collectionParticle)
        return;
    collectionParticle->Owner()->Parent()->SetPosition(SceneToHUD(inScene));
    collectionParticle->Clear();
    collectionParticle->Play();
}

// ---- Scrolling ----

void InventoryUI::ScrollTo(float y) {
    scrollRect->Stop();
    float farthest = std::max(contentParent->Size().y - cRows * itemHeight, 0.f);
    contentParent->SetAnchoredPosition({contentParent->AnchoredPosition().x, std::clamp(std::round(y), 0.f, farthest)});
}

void InventoryUI::ScrollByRows(int rows) {
    ScrollToView(static_cast<int>(std::round(contentParent->AnchoredPosition().y / itemHeight)) + rows);
}

// An item counts as hidden when more than half of it is.
void InventoryUI::LateFrame() {
    float top = std::round(contentParent->AnchoredPosition().y / itemHeight);
    SetShown(_MoreAbove, top > 0);
    SetShown(_MoreBelow, top + cRows < mOccupied);
}

// Scrolls only as far as needed to show the slot.
void InventoryUI::Reveal(const InventorySlotImage& slot) {
    if (float top = itemHeight * slot.SlotIndex; slot.SlotIndex >= 0)
        ScrollTo(std::clamp(contentParent->AnchoredPosition().y, top - (cRows - 1) * itemHeight, top));
}

void InventoryUI::ScrollToViewOnConsumeItem(int index, bool scrollHalfOfItemMore) {
    ScrollTo((itemHeight - (scrollHalfOfItemMore ? 20 : 0)) * index);
}

bool InventoryUI::IsScrollViewAtTop() const { return contentParent->AnchoredPosition().y <= 25; }

void InventoryUI::SetScrollInput(bool on) { Strip()->Get<CanvasGroup>()->_BlocksPointer = scrollRect->_Vertical = on; }

// ---- The panels ----

void InventoryUI::ShowCraftingPanel(Ref<InventoryItem> baseItem) {
    if (!baseItem->isCrafted)
        return;
    mCraftingScript->Owner()->SetActive(true);
    mCraftingScript->Initialize(baseItem);
}

void InventoryUI::HideCraftingPanel(bool deselectItem) { mCraftingScript->OnClose(deselectItem); }
bool InventoryUI::IsCrafting() const { return mCraftingScript->IsOpen(); }
bool InventoryUI::GetCraftingAnimationState() const { return mCraftingScript->GetCraftingAnimationState(); }

void InventoryUI::ClickInspectBG() {
    mInventory->HideExpanedView();
    mInventory->DeSelectAll();
}

} // namespace Quarrow::Common
