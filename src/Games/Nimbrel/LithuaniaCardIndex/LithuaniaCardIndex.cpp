/*
 * Runs Ostrevel's files puzzle with a replay rule of its own: both a solved game and a restart set
 * the levels back to cReplayLevel.
 */
#include "LithuaniaCardIndex.h"

namespace com::quarrow::nimbrel::lithuaniafilespuzzle {

COMPONENT_AS(Lithuania_EntityClass, Twin::Lithuania_EntityClass)
COMPONENT_AS(Lithuania_PlayerManager, Twin::Lithuania_PlayerManager)
COMPONENT_AS(Lithuania_GridClass, Twin::Lithuania_GridClass)
COMPONENT_AS(LithuaniaInputManager, Twin::LithuaniaInputManager)
COMPONENT(Lithuania_PuzzleManager, Restart)

static constexpr int cReplayLevel = 2;

Lithuania_PuzzleManager::Lithuania_PuzzleManager()
    : FilesPuzzle({.id = "Lithuania-FilesPuzzle", .nimbrelId = "Lithuania-FilesPuzzle_NW", .resetsToStart = false}) {}

void Lithuania_PuzzleManager::Solved() { mLevels.StartOver(cReplayLevel); }

void Lithuania_PuzzleManager::Restart() {
    if (!IsRunning())
        return;
    // Levels count from 0, so 2 is the third. It is set before the base restarts the puzzle.
    mLevels.StartOver(cReplayLevel);
    Puzzle::Restart();
}

} // namespace com::quarrow::nimbrel::lithuaniafilespuzzle
