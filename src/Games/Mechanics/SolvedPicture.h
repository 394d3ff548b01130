#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// Shows a picture of the solution in place of the puzzle's parts: call it with true in ShowSolved. The next opening puts both
// back. Call it with false in LayOut only if the first opening has to show the parts, too. If the board lacks the parts or the
// picture, nothing changes.
inline void ShowSolvedPicture(const Ref<Object>& parts, const Ref<Object>& picture, bool shown) {
    if (!parts || !picture)
        return;
    parts->SetActive(!shown);
    picture->SetActive(shown);
}

} // namespace Games
