/*
 * Checks AnswersTo with a digit that is guessed twice but hidden once.
 */
#include "Games/Mechanics/Guess.h"

#include <gtest/gtest.h>

TEST(GuessTest, EachPlaceIsAnsweredOnItsOwn) {
    using enum Answer;
    EXPECT_EQ(AnswersTo({4, 4, 0, 5}, {1, 4, 5, 6}), (std::vector{InvalidPlace, Valid, Invalid, InvalidPlace}));
}
