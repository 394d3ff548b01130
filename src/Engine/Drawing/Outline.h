#pragma once
#include "Engine/Base/Math.h"
#include "Engine/Drawing/Texture.h"

namespace Engine {

// Finds closed lines round the parts of a picture that are at least half opaque, with as few points as possible. Holes are
// ignored. The box is x, y, width and height, and the points are pixels from its upper left corner.
std::vector<std::vector<Vec2>> TraceOutline(const Pixels& pixels, const std::vector<int>& box);

} // namespace Engine
