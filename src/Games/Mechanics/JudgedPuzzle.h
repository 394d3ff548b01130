#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// A puzzle whose start may be right already, so it is judged once the board is open too.
class JudgedPuzzle : public Puzzle {
protected:
    using Puzzle::Puzzle;

    virtual void Judge() = 0;

private:
    void Ready() final {
        if (!IsBusy()) // a move that a close has interrupted is judged at its own end
            Judge();
    }
};

} // namespace Games
