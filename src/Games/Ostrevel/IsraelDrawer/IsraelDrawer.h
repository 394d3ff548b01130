#pragma once
// A drawer with four wheels of symbols. A swipe up scrolls a wheel to its next symbol, one down to the symbol before. Solved when
// all four show their targets.
// "Israel-DrawerLockPuzzle"
#include "Games/Mechanics/Swiped.h"

namespace com::quarrow::ozc::isrealbedcupboardlockpuzzle {

struct IsrealButton {
    int FIELD(_ButtonID);
    Ref<Sprite> FIELD(_FinalSprite);
};

class IsrealDatabase : public DataAsset {
public:
    std::vector<IsrealButton> FIELD(_IsrealButtons);
};

class IsrealManager;

class IsrealSymbol : public Piece<IsrealManager, Swiped<SwipeCounts::OnTheWay>> {
public:
    std::vector<Ref<Sprite>> REQUIRED(possibleSprites); // the pictures in scrolling order
    Ref<SpriteRenderer> REQUIRED(mySpriteRenderer);
    Ref<IsrealDatabase> REQUIRED(database);
    int FIELD(myButtonID); // the place of its record in the database
    int FIELD(initSpriteID);
    Ref<Collider> FIELD(myCollider);
    Ref<SoundClip> FIELD(symbolScrollSound);

    void RememberPlace() { mInitPos = Owner()->LocalPosition(); }
    Ref<Sprite> FinalSprite() const { return EntryOf(database->_IsrealButtons, myButtonID)._FinalSprite; }
    int FinalSpriteID() const; // its first place, or -1: the wheel can't show its target

private:
    int StepOf(const PointerEvent& finger) const override;
    void OnSwipe(int steps) override;
    Routine MoveSymbol(int steps);
    void ShowFace() override { mySpriteRenderer->_Sprite = possibleSprites[Face()]; }
    bool IsRight() const override { return possibleSprites[Face()] == FinalSprite(); } // it may have the symbol twice
    void SetFinalState() override;

    Vec2 mInitPos;
};

class IsrealManager : public SteppingPuzzle {
public:
    IsrealManager() : SteppingPuzzle({.id = "Israel-DrawerLockPuzzle"}) {}

private:
    bool SetUp() override;
};

} // namespace com::quarrow::ozc::isrealbedcupboardlockpuzzle
