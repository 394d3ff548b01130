#pragma once
// A cupboard lock of four handles. Each tap shows a handle's next piece of cutlery, of six. Solved when all four show their own:
// an access card slides into its slot.
// "Haiti-CupboardLockPuzzle"
#include "Games/Mechanics/SpriteTable.h"
#include "Games/Mechanics/Stepping.h"

namespace com::quarrow::ozc::haiticupboardlockpuzzle {

class HaitiPuzzleManager;

using HaitiSpriteData = SpriteRecord;

class HaitiPuzzleDatabase : public DataAsset {
public:
    std::vector<HaitiSpriteData> FIELD(_HaitiSpriteData); // "0" to "5"
};

class HaitiCuttleryHandler : public Piece<HaitiPuzzleManager, SteppingPiece>, public PointerDownHandler {
public:
    int FIELD(initSpriteID);
    int FIELD(finalSpriteID);
    Ref<SpriteRenderer> REQUIRED(mySpriteRenderer);
    Ref<Collider> FIELD(myCollider);

private:
    void OnPointerDown(PointerEvent&) override;
    void ShowFace() override;
};

class HaitiPuzzleManager : public SteppingPuzzle {
public:
    Ref<HaitiPuzzleDatabase> FIELD(_PuzzleDatabase);
    std::vector<Ref<HaitiCuttleryHandler>> REQUIRED(haitiCuttleryHandlers);
    Ref<Object> FIELD(accessCardFull); // the card before it goes in
    Ref<Object> FIELD(accessCardHalf); // the card after it has gone in
    Ref<SoundClip> FIELD(_TapSound);
    Ref<SoundClip> FIELD(_CardInsertSound);

    HaitiPuzzleManager() : SteppingPuzzle({.id = "Haiti-CupboardLockPuzzle"}) {}

private:
    bool SetUp() override;
    void LayOut() override;
    void Solved() override;

    void ShowCard(bool inserted);
};

} // namespace com::quarrow::ozc::haiticupboardlockpuzzle
