/*
 * Checks single and multiple steps over nine notches numbered from 1, both wrapping and stopping.
 */
#include "Games/Mechanics/Notches.h"

#include <gtest/gtest.h>

namespace {

using Games::Notches;

TEST(NotchesTest, AStepWrapsOrStopsAtTheEndsAndLeavesABlankAtEitherEnd) {
    struct Case {
        int at, steps, wrapped, stopped;
    };
    // From 2, 20 steps back give index 1 - 20 = -19. It wraps to 8, notch 9, or stops at 0, notch
    // 1.
    for (Case c : {Case{4, 1, 5, 5}, {9, 1, 1, 9}, {1, -1, 9, 1}, {2, -20, 9, 1}, {0, 1, 1, 1}, {0, -1, 9, 9}, {12, 2, 2, 2}}) {
        SCOPED_TRACE(testing::Message() << c.steps << " from " << c.at);
        EXPECT_EQ((Notches{.count = 9, .at = c.at, .first = 1}).Beside(c.steps), c.wrapped);
        EXPECT_EQ((Notches{.count = 9, .at = c.at, .first = 1, .wraps = false}).Beside(c.steps), c.stopped);
    }
}

} // namespace
