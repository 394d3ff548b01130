/*
 * Keeps the shells of both sides and works out the computer's move. A shell is recorded twice, as
 * the value of its cell and as an entry in its side's list, and Put and Move change both. Moves
 * and captures are worked out afresh from the cells, so nothing has to be updated after a move.
 * The computer gathers the moves of its shells, parts those that capture from those that don't,
 * and picks one by its count.
 */
#include "Rules.h"

namespace com::quarrow::chapter3::checkersminigame {

using enum GridType;

// In this order captured shells join their new side, and the computer looks at its shells in the order in which they joined.
static constexpr std::array<Cell, 8> cNeighbours = {{{0, -1}, {0, 1}, {-1, 0}, {1, 0}, {1, -1}, {1, 1}, {-1, -1}, {-1, 1}}};

void CheckersBoard::Put(Cell cell, GridType side) {
    (*this)[cell] = side;
    // This only adds, so a shell that changes sides must first leave the other list, or it would
    // count for both.
    Shells(side).push_back(cell);
}

std::vector<Cell> CheckersBoard::MovesOf(Cell shell) const {
    // The factor mirrors the offsets: from column 5, the player reaches columns 6 and 7, the
    // computer 4 and 3.
    int ahead = Ahead((*this)[shell]);
    std::vector<Cell> moves;
    for (int columns : {1, 2})
        for (int rows : {-1, 0, 1})
            if (Cell to = shell + Cell{columns, rows} * ahead; Contains(to) && (*this)[to] == EMPTY)
                moves.push_back(to);
    return moves;
}

std::vector<Cell> CheckersBoard::CapturesAt(Cell target, GridType side) const {
    std::vector<Cell> captures = Neighbours(target, cNeighbours);
    // Neighbours in the target's own column stay. For a player's shell landing in column 4, those
    // in column 3 are dropped, those in 4 and 5 kept.
    std::erase_if(captures,
                  [&](Cell cell) { return (*this)[cell] != OpponentOf(side) || (cell.x - target.x) * Ahead(side) < 0; });
    return captures;
}

bool CheckersBoard::CanMove(GridType side) const {
    return std::ranges::any_of(ShellsOf(side), [&](Cell shell) { return !MovesOf(shell).empty(); });
}

bool CheckersBoard::CanCapture(GridType side) const {
    return std::ranges::any_of(ShellsOf(side), [&](Cell shell) {
        return std::ranges::any_of(MovesOf(shell), [&](Cell to) { return !CapturesAt(to, side).empty(); });
    });
}

MoveType CheckersBoard::Move(Cell from, Cell to) {
    GridType side = (*this)[from];
    std::vector<Cell> captures = CapturesAt(to, side);
    // The mover keeps its place in the order, while a shell left behind joins at the end.
    std::ranges::replace(Shells(side), from, to);
    (*this)[to] = side;
    (*this)[from] = EMPTY;
    if (captures.empty())
        Put(from, side);
    for (Cell captured : captures) {
        std::erase(Shells(OpponentOf(side)), captured);
        Put(captured, side);
    }
    return captures.empty() ? MoveType::SAFE : MoveType::ATTACK;
}

// ---- The computer ----

// The risk of a move to this cell: how many of the computer's shells lie beside or behind it. There is none if the player
// couldn't capture anything afterwards.
static int ExposedAt(Cell cell, CheckersBoard board) {
    // The board is a copy, so the trial leaves the match alone. The old cell needs no change,
    // because a move without captures leaves a shell there.
    board[cell] = ENEMYSHELL;
    return board.CanCapture(PLAYERSHELL) ? static_cast<int>(board.CapturesAt(cell, PLAYERSHELL).size()) : 0;
}

std::optional<Movedatas> CheckersMind::Level1Gameplay(const CheckersBoard& board, MoveType playersLast) {
    std::vector<Movedatas> bestplacetomove, safeplacetomove;
    for (Cell shell : board.ShellsOf(ENEMYSHELL))
        for (Cell to : board.MovesOf(shell)) {
            if (int captures = static_cast<int>(board.CapturesAt(to, ENEMYSHELL).size()))
                bestplacetomove.push_back({shell, to, captures});
            else
                safeplacetomove.push_back({shell, to, 0, ExposedAt(to, board)});
        }
    // Signed sizes let the lead go below zero when the computer is ahead.
    auto lead = std::ssize(board.ShellsOf(PLAYERSHELL)) - std::ssize(board.ShellsOf(ENEMYSHELL));
    bool attacks = playersLast == MoveType::ATTACK && lead >= attackafterpoint;
    // Captures are also taken when there is no other move. Among equal counts the first wins,
    // which belongs to the shell that joined earliest.
    if (!bestplacetomove.empty() && (attacks || safeplacetomove.empty()))
        return *std::ranges::max_element(bestplacetomove, {}, &Movedatas::pointingrid);
    if (!safeplacetomove.empty())
        return LevelOneSafeMove(safeplacetomove);
    // Nothing is returned only when no shell of the computer can move.
    return {};
}

Movedatas CheckersMind::LevelOneSafeMove(const std::vector<Movedatas>& safe) {
    // The first call after ForgetMatch uses up the chance, even if beginsByChance is off. Captures
    // made before it don't.
    if (std::exchange(mMoveNumber, 1) == 0 && beginsByChance)
        return Random::Pick(safe);
    return *std::ranges::min_element(safe, {}, &Movedatas::safepointolose);
}

} // namespace com::quarrow::chapter3::checkersminigame
