#pragma once
#include "App/Base/Namespaces.h"
#include "Engine/UI/ScrollView.h"

namespace Quarrow::Common {

inline void KillCreditsTween(Component* owner, Ref<ScrollView> credits) {
    owner->TweensOf(credits).Kill();
    credits->SetPosition({0, 0});
}

// Rolls the credits from the top, each time their panel is shown.
inline void StartCreditsTween(Component* owner, Ref<ScrollView> credits, float delay) {
    KillCreditsTween(owner, credits);
    owner->Play(ScrollTo(credits, {0, 1}, 30, {.ease = Ease::Linear, .delay = delay}));
}

} // namespace Quarrow::Common
