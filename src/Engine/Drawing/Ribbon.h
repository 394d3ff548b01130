#pragma once
#include "Engine/Drawing/Drawable.h"

namespace Engine {

struct RibbonPoint {
    Vec2 at;
    float width;
    Color color;
};

struct RibbonShape {
    bool closed = false; // its end joins its beginning
    bool roundEnds = false;
};

// Draws a line of changing width and colour. Its parts don't overlap at bends, which would show when it is translucent.
void DrawRibbon(Painter& painter, const Matrix& toWorld, std::vector<RibbonPoint> points, RibbonShape shape);

} // namespace Engine
