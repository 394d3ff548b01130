#pragma once
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Cell.h"

namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame {

class TrapPassageMinigameManager;

enum class ArrowTypes { NONE, UP, RIGHT, DOWN, LEFT };

// This level writes its cells as [row, column], so a cell's x is its row here. Row 0 is at the top.
inline constexpr Cell cUp = {-1, 0}, cRight = {0, 1};
Cell StepOf(ArrowTypes direction);
inline bool IsVertical(ArrowTypes direction) { return direction == ArrowTypes::UP || direction == ArrowTypes::DOWN; }

struct SingleRowObstacles {
    std::vector<bool> FIELD(_ObstacleInColumn);
};

// The level: its walls, and where each piece stands.
class GridPositionsData : public DataAsset {
public:
    std::vector<float> FIELD(_RowsPositions), FIELD(_ColumnsPositions);
    std::vector<SingleRowObstacles> FIELD(_ObstacleInRow);

    Vec2 FIELD(_SnakeTopLeftPos), FIELD(_SnakeTopRightPos), FIELD(_SnakeBottomRightPos), FIELD(_SnakeBottomLeftPos);
    Vec2 FIELD(_SnakeHeadInitPos); // on the right side of the loop
    int FIELD(_SnakeMaxSegments);
    float FIELD(_SnakeDistanceBetweenSegments); // also the radius of the loop's corners

    Cell FIELD(_BridgeGreenKeyPos), FIELD(_BridgeBlueKeyPos), FIELD(_BridgeRedKeyPos);
    Cell FIELD(_BridgeGreenPassagePos), FIELD(_BridgeBluePassagePos), FIELD(_SpikesBlockPos);
    std::vector<Cell> FIELD(_StoneGridPos); // it starts on the first, and comes back on the first that is free

    Vec2 FIELD(_FireBallsInitPos), FIELD(_FireBallsFinalPos);
    float FIELD(_FireBallsTimeIntervalBetweenFireBallsSpawn); // seconds

    Cell FIELD(_LiamStarGridPos), FIELD(_LeelaStartGridPos), FIELD(_AshokAndEleStartGridPos), FIELD(_PlayerSpawnPosInGrid);
    Cell FIELD(_PlayerExitPosInGrid0), FIELD(_PlayerExitPosInGrid1), FIELD(_KeyDepositPosInGrid), FIELD(_TorchTransferPosInGrid);

    bool IsWall(Cell cell) const;           // all that lies outside is wall too
    Cell ArrivalCell(int alreadyOut) const; // where the next character to leave ends up
    bool HasPlacesForAllPieces() const;

private:
    bool Contains(Cell cell) const;
};

} // namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame
