#include "ClueNote.h"

#include "App/Localization/LocalizationTable.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::DQ::DQ_CH6_SC2_PZ4_Clue_Note_Puzzle {

DATA_ASSET(ClueNotePuzzleData)
COMPONENT(PieceSlot)
COMPONENT(PuzzlePiece)
COMPONENT(ClueNotePuzzleManager)

// ---- A blank ----

void PieceSlot::LayOut() {
    m_IsActive = false;
    _Text->_Color.a = 0;
}

void PieceSlot::Fill() {
    m_IsActive = true;
    _Text->_Color.a = 1;
}

// ---- A scrap ----

void PuzzlePiece::LayOut() {
    mIsHeld = false;
    Owner()->SetActive(true);
    _Collider->SetEnabled(true);
    GlowImage->SetActive(false);
    for (const Ref<Drawable>& picture : Pictures())
        picture->_Color.a = 1;
    SetOrder(Game()->_ClueNotePuzzleData->BlockSortingOrder);
    GoHome();
}

void PuzzlePiece::GoHome() {
    Owner()->SetPosition(InitialPosition->Position());
    Owner()->SetScale(OriginalScale);
}

TweenTicket PuzzlePiece::FadeOut(float seconds) {
    TweenTicket fading;
    for (const Ref<Drawable>& picture : Pictures())
        fading = Play(FadeTo(picture, 0, seconds));
    return fading;
}

void PuzzlePiece::OnPointerDown(PointerEvent&) {
    mIsHeld = Game()->TakesInput();
    if (!mIsHeld)
        return;
    SetOrder(Game()->m_BlockSortingOrder++);
    Owner()->SetScale(Game()->_ClueNotePuzzleData->DragScale[Id]);
    Puzzle::PlaySound(Game()->_IconPickSound);
}

void PuzzlePiece::OnDrag(PointerEvent& event) {
    if (mIsHeld)
        Owner()->SetBoardPosition(
            Clamped(InitialPosition->BoardPosition() + event.board - event.pressedBoard, Game()->DragArea()));
}

void PuzzlePiece::OnPointerUp(PointerEvent& event) {
    if (!std::exchange(mIsHeld, false))
        return;
    SetOrder(Game()->_ClueNotePuzzleData->BlockSortingOrder);
    if (event.forced)
        GoHome();
    else
        Game()->Drop(this);
}

// Its word is a picture of its own that lies on it, so both get the same order.
void PuzzlePiece::SetOrder(int order) {
    for (const Ref<Drawable>& picture : Pictures())
        picture->_Order = order;
}

// ---- The game ----

ClueNotePuzzleManager::ClueNotePuzzleManager()
    : Puzzle(
          {.id = "DQ_CH6_SC2_PZ4_Clue_Note_Puzzle", .completion = cButtonsBackFirst, .hides = Buttons::Reset, .resets = false}) {}

bool ClueNotePuzzleManager::SetUp() {
    for (const Ref<PuzzlePiece>& piece : _PuzzlePieces)
        if (!AreIndexes({piece->Id}, _ClueNotePuzzleData->DragScale.size()))
            return WrongData("{} needs an entry of DragScale for its Id", piece->Owner()->Name());
    for (const Ref<PieceSlot>& slot : _PieceSlots)
        if (!AreIndexes({slot->Id}, SlotDefaultPosition.size()))
            return WrongData("{} needs an entry of SlotDefaultPosition for its Id", slot->Owner()->Name());
    for (const LocalizationPositionData& language : _ClueNotePuzzleData->_LocalizationPositionData)
        if (language.SlotPosition.size() > _PieceSlots.size())
            return WrongData("\"{}\" has more positions than there are blanks", language.ID);
    return true;
}

void ClueNotePuzzleManager::LayOut() {
    SetShown(SmokePartical, false);
    m_BlockSortingOrder = _ClueNotePuzzleData->BlockSortingOrder + 1;
    for (const Ref<PieceSlot>& slot : _PieceSlots)
        slot->LayOut();
    for (const Ref<PuzzlePiece>& piece : _PuzzlePieces)
        piece->LayOut();
}

