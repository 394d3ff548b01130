#include "KottayamSpices.h"

namespace Quarrow::Chapter5::KottayamLockPuzzle {

COMPONENT_AS(KottayamDigit, DigitWheel)
COMPONENT(Kottayam_Lock_Puzzle, OnClickReset, OnClickSkip)

// It clicks after the lock has been judged.
void Kottayam_Lock_Puzzle::Turn(DigitWheel& wheel, int steps) {
    if (StepAndJudge(wheel, nullptr, steps))
        PlaySound(dialclip);
}

} // namespace Quarrow::Chapter5::KottayamLockPuzzle
