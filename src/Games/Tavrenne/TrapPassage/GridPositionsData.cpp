/*
 * Answers questions about the level's grid: which cells exist, which are walls, where characters
 * go on leaving, and whether the data places its pieces inside.
 */
#include "GridPositionsData.h"

#include "Games/Mechanics/Grid.h"

namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame {

DATA_ASSET(GridPositionsData)

Cell StepOf(ArrowTypes direction) { return std::array{Cell{}, cUp, cRight, -cUp, -cRight}.at(static_cast<size_t>(direction)); }

bool GridPositionsData::Contains(Cell cell) const {
    // A cell's x is its row and its y its column, while Grid takes the column first, hence the
    // swap.
    return Grid{static_cast<int>(_ColumnsPositions.size()), static_cast<int>(_RowsPositions.size())}.Contains({cell.y, cell.x});
}

bool GridPositionsData::IsWall(Cell cell) const {
    // Whatever the data leaves out counts as a wall: in a row with 6 entries, column 6 is blocked
    // instead of being read past the end.
    if (!Contains(cell) || cell.x >= std::ssize(_ObstacleInRow))
        return true;
    const std::vector<bool>& row = _ObstacleInRow[cell.x]._ObstacleInColumn;
    return cell.y >= std::ssize(row) || row[cell.y];
}

Cell GridPositionsData::ArrivalCell(int alreadyOut) const {
    // The first one out goes farthest, so that the others find room behind. Values above 2 throw.
    return _PlayerExitPosInGrid0 + std::array{cRight * 2 + cUp, cRight * 2, cRight}.at(alreadyOut);
}

bool GridPositionsData::HasPlacesForAllPieces() const {
    // ArrivalCell(0) is enough here: the other two arrival cells lie between it and the exit cell,
    // which is checked too.
    std::vector<Cell> cells = _StoneGridPos;
    cells.insert(cells.end(),
                 {_BridgeGreenKeyPos, _BridgeBlueKeyPos, _BridgeRedKeyPos, _BridgeGreenPassagePos, _BridgeBluePassagePos,
                  _SpikesBlockPos, _LiamStarGridPos, _LiamStarGridPos + cRight, _LeelaStartGridPos, _AshokAndEleStartGridPos,
                  _PlayerSpawnPosInGrid, _PlayerExitPosInGrid0, ArrivalCell(0)});
    return _RowsPositions.size() >= 5 && !_StoneGridPos.empty() &&
           std::ranges::all_of(cells, [this](Cell cell) { return Contains(cell); });
}

} // namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame
