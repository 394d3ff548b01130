#pragma once
// The lock of a wine freezer: four rollers. Each tap turns one by an eighth clockwise, one at a time. Solved when all four stand
// at their steps; then they glow. "Greece-WineFreezerPuzzle"
#include "Games/Mechanics/TurningPiece.h"

namespace com::quarrow::ozc::greecewinefreezerpuzzle {

class GreecePuzzleManager;

class GreeceRoller : public Piece<GreecePuzzleManager, TurningPiece>, public PointerDownHandler {
public:
    float FIELD(finalAngle, 0);    // degrees, for a skip
    int FIELD(finalClickCount, 0); // the taps from the start to the right step, 0 to 7
    Ref<Collider> FIELD(myCollider);
    Ref<SpriteRenderer> FIELD(glowRenderer);
    float FIELD(mSectorAngle, -45); // degrees of a tap

private:
    void Created() override { mInitAngle = Owner()->LocalAngle(); }
    void OnPointerDown(PointerEvent&) override;
    float AngleOf(int face) const override { return mInitAngle + mSectorAngle * face; }
    void SetFinalState() override { TurnTo(finalAngle, TurnSeconds()); }
    void ShowLocked() override { Schedule(GlowAtRest()); }
    Routine GlowAtRest();

    float mInitAngle = 0;
};

class GreecePuzzleManager : public SteppingPuzzle {
public:
    Ref<SoundClip> FIELD(_RollerRotating);

    GreecePuzzleManager() : SteppingPuzzle({.id = "Greece-WineFreezerPuzzle", .resetsAtOnce = false}) {}

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
};

} // namespace com::quarrow::ozc::greecewinefreezerpuzzle
