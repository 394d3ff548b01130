#pragma once
// Four strings of lights lie over each other. A tap on the button of one steps its number, from 1 to 4. The On button tells
// whether they are right: a red lamp, or a green one with a yellow one at each button. Solved with 3, 2, 4 and 1.
// "Southdumdum-Wiredmatchingpuzzle"
#include "Games/Mechanics/Stepping.h"

namespace Quarrow::Chapter7::SouthDumDumWiredPuzzle {

enum class ButtonType { Digit, On };

class SouthDumdumPuzzleHandler;

class SouthDumdumButton : public Piece<SouthDumdumPuzzleHandler, SteppingPiece>, public PointerDownHandler {
public:
    ButtonType FIELD(buttonType, ButtonType::Digit);
    Ref<SpriteRenderer> REQUIRED(digitSprite); // its face
    Ref<SpriteRenderer> FIELD(lightsprite);    // a digit's lamp; without it, the first child

private:
    void Created() override;
    void OnPointerDown(PointerEvent&) override;
    void ShowFace() override;
    void ShowLocked() override;
    void ShowLamp(Ref<Sprite> look);
    Routine Press();
};

class SouthDumdumPuzzleHandler : public SteppingPuzzle {
public:
    std::vector<Ref<Sprite>> FIELD(pressedBtn); // the pressed faces of 1 to 4, and of the On button
    std::vector<Ref<Sprite>> FIELD(defaultBtn); // the faces of the same buttons at rest
    Ref<SoundClip> FIELD(buttontapclip);
    Ref<SpriteRenderer> REQUIRED(lightsprite); // the main lamp
    Ref<Sprite> FIELD(yellow);
    Ref<Sprite> FIELD(green);
    Ref<Sprite> FIELD(red);
    std::vector<Ref<SouthDumdumButton>> REQUIRED(southDumdumButtons); // the digits, in the order of the code

    SouthDumdumPuzzleHandler() : SteppingPuzzle({.id = "Southdumdum-Wiredmatchingpuzzle"}) {}

    void OnClickReset() { ResetGame(); }
    void OnClickSkip() { Skip(); }
    void CheckIfPuzzlesolved();

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override {} // only the On button has the numbers judged
    void Solved() override;
};

} // namespace Quarrow::Chapter7::SouthDumDumWiredPuzzle
