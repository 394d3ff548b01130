#pragma once
#include "Games/Mechanics/Grid.h"

namespace Games {

// Which block occupies which cells of a grid. A block has one cell or several, in any shape. The blocks are numbered from 0, in
// the order in which they are added. A puzzle moves a block here first, and then its picture.
class GridBlocks {
public:
    GridBlocks() = default;
    explicit GridBlocks(const Grid& grid) : grid(grid) {}

    [[nodiscard]] bool Add(const std::vector<Cell>& cells); // false if there are no cells, or if one of them isn't free
    void LayOut() { mCells = mStart; }                      // puts each block back where it was added

    int Count() const { return std::ssize(mCells); }
    std::optional<int> At(Cell cell) const;
    bool IsFree(Cell cell) const { return grid.Contains(cell) && !At(cell); }
    const std::vector<Cell>& CellsOf(int block) const { return mCells.at(block); }
    Cell CellOf(int block) const { return CellsOf(block).front(); }
    Vec2 PlaceOf(int block) const; // the middle of its cells

    int FreeRun(int block, Cell step) const; // how many such steps the block can slide
    bool Slide(int block, Cell step);        // slides it one step, if that is free
    void Put(int block, Cell cell); // puts its first cell there without a check: for a solved layout, or out through an exit

    Grid grid;

private:
    bool Fits(int block, Cell shift) const;

    std::vector<std::vector<Cell>> mCells, mStart; // by block
};

} // namespace Games
