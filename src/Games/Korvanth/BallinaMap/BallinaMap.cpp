/*
 * Cuts the map into a grid of tappable pieces and leaves the swapping to Swaps. Maphandler takes
 * the calls of the puzzle's life and passes set-up, layout and skip on to MapManager, which spawns
 * and owns the pieces. Each piece shows by its size and order whether it is chosen.
 */
#include "BallinaMap.h"

#include "App/Screens/AspectRatio.h"
#include "Games/Mechanics/Grid.h"

namespace quarrow::puzzles::BalinaMapPuzzles {

COMPONENT(MapPiece)
COMPONENT(Maphandler, Oncompletepuzzle)
COMPONENT(MapManager, ResetPuzzle)

void MapPiece::InitializePiece(Ref<Sprite> sprite) {
    Picture()->_Sprite = sprite;
    ShowChosen(Choice::None);
}

void MapPiece::ShowChosen(Choice choice) {
    SwapPiece::ShowChosen(choice);
    Owner()->SetScale(choice == Choice::None ? 1 : 0.95f);
    Picture()->_Order = choice == Choice::None ? 1 : 2;
}

bool Maphandler::SetUp() { return mapManager->SetUp(); }
void Maphandler::LayOut() { mapManager->InitializePuzzle(); }
void Maphandler::ShowSolved() { mapManager->SkipPuzzleAnswer(); }

void Maphandler::Closed() {
    if (!IsBusy())
        Restart();
}

void Maphandler::CheckIfNeedToScale() {
    if (_ScalableParent && AspectRatioChecker::IsAspectRatioFourByThree())
        _ScalableParent->SetScale(0.685f);
}

bool MapManager::SetUp() {
    // The height is negative because rows count downwards: with 4 columns, place 5 lies 2.93 to
    // the right of place 0 and 2.6 below it.
    Grid grid = Grid::FromCorner(columnCount, rowCount, {pieceWidth, -pieceHeight}, Owner()->LocalPosition());
    // The loop reads one entry for each place without a further check, so 3 rows of 4 need 12.
    if (std::ssize(solutionIndexes) < grid.Count())
        return Game()->WrongData("solutionIndexes needs {} entries", grid.Count());
    for (int place = 0; place < grid.Count(); place++) {
        Ref<MapPiece> piece = Spawn(mapPiecePrefab, Owner(), grid.PlaceOf(grid.CellOf(place)));
        piece->Owner()->SetName(fmt::format("Piece{}", place));
        piece->InitializePiece(EntryOf(mapPieceSprites, place));
        mPieces.Add(piece, place, solutionIndexes[place]);
    }
    return mPieces.SetUp(Game(), {.waitBefore = 0.25f, .glideSound = swapsound, .judgesAtOnce = true});
}

} // namespace quarrow::puzzles::BalinaMapPuzzles
