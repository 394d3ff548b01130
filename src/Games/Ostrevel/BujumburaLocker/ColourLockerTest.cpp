/*
 * Scores guesses against a code that holds colour 1 twice, so that repeats, wrong places and
 * colours the code lacks all show up in the result.
 */
#include "ColourLocker.h"

#include <gtest/gtest.h>

TEST(ColourLockerTest, AColourCountsNoMoreOftenThanTheCodeHasIt) {
    const std::vector code = {0, 1, 1, 3, 4};
    const std::pair<std::vector<int>, GuessScore> cases[] = {
        {{1, 0, 1, 3, 4}, {5, 3}}, {{1, 1, 1, 1, 1}, {2, 2}}, {{3, 3, 3, 0, 0}, {2, 0}},
        {{2, 5, 2, 5, 1}, {1, 0}}, {{2, 2, 5, 5, 5}, {0, 0}}, {code, {5, 5}},
    };
    for (const auto& [guess, score] : cases)
        EXPECT_EQ(ScoreOf(guess, code), score) << testing::PrintToString(guess);
}
