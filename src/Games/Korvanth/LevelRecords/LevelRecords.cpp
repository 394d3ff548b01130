/*
 * Registers the three kinds of puzzle records as data assets.
 */
#include "LevelRecords.h"

DATA_ASSET(DotPuzzleLevelData)
DATA_ASSET(MinneapolisStonePuzzleLevelData)
DATA_ASSET(PieceData)
