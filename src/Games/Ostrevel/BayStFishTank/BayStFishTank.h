#pragma once
// The cupboard under a fish tank has four buttons. Each press shows a button's next number, and is judged as the button comes up
// again. Solved when all four show their own numbers.
// "Bay-St-FishTankCupboard"
#include "Games/Mechanics/SpriteTable.h"
#include "Games/Mechanics/Stepping.h"

namespace com::quarrow::ozc::fishtankcupboardlockpuzzle {

class FishTankManager;

using SpriteData = SpriteRecord;

class FishTankPuzzleDatabase : public DataAsset {
public:
    std::vector<SpriteData> FIELD(_FishTankSpriteData);
};

class FishTankButton : public Piece<FishTankManager, SteppingPiece>, public PointerDownHandler {
public:
    std::vector<Ref<Sprite>> FIELD(possibleNumberSprites); // only their count matters: the pictures are the database's
    Ref<SpriteRenderer> REQUIRED(numSpriteRenderer);
    Ref<Collider> FIELD(myCollider);
    Ref<Sprite> FIELD(buttonPressedState);
    Ref<SpriteRenderer> REQUIRED(mySpriteRenderer);
    Ref<SoundClip> FIELD(tapSound);
    int FIELD(finalNumToShow);

private:
    void Created() override { mUnpressedSprite = mySpriteRenderer->_Sprite; }
    void OnPointerDown(PointerEvent&) override;
    Routine Press();
    void ShowFace() override;

    Ref<Sprite> mUnpressedSprite;
};

class FishTankManager : public SteppingPuzzle {
public:
    Ref<FishTankPuzzleDatabase> FIELD(_PuzzleDatabase);
    Ref<FishTankButton> REQUIRED(tankButton1);
    Ref<FishTankButton> REQUIRED(tankButton2);
    Ref<FishTankButton> REQUIRED(tankButton3);
    Ref<FishTankButton> REQUIRED(tankButton4);

    FishTankManager()
        : SteppingPuzzle({.id = "Bay-St-FishTankCupboard", .completion = {Announce::HudOff, Announce::Completed}}) {}

private:
    bool SetUp() override;
};

} // namespace com::quarrow::ozc::fishtankcupboardlockpuzzle
