#pragma once
#include "Games/Mechanics/Stepping.h"

namespace Games {

// The base of a stepping piece that turns: class Roller : public Piece<Safe, TurningPiece>
// Each face has an angle, but an opening leaves the piece as the designer turned it, and it turns on from there. The board is
// busy while it turns, also at a reset: the puzzle sets the rule resetsAtOnce to false.
class TurningPiece : public SteppingPiece {
public:
    // A whole move: the sound, a step, the turn, and then the check.
    Routine StepAndTurn(Ref<SoundClip> sound, int steps = 1);

protected:
    virtual float AngleOf(int face) const = 0; // degrees
    virtual float TurnSeconds() const { return 1; }
    // Turns it the shortest way. If other things turn with it, override this, and call the base version.
    virtual TweenTicket TurnTo(float degrees, float seconds);
    Routine TurnOn(int steps); // a step, and the turn

    void ShowFace() override; // for a reset and a skip

private:
    Routine Turn(float degrees);

    float mGoal = 0; // the angle where the last turn ends
};

} // namespace Games
