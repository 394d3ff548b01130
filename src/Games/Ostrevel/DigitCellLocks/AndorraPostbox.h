#pragma once
// The lock of a postbox. Its cells start at 0, and each tap shows a cell's next digit. Solved when they read the code.
// "Andorra-PostboxLockPuzzle"
#include "Games/Ostrevel/DigitCellLocks/DigitCellLock.h"

namespace com::quarrow::ozc::andorrapostboxlockpuzzle {

class AndorraPostBoxLockPuzzleManager;

using AndorraSpriteData = SpriteRecord;

class AndorraPuzzleDatabase : public DataAsset {
public:
    std::vector<AndorraSpriteData> FIELD(_AndorraSpriteData); // "0" to "9"
};

class PostBoxSegments : public Piece<AndorraPostBoxLockPuzzleManager, DigitCell> {
public:
    Ref<SpriteRenderer> REQUIRED(NumberSprite);
    Ref<Collider> FIELD(boxCollider);

private:
    void ShowFace() override;
};

class AndorraPostBoxLockPuzzleManager : public DigitCellLock {
public:
    Ref<AndorraPuzzleDatabase> FIELD(_PuzzleDatabase);
    std::vector<Ref<PostBoxSegments>> REQUIRED(Boxes); // from the left

    AndorraPostBoxLockPuzzleManager() : DigitCellLock({.id = "Andorra-PostboxLockPuzzle"}) {}

private:
    bool SetUp() override;
    void LayOut() override;
};

} // namespace com::quarrow::ozc::andorrapostboxlockpuzzle
