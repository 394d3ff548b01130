#pragma once
#include "Engine/Core/Time/Tween.h"

namespace Engine {

// Turns it by so much in its parent, on top of whatever else turns it meanwhile. Shakes and punches add in the same way.
Tween AddTurn(Ref<Object> target, float degrees, float seconds, TweenOptions options);

} // namespace Engine
