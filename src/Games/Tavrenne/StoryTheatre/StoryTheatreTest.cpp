/*
 * Checks ColorParts on a text with two marked parts, given as many colours as parts, then fewer,
 * then more, and on a plain text without colours.
 */
#include "StoryTheatre.h"

#include <gtest/gtest.h>

using com::quarrow::KH2_CH7_SC2_PZ5_Story_Puzzle::ColorParts;

TEST(StoryTheatreTest, PartsOfATextTakeTheirColours) {
    const std::string text = "A <color=>b</color> c <color=>d</color>.";
    EXPECT_EQ(ColorParts(text, {"red", "blue"}), "A <color=red>b</color> c <color=blue>d</color>.");
    EXPECT_EQ(ColorParts(text, {"red"}), "A <color=red>b</color> c d."); // it keeps all its words
    EXPECT_EQ(ColorParts(text, {"red", "blue", "green"}), std::nullopt);
    EXPECT_EQ(ColorParts("Plain.", {}), "Plain.");
}
