#pragma once
// Reference blocks with lines, and below each a column of slots. The player drags blocks into the slots: the lines of those in
// one column together have to be the lines above them, where a double line takes two. Solved after four levels.
// "Bhilwara-BalancingLineBlockPuzzle", and "Bhilwara-Balacinglineblockpuzzle" in the Nimbrel collection
#include "Games/Mechanics/LevelRun.h"
#include "LineBlock.h"

namespace Quarrow::Puzzles::BhilwaraBalancingLineBlocksPuzzle {

struct SolutionSlotData {
    int FIELD(solutionSlotsUsed);
};

class LineBlockLevelData : public DataAsset {
public:
    std::vector<BlockData> FIELD(levelPatternBlocks); // the reference blocks, from the left
    std::vector<BlockData> FIELD(playerBlocks);       // the blocks from the top
    std::vector<SolutionSlotData> FIELD(solnSlotHolders);
};

class BhilwaraBalancingLineBlocksPuzzleManager : public Puzzle {
public:
    Ref<LineBlock> REQUIRED(blockTemplate);
    Ref<Object> REQUIRED(refBlockHolder);
    std::vector<Ref<LineBlockLevelData>> REQUIRED(levelData); // four
    std::vector<Ref<SolutionHolder>> REQUIRED(solutionHolders);
    Ref<Object> REQUIRED(puzzleTransform); // the column: the parent of the blocks that lie in no slot
    float FIELD(playerBlocksStartXPos, -4.18f);
    float FIELD(playerBlocksStartYPos, 4.11f);
    float FIELD(playerBlockSpacing, 1.13f);
    float FIELD(refBlockStartXPos, -4.44f);
    float FIELD(blockSize, 2.92f);
    float FIELD(refBlockSpacing, 2.97f);

    BhilwaraBalancingLineBlocksPuzzleManager();

    void PutInSlot(const Ref<LineBlock>& block, const Ref<SolutionSlot>& slot);
    void PutInColumn(const Ref<LineBlock>& block);
    void ValidateSolution();

private:
    bool SetUp() override;
    void LayOut() override { mLevels.LayOut(); }
    void ShowSolved() override;
    void Solved() override { mLevels.StartOver(); }

    void InitializePuzzle(const LineBlockLevelData& level);
    Ref<LineBlock> AddBlock(const Ref<Object>& parent, bool isReference, const BlockData& data);
    void RefreshPlayerBlocks() const;
    std::vector<Ref<SolutionSlot>> Slots() const;
    std::vector<Ref<LineBlock>> BlocksBelow(int column) const;
    bool CompareColumns() const; // shows which reference lines are met. True when all are
    Routine ShowPause();

    LevelRun mLevels;
    std::vector<Ref<LineBlock>> mReferenceBlocks;
    std::vector<Ref<LineBlock>> mPlayerBlocks; // all blocks, as the level lists them
    std::vector<Ref<LineBlock>> mFreeBlocks;   // the blocks that lie in no slot, from the top
};

} // namespace Quarrow::Puzzles::BhilwaraBalancingLineBlocksPuzzle
