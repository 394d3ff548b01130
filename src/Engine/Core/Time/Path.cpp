#include "Engine/Core/Time/Path.h"

#include <algorithm>

namespace Engine {

// The Catmull-Rom curve from b to c, which has a before and d after it.
static Vec2 OnCurve(Vec2 a, Vec2 b, Vec2 c, Vec2 d, float t) {
    return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) * 0.5f;
}

Path::Path(const std::vector<Vec2>& points, bool smooth) : mPointCount(static_cast<int>(points.size())) {
    auto add = [&](Vec2 point, int segment) {
        float distance = mKnots.empty() ? 0 : mKnots.back().distance + Distance(mKnots.back().point, point);
        mKnots.push_back({point, distance, segment});
    };
    // The point that follows another, forwards (1) or backwards (-1).
    auto beyond = [&](int i, int way) {
        if (points.front() != points.back()) // beyond an open end, the curve continues in the same direction
            return i + way >= 0 && i + way < mPointCount ? points[i + way] : points[i] * 2 - points[i - way];
        int next = i;
        while (points[next] == points[i]) // two equal points would make a corner
            next = (next + way + mPointCount) % mPointCount;
        return points[next];
    };
    if (!points.empty())
        add(points[0], 0);
    for (int i = 0; i + 1 < mPointCount; i++) {
        const int pieces = smooth && points[i] != points[i + 1] ? 20 : 1;
        for (int piece = 1; piece < pieces; piece++)
            add(OnCurve(beyond(i, -1), points[i], points[i + 1], beyond(i + 1, 1),
                        static_cast<float>(piece) / static_cast<float>(pieces)),
                i);
        add(points[i + 1], i);
    }
}

Path::Place Path::At(float distance) const {
    if (mKnots.empty())
        return {};
    distance = std::clamp(distance, 0.0f, Length());
    // The piece that contains this distance. Pieces without a length are skipped if there are others.
    auto next = distance < Length() ? std::ranges::upper_bound(mKnots, distance, {}, &Knot::distance)
                                    : std::ranges::lower_bound(mKnots, Length(), {}, &Knot::distance);
    if (next == mKnots.begin())
        return {next->point, {}, 0};
    const Knot &from = next[-1], &to = *next;
    float done = (distance - from.distance) / (to.distance - from.distance);
    return {done < 1 ? Lerp(from.point, to.point, done) : to.point, (to.point - from.point).Normalized(), to.segment};
}

} // namespace Engine
