/*
 * Moves symbols between the slots of turning dials, either round one dial or between two slots,
 * and opens a door once the winning slots are right. Each slot's presentSymbol is the record that
 * the moves change; parents, angles and positions only make the board look the same. A released
 * button schedules DialRotation or SwapSymbols, which update the record before they animate, and
 * then asks CheckCondition for a verdict. A symbol must end as a child of its slot's dial, or it
 * would not turn with it.
 */
#include "StoneLocker.h"

#include "Games/Mechanics/CarryRound.h"

namespace com::quarrow::KH2_CH7_SC2_PZ4_Stone_Locker_Puzzle {

COMPONENT(SymbolSlot)
COMPONENT(Rotator)
COMPONENT(StoneBtns)
COMPONENT(DialsManager)
COMPONENT(PopupManager)
COMPONENT(StoneLockerPuzzleManager)

static void SetOrder(Ref<Object> symbol, int order) { SetOrder(symbol->GetBelow<SpriteRenderer>(true), order); }

// ---- Dials and buttons ----

void SymbolSlot::Created() {
    mInitialSymbol = presentSymbol;
    // Read from the symbol before any move, as the place to which ShowReset returns the slot's
    // symbol.
    mInitialPosition = presentSymbol->LocalPosition();
}

void SymbolSlot::ShowReset() {
    // The parent comes first, because the position and angle set below are relative to the dial.
    parentRotator->Hold(presentSymbol);
    presentSymbol->SetLocalPosition(mInitialPosition);
    presentSymbol->SetLocalAngle(0);
}

void Rotator::Hold(Ref<Object> symbol) {
    symbol->SetParent(Owner());
    SetOrder(symbol, rotatorlayer + 1);
}

void StoneBtns::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        ShowPressed(true);
}

void StoneBtns::OnPointerUp(PointerEvent& event) {
    ShowPressed(false);
    if (event.forced || !Game()->TakesInput())
        return;
    Ref<DialsManager> dials = Game()->dials;
    // A button that lacks its dial or one of its slots starts no move.
    if (btnType == BtnType::Rotate && dial)
        dials->Schedule(dials->DialRotation(dial));
    else if (btnType == BtnType::Swap && slot_1 && slot_2)
        dials->Schedule(dials->SwapSymbols(slot_1, slot_2));
    dials->CheckCondition();
}

// ---- The board ----

void DialsManager::PlaySound(Sounds sound) {
    Puzzle::PlaySound(std::array{m_bladeSound, m_doorSound, m_swapBtnSound}[static_cast<int>(sound)]);
}

void DialsManager::ResetGame() {
    for (const Ref<Rotator>& dial : rotatorsList)
        dial->Owner()->SetLocalAngle(0);
    std::ranges::for_each(allSlotsList, &SymbolSlot::ShowReset);
}

void DialsManager::Skip() {
    for (const Ref<SymbolSlot>& slot : allSlotsList)
        if (Ref<Object> symbol = slot->winSymbol) {
            SetOrder(symbol, 20);
            symbol->SetParent(Owner());
            symbol->SetLocalPosition(slot->Owner()->LocalPosition());
            symbol->SetLocalAngle(0);
        }
}

Routine DialsManager::DialRotation(Ref<Rotator> dial) {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    // Reversed, so each symbol passes to the slot before its own in the list, and the first one's
    // goes to the last.
    CarryRound(dial->slots | std::views::reverse, &SymbolSlot::presentSymbol);
    for (const Ref<SymbolSlot>& slot : dial->slots) { // the symbols stay upright
        Ref<Object> symbol = slot->presentSymbol;
        symbol->SetAngle(0);
        // The dial turns by -90 degrees in the same time, so the two turns cancel out on the
        // board.
        Play(LocalTurnTo(symbol, 90, dialRotateDuration, {}, Turn::Relative));
    }
    PlaySound(Sounds::Blade);
    co_await Play(LocalTurnTo(dial->Owner(), dial->Owner()->LocalAngle() - 90, dialRotateDuration));
}

Routine DialsManager::SwapSymbols(Ref<SymbolSlot> a, Ref<SymbolSlot> b) {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    std::swap(a->presentSymbol, b->presentSymbol);
    // The slots have already been swapped, so the symbol that came from a is now found in b.
    Ref<Object> fromA = b->presentSymbol, fromB = a->presentSymbol;
    for (const Ref<Object>& symbol : {fromA, fromB}) {
        // Both symbols need the same parent, since each one's local position is the other's goal.
        symbol->SetParent(Owner());
        SetOrder(symbol, 10);
    }
    PlaySound(Sounds::Swapbtn);
    Play(LocalMoveTo(fromA, fromB->LocalPosition(), symbolMoveDuration));
    co_await Play(LocalMoveTo(fromB, fromA->LocalPosition(), symbolMoveDuration));
    // Each symbol now joins the dial of its new slot, which also sets its drawing order back from
    // 10 to just above that dial.
    b->parentRotator->Hold(fromA);
    a->parentRotator->Hold(fromB);
}

void DialsManager::CheckCondition() {
    if (std::ranges::all_of(winSlotsList, &SymbolSlot::IsRight))
        Game()->Completed();
}

Routine DialsManager::OpenDoor(float wait) {
    co_await Seconds(wait);
    PlaySound(Sounds::Door);
    co_await Play(LocalMoveYTo(door, 9, 1));
}

// ---- The entry ----

bool StoneLockerPuzzleManager::SetUp() {
    dials = FindOnBoard<DialsManager>(*Owner());
    return dials || WrongData("the board needs a DialsManager");
}

void StoneLockerPuzzleManager::LayOut() {
    // Cleared on each layout, so that a solution by play after a skip gets the door delay of 0.5
    // seconds and not 0.8.
    mSkipped = false;
    PutClueAway();
    std::ranges::for_each(Owner()->GetAllBelow<SymbolSlot>(), &SymbolSlot::Reset);
}

void StoneLockerPuzzleManager::ShowSolved() {
    mSkipped = true;
    dials->Skip();
}

void StoneLockerPuzzleManager::Solved() {
    // The clue is closed before the door is scheduled, so it doesn't cover the opening.
    PutClueAway();
    dials->Schedule(dials->OpenDoor(mSkipped ? 0.8f : 0.5f));
}

void StoneLockerPuzzleManager::PutClueAway() {
    if (popupManager)
        popupManager->ExitPopup();
}

} // namespace com::quarrow::KH2_CH7_SC2_PZ4_Stone_Locker_Puzzle
