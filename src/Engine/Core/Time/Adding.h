#pragma once
#include "Engine/Core/Time/Tween.h"

namespace Engine {

// Turns an object by this angle, in addition to what other tweens do to it. Shakes and punches work in the same way.
Tween AddTurn(Ref<Object> target, float degrees, float seconds, TweenOptions options);

} // namespace Engine
