#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// The base of a puzzle whose start may already be the solution. It also calls Judge when the board is open.
class JudgedPuzzle : public Puzzle {
protected:
    using Puzzle::Puzzle;

    virtual void Judge() = 0;

private:
    void Ready() final {
        if (!IsBusy()) // after a close in the middle of a move, the end of that move calls Judge
            Judge();
    }
};

} // namespace Games
