#pragma once
// Six hanging bulbs. Each tap moves one by a step between three heights: down to the lowest, then up again. Only one moves at a
// time. Solved when all six hang at their own heights.
// "Canaberaa_Light_Puzzle"
#include "Games/Mechanics/Stepping.h"

namespace com::quarrow::ozc::canaberaalightpuzzle {

class CanaberraPuzzleManager;

// Its face is the number of steps that it hangs below the top.
class CanaberraLightMovementHandler : public Piece<CanaberraPuzzleManager, SteppingPiece>, public PointerDownHandler {
public:
    float FIELD(finalYPos); // the local height of bulbParent that is right: 3.9, 2.4 or 0.9
    Ref<Object> REQUIRED(bulbParent);
    Ref<Collider> FIELD(myCollider);

private:
    void OnPointerDown(PointerEvent&) override;
    Routine MoveLightBulb();
    void SetInitState() override;
    void ShowFace() override;

    bool mIsUp = false; // the way it goes
};

class CanaberraPuzzleManager : public SteppingPuzzle {
public:
    Ref<SoundClip> FIELD(_MovementSound);

    CanaberraPuzzleManager() : SteppingPuzzle({.id = "Canaberaa_Light_Puzzle", .resetsAtOnce = false}) {}

private:
    bool SetUp() override;
    void LayOut() override;

    Routine WaitForTheBulbs();
};

} // namespace com::quarrow::ozc::canaberaalightpuzzle
