/*
 * Plays the puzzle through the harness and checks the rules of the dials by themselves. BestLine
 * picks a chain from the kinds of the dials on the board, and the match-three step drags a finger
 * over it, move after move. Two tests drive the real board through pauses and falls; the rest give
 * small inputs to the rules and to the layout parser.
 */
#include "Harness/EngineTest.h"
#include "Levels.h"

namespace com::Quarrow::DQ::Match3Puzzle {

using Line = std::vector<Cell>;

// The longest that goes on from here, as far as a person looks ahead.
static Line LongestFrom(const GridOf<DialKind>& dials, const Line& line) {
    // Follows each neighbour that fits and isn't in the line yet, by calling itself with the
    // longer line, and keeps the longest result. Nothing is added to a line of five, which keeps
    // the number of ways small.
    Line longest = line;
    for (Cell next : dials.Neighbours(line.back(), cAllSteps)) {
        // Compared with the first dial, not the last, because a wildcard in between has no colour
        // of its own to go by. BestLine starts only from normal dials, so the first one does. Type
        // and colour must both agree, which leaves out dials in vines.
        const bool fits = dials[next] == dials[line[0]] || dials[next].type == DialType::MULTI_COLOR;
        if (longest.size() >= 5 || !fits || std::ranges::count(line, next))
            continue;
        Line longer = line;
        longer.push_back(next);
        longer = LongestFrom(dials, longer);
        if (longer.size() > longest.size())
            longest = longer;
    }
    return longest;
}

static Line BestLine(const BoardController& board) {
    GridOf<DialKind> dials(board.ActiveDials);
    for (Cell cell : dials.Cells())
        dials[cell] = board.ActiveDials[cell]->Kind;
    auto worth = [&](const Line& line) {
        // Lines have at most five dials, so the 10 for an open goal outweighs length: three dials
        // for a goal are worth 13, five others only 5. A line under three is worth 0, which also
        // keeps line[0] from being read in an empty one.
        return line.size() < 3 ? 0 : line.size() + (board.m_SymbolCollect->OpenGoal(dials[line[0]].color) ? 10 : 0);
    };
    Line best;
    // A line replaces the best only if it is worth more, so the first of equals wins, and the
    // result is empty if no line has three dials.
    for (Cell cell : dials.Cells())
        if (dials[cell].type == DialType::NORMAL)
            if (Line line = LongestFrom(dials, {cell}); worth(line) > worth(best))
                best = line;
    return best;
}

// Draws lines for the goals, and tries again when a level is lost, until the given level or the end.
PLAY_STEP("match-three", "once | [LEVEL]") {
    const bool once = !words.empty() && words[0] == "once";
    // Without a level, the end is 4, which m_CurrentLevel + 1 never reaches, so only a solved
    // puzzle stops the loop. Given 2, it stops as soon as the second level is the present one,
    // before a move is made there.
    const int end = words.empty() || once ? cLevels + 1 : static_cast<int>(words.Number(0));
    Ref<PuzzleStateController> game = Play::Find("Board")->Get<PuzzleStateController>();
    Ref<BoardController> board = game->Owner()->GetBelow<BoardController>();
    Ref<Object> defeat = Play::Find("Defeat");
    for (;;) {
        play.Until([&] { return game->IsSolved() || board->TakesTouches() || defeat->IsActive(); }, "the next move");
        if (game->IsSolved() || game->m_CurrentLevel + 1 >= end)
            return;
        // A retry isn't counted as the move of "once": the loop goes round again and still draws a
        // line.
        if (defeat->IsActive()) {
            play.Tap("Defeat/Retry");
            continue;
        }
        std::vector<Play::Place> way;
        for (Cell cell : BestLine(*board))
            way.push_back(board->ActiveDials[cell]->Owner()->Position());
        play.Drag(way);
        if (once)
            return;
    }
}

using MatchThreeTest = EngineTest;

TEST_F(MatchThreeTest, APauseWhileLevelsChangeSkipsNone) {
    play.RunText("puzzle DQ_CH6_SC2_PZ7_Match_3_Puzzle\nuntil Ask active\ntap Ask/No");
    Ref<SymbolCollect> goals = Play::Find("Board/Goals")->Get<SymbolCollect>();
    // One dial for each goal is enough, so the first level is won after few chains.
    for (SymbolStatus& goal : goals->m_LevelsStatus[0].m_SymbolsStatus)
        goal.m_SymbolsRequired = 1;
    // The first drag falls into the change of levels, the second into the title of the new one,
    // and neither may count as a move. Hence the counter must read 18 both times, and
    // m_CurrentLevel must still be 1, the second level, after the wait.
    play.RunText(R"(repeat until Complete active: match-three once; wait 1.5
        post 12 true 1
        wait 0.1
        post 12 false 1
        drag Dial_0_0@0,0 via Dial_0_1@0,0 to Dial_0_2@0,0
        until Title1 active
        expect Left _Text 18
        post 12 true 1
        post 12 false 1
        drag Dial_0_0@0,0 via Dial_0_1@0,0 to Dial_0_2@0,0
        wait 6
        expect Board m_CurrentLevel 1
        expect Left _Text 18)");
}

TEST_F(MatchThreeTest, AChainBeginsUnderAFingerThatWaitedForTheFall) {
    play.RunText("puzzle DQ_CH6_SC2_PZ7_Match_3_Puzzle\nuntil Ask active\ntap Ask/No");
    Ref<BoardController> board = Play::Find("Board")->GetBelow<BoardController>();
    auto isReady = [&] { return board->TakesTouches(); };
    play.Until(isReady, "the first move");
    const Line line = BestLine(*board);
    std::vector<Play::Place> way;
    for (Cell cell : line)
        way.push_back(board->ActiveDials[cell]->Owner()->Position());
    play.Drag(way);
    // At least three columns from the end of the line: column 2 gives 5, and column 3 gives 0. The
    // names of dials put the row first, so y comes before x below.
    const Cell farAway = {line.back().x < 3 ? 5 : 0, 0};
    play.RunText(fmt::format("press Dial_{}_{}@0,0", farAway.y, farAway.x));
    // The press must come while the board still takes no touches, or the test would prove nothing.
    ASSERT_FALSE(isReady());
    play.Until(isReady, "the end of the fall");
    // The press itself was turned away during the fall. This small move makes OnDrag try the place
    // again, now that the board is ready.
    play.RunText("move by 0.2,0");
    Line chain;
    // The highlight shows which dials are in the chain: the waiting one, and no other.
    for (Cell cell : board->ActiveDials.Cells())
        if (board->ActiveDials[cell]->m_HighLight->IsActive())
            chain.push_back(cell);
    EXPECT_EQ(chain, Line{farAway});
}

TEST(DialRulesTest, AWildcardTakesTheColourOfItsChain) {
    // redWild stands for a wildcard that has already taken colour 0 in a chain, so red may follow
    // it but blue may not. A dial in vines can't be joined, even to its own colour.
    const DialKind red = DialKind::FromCode(0), blue = DialKind::FromCode(2), wild = DialKind::FromCode(40),
                   blueVine = DialKind::FromCode(12), wildVine = DialKind::FromCode(80), rock = DialKind::FromCode(50),
                   redWild = {DialType::MULTI_COLOR, 0};
    for (const auto& [last, next, follows] : std::vector<std::tuple<DialKind, DialKind, bool>>{{red, red, true},
                                                                                               {red, blue, false},
                                                                                               {red, wild, true},
                                                                                               {wild, blue, true},
                                                                                               {wild, wild, true},
                                                                                               {redWild, red, true},
                                                                                               {redWild, blue, false},
                                                                                               {blue, blueVine, false},
                                                                                               {wild, wildVine, false},
                                                                                               {wild, rock, false}})
        EXPECT_EQ(CanFollow(last, next), follows) << static_cast<int>(last.type) << " " << static_cast<int>(next.type);
    // The first dial that has a colour decides: blue gives 2, although redWild after it has 0.
    EXPECT_EQ(ColorOf({wild, blue, redWild}), 2);
    EXPECT_EQ(ColorOf({wild, wild}), cNoColor);
    EXPECT_EQ(blueVine.Broken(), blue);
    EXPECT_EQ(wildVine.Broken(), wild);
    EXPECT_EQ(rock.Broken(), rock);
}

TEST(DialRulesTest, DialsFallPastRocksAndNewOnesFillTheRest) {
    auto drops = [](const std::string& column) {
        std::vector<Filling> cells;
        for (char cell : column)
            cells.push_back(cell == 'd' ? Filling::Dial : cell == 'R' ? Filling::Rock : Filling::None);
        return DropsIn(cells);
    };
    // Cells run from the top down. No cell is empty here, so nothing moves, although a rock lies
    // between the dials.
    EXPECT_EQ(drops("dRd"), std::vector<Drop>());
    // The drops come from the bottom up, each as from and to. The dial at 1 passes both rocks to
    // reach the gap at 4, the dial at 0 follows to 1, and a new one, which starts above the column
    // at -1, fills 0.
    EXPECT_EQ(drops("ddRR.d"), (std::vector<Drop>{{1, 4}, {0, 1}, {-1, 0}}));
    // New dials queue above the column: the one at -1 goes to the lowest gap, and the one at -2 to
    // the next.
    EXPECT_EQ(drops("R.R."), (std::vector<Drop>{{-1, 3}, {-2, 1}}));
}

TEST(DialRulesTest, AMoveIsADialWithTwoOfItsColourRoundIt) {
    auto find = [](const std::vector<int>& colors) {
        GridOf<int> grid(Games::Grid{.columns = 4, .rows = 3});
        for (int i = 0; i < grid.Count(); i++)
            grid[grid.CellOf(i)] = colors[i];
        return FindMove(grid);
    };
    // The ones lie on a slant. The move names the middle dial first, then the two that touch it.
    EXPECT_EQ(find({1, 2, 3, 4, //
                    3, 1, 4, 2, //
                    4, 3, 1, 3}),
              (std::vector<Cell>{{1, 1}, {0, 0}, {2, 2}}));
    // Pairs are no move, and the three -1 side by side don't count as a colour.
    EXPECT_EQ(find({1, 1, 2, 2, //
                    3, 4, 3, 4, //
                    -1, -1, -1, 1}),
              std::vector<Cell>());
}

TEST(DialRulesTest, SpecialDialsDropInTurn) {
    auto specials = [](int level) { // by the number of the clear, three new dials each
        DialDraws draws;
        draws.Reset({});
        std::map<int, std::vector<int>> found;
        // The colour in vines is random, so codes from 10 to 39 are all noted as 10. Codes below
        // 10 are plain dials and are left out, so a clear without special dials has no entry.
        for (int clear = 1; clear <= 10; clear++, draws.CountClear())
            for (int dial = 0; dial < 3; dial++)
                if (int code = draws.Draw(level, 5); code >= 10)
                    found[clear].push_back(code < 40 ? 10 : code);
        return found;
    };
    using Found = std::map<int, std::vector<int>>;
    EXPECT_EQ(specials(0), Found());
    // Three dials are drawn for each clear, but a special one takes only one of them. The third
    // level has the same turns as the second, and a wildcard in vines at clear 9 besides.
    EXPECT_EQ(specials(1), (Found{{4, {10}}, {6, {40}}, {7, {10}}, {10, {10}}}));
    EXPECT_EQ(specials(2), (Found{{4, {10}}, {6, {40}}, {7, {10}}, {9, {80}}, {10, {10}}}));
}

TEST(DialRulesTest, ALayoutIsReadOrRefused) {
    // The spare blanks, the empty line, the 7 beyond the third column, the word after the last
    // code and the closing note must all be passed over.
    const LevelDataItem level = LevelDataItem::Parse("2  3\r\n5\r\n\r\n0 10 40 7\r\n50 80 13 easy\r\nand a note\r\n");
    EXPECT_EQ(level.MaxColor, 5);
    EXPECT_EQ(level.Grid.Values(), (std::vector{0, 10, 40, 50, 80, 13}));
    // In turn: no text, a missing row, a short row, a negative code, a word for a code, and 6,
    // which is no dial.
    for (const char* wrong : {"", "2 2\n5\n0 0", "2 2\n5\n0 0\n0", "1 2\n5\n0 -1", "1 2\n5\n0 x", "1 2\n5\n0 6"})
        EXPECT_THROW(LevelDataItem::Parse(wrong), std::exception) << wrong;
}

} // namespace com::Quarrow::DQ::Match3Puzzle
