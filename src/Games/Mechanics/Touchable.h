#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// Switches a piece's collider on or off. Does nothing if content hasn't named it: a puzzle that takes no input ignores the piece
// anyway.
inline void SetTouchable(const Ref<Collider>& collider, bool touchable) {
    if (collider)
        collider->SetEnabled(touchable);
}

} // namespace Games
