/*
 * Keeps each block as a list of cells and finds collisions by searching these lists. Slide asks
 * FreeRun, which asks Fits; Put moves without asking. The order of a block's cells never changes,
 * so its first cell can stand for its position.
 */
#include "Games/Mechanics/GridBlocks.h"

namespace Games {

bool GridBlocks::Add(const std::vector<Cell>& cells) {
    if (cells.empty() || !std::ranges::all_of(cells, [this](Cell cell) { return IsFree(cell); }))
        return false;
    mCells.push_back(cells);
    mStart.push_back(cells);
    return true;
}

std::optional<int> GridBlocks::At(Cell cell) const {
    for (int block = 0; block < Count(); block++)
        if (std::ranges::count(mCells[block], cell))
            return block;
    return {};
}

Vec2 GridBlocks::PlaceOf(int block) const {
    Vec2 sum;
    for (Cell cell : CellsOf(block))
        sum += grid.PlaceOf(cell);
    return sum / CellsOf(block).size();
}

bool GridBlocks::Fits(int block, Cell shift) const {
    // A cell that the block itself covers counts as free, or a wide block could never move by one.
    return std::ranges::all_of(
        CellsOf(block), [&](Cell cell) { return grid.Contains(cell + shift) && At(cell + shift).value_or(block) == block; });
}

int GridBlocks::FreeRun(int block, Cell step) const {
    int run = 0;
    // A step of 0, 0 fits forever, so it must not enter the loop.
    while (step != Cell{} && Fits(block, step * (run + 1)))
        run++;
    return run;
}

bool GridBlocks::Slide(int block, Cell step) {
    if (FreeRun(block, step) == 0)
        return false;
    Put(block, CellOf(block) + step);
    return true;
}

void GridBlocks::Put(int block, Cell cell) {
    // Taken before the loop, which moves the first cell too.
    Cell shift = cell - CellOf(block);
    for (Cell& covered : mCells[block])
        covered += shift;
}

} // namespace Games
