/*
 * Hands the level list, the spacing and the first level to OneLinePuzzle, which runs the play.
 */
#include "BathurstChest.h"

DATA_ASSET(DotPuzzleLevelData)

namespace quarrow::puzzles::bathurstpuzzle {

COMPONENT_AS(DotCell, LineDot)
COMPONENT_AS(PlayerDot, LineMarker)
COMPONENT(DotPuzzleManager, ResetPuzzle)

DotPuzzleManager::DotPuzzleManager() : OneLinePuzzle({.id = "Bathurst-Chestdotpuzzle", .resetsToStart = false}) {}

bool DotPuzzleManager::SetUp() {
    return SetUpLevels({levelDataDict.begin(), levelDataDict.end()}, dotCellSpacing, currentActiveLevel);
}

// A skip shows the last level, whose index is one less than their number: 2 for three levels.
void DotPuzzleManager::ShowSolved() { mLevels.StartOver(static_cast<int>(levelDataDict.size()) - 1); }

} // namespace quarrow::puzzles::bathurstpuzzle
