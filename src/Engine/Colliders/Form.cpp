#include "Engine/Colliders/Form.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace Engine {

// How sharply the line from a over b to c turns to the left. It is the sine of the angle, which doesn't depend on the size.
static float TurnAt(Vec2 a, Vec2 b, Vec2 c) {
    Vec2 in = b - a, out = c - b;
    float lengths = in.Length() * out.Length();
    return lengths > 0 ? in.Cross(out) / lengths : 0;
}

static Vec2 At(const Polygon& polygon, size_t index) { return polygon[index % polygon.size()]; }
static float TurnAt(const Polygon& polygon, size_t index) {
    return TurnAt(At(polygon, index + polygon.size() - 1), polygon[index], At(polygon, index + 1));
}

// Removes double points, points on a straight line and spikes.
static void DropIdlePoints(Polygon& polygon) {
    for (size_t i = 0; i < polygon.size() && polygon.size() > 2;) {
        if (std::abs(TurnAt(polygon, i)) > 1e-4f) {
            i++;
        } else {
            polygon.erase(polygon.begin() + static_cast<long>(i));
            i = 0;
        }
    }
}

static float Area(const Polygon& polygon) {
    float twice = 0;
    for (size_t i = 1; i + 1 < polygon.size(); i++)
        twice += (polygon[i] - polygon[0]).Cross(polygon[i + 1] - polygon[0]);
    return twice / 2;
}

// Whether the triangle at a corner can be cut off without cutting through the rest.
static bool IsEar(const Polygon& polygon, size_t index) {
    Vec2 a = At(polygon, index + polygon.size() - 1), b = polygon[index], c = At(polygon, index + 1);
    if ((b - a).Cross(c - b) <= 0)
        return false;
    return std::ranges::none_of(polygon, [&](Vec2 p) {
        return p != a && p != b && p != c && (b - a).Cross(p - a) >= 0 && (c - b).Cross(p - b) >= 0 && (a - c).Cross(p - c) >= 0;
    });
}

// Joins two polygons that share an edge, if the result is convex and has few enough points.
static std::optional<Polygon> Joined(const Polygon& a, const Polygon& b) {
    if (a.size() + b.size() - 2 > 8)
        return {};
    for (size_t i = 0; i < a.size(); i++)
        for (size_t j = 0; j < b.size(); j++) {
            if (a[i] != At(b, j + 1) || At(a, i + 1) != b[j])
                continue;
            Polygon joined;
            for (size_t k = 1; k <= a.size(); k++)
                joined.push_back(At(a, i + k));
            for (size_t k = 2; k < b.size(); k++)
                joined.push_back(At(b, j + k));
            for (size_t k = 0; k < joined.size(); k++)
                if (TurnAt(joined, k) < 0)
                    return {};
            return joined;
        }
    return {};
}

static void Add(std::vector<Polygon>& parts, Polygon part) {
    for (size_t i = 0; i < parts.size(); i++) {
        if (auto joined = Joined(parts[i], part)) {
            parts.erase(parts.begin() + static_cast<long>(i));
            return Add(parts, *joined);
        }
    }
    parts.push_back(std::move(part));
}

void Form::AddPolygon(Polygon outline) {
    DropIdlePoints(outline);
    if (Area(outline) < 0)
        std::ranges::reverse(outline);
    while (outline.size() > 2) {
        size_t corner = 0;
        while (corner < outline.size() && !IsEar(outline, corner))
            corner++;
        if (corner < outline.size())
            Add(convex, {At(outline, corner + outline.size() - 1), outline[corner], At(outline, corner + 1)});
        else
            corner = 0; // the outline crosses itself, so a point is dropped
        outline.erase(outline.begin() + static_cast<long>(corner));
    }
}

void Form::AddBox(const Box& box) { convex.push_back({box.min, {box.max.x, box.min.y}, box.max, {box.min.x, box.max.y}}); }

} // namespace Engine
