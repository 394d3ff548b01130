#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// Shows a picture of the solution in place of the puzzle's parts: call it with true in ShowSolved. The next opening puts both
// back. Call it with false in LayOut only if the first opening has to show the parts, too. Without a picture, the parts stay.
inline void ShowSolvedPicture(const Ref<Object>& parts, const Ref<Object>& picture, bool shown) {
    SetShown(parts, !shown || !picture);
    SetShown(picture, shown);
}

} // namespace Games
