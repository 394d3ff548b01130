#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// Whether a picture of the solution takes the place of the puzzle's parts. It does after a skip, and no longer in LayOut. A board
// that lacks one of the two keeps what it shows.
inline void ShowSolvedPicture(const Ref<Object>& parts, const Ref<Object>& picture, bool shown) {
    if (!parts || !picture)
        return;
    parts->SetActive(!shown);
    picture->SetActive(shown);
}

} // namespace Games
