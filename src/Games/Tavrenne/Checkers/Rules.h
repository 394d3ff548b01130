#pragma once
#include "Games/Mechanics/Grid.h"

namespace com::quarrow::chapter3::checkersminigame {

enum class GridType { EMPTY, PLAYERSHELL, ENEMYSHELL }; // what lies on a cell, and a shell's side
enum class MoveType { ATTACK, SAFE };                   // whether a move has captured

constexpr GridType OpponentOf(GridType side) {
    return side == GridType::PLAYERSHELL ? GridType::ENEMYSHELL : GridType::PLAYERSHELL;
}

// Who lies where, and what may be done about it. The player moves to the right, the computer to the left.
class CheckersBoard : public GridOf<GridType> {
public:
    explicit CheckersBoard(const Grid& grid = {}) : GridOf(grid) {}

    void Put(Cell cell, GridType side); // the cell has to be empty
    // The shells in the order in which they joined it.
    const std::vector<Cell>& ShellsOf(GridType side) const { return mShells[side == GridType::ENEMYSHELL]; }

    // A shell moves one or two columns ahead, in its own row or the next, whatever lies between.
    std::vector<Cell> MovesOf(Cell shell) const;
    // The opponents next to a cell where a shell of this side would land, except those behind it.
    std::vector<Cell> CapturesAt(Cell target, GridType side) const;
    bool CanMove(GridType side) const;
    bool CanCapture(GridType side) const;

    // What is captured changes sides, and the mover leaves its cell. A mover that captures nothing leaves a new shell there.
    MoveType Move(Cell from, Cell to);

private:
    static int Ahead(GridType side) { return side == GridType::PLAYERSHELL ? 1 : -1; }
    std::vector<Cell>& Shells(GridType side) { return mShells[side == GridType::ENEMYSHELL]; }

    std::array<std::vector<Cell>, 2> mShells;
};

// A move that the computer may make.
struct Movedatas {
    Cell shell, gridPiece;  // where the move begins, and where it ends
    int pointingrid = 0;    // how many it captures
    int safepointolose = 0; // if it captures nothing, how many of its own would lie exposed beside it

    bool operator==(const Movedatas&) const = default;
};

// The computer's choice. It would rather grow than capture, unless the player has just captured and leads by enough.
class CheckersMind {
public:
    int attackafterpoint = 0;   // that lead
    bool beginsByChance = true; // chance chooses its first move of a match that captures nothing

    std::optional<Movedatas> Level1Gameplay(const CheckersBoard& board, MoveType playersLast);
    void ForgetMatch() { mMoveNumber = 0; }

private:
    Movedatas LevelOneSafeMove(const std::vector<Movedatas>& safe);

    int mMoveNumber = 0;
};

} // namespace com::quarrow::chapter3::checkersminigame
