/*
 * Turns a level's marked cells into the ordered list of cells to trace, by following each cell's
 * direction from the start.
 */
#include "AccessCardLevels.h"

namespace Quarrow::DQ::DQ_CH1_SC3_PZ6_Accesscard_Puzzle {

using Games::Cell;

static Cell GetMoveValueFromDirection(Direction direction) {
    using enum Direction;
    return {(direction == Right) - (direction == Left), (direction == Down) - (direction == Up)};
}

std::vector<Cell> LevelData::Path() const {
    std::map<Cell, Direction> left;
    for (const CellData& cell : cellData)
        if (cell.cellValue)
            left[cell.cellIndex] = cell.direction;
    std::vector<Cell> path;
    for (Cell at = startIndex; !left.empty();) {
        // Taking the cell out makes a second visit fail just like a step off the path, so a circle
        // ends too.
        auto reached = left.extract(at);
        if (!reached)
            return {};
        path.push_back(at);
        at += GetMoveValueFromDirection(reached.mapped());
    }
    return path;
}

} // namespace Quarrow::DQ::DQ_CH1_SC3_PZ6_Accesscard_Puzzle
