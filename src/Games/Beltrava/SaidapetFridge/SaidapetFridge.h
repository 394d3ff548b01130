#pragma once
// A fridge whose door has four coloured bars. Each tap gives a bar the next of seven colours. Solved when they are yellow, green,
// purple and brown.
// "Saidapet-FridgeDoorPuzzle"
#include "Games/Mechanics/Stepping.h"

namespace Quarrow::Puzzles::SaidapetFridgeDoorPuzzle {

class SaidapetFridgeDoorPuzzle;

class ColorBar : public Piece<SaidapetFridgeDoorPuzzle, SteppingPiece>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> REQUIRED(colorBarRender); // white, to be dyed

private:
    void OnPointerClick(PointerEvent&) override;
    void ShowFace() override;
};

class SaidapetFridgeDoorPuzzle : public SteppingPuzzle {
public:
    Ref<ColorBar> REQUIRED(colorBarTemplate);
    Ref<Object> REQUIRED(puzzleTransform); // the parent of the bars
    Ref<SoundClip> FIELD(colorChange);

    SaidapetFridgeDoorPuzzle() : SteppingPuzzle({.id = "Saidapet-FridgeDoorPuzzle"}) {}

    void PlayClickSound() { PlaySound(colorChange); }

private:
    bool SetUp() override;
};

} // namespace Quarrow::Puzzles::SaidapetFridgeDoorPuzzle
