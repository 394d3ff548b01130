/*
 * Gives the thread puzzle its ids and declares its parts to the engine; its one piece of behaviour
 * is that a tile at the end of a pair loses its shadow picture.
 */
#include "WalesWool.h"

namespace Quarrow::Puzzles::WalesLineConnectionPuzzle {

DATA_ASSET(Level)
COMPONENT(Tile)
COMPONENT(Board)
COMPONENT_AS(SolutionPath, PairSolutions)
COMPONENT(PuzzleStateController)

PuzzleStateController::PuzzleStateController()
    : PairPuzzle({.id = "Wales-Lineconnectingpuzzle",
                  .nimbrelId = "Wales-Lineconnectingpuzzle_NW",
                  .idOnlyIn = GameMode::KH,
                  .resetsToStart = false}) {}

void Tile::ShowHead(Cell, Color) {
    if (mDetail.type == TileType::endPoint) // an end shows no thread
        pipeShadow->_Sprite = nullptr;
}

} // namespace Quarrow::Puzzles::WalesLineConnectionPuzzle
