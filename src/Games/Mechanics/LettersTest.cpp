/*
 * Checks LettersOf and IsSameWord on letters of one to three bytes.
 */
#include "Games/Mechanics/Letters.h"

#include <gtest/gtest.h>

namespace Games {

TEST(LettersTest, ALetterCountsOnceHoweverManyBytesItHas) {
    EXPECT_EQ(LettersOf("AñЖ€1"), (std::vector<std::string>{"A", "ñ", "Ж", "€", "1"}));
}

TEST(LettersTest, CapitalsDontMatterInTheGamesLanguages) {
    for (auto [small, capitals] : {std::pair("baña", "BAÑA"), {"größe", "GRÖßE"}, {"ёлка", "ЁЛКА"}, {"яна", "ЯНА"}})
        EXPECT_TRUE(IsSameWord(small, capitals)) << small;
    // × and ÷ are 0x20 apart, just like a capital and its small letter, so SmallLetter must make
    // an exception for ×.
    for (auto [word, other] : {std::pair("BANA", "BAÑA"), {"×", "÷"}, {"AB", "ABC"}, {"€", "₽"}})
        EXPECT_FALSE(IsSameWord(word, other)) << word;
}

} // namespace Games
