/*
 * Runs the stroke rule on its own, without a board or data, over strokes that each show one way to
 * pass or fail.
 */
#include "FunafutiPatternLock.h"

#include <gtest/gtest.h>

namespace com::quarrow::ozc::funafutipatternpuzzle {

TEST(FunafutiPatternLockTest, OnlyAClosedStrokeOverTheFigureOpensIt) {
    struct Case {
        const char* what;
        std::vector<int> stroke;
        bool opens;
    };
    // The first stroke has its centre three times and passes, while the last has dot 3 three times
    // and fails: only a stroke from the centre is spared the limit of two.
    for (const Case& c : std::vector<Case>{{"from the centre", {4, 0, 3, 6, 4, 2, 5, 8, 4}, true},
                                           {"from a corner", {0, 3, 6, 4, 2, 5, 8, 4, 0}, true},
                                           {"one dot", {4}, false},
                                           {"not closed", {0, 3, 6, 4, 2, 5, 8}, false},
                                           {"over a dot outside the figure", {0, 3, 6, 4, 8, 5, 2, 1, 0}, false},
                                           {"a dot twice", {0, 3, 6, 4, 2, 5, 8, 5, 0}, false},
                                           {"the first dot three times", {3, 0, 3, 6, 4, 2, 5, 8, 3}, false}})
        EXPECT_EQ(CheckTheMatrixForWinningCondition(c.stroke), c.opens) << c.what;
}

} // namespace com::quarrow::ozc::funafutipatternpuzzle
