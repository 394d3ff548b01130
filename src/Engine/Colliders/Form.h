#pragma once
#include "Engine/Base/Math.h"

#include <vector>

namespace Engine {

using Polygon = std::vector<Vec2>;

// The shape of a collider, in the units of its object.
struct Form {
    struct Circle {
        Vec2 centre;
        float radius;
    };
    std::vector<Polygon> convex = {}; // at most 8 points each, clockwise or not
    std::vector<Circle> circles = {};
    Polygon line = {}; // a line through these points, without an inside

    void AddBox(const Box& box);
    // Adds any outline, clockwise or not. Superfluous points are dropped. An outline without an area adds nothing.
    void AddPolygon(Polygon outline);
};

} // namespace Engine
