#pragma once
#include "Engine/Base/Math.h"

#include <vector>

namespace Engine {

// A line or a curve through points. A place on it is given by its distance from the start. A curve that ends where it began has
// no corner there.
class Path {
public:
    Path() = default;
    Path(const std::vector<Vec2>& points, bool smooth);

    struct Place {
        Vec2 point, direction; // the direction is 0, 0 if the path has no length
        int segment;           // 0 is the one from the first point to the second
    };
    Place At(float distance) const;
    float Length() const { return mKnots.empty() ? 0 : mKnots.back().distance; }
    int PointCount() const { return mPointCount; }

private:
    struct Knot {
        Vec2 point;
        float distance;
        int segment; // the one that ends here
    };
    std::vector<Knot> mKnots; // a curve consists of many short lines
    int mPointCount = 0;
};

} // namespace Engine
