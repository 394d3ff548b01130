#pragma once
#include "Games/Mechanics/Stepping.h"

namespace Games {

// A stepping piece that turns, such as a tile or a roller: class Roller : public Piece<Safe, TurningPiece>
// Its angle follows its face. While it turns, also at a reset, the board is busy.
class TurningPiece : public SteppingPiece {
public:
    // A whole move: the sound, a step, the turn, and then the check.
    Routine StepAndTurn(Ref<SoundClip> sound, int steps = 1);

protected:
    virtual float AngleOf(int face) const = 0; // degrees
    virtual float TurnSeconds() const { return 1; }
    // The shortest way. Override it for what turns along, and call the base.
    virtual TweenTicket TurnTo(float degrees, float seconds);
    Routine TurnToFace(); // in its time, after a Step

    void ShowFace() override;
};

} // namespace Games
