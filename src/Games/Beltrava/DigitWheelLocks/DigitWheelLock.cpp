#include "DigitWheelLock.h"

namespace Games {

void DigitWheel::OnSwipe(int steps) { Game()->Turn(*this, steps); }

void DigitWheel::ShowFace() {
    (spriteRenderer ? spriteRenderer : Get<SpriteRenderer>())->_Sprite = EntryOf(Game()->numbersprites, Face());
}

} // namespace Games
