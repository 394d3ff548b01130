#pragma once
#include "Games/Base/Prelude.h"

#include <algorithm>

namespace Games {

// A stroke that the player draws from point to point. It may come back to a point, but not draw a line twice.
template <class Point> class Stroke {
public:
    Stroke() = default;
    explicit Stroke(std::vector<Point> points) : mPoints(std::move(points)) {}

    void Clear() { mPoints.clear(); }
    bool Extend(const Point& point) { // false if it is the last point, or if this line is drawn already
        if (!mPoints.empty() && (point == mPoints.back() || Has(mPoints.back(), point)))
            return false;
        mPoints.push_back(point);
        return true;
    }

    bool Has(const Point& a, const Point& b) const { // the line between them
        return std::ranges::adjacent_find(mPoints, [&](const Point& from, const Point& to) {
                   return (from == a && to == b) || (from == b && to == a);
               }) != mPoints.end();
    }
    bool DrawsSameAs(const Stroke& other) const { // the lines may be drawn in any order
        if (mPoints.size() != other.mPoints.size())
            return false;
        for (size_t i = 1; i < mPoints.size(); i++)
            if (!other.Has(mPoints[i - 1], mPoints[i]))
                return false;
        return true;
    }
    const std::vector<Point>& Points() const { return mPoints; }

private:
    std::vector<Point> mPoints;
};

} // namespace Games
