/*
 * Updates the slots and judges them before the blocks move, so the win is known while the last
 * turn still has to play. The painting therefore waits in Solved.
 */
#include "Mountain.h"

namespace Quarrow::DQ::Puzzles::CH6::PZ1::VisionPuzzle {

COMPONENT(visionBlock)
COMPONENT_AS(BlockGroupCh6, TurningGroup)
COMPONENT(VisionPuzzleManagerCh6)

Routine VisionPuzzleManagerCh6::Turn(Ref<TurningGroup> group) {
    Lock busy = Busy();
    std::vector<Ref<TurningBlock>> blocks = BlocksOf(group);
    std::ranges::for_each(blocks, &TurningBlock::SetSelectedSpriteOn);
    MoveBlocks(group);
    CheckForCompletion();
    co_await group->RotateBlock(blocks);
    std::ranges::for_each(blocks, &TurningBlock::SetSelectedSpriteOff);
    CheckForSpritePos();
}

void VisionPuzzleManagerCh6::ShowSolved() {
    TurningVision::ShowSolved();
    for (const Ref<TurningBlock>& block : Blocks)
        block.As<visionBlock>()->setRightfeedbackOff();
}

void VisionPuzzleManagerCh6::Solved() {
    // Matches the one second that RotateBlock takes; a longer turn there needs a longer wait here.
    After(1, [this] {
        ShowPainting();
        Announce(Announce::HudOff);
        Announce(Announce::ButtonsBack);
    });
}

} // namespace Quarrow::DQ::Puzzles::CH6::PZ1::VisionPuzzle
