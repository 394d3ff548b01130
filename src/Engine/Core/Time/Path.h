#pragma once
#include "Engine/Base/Math.h"

#include <vector>

namespace Engine {

// A way through points, measured along its length. A smooth one that ends where it began has no corner there.
class Path {
public:
    Path() = default;
    Path(const std::vector<Vec2>& points, bool smooth);

    struct Place {
        Vec2 point, direction; // zero where the whole path is one point
        int segment;           // 0 from the first point to the second
    };
    Place At(float distance) const;
    float Length() const { return mKnots.empty() ? 0 : mKnots.back().distance; }
    int PointCount() const { return mPointCount; }

private:
    struct Knot {
        Vec2 point;
        float distance;
        int segment; // that ends here
    };
    std::vector<Knot> mKnots; // a curve is many short straight pieces
    int mPointCount = 0;
};

} // namespace Engine
