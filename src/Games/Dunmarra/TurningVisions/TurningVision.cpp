/*
 * Keeps in mOnSlot which block belongs to which slot at the moment. A tap on a group schedules the
 * derived class's Turn, which combines RotateBlock for the motion with MoveBlocks for the record,
 * in an order of its own. SetUp notes the slot positions before a block moves, and Arrange uses
 * them to lay out the start or the solved picture.
 */
#include "TurningVision.h"

#include "Games/Mechanics/CarryRound.h"

namespace Quarrow::DQ::Puzzles {

INTERFACE(TurningBlock)
INTERFACE(TurningGroup)
INTERFACE(TurningVision)

void TurningBlock::SetSelectedSpriteOn() {
    SetShown(M_SelectedSprite, true);
    Picture()->_Order = OrderWhileTurning();
}

void TurningBlock::SetSelectedSpriteOff() {
    SetShown(M_SelectedSprite, false);
    Picture()->_Order = mInitialOrder;
}

void TurningGroup::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->Schedule(Game()->Turn(this));
}

Routine TurningGroup::RotateBlock(std::vector<Ref<TurningBlock>> blocks) {
    Puzzle::PlaySound(m_RotateSound);
    for (const Ref<TurningBlock>& block : blocks) {
        // The block stays under this group after the turn, until another group takes it over or
        // Arrange returns it to M_BlockParent.
        block->Owner()->SetParent(Owner());
        Play(LocalTurnTo(block->Owner(), block->Owner()->LocalAngle() + 120, 1)); // each block turns against the group
    }
    // Lasts as long as the turns of the blocks, so waiting for this one covers them all.
    co_await Play(LocalTurnTo(Owner(), Owner()->LocalAngle() - 120, 1));
}

bool TurningVision::SetUp() {
    std::vector<int> starts, targets;
    for (const Ref<TurningBlock>& block : Blocks) {
        starts.push_back(block->InitialId);
        targets.push_back(block->TargetId);
        mBlockPositions.push_back(block->Owner()->LocalPosition());
    }
    // A number used twice would leave another slot without a block when Arrange fills mOnSlot.
    if (!IsPermutation(starts, Blocks.size()) || !IsPermutation(targets, Blocks.size()))
        return WrongData("Blocks needs each slot once as InitialId, and once as TargetId");
    // Searches the objects below instead of Groups, which need not name every group.
    for (const Ref<TurningGroup>& group : Owner()->GetAllBelow<TurningGroup>())
        if (!IsRound(group->M_BlockIds, Blocks.size()))
            return WrongData("{} needs three slots as M_BlockIds", group->Owner()->Name());
    return true;
}

void TurningVision::LayOut() {
    ShowAll({M_BlockParent, M_FinalPainting}, true);
    Arrange(&TurningBlock::InitialId);
    CheckForSpritePos();
}

void TurningVision::ShowReset() {
    for (const Ref<TurningGroup>& group : Groups)
        std::ranges::for_each(BlocksOf(group), &TurningBlock::SetSelectedSpriteOff);
}

void TurningVision::ShowSolved() {
    RestoreLook(); // blocks may be on their way
    Arrange(&TurningBlock::TargetId);
}

void TurningVision::Arrange(int TurningBlock::* slot) {
    mOnSlot.resize(Blocks.size());
    for (const Ref<TurningBlock>& block : Blocks) {
        // The caller picks the field: for InitialId, a block with the value 3 goes to the place
        // where Blocks[3] stood in content.
        mOnSlot[(*block).*slot] = block;
        block->Owner()->SetParent(M_BlockParent);
        block->Owner()->SetLocalPosition(mBlockPositions[(*block).*slot]);
    }
}

std::vector<Ref<TurningBlock>> TurningVision::BlocksOf(Ref<TurningGroup> group) const {
    std::vector<Ref<TurningBlock>> blocks;
    for (int slot : group->M_BlockIds)
        blocks.push_back(mOnSlot[slot]);
    return blocks;
}

void TurningVision::MoveBlocks(Ref<TurningGroup> group) { CarryRound(mOnSlot, group->M_BlockIds); }

void TurningVision::CheckForSpritePos() {
    for (int slot = 0; const Ref<TurningBlock>& block : mOnSlot)
        block->RightFeedback(slot++);
}

void TurningVision::CheckForCompletion() {
    if (std::ranges::all_of(Blocks, [this](const Ref<TurningBlock>& block) { return mOnSlot[block->TargetId] == block; }))
        Completed();
}

void TurningVision::ShowPainting() {
    ShowAll({M_BlockParent, M_Groups}, false);
    SetShown(M_FinalPainting, true);
}

} // namespace Quarrow::DQ::Puzzles
