/*
 * Checks moves, and the clearing of the board, on the one small level drawn below.
 */
#include "Games/Mechanics/DotLevel.h"

#include <gtest/gtest.h>

namespace {

// o . o o
// o . X o    X is the destination
class DotLevelTest : public testing::Test {
protected:
    void SetUp() override {
        level.rows = 2;
        level.columns = 4;
        // Row 1, column 2, since 1 * 4 + 2 = 6. The start keeps its index 0.
        level.destinationIndex = 6;
        level.CreateLevelBoard();
        // Only the flags are replaced. The _size of 4 from CreateLevelBoard stays, and ClearGrid
        // needs it.
        for (DotLevel::LevelGrid& row : level.board)
            row.column = {true, false, true, true};
    }

    DotLevel level;
};

TEST_F(DotLevelTest, AMoveReachesTheNearestFreeDotOrTheOneBefore) {
    constexpr Cell east{1, 0}, west{-1, 0}, south{0, 1};
    struct Case {
        const char* what;
        std::vector<Cell> line;
        Cell step;
        std::optional<Cell> reached;
    };
    // East of {0, 1} lie a gap and then the destination, where the search ends instead of going on
    // to {3, 1}. With four of the six dots on the line, {0, 1} is still free and the destination
    // refuses. With five, it is the last one and is reached.
    for (const Case& c :
         std::vector<Case>{{"over a gap", {{0, 0}}, east, Cell{2, 0}},
                           {"back over a gap", {{0, 0}, {2, 0}}, west, Cell{0, 0}},
                           {"over a dot of the line", {{2, 0}, {3, 1}, {3, 0}}, west, Cell{0, 0}},
                           {"off the edge", {{0, 1}}, south, {}},
                           {"the destination bars the way", {{0, 1}}, east, {}},
                           {"one dot is still free", {{0, 0}, {2, 0}, {3, 0}, {3, 1}}, west, {}},
                           {"the destination comes last", {{0, 1}, {0, 0}, {2, 0}, {3, 0}, {3, 1}}, west, Cell{2, 1}}})
        EXPECT_EQ(level.Neighbor(c.line, c.step), c.reached) << c.what;
}

TEST_F(DotLevelTest, ClearingKeepsTheSizes) {
    EXPECT_TRUE(level.IsPlayable());
    level.Clear();
    EXPECT_FALSE(level.IsPlayable());
    ASSERT_EQ(level.board.size(), 2);
    EXPECT_EQ(level.board[1].column, std::vector(4, false));
}

} // namespace
