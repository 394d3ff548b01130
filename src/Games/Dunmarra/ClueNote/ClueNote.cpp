/*
 * Lets the player drag scraps onto the blanks of a note and judges each drop. A press lifts a
 * scrap, dragging keeps it inside the allowed area, and its release passes it to the manager,
 * which finds the blanks it touches and starts the right or the wrong sequence. The Id ties a
 * scrap to its blank, and m_IsActive marks a blank as filled, which both the judging and the final
 * test read. The texts are set up apart from the layout, by the language in use.
 */
#include "ClueNote.h"

#include "App/Localization/LocalizationTable.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::DQ::DQ_CH6_SC2_PZ4_Clue_Note_Puzzle {

DATA_ASSET(ClueNotePuzzleData)
COMPONENT(PieceSlot)
COMPONENT(PuzzlePiece)
COMPONENT(ClueNotePuzzleManager)

// ---- A scrap ----

void PuzzlePiece::LayOut() {
    mIsHeld = false;
    // The scale has to be noted before GoHome, which sets it again.
    mOriginalScale = Owner()->Scale();
    SetShown(GlowImage, false);
    GoHome();
}

void PuzzlePiece::GoHome() {
    Owner()->SetPosition(InitialPosition->Position());
    Owner()->SetScale(mOriginalScale);
}

TweenTicket PuzzlePiece::FadeOut(float seconds) {
    TweenTicket fading;
    for (const Ref<Drawable>& picture : Pictures())
        fading = Play(FadeTo(picture, 0, seconds));
    // All fades take the same time, so waiting for the last one is enough.
    return fading;
}

void PuzzlePiece::OnPointerDown(PointerEvent&) {
    // The press decides for the whole drag: if no input is taken now, the moves and the release
    // that follow are ignored.
    mIsHeld = Game()->TakesInput();
    if (!mIsHeld)
        return;
    // Each scrap picked up gets a higher order than the one before. With a resting order of 10,
    // the first gets 11 and the next 12.
    SetOrder(Game()->m_BlockSortingOrder++);
    if (const std::vector<Vec2>& scales = Game()->_ClueNotePuzzleData->DragScale; AreIndexes({Id}, scales.size()))
        Owner()->SetScale(scales[Id]);
    Puzzle::PlaySound(Game()->_IconPickSound);
}

// Its middle goes under the finger, wherever it was pressed.
void PuzzlePiece::OnDrag(PointerEvent& event) {
    if (mIsHeld)
        Owner()->SetBoardPosition(Clamped(event.board, Game()->DragArea()));
}

void PuzzlePiece::OnPointerUp(PointerEvent& event) {
    if (!std::exchange(mIsHeld, false))
        return;
    SetOrder(Game()->_ClueNotePuzzleData->BlockSortingOrder);
    // A forced release isn't a drop by the player, so the scrap goes back without being judged.
    if (event.forced)
        GoHome();
    else
        Game()->Drop(this);
}

// What lies on it, such as its word, stays on it.
void PuzzlePiece::SetOrder(int order) {
    // The rise is worked out once, before the loop changes any order. If the scrap is at 10 and
    // its word at 11, lifting the scrap to 14 brings the word to 15.
    int rise = order - _SpriteRenderer->_Order;
    for (const Ref<Drawable>& picture : Pictures())
        picture->_Order += rise;
}

// ---- The game ----

ClueNotePuzzleManager::ClueNotePuzzleManager()
    : Puzzle(
          {.id = "DQ_CH6_SC2_PZ4_Clue_Note_Puzzle", .completion = cButtonsBackFirst, .hides = Buttons::Reset, .resets = false}) {}

void ClueNotePuzzleManager::LayOut() {
    SetShown(SmokePartical, false);
    m_BlockSortingOrder = _ClueNotePuzzleData->BlockSortingOrder + 1;
    for (const Ref<PieceSlot>& slot : _PieceSlots)
        slot->m_IsActive = false;
    for (const Ref<PuzzlePiece>& piece : _PuzzlePieces)
        piece->LayOut();
}

void ClueNotePuzzleManager::SetupTextForLocalization() {
    const std::string& LanguageID = LocalizationTable::Instance()->ActivelanguageCode;
    // The default places come first, so a blank for which the language has no position stays at
    // its default.
    for (const Ref<PieceSlot>& slot : _PieceSlots)
        if (Ref<Object> place = EntryOf(SlotDefaultPosition, slot->Id))
            slot->Owner()->SetPosition(place->Position());
    const std::vector<LocalizationPositionData>& languages = _ClueNotePuzzleData->_LocalizationPositionData;
    auto positions = std::ranges::find(languages, LanguageID, &LocalizationPositionData::ID);
    if (positions == languages.end())
        return ShowNote(_DefaultText);
    auto text = std::ranges::find(_LocalizationTextData, LanguageID, &LocalizationTextData::ID);
    ShowNote(text != _LocalizationTextData.end() ? text->_Text : nullptr);
    // These positions go by the blank's place in _PieceSlots and are local, while the default
    // places go by its Id and are taken from objects on the board. The shorter list sets the end.
    for (size_t i = 0; i < std::min(_PieceSlots.size(), positions->SlotPosition.size()); i++)
        _PieceSlots[i]->Owner()->SetLocalPosition(positions->SlotPosition[i]);
}

