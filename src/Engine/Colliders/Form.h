#pragma once
#include "Engine/Base/Math.h"

#include <vector>

namespace Engine {

using Polygon = std::vector<Vec2>;

// What a collider covers, in its object's own units.
struct Form {
    struct Circle {
        Vec2 centre;
        float radius;
    };
    std::vector<Polygon> convex = {}; // of at most 8 points each, either way round
    std::vector<Circle> circles = {};
    Polygon line = {}; // from point to point, with nothing inside

    void AddBox(const Box& box);
    // Any outline, either way round. Points that add nothing are dropped; without an area there is nothing to cover.
    void AddPolygon(Polygon outline);
};

} // namespace Engine
