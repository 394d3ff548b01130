/*
 * Runs WayOfPull with a reach of 1 over a table of finger offsets and open directions, and prints
 * the offset of a case that fails.
 */
#include "Games/Mechanics/FourWays.h"

#include <gtest/gtest.h>

namespace Games {
namespace {

TEST(FourWaysTest, AFingerPullsAlongTheFirstOpenWayThatIsFarEnough) {
    using enum SwipeDirection;
    struct Case {
        Vec2 ahead;
        std::set<SwipeDirection> open;
        SwipeDirection way;
    };
    const std::set all = {Left, Right, Up, Down};
    // A distance equal to the reach is enough: for {-2, -1} with Left closed, the 1 downwards
    // gives Down.
    for (const Case& c :
         {Case{{1, 0}, all, Right}, Case{{0.9f, -0.9f}, all, None},
          Case{{1, 3}, all, Right}, // the move across comes first, also when it is the shorter way
          Case{{1, 3}, {Left, Up, Down}, Up}, Case{{-2, -1}, {Right, Down}, Down}, Case{{-2, 0}, {Up, Down}, None}})
        EXPECT_EQ(WayOfPull(c.ahead, 1, [&](SwipeDirection way) { return c.open.contains(way); }), c.way)
            << c.ahead.x << ", " << c.ahead.y;
}

} // namespace
} // namespace Games
