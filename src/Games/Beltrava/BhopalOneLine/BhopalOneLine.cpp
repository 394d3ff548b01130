/*
 * Adds drawn solutions to the shared one-line game: starting a level hides them, and a skip shows
 * the current one.
 */
#include "BhopalOneLine.h"

namespace com::quarrow::bx::BhopalOneLinePuzzle {

DATA_ASSET(OneLinePuzzleLevelData)
COMPONENT_AS(BhopalDotCell, LineDot)
COMPONENT_AS(BhopalPlayerDot, LineMarker)
COMPONENT(BhopalOneLinePuzzleManager)

BhopalOneLinePuzzleManager::BhopalOneLinePuzzleManager()
    : OneLinePuzzle({.id = "Bhopal-Onelinepuzzle", .nimbrelId = "Bhopal-Onelinepuzzle_NW", .resetsToStart = false}) {}

void BhopalOneLinePuzzleManager::InitializeLevel() {
    // All of them, since the one shown by a skip may belong to another level than the one that
    // starts now.
    ShowAll(levelSolutions, false);
    OneLinePuzzle::InitializeLevel();
}

void BhopalOneLinePuzzleManager::ShowSolved() {
    RemoveConnectors();
    playerDot->InitializePlayerDot(PlaceOf(Level().Places().CellOf(Level().destinationIndex)));
    SetShown(EntryOf(levelSolutions, mLevels.Current()), true);
}

} // namespace com::quarrow::bx::BhopalOneLinePuzzle