void ClueNotePuzzleManager::ShowNote(const Ref<Object>& text) {
    // All notes are hidden first, or one in another language could stay on view.
    if (ParagraphParent)
        ShowAll(ParagraphParent->Children(), false);
    SetShown(text, true);
}

Box ClueNotePuzzleManager::DragArea() const {
    const ClueNotePuzzleData& data = *_ClueNotePuzzleData;
    Ref<Camera> camera = Camera::Main();
    Vec2 lowest = Owner()->WorldToBoard(camera->ViewToWorld({data.DragBorder_Min_x, data.DragBorder_Min_y}));
    // The upper margins count from the far edge, so 0.01 means 0.99 of the view.
    Vec2 highest = Owner()->WorldToBoard(camera->ViewToWorld({1 - data.DragBorder_Max_x, 1 - data.DragBorder_Max_y}));
    Box seen = {lowest, highest};
    // The two bounds are pulled into the visible part, so a scrap can't be dragged out of view
    // even if they lie outside it.
    return {Clamped(MinBound->BoardPosition(), seen), Clamped(MaxBound->BoardPosition(), seen)};
}

// A drop is right if the scrap lies on its own blank and on no other open one. If it is only too far from the middle of its own
// blank, it goes back, but this isn't shown as a mistake.
void ClueNotePuzzleManager::Drop(Ref<PuzzlePiece> piece) {
    PlaySound(_IconDropSound);
    std::vector<Ref<PieceSlot>> slots = Touching<PieceSlot>(*piece->_Collider, _ClueNotePuzzleData->SlotContactFilter);
    // Filled blanks can be touched too, but only open ones count for whether the scrap is on its
    // own.
    auto open = std::ranges::find(slots, false, &PieceSlot::m_IsActive);
    bool isOnItsOwn =
        open != slots.end() && (*open)->Id == piece->Id && std::ranges::count(slots, false, &PieceSlot::m_IsActive) == 1;
    if (isOnItsOwn &&
        Distance((*open)->Owner()->BoardPosition(), piece->Owner()->BoardPosition()) <= (*open)->MaxAcceptableDistance) {
        Schedule(PlayCorrectSequence(piece, *open));
        return;
    }
    piece->GoHome();
    // A scrap that touches no blank gives 0 > 0, and one that is on its own blank alone but too
    // far off gives 1 > 1, so both go back silently. On a single wrong blank it is 1 > 0, and the
    // warning shows.
    if (slots.size() > (isOnItsOwn ? 1 : 0))
        Schedule(PlayIncorrectSequence(piece));
}

Routine ClueNotePuzzleManager::PlayCorrectSequence(Ref<PuzzlePiece> piece, Ref<PieceSlot> slot) {
    Lock busy = Busy(), noInput = SceneInputOff();
    PlaySound(_CorrectSelectionSound);
    piece->_Collider->SetEnabled(false);
    // The blank counts as filled from here on, before its word can be seen.
    slot->m_IsActive = true;
    if (SmokePartical) {
        SmokePartical->SetActive(false); // so that it starts anew
        SmokePartical->SetPosition(piece->Owner()->Position());
        SmokePartical->SetActive(true);
    }
    co_await piece->FadeOut(0.5f);
    piece->Owner()->SetActive(false);
    co_await Play(FadeTo(slot->_Text, 1, 0.5f));
    // The test comes after the word has faded in, so the last word is seen before the puzzle
    // completes.
    CheckForCompletion();
}

Routine ClueNotePuzzleManager::PlayIncorrectSequence(Ref<PuzzlePiece> piece) {
    Lock busy = Busy(), noInput = SceneInputOff();
    PlaySound(_WrongSelectionSound);
    // The scrap is already home, so it glows there, and input stays off until the glow ends.
    co_await ShowFor(piece->GlowImage, _ClueNotePuzzleData->IncorrectSequenceTime);
}

void ClueNotePuzzleManager::CheckForCompletion() {
    // The blanks decide and not the scraps, so a scrap that has no blank doesn't hold up the
    // solution.
    if (std::ranges::all_of(_PieceSlots, &PieceSlot::m_IsActive))
        Completed();
}

void ClueNotePuzzleManager::ShowSolved() {
    for (const Ref<PieceSlot>& slot : _PieceSlots)
        Play(FadeTo(slot->_Text, 1, 0));
}

// This also clears away scraps that were never placed.
void ClueNotePuzzleManager::Solved() { ShowAll(_PuzzlePieces, false); }

} // namespace com::quarrow::DQ::DQ_CH6_SC2_PZ4_Clue_Note_Puzzle
