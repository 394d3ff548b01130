#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

inline void TurnArrow(Component* owner, Ref<Object> arrow, bool upsideDown) {
    owner->TweensOf(arrow).Kill();
    owner->Play(LocalTurnTo(arrow, upsideDown ? 180 : 0, 0.2f));
}

// Opens a closed panel and closes an open one. While it is open, its button's arrow is upside down.
inline void FlipPanel(Component* owner, Ref<Object> panel, Ref<Object> arrow) {
    panel->SetActive(!panel->IsActiveSelf());
    TurnArrow(owner, arrow, panel->IsActiveSelf());
}

} // namespace Quarrow::Common
