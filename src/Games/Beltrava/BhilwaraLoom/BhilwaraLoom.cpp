/*
 * Builds each level from its data, moves blocks between the slots and the column of free ones, and
 * compares the columns after a move. SetUp checks the data first, then gives mLevels the callback
 * that builds the current level. A dropped block calls PutInSlot or PutInColumn and then
 * ValidateSolution. Where a block lies is kept in three places that have to change together: its
 * parent object, the slot's OccupyingBlock and mFreeBlocks.
 */
#include "BhilwaraLoom.h"

namespace Quarrow::Puzzles::BhilwaraBalancingLineBlocksPuzzle {

DATA_ASSET(LineBlockLevelData)
COMPONENT(BhilwaraBalancingLineBlocksPuzzleManager)

// For a skip: the blocks of each level by slot, row by row.
static const std::vector<std::vector<std::vector<int>>> cSolutions = {
    {{3, 0, 5}}, {{1, 0, 4}, {5, 3, 7}}, {{5, 2, 1}, {0, 4, 3}, {6}}, {{4, 0, 5}, {1, 3, 7}, {2, 6}}};

BhilwaraBalancingLineBlocksPuzzleManager::BhilwaraBalancingLineBlocksPuzzleManager()
    : Puzzle(
          {.id = "Bhilwara-BalancingLineBlockPuzzle", .nimbrelId = "Bhilwara-Balacinglineblockpuzzle", .resetsToStart = false}) {}

bool BhilwaraBalancingLineBlocksPuzzleManager::SetUp() {
    if (levelData.size() < cSolutions.size())
        return WrongData("it needs {} levels", cSolutions.size());
    for (size_t i = 0; i < cSolutions.size(); i++) {
        const std::vector<SolutionSlotData>& rows = levelData[i]->solnSlotHolders;
        int slots = 0;
        for (const SolutionSlotData& row : rows)
            slots += row.solutionSlotsUsed;
        // With more slots than blocks, a level could never have all its slots filled, which
        // ValidateSolution asks for.
        if (slots < 1 || slots > std::ssize(levelData[i]->playerBlocks))
            return WrongData("level {} needs slots, and a player block for each", i);
        if (rows.size() > solutionHolders.size() ||
            (rows.size() > 2 && rows[2].solutionSlotsUsed > solutionHolders[2]->Owner()->ChildCount()))
            return WrongData("level {} needs a solutionHolder for each row, the third with a child for each slot", i);
        // The first level is exempt because Compare wants exactly one block for each of its lines,
        // whatever matchCount says.
        for (const BlockData& pattern : levelData[i]->levelPatternBlocks)
            if (i > 0 && !std::ranges::all_of(pattern.activeLineIndexes,
                                              [](auto& line) { return line.matchCount == 1 || line.matchCount == 2; }))
                return WrongData("each matchCount of level {} has to be 1 or 2", i);
    }
    return mLevels.SetUp(this, cSolutions.size(), [this] { InitializePuzzle(*levelData[mLevels.Current()]); });
}

void BhilwaraBalancingLineBlocksPuzzleManager::InitializePuzzle(const LineBlockLevelData& level) {
    for (std::vector<Ref<LineBlock>>* blocks : {&mReferenceBlocks, &mPlayerBlocks}) {
        for (const Ref<LineBlock>& block : *blocks)
            block->Owner()->Destroy();
        blocks->clear();
    }
    for (int k = 0; const BlockData& data : level.levelPatternBlocks) {
        mReferenceBlocks.push_back(AddBlock(refBlockHolder, true, data));
        // This comes to refBlockStartXPos + blockSize / 2 + refBlockSpacing * k. The defaults give
        // -2.98, -0.01 and 2.96, the same x values as the default slots of a SolutionHolder.
        float middle = refBlockStartXPos + (k + 0.5f) * blockSize + (refBlockSpacing - blockSize) * k;
        mReferenceBlocks.back()->PutOn(Vec2(middle, 0));
        k++;
    }
    for (const BlockData& data : level.playerBlocks) {
        mPlayerBlocks.push_back(AddBlock(puzzleTransform, false, data));
        mPlayerBlocks.back()->Owner()->SetName(fmt::format("Block{}", mPlayerBlocks.size() - 1));
    }
    mFreeBlocks = mPlayerBlocks;
    RefreshPlayerBlocks();
    for (size_t row = 0; row < solutionHolders.size(); row++) {
        bool isUsed = row < level.solnSlotHolders.size();
        solutionHolders[row]->Owner()->SetActive(isUsed);
        // A row that the level doesn't use gets a count of 0, which removes its slots from the
        // level before. Otherwise Slots() would still return them, and they would have to be
        // filled.
        solutionHolders[row]->InitSolnSlots(static_cast<int>(row), isUsed ? level.solnSlotHolders[row].solutionSlotsUsed : 0);
    }
}

Ref<LineBlock> BhilwaraBalancingLineBlocksPuzzleManager::AddBlock(const Ref<Object>& parent, bool isReference,
                                                                  const BlockData& data) {
    Ref<LineBlock> block = Spawn(blockTemplate, parent);
    block->InitBlock(mLevels.Current(), isReference, data);
    return block;
}

void BhilwaraBalancingLineBlocksPuzzleManager::RefreshPlayerBlocks() const {
    for (int n = 0; const Ref<LineBlock>& block : mFreeBlocks)
        block->PutOn(Vec2(playerBlocksStartXPos, playerBlocksStartYPos - playerBlockSpacing * n++));
}

// ---- Moves ----

void BhilwaraBalancingLineBlocksPuzzleManager::PutInSlot(const Ref<LineBlock>& block, const Ref<SolutionSlot>& slot) {
    // The old slot is found through the block's parent, so it has to be freed before SetParent.
    // The new slot must be empty or the block's own, as its occupant is overwritten.
    if (Ref<SolutionSlot> before = block->CurrentSlot())
        before->OccupyingBlock = nullptr;
    slot->OccupyingBlock = block;
    block->Owner()->SetParent(slot->Owner());
    block->PutOn(Vec2());
    std::erase(mFreeBlocks, block);
    RefreshPlayerBlocks();
}

// A block from a slot joins the column at the bottom. One that was free already keeps its rank,
// and the refresh just puts it back in its place.
void BhilwaraBalancingLineBlocksPuzzleManager::PutInColumn(const Ref<LineBlock>& block) {
    if (Ref<SolutionSlot> before = block->CurrentSlot()) {
        before->OccupyingBlock = nullptr;
        block->Owner()->SetParent(puzzleTransform);
        mFreeBlocks.push_back(block);
    }
    RefreshPlayerBlocks();
}

std::vector<Ref<SolutionSlot>> BhilwaraBalancingLineBlocksPuzzleManager::Slots() const {
    std::vector<Ref<SolutionSlot>> slots;
    for (const Ref<SolutionHolder>& row : solutionHolders)
        std::ranges::copy(row->Slots(), std::back_inserter(slots));
    return slots;
}

// Goes by SlotIndex, not by the position in the row, because the second slot of the third row lies
// under the third reference block.
std::vector<Ref<LineBlock>> BhilwaraBalancingLineBlocksPuzzleManager::BlocksBelow(int column) const {
    std::vector<Ref<LineBlock>> blocks;
    for (const Ref<SolutionSlot>& slot : Slots())
        if (slot->SlotIndex == column && slot->IsOccupied())
            blocks.push_back(slot->OccupyingBlock);
    return blocks;
}

bool BhilwaraBalancingLineBlocksPuzzleManager::CompareColumns() const {
    // Compare also paints the lines, so it stands before the && and runs for each column. The
    // other way round, the columns after the first unmet one would keep their old colours.
    bool areAllMet = true;
    for (int column = 0;
         const Ref<LineBlock>& reference : mReferenceBlocks | std::views::take(solutionHolders[0]->Slots().size()))
        areAllMet = reference->Compare(BlocksBelow(column++)) && areAllMet;
    return areAllMet;
}

void BhilwaraBalancingLineBlocksPuzzleManager::ValidateSolution() {
    // The comparison comes first so that the colours follow each move, even while slots are empty.
    // Met lines alone don't win: a slot left empty still prevents it.
    if (CompareColumns() && std::ranges::all_of(Slots(), &SolutionSlot::IsOccupied))
        mLevels.Win(ShowPause());
}

Routine BhilwaraBalancingLineBlocksPuzzleManager::ShowPause() {
    Lock noButtons = Hide(Buttons::Both);
    co_await Seconds(1);
}

void BhilwaraBalancingLineBlocksPuzzleManager::ShowSolved() {
    // Starting afresh empties the slots and frees the blocks, wherever the player had put them.
    // The rows of the solution are then read as one list in the order of Slots(): on the second
    // level, block 1 goes to slot 0, block 0 to slot 1 and block 5 to slot 3, the first of the
    // second row.
    InitializePuzzle(*levelData[mLevels.Current()]);
    std::vector<Ref<SolutionSlot>> slots = Slots();
    for (size_t slot = 0; int block : cSolutions[mLevels.Current()] | std::views::join)
        PutInSlot(mPlayerBlocks.at(block), slots.at(slot++));
    CompareColumns();
}

} // namespace Quarrow::Puzzles::BhilwaraBalancingLineBlocksPuzzle
