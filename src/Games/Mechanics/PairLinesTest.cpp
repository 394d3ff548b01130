/*
 * Plays whole drags on small fields written as text and compares the lines that are left. Level
 * turns the text into tiles, Draw makes one drag from Begin to Finish, and Joined sums up the
 * result. Drawings on the same PairLines build on each other, so a later one can break what an
 * earlier one has joined.
 */
#include "Games/Mechanics/PairLines.h"

#include <gtest/gtest.h>

namespace {

// Small letters are ends, + crossings, # walls, and o cells that keep their line.
PairLines Level(const std::vector<std::string>& rows, PairLines::Rules rules = {}) {
    const std::map<char, TileType> types = {
        {'.', TileType::none}, {'+', TileType::interseptor}, {'#', TileType::blocker}, {'o', TileType::leftSideCorner}};
    std::vector<TileDetail> tiles;
    for (int r = 0; r < std::ssize(rows); r++)
        for (int c = 0; c < std::ssize(rows[r]); c++) {
            const auto type = types.find(rows[r][c]);
            const bool isEnd = type == types.end();
            // A character that isn't in the map becomes an end with itself as the id, so the same
            // letter twice makes a pair.
            tiles.push_back(
                {.tileId = isEnd ? rows[r].substr(c, 1) : "", .r = r, .c = c, .type = isEnd ? TileType::endPoint : type->second});
        }
    return {{static_cast<int>(rows[0].size()), static_cast<int>(rows.size())}, tiles, rules};
}

// A way is columns and rows, "00 10 11". 99 lies outside.
bool Draw(PairLines& lines, const std::string& way) {
    // Each cell takes two digits and a space, hence the steps of 3 below. "21" is column 2, row 1.
    auto cell = [&way](size_t at) { return Cell{way[at] - '0', way[at + 1] - '0'}; };
    if (!lines.Begin(cell(0)))
        return false;
    for (size_t at = 3; at < way.size(); at += 3)
        lines.MoveTo(cell(at));
    return lines.Finish();
}

// The order counts as well: "c6b4" is a line c of six cells, joined before a line b of four.
std::string Joined(const PairLines& lines) {
    std::string text;
    for (const PairLines::Line& line : lines.Joined())
        text += line.id + std::to_string(line.cells.size());
    return text;
}

TEST(PairLinesTest, EachDrawingLeavesTheseLines) {
    const std::vector<std::string> field = {"a..a", "b.+b", "#o..", "c..c"};
    struct Case {
        const char* what;
        std::vector<std::string> drawings;
        const char* lines; // the ids of the lines, each with its number of cells
    };
    // In the case of the crossing, the second drawing goes down through 21 and is stopped by the
    // foreign end at 33. It joins nothing, but the first line has to survive it, so "b4" is left.
    for (const Case& test : std::vector<Case>{
             {"from end to end", {"00 10 20 30"}, "a4"},
             {"not from a plain cell", {"10 20 30"}, ""},
             {"let go one cell short", {"00 10 20"}, "a4"},
             {"let go beside the end, but not pointing at it", {"00 10 11 21 20"}, ""},
             {"let go at once beside a wall", {"03 02"}, ""},
             {"over a corner between two cells", {"00 11 20 30"}, "a6"},
             {"back on itself, and on from there", {"00 10 11 21 11 10 20 30"}, "a4"},
             {"a foreign end holds it until the finger is back", {"00 01 11 21 20 30", "00 01 00 10 20 30"}, "a4"},
             {"back from a foreign end, anywhere on the line", {"00 10 20 21 31 10 11 21 20 30"}, "a6"},
             {"over one foreign end, let go before its own", {"00 10 20 21 31", "00 10 20 30"}, "a4"},
             {"beyond its end it stays joined", {"00 10 20 30 31 99"}, "a4"},
             {"a line through another takes its cells", {"00 10 20 30", "01 11 10 20 21 31"}, "b6"},
             {"two lines cross at a crossing", {"01 11 21 31", "00 10 20 21 22 32 33"}, "b4"},
             {"a cell that keeps its line", {"03 13 12 22 23 33", "01 11 12 21 31"}, "c6b4"},
             {"past a wall that the finger has touched", {"03 02 13 23 33"}, "c4"},
             {"one cell too far, and over a wall to its end", {"33 23 13 12 02 03"}, "c4"},
             {"an end has one line", {"00 10 20 30", "30 20 10 00"}, "a4"},
         }) {
        PairLines lines = Level(field);
        // The result of Draw is ignored, because some of the drawings are meant to fail. Only the
        // lines at the end are compared.
        for (const std::string& drawing : test.drawings)
            Draw(lines, drawing);
        EXPECT_EQ(Joined(lines), test.lines) << test.what;
    }
}

TEST(PairLinesTest, ACrossingCarriesTwoLinesOnlyStraightAcross) {
    const std::vector<std::string> field = {".a..", "b++b", ".a.."};
    PairLines lines = Level(field);
    EXPECT_TRUE(Draw(lines, "01 11 21 31"));
    // One of two pairs is joined so far.
    EXPECT_FALSE(lines.AreAllJoined());
    EXPECT_TRUE(Draw(lines, "10 11 12"));
    EXPECT_EQ(Joined(lines), "b4a3");
    EXPECT_TRUE(lines.AreAllJoined());
    EXPECT_TRUE(lines.EraseAt({1, 1})); // the upper one
    EXPECT_EQ(Joined(lines), "b4");
    // The line enters 11 straight across the other one, which stays. The step to 21 then runs
    // along it and breaks it, so only the five cells of this line are left.
    EXPECT_TRUE(Draw(lines, "10 11 21 22 12")); // along the other line
    EXPECT_EQ(Joined(lines), "a5");
    EXPECT_FALSE(lines.EraseAt({0, 0}));
    EXPECT_TRUE(Draw(lines, "01 11 21 31")); // this line runs over the corner of the other
    EXPECT_EQ(Joined(lines), "b4");
}

TEST(PairLinesTest, TheRulesOfBothGames) {
    for (bool breaks : {false, true}) {
        PairLines lines = Level({"a..a"}, {.breaksOutside = breaks});
        // Outside the grid the line still ends at 20, one cell before its end. It takes the end
        // only if leaving the grid doesn't break it.
        EXPECT_EQ(Draw(lines, "00 10 20 99"), !breaks);
        // Starts afresh, because a pair that is already joined would refuse a second line.
        lines = Level({"a..a"}, {.breaksOutside = breaks});
        // Back on its tip, the line forgets that the finger was outside, so it joins under both
        // rules.
        EXPECT_TRUE(Draw(lines, "00 10 20 99 20"));
    }
    PairLines lines = Level({"a..a"}, {.joinsAhead = false});
    EXPECT_FALSE(Draw(lines, "00 10 20"));
}

} // namespace
