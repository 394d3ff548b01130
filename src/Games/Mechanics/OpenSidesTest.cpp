/*
 * Checks which sides of squares, hexagons and triangles join, how a turn moves the open ones, and
 * how far a flood gets through them.
 */
#include "Games/Mechanics/OpenSides.h"

#include <gtest/gtest.h>

namespace {

TEST(OpenSidesTest, TilesMeetWithTheSidesThatFaceEachOther) {
    OpenSides bend(4, {0, 1}), hexagon(6, {2}), triangle(3, {2});
    EXPECT_TRUE(bend.Joins(0, OpenSides(4, {2})));
    EXPECT_FALSE(bend.Joins(0, OpenSides(4, {0, 1, 3})));
    EXPECT_FALSE(bend.Joins(2, OpenSides(4, {0})));
    EXPECT_TRUE(hexagon.Joins(2, OpenSides(6, {5})));
    EXPECT_TRUE(triangle.Joins(2, OpenSides(3, {2})));

    bend.Turn(1);
    EXPECT_TRUE(bend.Has(1) && bend.Has(2) && !bend.Has(0));
    // Sides 1 and 2 are open by now. Six steps back equal two in a square, so they become 3 and 0.
    bend.Turn(-6);
    EXPECT_TRUE(bend.Has(3) && bend.Has(0) && !bend.Has(1));
}

// Four tiles make a ring, and the third of the upper row turns its back on it.
TEST(OpenSidesTest, AFloodFillsARingAndStopsAtAClosedSide) {
    GridOf<OpenSides> tiles(Grid{4, 2});
    tiles[{0, 0}] = OpenSides(4, {0, 1});
    tiles[{1, 0}] = OpenSides(4, {0, 1, 2});
    tiles[{2, 0}] = OpenSides(4, {0});
    tiles[{0, 1}] = OpenSides(4, {0, 3});
    tiles[{1, 1}] = OpenSides(4, {2, 3});
    auto flooded = [&](Cell from) { return Flood<Cell>({from}, [&](Cell cell) { return JoinedNeighbours(tiles, cell); }); };
    EXPECT_EQ(flooded({0, 0}), (std::set<Cell>{{0, 0}, {1, 0}, {0, 1}, {1, 1}}));
    // Half a turn moves the opening from side 0 to side 2, towards the ring. The flood then finds
    // its four tiles and this one.
    tiles[{2, 0}].Turn(2);
    EXPECT_EQ(flooded({2, 0}).size(), 5u);
    EXPECT_EQ(flooded({3, 0}), (std::set<Cell>{{3, 0}}));
}

} // namespace