void ClueNotePuzzleManager::SetupTextForLocalization() {
    const std::string& LanguageID = LocalizationTable::Instance()->ActivelanguageCode;
    ShowAll(ParagraphParent->Children(), false);
    const std::vector<LocalizationPositionData>& languages = _ClueNotePuzzleData->_LocalizationPositionData;
    auto positions = std::ranges::find(languages, LanguageID, &LocalizationPositionData::ID);
    if (positions == languages.end()) {
        SetShown(_DefaultText, true);
        for (const Ref<PieceSlot>& slot : _PieceSlots)
            slot->Owner()->SetPosition(SlotDefaultPosition[slot->Id]->Position());
        return;
    }
    auto text = std::ranges::find(_LocalizationTextData, LanguageID, &LocalizationTextData::ID);
    if (text != _LocalizationTextData.end())
        SetShown(text->_Text, true);
    for (size_t i = 0; i < positions->SlotPosition.size(); i++)
        _PieceSlots[i]->Owner()->SetLocalPosition(positions->SlotPosition[i]);
}

Box ClueNotePuzzleManager::DragArea() const {
    const ClueNotePuzzleData& data = *_ClueNotePuzzleData;
    Ref<Camera> camera = Camera::Main();
    Vec2 lowest = Owner()->WorldToBoard(camera->ViewToWorld({data.DragBorder_Min_x, data.DragBorder_Min_y}));
    Vec2 highest = Owner()->WorldToBoard(camera->ViewToWorld({1 - data.DragBorder_Max_x, 1 - data.DragBorder_Max_y}));
    Box seen = {lowest, highest};
    return {Clamped(MinBound->BoardPosition(), seen), Clamped(MaxBound->BoardPosition(), seen)};
}

// A drop is right if the scrap lies on its own blank and on no other open one. If it is only too far from the middle of its own
// blank, it goes back, but this isn't shown as a mistake.
void ClueNotePuzzleManager::Drop(Ref<PuzzlePiece> piece) {
    PlaySound(_IconDropSound);
    std::vector<Ref<Collider>> touched = CollidersTouching(*piece->_Collider, _ClueNotePuzzleData->SlotContactFilter);
    std::vector<Ref<PieceSlot>> slots = _PieceSlots;
    std::erase_if(slots, [&](const Ref<PieceSlot>& slot) { return std::ranges::count(touched, slot->_Collider) == 0; });
    auto open = std::ranges::find(slots, false, &PieceSlot::m_IsActive);
    bool isOnItsOwn =
        open != slots.end() && (*open)->Id == piece->Id && std::ranges::count(slots, false, &PieceSlot::m_IsActive) == 1;
    if (isOnItsOwn &&
        Distance((*open)->Owner()->BoardPosition(), piece->Owner()->BoardPosition()) <= (*open)->MaxAcceptableDistance) {
        Schedule(PlayCorrectSequence(piece, *open));
        return;
    }
    piece->GoHome();
    if (slots.size() > (isOnItsOwn ? 1 : 0))
        Schedule(PlayIncorrectSequence(piece));
}

Routine ClueNotePuzzleManager::PlayCorrectSequence(Ref<PuzzlePiece> piece, Ref<PieceSlot> slot) {
    Lock busy = Busy(), noInput = SceneInputOff();
    PlaySound(_CorrectSelectionSound);
    piece->_Collider->SetEnabled(false);
    slot->m_IsActive = true;
    if (SmokePartical) {
        SmokePartical->SetActive(false); // so that it starts anew
        SmokePartical->SetPosition(piece->Owner()->Position());
        SmokePartical->SetActive(true);
    }
    co_await piece->FadeOut(0.5f);
    piece->Owner()->SetActive(false);
    co_await Play(FadeTo(slot->_Text, 1, 0.5f));
    CheckForCompletion();
}

Routine ClueNotePuzzleManager::PlayIncorrectSequence(Ref<PuzzlePiece> piece) {
    Lock busy = Busy(), noInput = SceneInputOff();
    PlaySound(_WrongSelectionSound);
    co_await ShowFor(piece->GlowImage, _ClueNotePuzzleData->IncorrectSequenceTime);
}

void ClueNotePuzzleManager::CheckForCompletion() {
    if (std::ranges::all_of(_PieceSlots, &PieceSlot::m_IsActive))
        Completed();
}

void ClueNotePuzzleManager::ShowSolved() {
    for (const Ref<PieceSlot>& slot : _PieceSlots)
        slot->Fill();
}

void ClueNotePuzzleManager::Solved() { ShowAll(_PuzzlePieces, false); }

} // namespace com::quarrow::DQ::DQ_CH6_SC2_PZ4_Clue_Note_Puzzle
