/*
 * Slides coloured blocks over a grid and shows a serpent for each column that is full of its
 * colour. SetUp works out the grid from the places of the cells and gives each block in the game a
 * number, by which mBlocks then tracks its cell. A swipe goes from the block to the manager, which
 * moves it on the grid first, then on the board, and then checks the columns. Board places follow
 * the grid and are never read back during play.
 */
#include "AuroraSerpents.h"

namespace Quarrow::OZC::AuroraSerpentBlockPuzzle {

COMPONENT(GridCell)
COMPONENT(Block)
COMPONENT(SerpentBlockManager, ResetPuzzle, PlayBlockDragSound)

static constexpr int cSerpentLength = 5;

void Block::OnEndDrag(PointerEvent& event) {
    if (!event.forced && IsMovable && block >= 0 && Game()->TakesInput())
        Game()->Move(*this, DirectionOfSwipe(event.screen - event.pressed, 0));
}

bool SerpentBlockManager::SetUp() {
    if (gridColumns < cSerpentLength || std::ssize(gridCellList) < gridColumns * gridColumns)
        return WrongData("gridCellList needs gridColumns rows of gridColumns cells, {} or more", cSerpentLength);
    // The pitch comes from two opposite corners: with 5 columns from (-2, 2) to (2, -2) it is (4,
    // -4) / 4 = (1, -1). The size check above has to come first, because PlaceOf indexes the list.
    const Vec2 first = PlaceOf(0), last = PlaceOf(gridColumns * gridColumns - 1);
    const Grid grid = {.columns = gridColumns, .rows = gridColumns, .pitch = (last - first) / (gridColumns - 1), .first = first};
    mBlocks = GridBlocks(grid);
    // What is shown for full columns and for a skip may contain blocks too, but only as pictures.
    ShowAll({solvedRedBlocks, solvedYellowBlocks, solvedGreenBlocks, solvedState}, false);
    // The list is emptied and filled again with only those blocks that got a cell, so later code
    // can rely on their numbers.
    const std::vector<Ref<Block>> listed = std::exchange(blockList, {});
    for (const Ref<Block>& block : Owner()->GetAllBelow<Block>()) {
        // A movable block that the list leaves out keeps the number -1, and OnEndDrag ignores it.
        if (block->IsMovable && !listed.empty() && !std::ranges::count(listed, block))
            continue;
        const bool isPlaced = PutOnGrid(*block);
        if (block->IsMovable && (!isPlaced || block->gridCols != gridColumns))
            return WrongData("{} needs a free cell as initialCellIndex, and gridColumns as gridCols", block->Who());
        if (isPlaced)
            blockList.push_back(block);
    }
    // Closed cells come after the blocks, or they would take the cells on which blocks start.
    for (Cell cell : grid.Cells())
        if (gridCellList[grid.IndexOf(cell)]->mInitialOccupiedStatus)
            std::ignore = mBlocks.Add({cell}); // refused where a block stands already
    return true;
}

bool SerpentBlockManager::PutOnGrid(Block& block) {
    const Grid& grid = mBlocks.grid;
    // This has to be known before the block is added, because a fixed block finds its cell by its
    // place and only a movable one by its index.
    block.startPosition = (block.blockTransform ? block.blockTransform : block.Owner())->BoardPosition();
    if (!mBlocks.Add({block.IsMovable ? grid.CellOf(block.initialCellIndex) : grid.CellAt(block.startPosition)}))
        return false;
    block.block = mBlocks.Count() - 1;
    return true;
}

void SerpentBlockManager::LayOut() {
    mBlocks.LayOut();
    for (const Ref<Block>& block : blockList)
        block->Owner()->SetBoardPosition(block->startPosition);
    for (const Ref<GridCell>& cell : gridCellList)
        cell->Owner()->SetBoardPosition(cell->cellTransform->BoardPosition());
    // The result is dropped on purpose: laying out brings the serpents up to date but doesn't end
    // the game. The grid has to be laid out before, since the check reads the cells from it.
    ValidateSolution();
}

void SerpentBlockManager::Move(const Block& block, SwipeDirection direction) {
    // If the block can't slide, nothing changes and no sound is heard.
    if (!mBlocks.Slide(block.block, mBlocks.grid.StepOf(direction)))
        return;
    PlayBlockDragSound();
    block.Owner()->SetBoardPosition(PlaceOf(mBlocks.grid.IndexOf(mBlocks.CellOf(block.block))));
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
    // All three are worked out before they are combined. Joined directly with &&, a column that
    // isn't full would keep the serpents after it from being updated.
    bool red = ShowSerpent(solvedRedBlocks, BlockType::redBlock, 0);
    bool yellow = ShowSerpent(solvedYellowBlocks, BlockType::yellowBlock, 2);
    bool green = ShowSerpent(solvedGreenBlocks, BlockType::greenBlock, gridColumns - 1);
    return red && yellow && green;
}

} // namespace Quarrow::OZC::AuroraSerpentBlockPuzzle
