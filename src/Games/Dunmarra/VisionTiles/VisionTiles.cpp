/*
 * Spawns a tile for each picture and turns it to a step drawn by chance. Releasing a tile runs
 * ChangeRotation(), which moves its step on, plays the turn and then has PuzzleManager compare the
 * steps of all tiles with the one FinalStep().
 */
#include "VisionTiles.h"

namespace Quarrow::DQ::Puzzles::CH1_SC2_PZ5_Vision_puzzle {

DATA_ASSET(VisionPuzzleAsset)
COMPONENT(Block)
COMPONENT(PuzzleManager)

void Block::ForceSet(int step) {
    mTurn.at = step;
    Owner()->SetLocalAngle(mTurn.Degrees());
}

void Block::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Puzzle::PlaySound(Game()->mTapSound);
}

void Block::OnPointerUp(PointerEvent& event) {
    if (Game()->TakesInput() && !event.forced)
        Schedule(ChangeRotation());
}

Routine Block::ChangeRotation() {
    // Held through the three tweens, so that taps during a turn start no other.
    Puzzle::Lock busy = Game()->Busy();
    const VisionPuzzleAsset& data = *Game()->mPuzzleData;
    Puzzle::PlaySound(Game()->mRotateSound);
    M_SelectedObject->SetActive(true);
    mTurn.Turn(-1);
    co_await Play(ScaleTo(Owner(), data._ImageZoomedInScale, data._ScaleTime));
    co_await Play(LocalTurnTo(Owner(), mTurn.Degrees(), data._RotationTime));
    co_await Play(ScaleTo(Owner(), data._ImageNormalScale, data._ScaleTime));
    M_SelectedObject->SetActive(false);
    Game()->CheckforCompletion();
}

bool PuzzleManager::SetUp() {
    const VisionPuzzleAsset& data = *mPuzzleData;
    // FinalStep() rounds, so the angle is compared again: 130 gives step 2, which is 120, and is
    // refused. 360 gives 6, beyond the steps 0 to 5.
    if (data._ImageLocalPosition.size() < data._ImageNormal.size() || !AreIndexes({data.FinalStep()}, 6) ||
        data._ImageFinalRotation[2] != 60 * data.FinalStep())
        return WrongData("each picture needs an _ImageLocalPosition, and _ImageFinalRotation is one of 0, 60, ... 300");
    for (size_t i = 0; i < data._ImageNormal.size(); i++) {
        Ref<Block> block = mBlocks.emplace_back(Spawn(mTemplateScript, mTemplateParent, data._ImageLocalPosition[i]));
        block->Owner()->SetScale(data._ImageNormalScale);
        block->mNormalImage->_Sprite = data._ImageNormal[i];
        // Drawn here rather than in LayOut(), so laying out again brings back the same start.
        block->RandomAngle = Random::Int(1, 6);
    }
    return true;
}

void PuzzleManager::LayOut() {
    // Solved() hides this parent, so it has to be shown again.
    mTemplateParent->SetActive(true);
    for (const Ref<Block>& block : mBlocks)
        block->ForceSet(block->RandomAngle);
}

void PuzzleManager::CheckforCompletion() {
    if (std::ranges::all_of(mBlocks, [&](const Ref<Block>& block) { return block->Step() == mPuzzleData->FinalStep(); }))
        Completed();
}

} // namespace Quarrow::DQ::Puzzles::CH1_SC2_PZ5_Vision_puzzle
