/*
 * Swaps moves the pieces between numbered places and calls CheckWin() to judge the result. The
 * columns know nothing of places: they read their own children, so CheckWin() first brings the
 * object tree into line with the places and then asks each column for its symbols and colours.
 */
#include "MeltonColumns.h"

namespace Quarrow::Puzzles::Bunbury_UnblockPuzzle {

COMPONENT(PuzzlePiece)
COMPONENT(Column)
COMPONENT(SwapPuzzleHandler, ShowSkipState)

void PuzzlePiece::ShowChosen(Choice choice) {
    // The piece chosen first is drawn above one with order 2, so it stays on top as the two cross.
    Picture()->_Order = choice == Choice::First ? 3 : 2;
    Shrink();
    if (choice == Choice::First)
        mGrowing = Play(ScaleTo(Owner(), mScaleValue, 0.03f));
}

Routine PuzzlePiece::GlideTo(Vec2 point, float seconds) {
    // The growth is stopped and the scale set back first, so that the piece travels at its normal
    // size.
    Shrink();
    return SwapPiece::GlideTo(point, seconds);
}

void PuzzlePiece::Shrink() {
    mGrowing.Kill();
    Owner()->SetScale(1);
}

std::array<int, 3> Column::currentSequnce() const {
    // Reading three entries without a check relies on SetUp(), which refuses a column with fewer
    // pieces than the clue has symbols.
    std::vector<Ref<PuzzlePiece>> pieces = Pieces();
    return {pieces[0]->symId, pieces[1]->symId, pieces[2]->symId};
}

bool Column::allAreSameColor() const {
    std::vector<Ref<PuzzlePiece>> pieces = Pieces();
    return std::ranges::count(pieces, pieces[0]->colorId, &PuzzlePiece::colorId) == std::ssize(pieces);
}

bool SwapPuzzleHandler::SetUp() {
    std::erase(columns, nullptr);
    if (columns.empty())
        return WrongData("it needs columns");
    for (const Ref<Column>& column : columns) {
        if (column->Pieces().size() < clue.size())
            return WrongData("{} needs three pieces or more", column->Owner()->Name());
        for (const Ref<PuzzlePiece>& piece : column->Pieces()) {
            // Places run on through the columns: with two columns of three, the first has 0 to 2
            // and the second 3 to 5. The size is read before the push, so the index in
            // mColumnOfPlace is the place.
            mPieces.Add(piece, mColumnOfPlace.size());
            mColumnOfPlace.push_back(column);
        }
    }
    return mPieces.SetUp(this, {.glide = 0.8f, .glideSound = _Swap, .dropSound = _StoneSettle, .judge = [this] { CheckWin(); }});
}

void SwapPuzzleHandler::LayOut() {
    ShowSkipState(false);
    mPieces.LayOut();
}

// Each piece becomes a child of the column where it stands, in the order of the places.
void SwapPuzzleHandler::UpdateAllColumns() {
    for (int place = 0; const Ref<Column>& column : mColumnOfPlace) {
        Ref<Object> piece = mPieces.At(place++)->Owner();
        piece->SetParent(column->Owner());
        // Each piece goes to the end of its column, so once all have moved, the children stand in
        // the order that currentSequnce() reads.
        piece->SetSiblingIndex(column->Owner()->ChildCount() - 1);
    }
}

void SwapPuzzleHandler::CheckWin() {
    UpdateAllColumns();
    // In a column with more than three pieces, the symbols of the first three count, but the
    // colour of all.
    for (const Ref<Column>& column : columns)
        if (column->currentSequnce() != clue || !column->allAreSameColor())
            return;
    Completed();
}

} // namespace Quarrow::Puzzles::Bunbury_UnblockPuzzle
