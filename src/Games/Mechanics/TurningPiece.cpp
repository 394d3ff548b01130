/*
 * Steps a piece to another face and turns it by the difference between the two faces' angles, with
 * the board busy until the turn ends.
 */
#include "Games/Mechanics/TurningPiece.h"

namespace Games {

Routine TurningPiece::StepAndTurn(Ref<SoundClip> sound, int steps) {
    Puzzle::PlaySound(sound);
    co_await TurnOn(steps);
    FindOnBoard<SteppingPuzzle>(*Owner())->CheckForWinningCondition();
}

Routine TurningPiece::TurnOn(int steps) {
    // During a turn it counts from the goal, not from the angle in passing. A piece left at 10
    // whose faces stand at 0 and 90 turns to 100.
    float from = TweensOf(Owner()).Exists() ? mGoal : Owner()->LocalAngle(), before = AngleOf(Face());
    Step(steps);
    return Turn(from + AngleOf(Face()) - before);
}

Routine TurningPiece::Turn(float degrees) {
    Puzzle::Lock busy = FindOnBoard<SteppingPuzzle>(*Owner())->Busy();
    mGoal = degrees;
    co_await TurnTo(degrees, TurnSeconds());
}

TweenTicket TurningPiece::TurnTo(float degrees, float seconds) { return Play(LocalTurnTo(Owner(), degrees, seconds)); }

void TurningPiece::ShowFace() {
    if (!FindOnBoard<SteppingPuzzle>(*Owner())->IsOpening())
        Schedule(Turn(AngleOf(Face())));
}

} // namespace Games
