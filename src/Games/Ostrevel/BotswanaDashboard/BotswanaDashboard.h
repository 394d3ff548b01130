#pragma once
// A car's dashboard with four rollers, numbered from 1 to 8. Each tap turns one by an eighth, one at a time, some clockwise and
// some the other way; the numbers stay upright. Solved when each shows its own number under its pointer.
// "Botswana-DashboardPuzzle"
#include "Games/Mechanics/TurningPiece.h"

namespace com::quarrow::ozc::botswanapuzzle {

class Botswana_PuzzleManager;

// Its face is the number under the pointer.
class Botswana_Roller : public Piece<Botswana_PuzzleManager, TurningPiece>, public PointerDownHandler {
public:
    bool FIELD(m_isClockWise, false);
    int FIELD(m_finalAnswer, 0);
    int FIELD(m_finalAngle, 0); // degrees, for a skip
    std::vector<Ref<Object>> FIELD(numberObjects);
    Ref<Collider> FIELD(myCollider);

private:
    void OnPointerDown(PointerEvent&) override;
    Routine RotateRoller();
    Routine PlayRollersRotateSound();
    float AngleOf(int face) const override { return 45.0f * (face - 1); }
    TweenTicket TurnTo(float degrees, float seconds) override;
    void ShowFace() override;
    void SetFinalState() override { TurnTo(m_finalAngle, TurnSeconds()); }
};

class Botswana_PuzzleManager : public SteppingPuzzle {
public:
    Ref<SoundClip> FIELD(_TapSound);
    Ref<SoundClip> FIELD(_RotateSound); // follows it

    Botswana_PuzzleManager() : SteppingPuzzle({.id = "Botswana-DashboardPuzzle", .resetsWhileBusy = false}) {}

    void SkipBotswanaPuzzle() { ShowAnswer(); }

private:
    bool SetUp() override;
};

} // namespace com::quarrow::ozc::botswanapuzzle
