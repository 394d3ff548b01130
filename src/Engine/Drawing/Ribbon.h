#pragma once
#include "Engine/Drawing/Drawable.h"

namespace Engine {

struct RibbonPoint {
    Vec2 at;
    float width;
    Color color;
};

struct RibbonShape {
    bool closed = false; // whether its end joins its beginning
    bool roundEnds = false;
};

// Draws a line whose width and colour can change. Its parts don't overlap at bends, because that would be visible in a
// translucent line.
void DrawRibbon(Painter& painter, const Matrix& toWorld, std::vector<RibbonPoint> points, RibbonShape shape);

} // namespace Engine
