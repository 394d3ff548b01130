/*
 * Checks that a walk over three marked cells in a row gives the whole path or none at all.
 */
#include "AccessCardLevels.h"

#include <gtest/gtest.h>

namespace Quarrow::DQ::DQ_CH1_SC3_PZ6_Accesscard_Puzzle {

TEST(AccessCardTest, OnlyAWalkThatMeetsEachOfItsCellsOnceIsAPath) {
    using enum Direction;
    struct Case {
        const char* what;
        Direction first, second;
        int start;
        size_t length;
    };
    for (const Case& c :
         {Case{"whole", Right, Right, 0, 3}, Case{"off the grid", Right, Up, 0, 0}, Case{"in a circle", Right, Left, 0, 0},
          Case{"standing still", None, Right, 0, 0}, Case{"begun in the middle", Right, Right, 1, 0}}) {
        // The last cell is listed first and the fourth is unmarked, so the order of the records
        // and unmarked cells mustn't matter.
        LevelData level{{c.start, 0},
                        {2, 0},
                        {{{2, 0}, true, None}, {{0, 0}, true, c.first}, {{1, 0}, true, c.second}, {{3, 0}, false, None}}};
        EXPECT_EQ(level.Path().size(), c.length) << c.what;
    }
}

} // namespace Quarrow::DQ::DQ_CH1_SC3_PZ6_Accesscard_Puzzle
