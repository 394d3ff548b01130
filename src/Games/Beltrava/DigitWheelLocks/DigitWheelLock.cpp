/*
 * Passes each wheel's swipes to the lock's own Turn, and gives the wheels their target digits.
 */
#include "DigitWheelLock.h"

namespace Games {

void DigitWheel::OnSwipe(int steps) { Game()->Turn(*this, steps); }

void DigitWheel::ShowFace() { SetPicture(spriteRenderer ? spriteRenderer : Picture(), EntryOf(Game()->numbersprites, Face())); }

bool DigitWheelLock::AddWheels(const std::array<int, 4>& correctSequence) {
    // Surplus wheels are accepted, but only the first four are added and judged.
    if (adoni_Digits.size() < correctSequence.size() || numbersprites.size() < 10)
        return WrongData("needs four wheels and ten numbersprites");
    for (size_t i = 0; i < correctSequence.size(); i++)
        Add(adoni_Digits[i], {.target = correctSequence[i]});
    return NeedsAllRight();
}

} // namespace Games
