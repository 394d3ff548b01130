#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// For a puzzle whose own ResetGame keeps a part of the game. Ends the player's press and all that is under way on the board, as
// the usual reset does. False when no game is running, so that there is nothing to reset.
inline bool BeginReset(Puzzle& puzzle) {
    if (!puzzle.IsRunning())
        return false;
    Pointer::Current().EndPress();
    puzzle.CancelPending();
    return true;
}

} // namespace Games
