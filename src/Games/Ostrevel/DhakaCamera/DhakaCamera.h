#pragma once
// A camera with a blurred picture and four dials. Each tap turns one by an eighth clockwise, one at a time. Solved when all four
// stand at their steps; then the picture is in focus.
// "Dhaka_Camera_Puzzle"
#include "Games/Mechanics/TurningPiece.h"

namespace com::quarrow::ozc::dhakacamerapuzzle {

class DhakaCameraPuzzlePuzzleManager;

// Its face counts the taps: 0 at the start, and then from 1 to 8. So a dial that is right at 8 needs a whole turn.
class DhakaCameraPuzzleDialController : public Piece<DhakaCameraPuzzlePuzzleManager, TurningPiece>, public PointerDownHandler {
public:
    int FIELD(correctClickCount, 0); // 1 to 8
    Ref<Collider> FIELD(myCollider);

private:
    void OnPointerDown(PointerEvent&) override;
    float AngleOf(int face) const override { return -45.0f * face; }
};

class DhakaCameraPuzzlePuzzleManager : public SteppingPuzzle {
public:
    Ref<Object> FIELD(imageBlurred);
    Ref<Object> FIELD(imageFocused);
    Ref<SoundClip> FIELD(_RotatingSound);

    DhakaCameraPuzzlePuzzleManager() : SteppingPuzzle({.id = "Dhaka_Camera_Puzzle", .resetsAtOnce = false}) {}

    void ResetPuzzle() { ResetGame(); }
    void SkipDhakaPuzzle() { ShowAnswer(); }
    void PlayRotatingSound() { PlaySound(_RotatingSound); }

private:
    bool SetUp() override;
    void Solved() override;
};

} // namespace com::quarrow::ozc::dhakacamerapuzzle
