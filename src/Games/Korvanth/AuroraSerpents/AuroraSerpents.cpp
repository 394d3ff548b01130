#include "AuroraSerpents.h"

namespace Quarrow::OZC::AuroraSerpentBlockPuzzle {

COMPONENT(GridCell)
COMPONENT(Block)
COMPONENT(SerpentBlockManager, ResetPuzzle, PlayBlockDragSound)

static constexpr int cSerpentLength = 5;

void Block::OnEndDrag(PointerEvent& event) {
    if (!event.forced && IsMovable && Game()->TakesInput())
        Game()->Move(*this, DirectionOfSwipe(event.screen - event.pressed, 0));
}

bool SerpentBlockManager::SetUp() {
    const Grid grid = {.columns = gridColumns, .rows = gridColumns, .pitch = {1, -1}};
    if (gridColumns < 1 || std::ssize(gridCellList) < grid.Count())
        return WrongData("gridCellList needs gridColumns rows of gridColumns cells");
    mBlocks = GridBlocks(grid);
    blockList = Owner()->GetAllBelow<Block>();
    for (const Ref<Block>& block : blockList) {
        block->block = mBlocks.Count();
        block->startPosition = (block->blockTransform ? block->blockTransform : block->Owner())->BoardPosition();
        const bool isPlaced = mBlocks.Add({StartOf(*block)});
        if (block->IsMovable && (!isPlaced || block->gridCols != gridColumns))
            return WrongData("{} needs a free cell as initialCellIndex, and gridColumns as gridCols", block->Who());
    }
    for (Cell cell : grid.Cells())
        if (gridCellList[grid.IndexOf(cell)]->mInitialOccupiedStatus)
            std::ignore = mBlocks.Add({cell}); // refused where a block stands already
    return true;
}

Cell SerpentBlockManager::StartOf(const Block& block) const {
    if (block.IsMovable)
        return mBlocks.grid.CellOf(block.initialCellIndex);
    return std::ranges::min(mBlocks.grid.Cells(), {}, [&](Cell cell) {
        return Distance(gridCellList[mBlocks.grid.IndexOf(cell)]->cellTransform->BoardPosition(), block.startPosition);
    });
}

void SerpentBlockManager::LayOut() {
    mBlocks.LayOut();
    for (const Ref<Block>& block : blockList)
        block->Owner()->SetBoardPosition(block->startPosition);
    for (const Ref<GridCell>& cell : gridCellList)
        cell->Owner()->SetBoardPosition(cell->cellTransform->BoardPosition());
    ValidateSolution();
}

void SerpentBlockManager::Move(const Block& block, SwipeDirection direction) {
    if (!mBlocks.Slide(block.block, mBlocks.grid.StepOf(direction)))
        return;
    PlayBlockDragSound();
    Ref<GridCell> target = gridCellList[mBlocks.grid.IndexOf(mBlocks.CellOf(block.block))];
    block.Owner()->SetBoardPosition(target->cellTransform->BoardPosition());
    if (ValidateSolution())
        Completed();
}

bool SerpentBlockManager::ShowSerpent(Ref<Object> serpent, BlockType colour, int column) const {
    auto isInPlace = [&](const Ref<Block>& block) {
        return block->BlockType == colour && mBlocks.CellOf(block->block).x == column;
    };
    bool isFull = std::ranges::count_if(blockList, isInPlace) == cSerpentLength;
    SetShown(serpent, isFull);
    return isFull;
}

bool SerpentBlockManager::ValidateSolution() const {
    bool red = ShowSerpent(solvedRedBlocks, BlockType::redBlock, 0);
    bool yellow = ShowSerpent(solvedYellowBlocks, BlockType::yellowBlock, 2);
    bool green = ShowSerpent(solvedGreenBlocks, BlockType::greenBlock, gridColumns - 1);
    return red && yellow && green;
}

} // namespace Quarrow::OZC::AuroraSerpentBlockPuzzle
