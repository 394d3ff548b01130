#pragma once
// A cabinet door with a picture of nine square pieces. Each tap turns one by a quarter clockwise, one at a time. Solved when all
// nine stand upright.
// "Dodoma-CabinetPuzzle"
#include "Games/Mechanics/TurningPiece.h"

namespace com::quarrow::ozc::cabinetpuzzle {

class CabinetPuzzleManager;

// Its face counts the quarters by which it leans to the left.
class CabinetPuzzlePiece : public Piece<CabinetPuzzleManager, TurningPiece>, public PointerDownHandler {
public:
    Ref<Collider> FIELD(myCollider);
    float FIELD(initAngle, 0); // degrees, a multiple of 90
    Ref<SoundClip> FIELD(blockRotationSound);

private:
    void OnPointerDown(PointerEvent&) override;
    Routine TurnRight();
    float AngleOf(int face) const override { return 90.0f * face; }
    float TurnSeconds() const override { return 0.5f; }
};

class CabinetPuzzleManager : public SteppingPuzzle {
public:
    CabinetPuzzleManager() : SteppingPuzzle({.id = "Dodoma-CabinetPuzzle", .resetsWhileBusy = false, .resetsAtOnce = false}) {}

private:
    bool SetUp() override;
};

} // namespace com::quarrow::ozc::cabinetpuzzle
