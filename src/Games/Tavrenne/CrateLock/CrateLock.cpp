/*
 * Rolls the slots of a lock when a button is released and checks them against their right symbols.
 * The release schedules CrateManager::OnButtonPress, which waits and then passes the button's
 * direction to two slots. A slot changes mCurrentIndex at once and leaves only the movement to
 * ScrollTween, so the lock is judged by indexes while symbols are still moving.
 */
#include "CrateLock.h"

namespace KH2_CH5_SC4_PZ10_Crate_Lock_Puzzle {

COMPONENT(CrateButton)
COMPONENT(CrateSlot)
COMPONENT(CrateManager)
COMPONENT(CrateLockPuzzleManager)

static constexpr float cBelow = -1.75f, cAbove = 1.8f;

// ---- A button ----

void CrateButton::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    if (Ref<Object> pressed = Game()->Crate()->buttonPressed) {
        // One object serves all buttons. It takes over a local position, so it has to share their
        // parent space.
        pressed->SetLocalPosition(Owner()->LocalPosition());
        pressed->SetActive(true);
    }
}

void CrateButton::OnPointerUp(PointerEvent& event) {
    // Hidden before the checks, so a forced release or blocked input can't leave it showing.
    SetShown(Game()->Crate()->buttonPressed, false);
    if (event.forced || !Game()->TakesInput())
        return;
    Game()->Crate()->PlaySound(Sounds::ButtonClick);
    Schedule(Game()->Crate()->OnButtonPress(this));
}

// ---- A slot ----

void CrateSlot::ShowStart() {
    mCurrentIndex = initalIndex;
    // Switches one symbol on and none off, so the others have to be hidden in the content.
    numList[mCurrentIndex]->SetActive(true);
}

void CrateSlot::SwitchSlots(CrateButton::ButtonType type) {
    Game()->Crate()->PlaySound(Sounds::Scroll);
    int count = std::ssize(numList);
    if (type == CrateButton::ButtonType::Plus)
        RollTo((mCurrentIndex + 1) % count, cBelow, cAbove);
    else
        RollTo((mCurrentIndex + count - 1) % count, cAbove, cBelow);
}

void CrateSlot::ResetSlot() {
    // A slot already at its start must not roll, since old and new symbol would be the same
    // object. Others go there in one roll, however far it is.
    if (mCurrentIndex != initalIndex)
        RollTo(initalIndex, cBelow, cAbove);
}

void CrateSlot::RollTo(int index, float startY, float endY) {
    // The exchange stores the new index and hands over the old one; ScrollTween needs both.
    Schedule(ScrollTween(std::exchange(mCurrentIndex, index), startY, endY));
    Game()->Crate()->CheckCondition();
}

Routine CrateSlot::ScrollTween(int oldIndex, float startY, float endY) {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    Ref<Object> oldSymbol = numList[oldIndex], newSymbol = numList[mCurrentIndex];
    newSymbol->SetLocalPosition({0, startY});
    newSymbol->SetActive(true);
    Play(LocalMoveYTo(oldSymbol, endY, scrollDuration, {.complete = [oldSymbol] { oldSymbol->SetActive(false); }}));
    co_await Play(LocalMoveYTo(newSymbol, 0, scrollDuration));
}

void CrateSlot::Skip() {
    if (IsRight())
        return;
    Ref<Object> symbol = numList[correntIndex], shown = numList[mCurrentIndex];
    symbol->SetActive(true);
    symbol->SetLocalPosition({0, 0});
    shown->SetActive(false);
}

// ---- The lock ----

Routine CrateManager::OnButtonPress(Ref<CrateButton> button) {
    Puzzle::Lock busy = Game()->Busy();
    co_await Seconds(waitTimeforScroll);
    SlotMovement(button->effectiveSlots_1, button->buttonType);
    SlotMovement(button->effectiveSlots_2, button->buttonType);
}

void CrateManager::SlotMovement(EffectiveSlots slot, CrateButton::ButtonType type) {
    // The enum value is the index, so slotsList has to be in the order first to fourth. SetUp
    // ensures four entries.
    slotsList[static_cast<int>(slot)]->SwitchSlots(type);
}

void CrateManager::CheckCondition() {
    if (std::ranges::all_of(slotsList, &CrateSlot::IsRight))
        Game()->Completed();
}

void CrateManager::PlaySound(Sounds sound) { Puzzle::PlaySound(sound == Sounds::Scroll ? m_scrollSound : m_buttonClickSound); }

// ---- The entry class ----

bool CrateLockPuzzleManager::SetUp() {
    if (!Crate() || Crate()->slotsList.size() < 4)
        return WrongData("the board needs a CrateManager with four slots");
    // Checked once here, because the slots later use these indexes on numList unchecked.
    for (const Ref<CrateSlot>& slot : Crate()->slotsList)
        if (!AreIndexes({slot->correntIndex, slot->initalIndex}, slot->numList.size()))
            return WrongData("correntIndex and initalIndex of {} have to be among its numList", slot->Who());
    return true;
}

void CrateLockPuzzleManager::LayOut() {
    SetShown(Crate()->buttonPressed, false);
    for (const Ref<CrateSlot>& slot : Crate()->slotsList)
        if (IsOpening())
            slot->ShowStart();
        else
            slot->ResetSlot();
}

void CrateLockPuzzleManager::ShowSolved() {
    for (const Ref<CrateSlot>& slot : Crate()->slotsList)
        slot->Skip();
}

} // namespace KH2_CH5_SC4_PZ10_Crate_Lock_Puzzle
