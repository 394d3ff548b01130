/*
 * Checks the arithmetic of Grid, the bounds of GridOf, the directions of swipes and the moves of
 * GridBlocks on small grids.
 */
#include "Games/Mechanics/GridBlocks.h"

#include <gtest/gtest.h>

namespace {

using Cells = std::vector<Cell>;

TEST(GridTest, PlacesAndSwipesFollowTheWayTheRowsRun) {
    // In the first grid, the middle of cell 0, 0 is {1, 1}. In the second, row 0 lies at y 1.5 and
    // row 1 at -1.5.
    const Grid upwards = Grid::FromCorner(3, 2, {2, 2}, {}), downwards = Grid::Centred(4, 2, {1, -3}, {10, 0});
    EXPECT_EQ(upwards.CellAt({3.9f, 0.1f}), Cell(1, 0));
    EXPECT_EQ(upwards.CellAt({4, 0}), Cell(2, 0));
    EXPECT_EQ(upwards.CellAt({-0.1f, 0}), Cell(-1, 0));
    EXPECT_EQ(downwards.PlaceOf({0, 0}), Vec2(8.5f, 1.5f));
    EXPECT_EQ(downwards.CellAt({11.4f, -2}), Cell(3, 1));
    EXPECT_EQ(downwards.CellsUnder({10.3f, -1.2f}, {2, 1}), (Cells{{1, 1}, {2, 1}}));
    EXPECT_EQ(upwards.StepOf(SwipeDirection::Up), Cell(0, 1));
    EXPECT_EQ(downwards.StepOf(SwipeDirection::Up), Cell(0, -1));
}

TEST(GridTest, NothingWrapsRoundAnEdge) {
    GridOf<bool> grid(Grid{3, 3});
    // Counted by number alone, the cell to the right of {2, 0} would be number 3, which is {0, 1}.
    EXPECT_EQ(grid.Neighbours({2, 0}), (Cells{{2, 1}, {1, 0}}));
    EXPECT_EQ(grid.Neighbours({0, 0}, cAllSteps, 2), (Cells{{2, 0}, {2, 2}, {0, 2}}));
    grid[{0, 1}] = true;
    EXPECT_TRUE(grid.Values()[3]);
    // The index of {3, 0} would be 3, which exists. The operator passes the count, 9, instead, so
    // that at() throws.
    EXPECT_THROW(grid[Cell(3, 0)], std::out_of_range);
}

TEST(GridTest, ADiagonalSwipeCountsAsItsPuzzleSays) {
    EXPECT_EQ(DirectionOfSwipe({-20, 20}, 15), SwipeDirection::Up);
    EXPECT_EQ(DirectionOfSwipe({-20, 20}, 15, DiagonalSwipe::Horizontal), SwipeDirection::Left);
    EXPECT_EQ(DirectionOfSwipe({-20, 20}, 15, DiagonalSwipe::None), SwipeDirection::None);
    // One unit more upwards than across is enough to make it no diagonal.
    EXPECT_EQ(DirectionOfSwipe({-20, 21}, 15, DiagonalSwipe::None), SwipeDirection::Up);
}

TEST(GridTest, ABlockSlidesOverItsOwnCellsAndStopsAtOthersAndTheEdge) {
    GridBlocks blocks(Grid{5, 2});
    ASSERT_TRUE(blocks.Add(CellsOfRectangle({0, 0}, {2, 2})));
    ASSERT_TRUE(blocks.Add({{4, 1}}));
    // {1, 1} is taken and {5, 0} is outside, which also refuses the free {4, 0}.
    for (const Cells& refused : {Cells{}, Cells{{1, 1}}, Cells{{4, 0}, {5, 0}}})
        EXPECT_FALSE(blocks.Add(refused));

    // Two steps bring the block to columns 2 and 3; a third would put it on {4, 1}.
    EXPECT_EQ(blocks.FreeRun(0, {1, 0}), 2);
    for (Cell step : Cells{{-1, 0}, {0, 1}, {0, 0}})
        EXPECT_FALSE(blocks.Slide(0, step));
    EXPECT_TRUE(blocks.Slide(0, {1, 0}));
    EXPECT_EQ(blocks.PlaceOf(0), Vec2(1.5f, 0.5f));
    // Block 0 now covers columns 1 and 2, so only {3, 1} is free on the way.
    EXPECT_EQ(blocks.FreeRun(1, {-1, 0}), 1);
    EXPECT_TRUE(blocks.IsFree({0, 0}));

    blocks.LayOut();
    EXPECT_EQ(blocks.At({0, 0}), 0);
}

} // namespace
