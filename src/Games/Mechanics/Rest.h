#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// A board that takes no input for a moment, as after a reset: Schedule(Rest(this, 1)), or with SceneInputOff() as a third
// argument.
inline Routine Rest(Ref<Puzzle> puzzle, double seconds, [[maybe_unused]] Puzzle::Lock more = {}) {
    Puzzle::Lock busy = puzzle->Busy();
    co_await Seconds(seconds);
}

} // namespace Games
