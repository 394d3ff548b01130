#pragma once
// A monitor's lock screen. A button that is tapped goes down and up, and then shows the next of four symbols; only one moves at a
// time. Solved when all show their own symbols, and then they light up green.
// "GuineaBissau-MonitorScreenLockPuzzle"
#include "Games/Mechanics/SpriteTable.h"
#include "Games/Mechanics/Stepping.h"

namespace com::quarrow::ozc::guineabissaumonitorscreenlockpuzzle {

class GuineaBissauPuzzleManager;

using GuineaBissauSpriteData = SpriteRecord;

class GuineaBissauPuzzleDatabase : public DataAsset {
public:
    std::vector<GuineaBissauSpriteData> FIELD(_GuineaBissauSpriteData); // "0" to "3"
    Ref<Sprite> FIELD(_GreenBg);
};

class GuineaBissauBtnController : public Piece<GuineaBissauPuzzleManager, SteppingPiece>, public PointerDownHandler {
public:
    int FIELD(finalSpriteID); // shown by a skip
    int FIELD(initSpriteID);
    Ref<SpriteRenderer> FIELD(bgRenderer);
    Ref<SpriteRenderer> REQUIRED(mySpriteRenderer);
    Ref<Collider> FIELD(myCollider);
    Ref<Sprite> REQUIRED(finalSp); // the button is right while it shows this, under whichever id

private:
    void OnPointerDown(PointerEvent&) override;
    Routine Press();
    void ShowFace() override;
    void SetFinalState() override { Put(finalSpriteID); }
    void ShowLocked() override;
    void ShowBackground(const Ref<Sprite>& background);
    bool IsRight() const override;
};

class GuineaBissauPuzzleManager : public SteppingPuzzle {
public:
    Ref<GuineaBissauPuzzleDatabase> REQUIRED(_PuzzleDatabase);
    std::vector<Ref<GuineaBissauBtnController>> FIELD(guineaBissauBtnList); // the board's other buttons join by themselves
    Ref<SoundClip> FIELD(_TapSound);

    GuineaBissauPuzzleManager() : SteppingPuzzle({.id = "GuineaBissau-MonitorScreenLockPuzzle"}) {}
    void ResetPuzzle() { ResetGame(); }

    Ref<Sprite> Symbol(int id) const { return GetSpriteFromList(_PuzzleDatabase->_GuineaBissauSpriteData, id); }

private:
    bool SetUp() override;
    void Ready() override;
};

} // namespace com::quarrow::ozc::guineabissaumonitorscreenlockpuzzle
