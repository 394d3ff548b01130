/*
 * Lays the pieces out on a grid in the order of their start and leaves the swapping to Swaps,
 * which gets each piece with its start and its home.
 */
#include "EmeraldMapFrame.h"

#include "Games/Mechanics/Grid.h"

namespace Quarrow::Puzzles::EmeraldFramePuzzle {

COMPONENT(FramePiece)
COMPONENT(EmeraldFramePuzzleManager, ResetPuzzle)

void FramePiece::ShowChosen(Choice choice) {
    SwapPiece::ShowChosen(choice);
    Owner()->SetScale(choice == Choice::None ? 1 : 0.95f);
    // The chosen piece is drawn above those that aren't, which stay at 2.
    Picture()->_Order = choice == Choice::None ? 2 : 3;
}

bool EmeraldFramePuzzleManager::SetUp() {
    Grid grid = Grid::Centred(columnCount, rowCount, {pieceSize, -pieceSize}, puzzleGrid->LocalPosition());
    if (std::ssize(solutionIndexes) < grid.Count())
        return WrongData("solutionIndexes needs {} entries", grid.Count());
    for (int place = 0; place < grid.Count(); place++) {
        Ref<FramePiece> piece = Spawn(mapPiecePrefab, puzzleGrid, grid.PlaceOf(grid.CellOf(place)));
        piece->Picture()->_Sprite = EntryOf(mapPieceSprites, place);
        piece->Owner()->SetScale(1);
        // With five columns, a 7 as the first entry means that the piece from the first place
        // belongs in the third place of the second row.
        mPieces.Add(piece, place, solutionIndexes[place]);
    }
    return mPieces.SetUp(this, {.waitBefore = 0.25f, .glideSound = pieceSwapSound, .judgesAtOnce = true});
}

} // namespace Quarrow::Puzzles::EmeraldFramePuzzle
