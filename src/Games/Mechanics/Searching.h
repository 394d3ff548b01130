#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

struct MarkTimes {
    float in = 0, stays = 0.5f, out = 0; // seconds. The time in which it fades in is a part of "stays"
};

// Shows the cross of a miss, or the tick of a find. When it ends, also by a skip or a reset, the mark is hidden.
Routine ShowMark(Ref<Puzzle> board, Ref<SpriteRenderer> mark, MarkTimes times = {});

// Shows a trail of light during its flight, for example to what was found.
Routine FlyTrail(Ref<Puzzle> board, Ref<Object> trail, Tween flight);

// A component for a thing that isn't wanted in a search. A tap on it shows a cross, and the board ignores input until the cross
// has gone. Otherwise it would be quicker to tap everything than to search.
class Decoy : public Piece<Puzzle>, public PointerDownHandler {
public:
    Ref<SpriteRenderer> REQUIRED(cross); // all decoys of a board can share one
    float FIELD(seconds, 1);
    Ref<SoundClip> FIELD(sound);

private:
    void OnPointerDown(PointerEvent&) override;
    Routine Refuse();
};

} // namespace Games
