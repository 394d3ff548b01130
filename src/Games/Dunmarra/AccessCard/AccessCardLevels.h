#pragma once
// The records of the access card's level file, "LevelData.json".
#include "Games/Mechanics/Cell.h"

namespace Quarrow::DQ::DQ_CH1_SC3_PZ6_Accesscard_Puzzle {

enum class Direction { None, Up, Down, Right, Left };

struct CellIndex {
    int FIELD(x), FIELD(y); // the column and the row, from the top left

    operator Games::Cell() const { return {x, y}; }
};

struct CellData {
    CellIndex FIELD(cellIndex);
    bool FIELD(cellValue);      // it lies on the path
    Direction FIELD(direction); // leads to the path's next cell
};

struct LevelData {
    CellIndex FIELD(startIndex);
    CellIndex FIELD(destinationIndex); // where the ripple of a passed level begins
    std::vector<CellData> FIELD(cellData);

    std::vector<Games::Cell> Path() const; // empty unless the walk from the start meets each of the path's cells once
};

struct LevelInfo {
    std::vector<LevelData> FIELD(levelDatas);
};

} // namespace Quarrow::DQ::DQ_CH1_SC3_PZ6_Accesscard_Puzzle
