#pragma once
#include "Games/Mechanics/Grid.h"

#include <algorithm>
#include <ranges>

namespace Games {

// All cells of the row or column through a cell, in the direction of the step.
inline std::vector<Cell> LineThrough(const Grid& grid, Cell cell, Cell step) {
    std::vector<Cell> line = grid.Cells();
    std::erase_if(line, [&](Cell other) { return step.x != 0 ? other.y != cell.y : other.x != cell.x; });
    if (step.x + step.y < 0)
        std::ranges::reverse(line);
    return line;
}

// Moves each value of that line on by one cell, and the last one to the first cell. Returns the line's cells.
template <class T> std::vector<Cell> ShiftLine(GridOf<T>& grid, Cell cell, Cell step) {
    std::vector<Cell> line = LineThrough(grid, cell, step);
    for (Cell next : line | std::views::drop(1))
        std::swap(grid[line.front()], grid[next]);
    return line;
}

} // namespace Games
