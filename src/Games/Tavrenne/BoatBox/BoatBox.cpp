/*
 * Lets the player drag pieces between the slots of a box. A drop goes from LetGo to Snap, which
 * updates the piece and both slots, and then to the check of the patterns. Slots name their piece
 * by its m_winIndex, while a piece refers to its slot directly, so the two records have to change
 * together. RememberStart saves both once, and ResetGame restores them for each round.
 */
#include "BoatBox.h"

namespace com::quarrow::KH2_CH4_SC1_PZ2_Boat_Box_Puzzle {

COMPONENT(BoxSlot)
COMPONENT(BoxButton)
COMPONENT(BoxManager)
COMPONENT(PopupManager)
COMPONENT(BoatBoxPuzzleManager, CloseCluePopup)

static constexpr float cHeldScale = 1.4f;
static constexpr int cHeldOrder = 10, cPatternsWithSound = 3;

// ---- A piece ----

void BoxButton::Reset() {
    mIsPlaced = false;
    presentSlot = intialSlot;
}

void BoxButton::SetPlaced(bool placed) {
    mIsPlaced = placed;
    SetShown(glow, placed);
}

// A piece of a finished pattern is fixed: this stops both the press and the grip.
bool BoxButton::CanMove() const { return !mIsPlaced && Game()->TakesInput(); }

void BoxButton::OnPointerDown(PointerEvent&) {
    if (!CanMove())
        return;
    Puzzle::PlaySound(Game()->board->m_pickUpSound);
    Owner()->SetScale(cHeldScale);
}

bool BoxButton::Grip() {
    if (!CanMove())
        return false;
    RaiseOrder(Picture(), cHeldOrder);
    return true;
}

// Its middle goes under the finger, wherever it was pressed.
Vec2 BoxButton::Limit(Vec2) const {
    return Clamped(Owner()->Parent()->ToLocal(Pointer::Current().World()), {{-8.5f, -5}, {8.5f, 5}});
}

void BoxButton::LetGo(bool forced) {
    if (forced)
        return;
    Puzzle::PlaySound(Game()->board->m_DropSound);
    RestoreOrder();
    // Without a free slot in reach, the piece returns to the slot it was taken from. Snap has
    // changed nothing in that case.
    if (!Game()->board->Snap(*this))
        PutOn(TakenFrom());
}

// ---- The box ----

std::vector<Ref<BoxSlot>> BoxManager::AllSlots() const {
    std::vector<Ref<BoxSlot>> slots = outerBoxSlots;
    slots.insert(slots.end(), winBoxSlots.begin(), winBoxSlots.end());
    return slots;
}

void BoxManager::RememberStart() {
    // Empty entries go first, since the loops here and in ResetGame and CheckWinCondition use the
    // references without a check.
    std::erase(outerBoxSlots, nullptr);
    for (Patterns& pattern : patternsList) {
        std::erase(pattern.boxSlots, nullptr);
        std::erase(pattern.buttons, nullptr);
    }
    for (const Ref<BoxSlot>& slot : AllSlots())
        slot->initialIndex = slot->presentButtonIndex;
    for (const Ref<BoxButton>& piece : buttons)
        piece->intialSlot = piece->presentSlot;
}

void BoxManager::ResetGame() {
    for (const Ref<BoxSlot>& slot : AllSlots())
        slot->presentButtonIndex = slot->initialIndex;
    for (Patterns& pattern : patternsList)
        pattern.matched = false;
    for (const Ref<BoxButton>& piece : buttons)
        piece->Reset();
}

void BoxManager::Skip() {
    for (const Ref<BoxButton>& piece : buttons)
        for (const Ref<BoxSlot>& slot : winBoxSlots)
            if (slot->winButtonIndex == piece->m_winIndex) {
                piece->PutOn(slot);
                piece->SetPlaced(true);
            }
}

bool BoxManager::Snap(BoxButton& piece) {
    std::vector<Ref<BoxSlot>> slots = AllSlots();
    // The slot that the piece came from still holds its number during this search, because it is
    // cleared only further down.
    auto slot = piece.FirstInReach(slots | std::views::filter(&BoxSlot::IsEmpty), Vec2(offsetValue, offsetValue));
    if (!slot)
        return false;
    // The old slot has to be kept before presentSlot is overwritten. If piece 3 moves from one
    // slot to another, the first ends with 0 and the second with 3.
    Ref<BoxSlot> from = std::exchange(piece.presentSlot, *slot), to = *slot;
    piece.PutOn(to);
    to->presentButtonIndex = piece.m_winIndex;
    from->presentButtonIndex = 0;
    if (from->slotType == SlotType::Win || to->slotType == SlotType::Win)
        CheckWinCondition();
    return true;
}

void BoxManager::CheckWinCondition() {
    for (Patterns& pattern : patternsList) {
        // A matched pattern is skipped, so its sound and glow come once a round, although this
        // check runs again after later moves.
        if (pattern.matched || !std::ranges::all_of(pattern.boxSlots, &BoxSlot::IsRight))
            continue;
        pattern.matched = true;
        for (const Ref<BoxButton>& piece : pattern.buttons)
            piece->SetPlaced(true);
        // The count includes the pattern just matched: the first three play the sound, and a
        // fourth is silent.
        if (std::ranges::count(patternsList, true, &Patterns::matched) <= cPatternsWithSound)
            Puzzle::PlaySound(m_CorrectSound);
    }
    // Completion looks at the slots themselves, so pieces that belong to no pattern have to be
    // right as well.
    if (std::ranges::all_of(winBoxSlots, &BoxSlot::IsRight))
        Game()->Completed();
}

// ---- The entry ----

void BoatBoxPuzzleManager::CloseCluePopup() {
    if (popupManager)
        popupManager->HidePopup();
}

bool BoatBoxPuzzleManager::SetUp() {
    board = FindOnBoard<BoxManager>(*Owner());
    if (!board)
        return WrongData("the board needs a BoxManager");
    // The number 0 marks a slot that was left, so no piece may use it.
    for (const Ref<BoxButton>& piece : board->buttons)
        if (piece->m_winIndex < 1 || !piece->Picture())
            return WrongData("{} of buttons needs a picture, and an m_winIndex of 1 or more", piece->Owner()->Name());
    // Has to come before the first LayOut, whose ResetGame would otherwise overwrite the starting
    // slots with values never saved.
    board->RememberStart();
    return true;
}

void BoatBoxPuzzleManager::LayOut() {
    // The clue may still be open from the round before, so it is closed ahead of the reset.
    PutClueAway();
    board->ResetGame();
}

void BoatBoxPuzzleManager::Solved() {
    PutClueAway();
    SetShown(board->particles, true);
}

void BoatBoxPuzzleManager::PutClueAway() {
    if (popupManager)
        popupManager->ExitPopup();
}

} // namespace com::quarrow::KH2_CH4_SC1_PZ2_Boat_Box_Puzzle
