#include "DigitWheelLock.h"

namespace Games {

void DigitWheel::OnSwipe(int steps) { Game()->Turn(*this, steps); }

void DigitWheel::ShowFace() {
    SetPicture(spriteRenderer ? spriteRenderer : Owner()->GetBelow<SpriteRenderer>(true), EntryOf(Game()->numbersprites, Face()));
}

} // namespace Games
