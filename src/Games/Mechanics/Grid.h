#pragma once
#include "Chapter/Utilities/Swipe.h"
#include "Games/Mechanics/Cell.h"

#include <algorithm>
#include <span>

namespace Games {

// Columns (x) and rows (y) of equal cells, and where they are. The puzzle decides in which units, for example in those of the
// cells' parent.
struct Grid {
    int columns = 0, rows = 0;
    Vec2 pitch = {1, 1}; // from one cell to the next; with a negative y, row 0 is at the top
    Vec2 first = {};     // the middle of cell 0, 0

    static Grid Centred(int columns, int rows, Vec2 pitch, Vec2 middle = {});
    static Grid FromCorner(int columns, int rows, Vec2 pitch, Vec2 corner); // the outer corner of cell 0, 0

    bool Contains(Cell cell) const { return cell.x >= 0 && cell.x < columns && cell.y >= 0 && cell.y < rows; }
    std::vector<Cell> Neighbours(Cell cell, std::span<const Cell> steps = cSideSteps, int distance = 1) const; // inside the grid
    Cell StepOf(SwipeDirection direction) const;                                                               // 0, 0 for none

    // ---- Cells by number, row by row ----
    int Count() const { return std::max(columns, 0) * std::max(rows, 0); }
    int IndexOf(Cell cell) const { return cell.y * columns + cell.x; }
    Cell CellOf(int index) const { return {index % columns, index / columns}; }
    std::vector<Cell> Cells() const;

    // ---- Places, also outside the grid ----
    Vec2 PlaceOf(Cell cell) const { return first + cell * pitch; }
    Cell CellAt(Vec2 place) const; // a place on a border belongs to the cell with the higher column or row
    std::vector<Cell> CellsUnder(Vec2 middle, Cell size) const; // a rectangle of cells with its middle near this place
};

// Row by row. The corner is the one with the lowest column and row.
std::vector<Cell> CellsOfRectangle(Cell corner, Cell size);

// A grid with a value in each cell: grid[cell]. Throws if the cell is outside.
template <class T> class GridOf : public Grid {
public:
    GridOf() = default;
    explicit GridOf(const Grid& grid, const T& value = {}) : Grid(grid), mValues(Count(), value) {}

    decltype(auto) operator[](Cell cell) { return mValues.at(Contains(cell) ? IndexOf(cell) : Count()); }
    decltype(auto) operator[](Cell cell) const { return mValues.at(Contains(cell) ? IndexOf(cell) : Count()); }
    const std::vector<T>& Values() const { return mValues; } // row by row

private:
    std::vector<T> mValues;
};

} // namespace Games
