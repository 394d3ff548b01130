#pragma once
#include "Games/Mechanics/Grid.h"

namespace Games {

// Who occupies which cells of a grid. A block covers one cell or several, in any shape, and is known by its number: the blocks
// count from 0 in the order in which they were added. It is plain data, which the puzzle's pictures follow.
class GridBlocks {
public:
    GridBlocks() = default;
    explicit GridBlocks(const Grid& grid) : grid(grid) {}

    [[nodiscard]] bool Add(const std::vector<Cell>& cells); // refused without cells, or with one that isn't free
    void LayOut() { mCells = mStart; }                      // each is back where it was added

    int Count() const { return std::ssize(mCells); }
    std::optional<int> At(Cell cell) const;
    bool IsFree(Cell cell) const { return grid.Contains(cell) && !At(cell); }
    const std::vector<Cell>& CellsOf(int block) const { return mCells.at(block); }
    Cell CellOf(int block) const { return CellsOf(block).front(); }
    Vec2 PlaceOf(int block) const; // the middle of its cells

    int FreeRun(int block, Cell step) const; // how many such steps it can slide; none for the step 0, 0
    bool Slide(int block, Cell step);        // one step, if it can
    void Put(int block, Cell cell);          // its first cell goes there unchecked: for a solved layout, or out through an exit

    Grid grid;

private:
    bool Fits(int block, Cell shift) const;

    std::vector<std::vector<Cell>> mCells, mStart; // by block
};

} // namespace Games
