/*
 * Draws a line as one quad for each segment, and fills bends and round ends with fans of
 * triangles. DrawRibbon first drops points that coincide, because a segment without length has no
 * direction. Then Draw works out a Joint for every point, which already draws the fans, and
 * afterwards joins neighbouring joints with quads. All of this is reckoned in the line's own
 * space, and only Corner applies the matrix.
 */
#include "Engine/Drawing/Ribbon.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

// The corners at a point, where one part of the line ends and the next begins.
struct Joint {
    // Left and right are seen along the line. A quad goes from the begin corners of one joint to
    // the end corners of the next.
    Vec2 endLeft, endRight, beginLeft, beginRight;
};

class Ribbon {
public:
    Ribbon(Painter& painter, const Matrix& toWorld, const std::vector<RibbonPoint>& points)
        : mPainter(painter), mToWorld(toWorld), mPoints(points) {}

    void Draw(RibbonShape shape) {
        size_t count = mPoints.size();
        std::vector<Joint> joints(count);
        for (size_t i = 0; i < count; i++) {
            bool first = i == 0 && !shape.closed, last = i + 1 == count && !shape.closed;
            joints[i] = first || last ? End(i, first, shape.roundEnds) : Bend(i);
        }
        // Four points give three quads in an open line, but four in a closed one, where the last
        // leads from point 3 back to point 0.
        for (size_t i = 0; i + !shape.closed < count; i++) {
            size_t next = (i + 1) % count;
            mPainter.DrawQuad(nullptr, {Corner(joints[i].beginLeft, i), Corner(joints[i].beginRight, i),
                                        Corner(joints[next].endRight, next), Corner(joints[next].endLeft, next)});
        }
    }

private:
    Vec2 Way(size_t from) const { return (mPoints[(from + 1) % mPoints.size()].at - mPoints[from].at).Normalized(); }
    static Vec2 Left(Vec2 way) { return {-way.y, way.x}; }
    Vertex Corner(Vec2 at, size_t point) const { return {mToWorld.Point(at), {}, mPoints[point].color}; }

    Joint End(size_t i, bool first, bool round) {
        Vec2 at = mPoints[i].at, left = Left(Way(first ? i : i - 1)) * (mPoints[i].width / 2);
        // Half a turn from the left corner at the beginning, and from the right corner at the end,
        // goes round the outside of the line both times.
        if (round)
            Fan(i, at, first ? left : -left, 180);
        return {at + left, at - left, at + left, at - left};
    }

    Joint Bend(size_t i) {
        size_t count = mPoints.size(), before = (i + count - 1) % count;
        Vec2 at = mPoints[i].at, in = Way(before), out = Way(i), leftIn = Left(in), leftOut = Left(out);
        float half = mPoints[i].width / 2, cosine = in.Dot(out);
        // For a right angle and a half width of 1, this is 1.41 long. The lower limit avoids a
        // division by zero where the line turns straight back.
        Vec2 middle = (leftIn + leftOut) * (half / std::max(1 + cosine, 0.001f)); // leads from the point to the corner
        if (cosine > 0.95f)
            return {at + middle, at - middle, at + middle, at - middle};
        // The inner sides meet in a corner, and the outer sides are joined by an arc.
        bool turnsLeft = in.Cross(out) > 0;
        // An inner corner farther away than the nearer neighbour could lie beyond the end of a
        // part. Then each part keeps its own square corners, and the fan starts from the point
        // itself.
        float shortest = std::min(Distance(at, mPoints[before].at), Distance(at, mPoints[(i + 1) % count].at));
        bool meets = middle.Length() <= shortest;
        // The sign of "outer" picks the side: in a left turn, the outer side is the right one.
        // Rounding can push the cosine slightly past 1, where acos has no result, hence the clamp.
        float outer = turnsLeft ? -half : half, turn = std::acos(std::clamp(cosine, -1.0f, 1.0f)) * 57.29578f;
        Vec2 innerEnd = meets ? at + middle * (turnsLeft ? 1.0f : -1.0f) : at - leftIn * outer;
        Vec2 innerBegin = meets ? innerEnd : at - leftOut * outer;
        Fan(i, meets ? innerEnd : at, leftIn * outer, turnsLeft ? turn : -turn);
        if (turnsLeft)
            return {innerEnd, at + leftIn * outer, innerBegin, at + leftOut * outer};
        return {at + leftIn * outer, innerEnd, at + leftOut * outer, innerBegin};
    }

    // An arc around a point. The area between it and "hub" is filled.
    void Fan(size_t i, Vec2 hub, Vec2 from, float degrees) {
        // A step covers at most 15 degrees, so a right angle takes 6 triangles and a round end 12.
        int steps = static_cast<int>(std::ceil(std::abs(degrees) / 15));
        std::vector<Vertex> corners{Corner(hub, i), Corner(mPoints[i].at + from, i)};
        std::vector<int> triangles;
        for (int step = 1; step <= steps; step++) {
            corners.push_back(Corner(mPoints[i].at + from.Turned(degrees * float(step) / float(steps)), i));
            triangles.insert(triangles.end(), {0, step, step + 1});
        }
        mPainter.Draw(nullptr, corners, triangles);
    }

    Painter& mPainter;
    const Matrix& mToWorld;
    const std::vector<RibbonPoint>& mPoints;
};

} // namespace

// The points are taken by value, because duplicates are removed from them here.
void DrawRibbon(Painter& painter, const Matrix& toWorld, std::vector<RibbonPoint> points, RibbonShape shape) {
    auto same = [](const RibbonPoint& a, const RibbonPoint& b) { return Distance(a.at, b.at) < 1e-5f; };
    points.erase(std::unique(points.begin(), points.end(), same), points.end());
    while (shape.closed && points.size() > 1 && same(points.front(), points.back()))
        points.pop_back();
    // A closed line of two points would run back over itself, so it is drawn as an open one.
    if (points.size() > 1)
        Ribbon(painter, toWorld, points).Draw({shape.closed && points.size() > 2, shape.roundEnds});
}

} // namespace Engine
