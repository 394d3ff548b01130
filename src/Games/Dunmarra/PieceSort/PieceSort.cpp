/*
 * Lays pieces into slots, lets two picked ones trade places, and completes the puzzle once the
 * types fit. SetUp checks the starting order before LayOut uses it as indexes, and gives Swap to
 * mPicker as the action for a pair. Put links piece and slot both ways, and CheckCompletion reads
 * the slots' side of that link.
 */
#include "PieceSort.h"

namespace com::quarrow::DQ::DQ_CH7_SC3_PZ6_Piece_Sort_Puzzle {

DATA_ASSET(PieceSortPuzzleData)
COMPONENT(PieceSlot)
COMPONENT(PuzzlePiece)
COMPONENT(PieceSortPuzzleManager)

bool PieceSlot::HasCorrectPuzzlePiece() const { return mCurrentPiece && mCurrentPiece->_PieceType == CorrectPieceType; }

// The slot that the piece leaves still names it until another piece is put there, so a swap needs
// both of its Put calls before the slots are checked.
void PuzzlePiece::AssignCurrentPieceSlot(Ref<PieceSlot> slot) {
    CurrentPieceSlot = slot;
    slot->AssignCurrentPuzzlePiece(this);
}

bool PieceSortPuzzleManager::SetUp() {
    std::vector<int> order = _PieceSortPuzzleData->InitialPuzzlePieceOrder;
    // A short list is filled up with -1, which is no index: for three slots, {2, 0} becomes {2, 0,
    // -1} and is refused. Entries beyond the slots are ignored.
    order.resize(PieceSlots.size(), -1);
    auto isSet = [this](int piece) { return PuzzlePieces[piece] != nullptr; };
    if (!AreDifferentIndexes(order, PuzzlePieces.size()) || !std::ranges::all_of(order, isSet))
        return WrongData("InitialPuzzlePieceOrder needs another piece for each of the {} slots", PieceSlots.size());
    mPicker.SetUp(this, &PieceSortPuzzleManager::Swap, this, {.again = PairPicker::Again::Pairs});
    for (const Ref<PuzzlePiece>& piece : PuzzlePieces)
        if (piece)
            mPicker.Add(piece);
    return true;
}

void PieceSortPuzzleManager::LayOut() {
    mPicker.Clear();
    for (size_t slot = 0; slot < PieceSlots.size(); slot++)
        Put(*PuzzlePieces[_PieceSortPuzzleData->InitialPuzzlePieceOrder[slot]], PieceSlots[slot]);
    CheckCompletion();
}

void PieceSortPuzzleManager::ShowSolved() {
    mPicker.Clear();
    RestoreLook();
    for (size_t i = 0; i < PieceSlots.size(); i++)
        Put(*PuzzlePieces[i], PieceSlots[i]);
}

void PieceSortPuzzleManager::Put(PuzzlePiece& piece, Ref<PieceSlot> slot) {
    piece.Owner()->SetActive(true);
    piece.AssignCurrentPieceSlot(slot);
    piece.Owner()->SetBoardPosition(piece.SlotPosition());
    piece.ShowChosen(PuzzlePiece::Choice::None);
}

Routine PieceSortPuzzleManager::Swap(Ref<PuzzlePiece> first, Ref<PuzzlePiece> second) {
    Lock noInput = SceneInputOff();
    mPicker.Clear();
    // Both slots are kept here because the first Put changes first's CurrentPieceSlot.
    Ref<PieceSlot> from = first->CurrentPieceSlot, to = second->CurrentPieceSlot;
    // With the default order of 10 they fly at 21 and 20, so first passes over second.
    first->_SpriteRenderer->_Order = _PieceSortPuzzleData->OriginalSortingOrder + 11;
    second->_SpriteRenderer->_Order = _PieceSortPuzzleData->OriginalSortingOrder + 10;
    if (first->Id != second->Id)
        PlaySound(PieceSwap);
    Play(BoardMoveTo(first->Owner(), second->SlotPosition(), SwappingTimePeriod));
    // Both flights last equally long, so waiting for this one covers the other.
    co_await Play(BoardMoveTo(second->Owner(), first->SlotPosition(), SwappingTimePeriod));
    Put(*first, to);
    Put(*second, from);
    first->_SpriteRenderer->_Order = second->_SpriteRenderer->_Order = _PieceSortPuzzleData->OriginalSortingOrder;
    noInput = {};
    CheckCompletion();
}

void PieceSortPuzzleManager::CheckCompletion() {
    if (std::ranges::all_of(PieceSlots, &PieceSlot::HasCorrectPuzzlePiece))
        Completed();
}

} // namespace com::quarrow::DQ::DQ_CH7_SC3_PZ6_Piece_Sort_Puzzle
