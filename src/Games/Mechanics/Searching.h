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

// Something that lies among what is looked for. A tap puts a cross on it, and the board takes nothing else until that is gone:
// without this, tapping all there is would be quicker than searching.
class Decoy : public Piece<Puzzle>, public PointerDownHandler {
public:
    Ref<SpriteRenderer> REQUIRED(cross); // one serves all decoys of a board
    float FIELD(seconds, 1);
    Ref<SoundClip> FIELD(sound);

private:
    void OnPointerDown(PointerEvent&) override;
    Routine Refuse();
};

} // namespace Games
