/*
 * Tests the rules of the board and the computer's choice of moves, and gives play scripts a step
 * that wins or loses a whole match. The step looks one move ahead on copies of the board, with a
 * CheckersMind that leaves nothing to chance, and then taps the real cells. The tests write boards
 * as rows of text, which BoardOf reads and RowsOf writes back.
 */
#include "Checkers.h"
#include "Harness/PlaySteps.h"

#include <gtest/gtest.h>

namespace com::quarrow::chapter3::checkersminigame {

using enum GridType;

// The sizes are unsigned, so they are cast before the subtraction: 3 shells against 5 must give
// -2.
static int LeadIn(const CheckersBoard& board) {
    return static_cast<int>(board.ShellsOf(PLAYERSHELL).size()) - static_cast<int>(board.ShellsOf(ENEMYSHELL).size());
}

// How far the player leads after this move and the computer's answer.
static int LeadAfter(CheckersBoard board, Cell from, Cell to, int threshold) {
    CheckersMind mind;
    mind.attackafterpoint = threshold;
    mind.beginsByChance = false;
    MoveType type = board.Move(from, to);
    // Without an answer, the board stays as the player's move left it.
    if (std::optional<Movedatas> answer = mind.Level1Gameplay(board, type))
        board.Move(answer->shell, answer->gridPiece);
    // When the player has no move left, the result outweighs any ordinary lead: 2 shells ahead
    // count as 200, 1 behind as -100, and a tie as 0.
    return board.CanMove(PLAYERSHELL) ? LeadIn(board) : 100 * LeadIn(board);
}

// Plays a match to its end, looking one move ahead: for the best answer, or for the worst.
PLAY_STEP("checkers", "win | lose") {
    Ref<CheckersMinigameManager> game = Play::Find("Board")->Get<CheckersMinigameManager>();
    // To lose, the leads change sign: of 3 and -2, which become -3 and 2, the greatest is now the
    // worst.
    int sign = words.at(0) == "win" ? 1 : -1;
    int threshold = game->aiPointsattackrange.at(game->levelNumber);
    auto isOver = [&] { return game->IsSolved() || (game->TakesInput() && !game->Shells().CanMove(PLAYERSHELL)); };
    for (;;) {
        // Taps are ignored while a move is running, so it waits until input is taken again and the
        // turn is the player's.
        play.Until([&] { return isOver() || (game->TakesInput() && game->IsPlayerturn()); }, "the player's turn");
        if (isOver())
            return;
        std::vector<std::tuple<int, Cell, Cell>> moves;
        for (Cell shell : game->Shells().ShellsOf(PLAYERSHELL))
            for (Cell to : game->Shells().MovesOf(shell))
                moves.emplace_back(sign * LeadAfter(game->Shells(), shell, to, threshold), shell, to);
        // Tuples compare from the left, so the lead decides, and the cells only between equal
        // leads.
        auto [lead, from, to] = std::ranges::max(moves);
        play.Tap(game->CellAt(from)->Owner());
        play.Tap(game->CellAt(to)->Owner());
    }
}

// Rows from the top, as they are seen: o is the player's, x the computer's.
static CheckersBoard BoardOf(const std::vector<std::string>& rows) {
    // The first row gives the width, so all rows need the same length.
    CheckersBoard board({static_cast<int>(rows[0].size()), static_cast<int>(rows.size())});
    for (Cell cell : board.Cells())
        if (char mark = rows[board.rows - 1 - cell.y][cell.x]; mark != '.')
            board.Put(cell, mark == 'o' ? PLAYERSHELL : ENEMYSHELL);
    return board;
}

// The reverse of BoardOf. Row 0 of the board is the lowest, so with three rows it is the last
// string.
static std::vector<std::string> RowsOf(const CheckersBoard& board) {
    std::vector<std::string> rows(board.rows, std::string(board.columns, '.'));
    for (Cell cell : board.Cells())
        if (board[cell] != EMPTY)
            rows[board.rows - 1 - cell.y][cell.x] = board[cell] == PLAYERSHELL ? 'o' : 'x';
    return rows;
}

using Rows = std::vector<std::string>;

TEST(CheckersRulesTest, AShellMovesOneOrTwoColumnsAheadAlsoOverOthers) {
    CheckersBoard board = BoardOf({"..x.x", "oxx..", "..o.x"});
    // The order of the goals counts too, since whole vectors are compared.
    EXPECT_EQ(board.MovesOf({0, 1}), (std::vector<Cell>{{1, 0}, {1, 2}}));
    EXPECT_EQ(board.MovesOf({4, 0}), (std::vector<Cell>{{3, 1}, {3, 0}}));
    EXPECT_EQ(board.MovesOf({4, 2}), (std::vector<Cell>{{3, 2}, {3, 1}}));
    // Each shell stands in the last column of its direction, so neither side has a move.
    EXPECT_FALSE(BoardOf({"xo", "x."}).CanMove(PLAYERSHELL));
    EXPECT_FALSE(BoardOf({"xo", "x."}).CanMove(ENEMYSHELL));
}

TEST(CheckersRulesTest, AMoveCapturesOrLeavesANewShell) {
    // In the second case the shell lands on (2,1), turns the four opponents in its own column and
    // the next, and leaves its start empty. In the first it finds none, so a shell stays at the
    // start.
    const std::tuple<Rows, Cell, Cell, Rows, MoveType> cases[] = {
        {{"....", "o...", "...."}, {0, 1}, {2, 2}, {"..o.", "o...", "...."}, MoveType::SAFE},
        {{".xxx", "o..x", ".xx."}, {0, 1}, {2, 1}, {".xoo", "..oo", ".xo."}, MoveType::ATTACK}, // pieces behind it aren't taken
        {{"ooo.", "o..x", "...."}, {3, 1}, {1, 1}, {"xxo.", "xx..", "...."}, MoveType::ATTACK},
    };
    for (const auto& [before, from, to, after, type] : cases) {
        CheckersBoard board = BoardOf(before);
        EXPECT_EQ(board.Move(from, to), type);
        EXPECT_EQ(RowsOf(board), after);
        // What ShellsOf lists must agree with the cells themselves, also after shells have changed
        // sides.
        for (GridType side : {PLAYERSHELL, ENEMYSHELL})
            EXPECT_EQ(std::ssize(board.ShellsOf(side)), std::ranges::count(board.Values(), side));
    }
}

TEST(CheckersMindTest, ItCapturesOnlyAfterACaptureByALeadingPlayerOrWhenItMust) {
    // In "ooo..." over "o.o..x" the player leads by 5 to 1. A threshold of 4 is reached, and the
    // computer takes two; 5 is not, and it takes none. In the last case its one free goal touches
    // three shells, so it captures even after a quiet move.
    const std::tuple<Rows, MoveType, int, int> cases[] = {
        // a player who has just captured, and the lead at which the computer strikes back
        {{"oo....", "o....x"}, MoveType::ATTACK, 2, 0}, // nothing is in reach
        {{"ooo...", "o.o..x"}, MoveType::ATTACK, 4, 2}, {{"ooo...", "o.o..x"}, MoveType::ATTACK, 5, 0},
        {{"ooo...", "o.o..x"}, MoveType::SAFE, 4, 0},   {{"oo.x", "oooo"}, MoveType::SAFE, 9, 3}, // it has no other move
    };
    for (const auto& [rows, last, threshold, captured] : cases) {
        CheckersMind mind;
        mind.attackafterpoint = threshold;
        mind.beginsByChance = false;
        std::optional<Movedatas> move = mind.Level1Gameplay(BoardOf(rows), last);
        ASSERT_TRUE(move);
        EXPECT_EQ(move->pointingrid, captured) << testing::PrintToString(rows) << threshold;
    }
    // The x is already in the first column, so there is no move to return.
    EXPECT_FALSE(CheckersMind().Level1Gameplay(BoardOf({"xo"}), MoveType::SAFE));
}

TEST(CheckersMindTest, OnlyItsFirstQuietMoveOfAMatchIsLeftToChance) {
    CheckersBoard board = BoardOf({"o.....x", "o.....x", "o.....x", "o.....x"});
    CheckersMind mind;
    std::set<std::pair<Cell, Cell>> first, second;
    for (int match = 0; match < 30; match++) {
        // One mind serves all thirty matches, so this has to bring the chance back each time. The
        // board isn't changed between the two calls, so any difference comes from the mind.
        mind.ForgetMatch();
        for (auto* moves : {&first, &second}) {
            Movedatas move = mind.Level1Gameplay(board, MoveType::SAFE).value();
            moves->emplace(move.shell, move.gridPiece);
        }
    }
    EXPECT_GT(first.size(), 5u);
    EXPECT_EQ(second.size(), 1u);
}

} // namespace com::quarrow::chapter3::checkersminigame
