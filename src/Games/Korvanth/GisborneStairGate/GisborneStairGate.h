#pragma once
// A gate at the foot of some stairs, and a wall with seven stones beside it. A pressed stone stays in; one that is pressed out of
// order lets all spring back. Solved when they have been pressed in the order of their numbers; the gate then opens.
// "Gisborne-Stairgatefencepuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/CodeEntry.h"

namespace Quarrow::Puzzles::Gisborne_StairgateFencePuzzle {

class GatePuzzleHandler;

class StoneTap : public Piece<GatePuzzleHandler>, public PointerClickHandler {
public:
    int FIELD(stoneId, 1);              // 1 to 7. Any other is always wrong
    Ref<SpriteRenderer> FIELD(spriteR); // its pressed look. Without it, the stone can't be pressed

private:
    void OnPointerClick(PointerEvent&) override;
};

// Its children are the frames, of which one is shown.
class GateAnimation : public Piece<GatePuzzleHandler> {
public:
    void OpenTheGate() { Schedule(Open()); }

private:
    Routine Open();
};

class GatePuzzleHandler : public Puzzle {
public:
    Ref<Object> FIELD(_WallsParent); // the wall with its stones
    Ref<Object> FIELD(_SkipPuzzle);  // the solved picture, which takes its place
    Ref<GateAnimation> FIELD(gateAnimation);
    Ref<SoundClip> FIELD(_BrickPress);
    Ref<SoundClip> FIELD(_BrickReturn); // no stone can be pressed while it plays
    Ref<SoundClip> FIELD(_WrongSequence);
    Ref<SoundClip> FIELD(_GateOpen);

    GatePuzzleHandler();

    void OnTapStone(int id);

private:
    bool SetUp() override;
    void LayOut() override { mEntry.Clear(); }
    void Solved() override;

    Routine SpringBack();

    CodeEntry mEntry{{1, 2, 3, 4, 5, 6, 7}};
};

} // namespace Quarrow::Puzzles::Gisborne_StairgateFencePuzzle
