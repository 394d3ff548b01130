#pragma once
#include "Engine/Base/Math.h"
#include "Engine/Drawing/Texture.h"

namespace Engine {

// Closed lines round the islands of a picture that are at least half opaque, in as few points as follow them closely.
// Holes don't count. The box is x, y, width and height; points are pixels from its top left.
std::vector<std::vector<Vec2>> TraceOutline(const Pixels& pixels, const std::vector<int>& box);

} // namespace Engine
