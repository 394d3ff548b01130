#pragma once
// Four pupils' homework waits for its marks. Each tap on a button shows its next digit. Solved when they read 1714.
// "MiyaBhayandar-MarkingPuzzle"
#include "Games/Mechanics/Stepping.h"

namespace Quarrow::Chapter4::MiyaBhayandharPuzzle {

class MiyaBhayandarPuzzleHandler;

class MiyaBhayandharDigitButtons : public Piece<MiyaBhayandarPuzzleHandler, SteppingPiece>, public PointerDownHandler {
public:
    Ref<Label> FIELD(digitTxt); // if none is set, the button's own
    Ref<SoundClip> FIELD(clicksound);

private:
    void OnPointerDown(PointerEvent&) override;
    void ShowFace() override { SetText(digitTxt ? digitTxt : Owner()->GetBelow<Label>(true), Face()); }
};

class MiyaBhayandarPuzzleHandler : public SteppingPuzzle {
public:
    std::vector<Ref<MiyaBhayandharDigitButtons>> FIELD(miyaBhayandharDigitButtons); // the buttons in the order of the code

    MiyaBhayandarPuzzleHandler() : SteppingPuzzle({.id = "MiyaBhayandar-MarkingPuzzle"}) {}

    void OnClickReset() { ResetGame(); }
    void OnClickSkip() { Skip(); }

private:
    bool SetUp() override;
};

} // namespace Quarrow::Chapter4::MiyaBhayandharPuzzle
