#include "PieceSort.h"

namespace com::quarrow::DQ::DQ_CH7_SC3_PZ6_Piece_Sort_Puzzle {

DATA_ASSET(PieceSortPuzzleData)
COMPONENT(PieceSlot)
COMPONENT(PuzzlePiece)
COMPONENT(PieceSortPuzzleManager)

bool PieceSlot::HasCorrectPuzzlePiece() const {
    return m_CurrentPuzzlePiece && m_CurrentPuzzlePiece->_PieceType == CorrectPieceType;
}

void PuzzlePiece::AssignCurrentPieceSlot(Ref<PieceSlot> slot) {
    CurrentPieceSlot = slot;
    slot->AssignCurrentPuzzlePiece(this);
}

bool PieceSortPuzzleManager::SetUp() {
    if (PuzzlePieces.size() != PieceSlots.size() ||
        !IsPermutation(_PieceSortPuzzleData->InitialPuzzlePieceOrder, PieceSlots.size()))
        return WrongData("each of the {} slots needs a piece, and InitialPuzzlePieceOrder each piece once", PieceSlots.size());
    mPicker.SetUp(this, &PieceSortPuzzleManager::Swap, this, {.again = PairPicker::Again::Pairs});
    for (const Ref<PuzzlePiece>& piece : PuzzlePieces)
        mPicker.Add(piece);
    return true;
}

void PieceSortPuzzleManager::LayOut() {
    mPicker.Clear();
    for (int slot = 0; int piece : _PieceSortPuzzleData->InitialPuzzlePieceOrder)
        Put(*PuzzlePieces[piece], PieceSlots[slot++]);
    CheckCompletion();
}

void PieceSortPuzzleManager::ShowSolved() {
    mPicker.Clear();
    for (size_t i = 0; i < PieceSlots.size(); i++)
        Put(*PuzzlePieces[i], PieceSlots[i]);
}

void PieceSortPuzzleManager::Put(PuzzlePiece& piece, Ref<PieceSlot> slot) {
    piece.Owner()->SetActive(true);
    piece.AssignCurrentPieceSlot(slot);
    piece.Owner()->SetBoardPosition(piece.SlotPosition());
    piece._SpriteRenderer->_Order = _PieceSortPuzzleData->OriginalSortingOrder;
    piece.ShowChosen(PuzzlePiece::Choice::None);
}

Routine PieceSortPuzzleManager::Swap(Ref<PuzzlePiece> first, Ref<PuzzlePiece> second) {
    Lock noInput = SceneInputOff();
    mPicker.Clear();
    Ref<PieceSlot> from = first->CurrentPieceSlot, to = second->CurrentPieceSlot;
    first->_SpriteRenderer->_Order = _PieceSortPuzzleData->OriginalSortingOrder + 11;
    second->_SpriteRenderer->_Order = _PieceSortPuzzleData->OriginalSortingOrder + 10;
    if (first->Id != second->Id)
        PlaySound(PieceSwap);
    Play(BoardMoveTo(first->Owner(), second->SlotPosition(), SwappingTimePeriod));
    co_await Play(BoardMoveTo(second->Owner(), first->SlotPosition(), SwappingTimePeriod));
    Put(*first, to);
    Put(*second, from);
    noInput = {};
    CheckCompletion();
}

void PieceSortPuzzleManager::CheckCompletion() {
    if (std::ranges::all_of(PieceSlots, &PieceSlot::HasCorrectPuzzlePiece))
        Completed();
}

} // namespace com::quarrow::DQ::DQ_CH7_SC3_PZ6_Piece_Sort_Puzzle
