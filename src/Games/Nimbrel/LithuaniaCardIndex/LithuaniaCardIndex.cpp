#include "LithuaniaCardIndex.h"

namespace com::quarrow::nimbrel::lithuaniafilespuzzle {

COMPONENT(Lithuania_EntityClass)
COMPONENT(Lithuania_PlayerManager)
COMPONENT(Lithuania_GridClass)
COMPONENT(LithuaniaInputManager)
COMPONENT(Lithuania_PuzzleManager, Restart)

static constexpr int cReplayLevel = 2;

Lithuania_PuzzleManager::Lithuania_PuzzleManager()
    : FilesPuzzle({.id = "Lithuania-FilesPuzzle", .nimbrelId = "Lithuania-FilesPuzzle_NW", .resetsToStart = false}) {}

void Lithuania_PuzzleManager::Solved() { mLevels.StartOver(cReplayLevel); }

void Lithuania_PuzzleManager::Restart() {
    if (!IsRunning())
        return;
    mLevels.StartOver(cReplayLevel);
    Puzzle::Restart();
}

} // namespace com::quarrow::nimbrel::lithuaniafilespuzzle
