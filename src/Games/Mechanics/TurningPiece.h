#pragma once
#include "Games/Mechanics/Stepping.h"

namespace Games {

// The base of a stepping piece that turns: class Roller : public Piece<Safe, TurningPiece>
// Each face has an angle. The board is busy while the piece turns, also at a reset.
class TurningPiece : public SteppingPiece {
public:
    // A whole move: the sound, a step, the turn, and then the check.
    Routine StepAndTurn(Ref<SoundClip> sound, int steps = 1);

protected:
    virtual float AngleOf(int face) const = 0; // degrees
    virtual float TurnSeconds() const { return 1; }
    // Turns it the shortest way. If other things turn with it, override this, and call the base version.
    virtual TweenTicket TurnTo(float degrees, float seconds);
    Routine TurnToFace(); // after a Step

    void ShowFace() override;
};

} // namespace Games
