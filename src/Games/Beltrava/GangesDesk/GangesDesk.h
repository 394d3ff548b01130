#pragma once
// A desk's drawer with four digit displays, which aren't set at first. Each tap on one shows its next digit. Solved when they
// read 1100. "Ganges-DrawerPuzzle"
#include "Games/Mechanics/Stepping.h"

namespace Quarrow::Puzzles::GangesDrawerPuzzle {

class GangesDrawerPuzzleManager;

class DisplayBox : public Piece<GangesDrawerPuzzleManager, SteppingPiece>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> REQUIRED(digitDisplay);
    Ref<SoundClip> FIELD(digitTap);

private:
    void OnPointerClick(PointerEvent&) override;
    void ShowFace() override;
};

class GangesDrawerPuzzleManager : public SteppingPuzzle {
public:
    Ref<DisplayBox> REQUIRED(displayTemplate);
    Ref<Object> REQUIRED(puzzleTransform);        // the parent of the displays
    std::vector<Ref<Sprite>> FIELD(digitSprites); // by digit

    GangesDrawerPuzzleManager() : SteppingPuzzle({.id = "Ganges-DrawerPuzzle"}) {}

private:
    bool SetUp() override;
};

} // namespace Quarrow::Puzzles::GangesDrawerPuzzle
