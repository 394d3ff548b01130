#pragma once
// A secret door. Each tap on one of its three buttons shows the next roman numeral. Solved when they read II, VI and IX, which
// then light up.
// "Allahabad_Secret_door_puzzle"
#include "Games/Mechanics/Stepping.h"

namespace Quarrow::Chapter3::AllahabadPuzzle {

class AllahabadPuzzleHandler;

class AllahabadButton : public Piece<AllahabadPuzzleHandler, SteppingPiece>, public PointerDownHandler {
public:
    Ref<SpriteRenderer> FIELD(numberspriteRenderer); // if none is set, the first one on the button or below it
    Ref<SpriteRenderer> FIELD(buttonspriterenderer); // if none is set, the button's own

    void ShowFace() override;
    void ShowNumeral(Ref<Sprite> numeral);

private:
    void OnPointerDown(PointerEvent&) override;
    Ref<SpriteRenderer> Button() const { return buttonspriterenderer ? buttonspriterenderer : Get<SpriteRenderer>(); }
    void ShowButton(Ref<Sprite> face);
    Routine Press();

    RoutineTicket mPress;
};

class AllahabadPuzzleHandler : public SteppingPuzzle {
public:
    std::vector<Ref<Sprite>> FIELD(romansprites);                 // the numerals from I on
    std::vector<Ref<AllahabadButton>> REQUIRED(allahabadButtons); // the buttons in the order of the code
    std::vector<Ref<Sprite>> FIELD(glowSprite);                   // the lit numeral of each button
    Ref<SoundClip> FIELD(m_Tap_Sample);
    Ref<Sprite> FIELD(pressedsprite);
    Ref<Sprite> FIELD(defaultsprite);

    AllahabadPuzzleHandler() : SteppingPuzzle({.id = "Allahabad_Secret_door_puzzle"}) {}

    void OnClickReset() { ResetGame(); }
    void PlayTapSample() { PlaySound(m_Tap_Sample); }
    void UpdateCompleteState(); // lights the numerals

private:
    bool SetUp() override;
    void Solved() override { UpdateCompleteState(); }
};

} // namespace Quarrow::Chapter3::AllahabadPuzzle
