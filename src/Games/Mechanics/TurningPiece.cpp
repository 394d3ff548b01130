#include "Games/Mechanics/TurningPiece.h"

namespace Games {

Routine TurningPiece::StepAndTurn(Ref<SoundClip> sound, int steps) {
    Puzzle::PlaySound(sound);
    Step(steps);
    co_await TurnToFace();
    FindOnBoard<SteppingPuzzle>(*Owner())->CheckForWinningCondition();
}

Routine TurningPiece::TurnToFace() {
    Puzzle::Lock busy = FindOnBoard<SteppingPuzzle>(*Owner())->Busy();
    co_await TurnTo(AngleOf(Face()), TurnSeconds());
}

TweenTicket TurningPiece::TurnTo(float degrees, float seconds) { return Play(LocalTurnTo(Owner(), degrees, seconds)); }

void TurningPiece::ShowFace() {
    if (FindOnBoard<SteppingPuzzle>(*Owner())->IsOpening())
        TurnTo(AngleOf(Face()), 0);
    else
        Schedule(TurnToFace());
}

} // namespace Games
