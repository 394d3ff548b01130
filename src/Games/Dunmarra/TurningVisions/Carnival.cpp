/*
 * Lets a group finish its turn before the slots are updated and checked, so a win is found when
 * the blocks have arrived and Solved can show the painting without a delay.
 */
#include "Carnival.h"

namespace Quarrow::DQ::Puzzles::CH4::PZ5::VisionPuzzle {

COMPONENT_AS(VisionPuzzleBlock, TurningBlock)
COMPONENT_AS(BlocksGroup, TurningGroup)
COMPONENT(VisionCh2PuzzleManager)

void VisionCh2PuzzleManager::LayOut() {
    SetShown(M_BlackOverlay, true);
    TurningVision::LayOut();
}

Routine VisionCh2PuzzleManager::Turn(Ref<TurningGroup> group) {
    Lock busy = Busy();
    std::vector<Ref<TurningBlock>> blocks = BlocksOf(group);
    std::ranges::for_each(blocks, &TurningBlock::SetSelectedSpriteOn);
    co_await group->RotateBlock(blocks);
    // Comes before both checks, since they read the slots that it changes.
    MoveBlocks(group);
    std::ranges::for_each(blocks, &TurningBlock::SetSelectedSpriteOff);
    CheckForCompletion();
    CheckForSpritePos();
}

void VisionCh2PuzzleManager::Solved() {
    SetShown(M_BlackOverlay, false);
    ShowPainting();
}

} // namespace Quarrow::DQ::Puzzles::CH4::PZ5::VisionPuzzle
