#pragma once
// A door lock of four buttons. Each tap shows a button's next symbol, of four. Solved when all four show their answers.
// "Congo-DoorLockPuzzle"
#include "Games/Mechanics/Stepping.h"

class CongoPuzzleSpriteSource : public Component {
public:
    std::vector<Ref<Sprite>> FIELD(_ButtonSpriteList);
};

namespace com::quarrow::congodoorlockpuzzle {

class CongoPuzzleManger;

class CongoButtonController : public Piece<CongoPuzzleManger, SteppingPiece>, public PointerDownHandler {
public:
    Ref<SoundClip> FIELD(tapSound);
    Ref<SpriteRenderer> FIELD(symbolSprite); // if none is set, its own, or a child's
    int FIELD(finalAnswer);                  // 0 to 3
    Ref<Collider> FIELD(myCollider);

private:
    Ref<SpriteRenderer> Picture() const override { return symbolSprite ? symbolSprite : Piece::Picture(); }
    void OnPointerDown(PointerEvent&) override;
    void ShowFace() override;
};

class CongoPuzzleManger : public SteppingPuzzle {
public:
    Ref<CongoPuzzleSpriteSource> REQUIRED(_SpriteSource);

    CongoPuzzleManger() : SteppingPuzzle({.id = "Congo-DoorLockPuzzle"}) {}

    void SkipPuzzle() { ShowAnswer(); }

private:
    bool SetUp() override;
};

} // namespace com::quarrow::congodoorlockpuzzle
