#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

struct MarkTimes {
    float in = 0, stays = 0.5f, out = 0; // seconds: it stays from its start, and fades in meanwhile and out afterwards
};

// The cross of a miss, or the tick of a find. However it ends, by a skip or a reset too, it is hidden.
Routine ShowMark(Ref<Puzzle> board, Ref<SpriteRenderer> mark, MarkTimes times = {});

// A trail of light that flies from where it is now to the place of what was found, and is seen only meanwhile.
Routine FlyTrail(Ref<Puzzle> board, Ref<Object> trail, Tween flight);

} // namespace Games
