#pragma once
// A door with four rings, which the player turns freely with the finger. Solved when one is let go and all stand within ten
// degrees of upright: they click into place, and the red and blue pieces light up.
// The Korvanth tutorial guides it.
// "Melbourne-ForestDoorPuzzle"
#include "Games/Mechanics/GuidedPuzzle.h"

namespace Quarrow::Puzzles::Melbourne_ForestDoorPuzzle {

class RotateWheel;

// A marker on a ring. It tells whether the last turn has brought it to its target; the win doesn't depend on that.
class Connector : public Piece<RotateWheel> {
public:
    Ref<Object> FIELD(Target);

    bool isDone = false;
    SHOWN(isDone);

private:
    void Created() override;
    void Check() { isDone = Target && Distance(Owner()->BoardPosition(), Target->BoardPosition()) < 0.095f; }
};

class RotateWheel : public GuidedPuzzle, public PointerDownHandler, public DragHandler, public PointerUpHandler {
public:
    Ref<SpriteRenderer> FIELD(red);
    Ref<SpriteRenderer> FIELD(blue);
    Ref<SpriteRenderer> FIELD(redCircle);
    Ref<SpriteRenderer> FIELD(blueCircle);
    Ref<Object> FIELD(ring1);
    Ref<Object> FIELD(ring2);
    Ref<Object> FIELD(ring3);
    Ref<Object> FIELD(ring4);
    std::vector<Ref<Object>> FIELD(entitiesToCheck); // an empty one isn't checked
    Ref<SoundClip> FIELD(_Rotate);

    Event<> onRotationDone;

    RotateWheel();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

    bool AreAllHome() const;

    std::array<Ref<Object>, 4> Rings() const { return {ring1, ring2, ring3, ring4}; }
    std::array<Ref<SpriteRenderer>, 4> Pieces() const { return {red, blue, redCircle, blueCircle}; }

    Ref<Object> mToRotate;            // the ring that was pressed last. A drag beside the rings turns it too
    std::optional<float> mStartAngle; // its angle at the press, while that lasts
};

} // namespace Quarrow::Puzzles::Melbourne_ForestDoorPuzzle
