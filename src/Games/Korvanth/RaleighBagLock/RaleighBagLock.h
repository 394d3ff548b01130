#pragma once
// A bag's lock: a dial of blue and red pieces. Each button turns it on by so many places, and the piece that comes to the top
// changes its colour. One switch lights the first time that all pieces are blue, the other when none is. Solved when both are
// lit. "Raleigh-BaglockPuzzle"
#include "Games/Base/Puzzle.h"

namespace Quarrow::OZC::RaleighBagLockPuzzle {

class BagLockManager;

class DialPiece : public Component {
public:
    Ref<SpriteRenderer> REQUIRED(dialPieceRender);
    Ref<Sprite> REQUIRED(blueSprite);
    Ref<Sprite> REQUIRED(redSprite);
    Ref<Sprite> FIELD(initialSprite);
    float FIELD(initialRotationAngle, 0); // degrees, in the world

    void InitDialPiece();
    void SwapColor() { dialPieceRender->_Sprite = IsBlue() ? redSprite : blueSprite; }
    bool IsBlue() const { return dialPieceRender->_Sprite == blueSprite; }
};

class RotateButton : public Piece<BagLockManager>, public PointerClickHandler {
public:
    int FIELD(buttonRotateCounter, 0); // the places by which the dial's pieces move on
    Ref<SpriteRenderer> FIELD(spriteRender);
    Ref<Sprite> FIELD(defaultSprite);
    Ref<Sprite> FIELD(pressedSprite);

    void SetButtonSprite(bool state);

private:
    void OnPointerClick(PointerEvent&) override;
};

class BagLockManager : public Puzzle {
public:
    Ref<Object> REQUIRED(dialCircle);
    std::vector<Ref<Sprite>> FIELD(switchSprites); // blue off and lit, red off and lit
    Ref<SpriteRenderer> FIELD(blueSwitch);
    Ref<SpriteRenderer> FIELD(redSwitch);
    std::vector<Ref<DialPiece>> REQUIRED(dialPiecesList);
    Ref<SoundClip> FIELD(buttonTapSound);
    Ref<SoundClip> FIELD(clipPressedSound); // when a switch lights

    BagLockManager() : Puzzle({.id = "Raleigh-BaglockPuzzle"}) {}

    void ResetPuzzle() { ResetGame(); }
    void PlayButtonTapSound() { PlaySound(buttonTapSound); }
    void PlayClipPressedSound() { PlaySound(clipPressedSound); }

    Routine RotateDial(Ref<RotateButton> button);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void SetSwitches(bool blue, bool red);
    void ValidateSolution();

    int mCurrentPiece = 0;
    bool mIsBlueSwitchOn = false, mIsRedSwitchOn = false;
};

} // namespace Quarrow::OZC::RaleighBagLockPuzzle
