#pragma once
#include "Engine/Base/Math.h"

#include <vector>

namespace Engine {

// Where the pointer has been since the last frame, without its present place. In a slow frame, it may have gone round corners.
// Get it with World::Current().Part<PointerWay>().
struct PointerWay {
    std::vector<Vec2> screen;
};

} // namespace Engine
