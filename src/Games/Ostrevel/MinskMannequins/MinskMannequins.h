#pragma once
// Six mannequins. Each tap turns one on to the next of six facings. Solved when all six face their own ways.
// "Minsk_Mannquin_Game"
#include "Games/Mechanics/SpriteTable.h"
#include "Games/Mechanics/Stepping.h"

namespace com::quarrow::ozc::minskmannequinpuzzle {

class MinskMannequinPuzzleManager;

using MinskSpriteData = SpriteRecord;

class MinskPuzzleDatabase : public DataAsset {
public:
    std::vector<MinskSpriteData> FIELD(_MinskSpriteData); // by facing, "0" to "5"
};

class MinskMannequinPuzzleDollController : public Piece<MinskMannequinPuzzleManager, SteppingPiece>, public PointerDownHandler {
public:
    Ref<SpriteRenderer> REQUIRED(mySpriteRenderer);
    Ref<Collider> FIELD(myCollider);
    int FIELD(finalClickCount); // the facing that is right

private:
    void OnPointerDown(PointerEvent&) override { RotateDoll(); }
    void RotateDoll();
    void ShowFace() override;
};

class MinskMannequinPuzzleManager : public SteppingPuzzle {
public:
    Ref<MinskPuzzleDatabase> FIELD(_PuzzleDatabase);
    std::vector<Ref<MinskMannequinPuzzleDollController>> REQUIRED(dollList);
    Ref<SoundClip> FIELD(_RotatingSound);

    MinskMannequinPuzzleManager() : SteppingPuzzle({.id = "Minsk_Mannquin_Game"}) {}

    void SkipMannequinPuzzle() { ShowAnswer(); }

private:
    bool SetUp() override;
};

} // namespace com::quarrow::ozc::minskmannequinpuzzle
