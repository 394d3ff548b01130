#include "Engine/Drawing/Outline.h"

#include <algorithm>
#include <cmath>

namespace Engine {

using Line = std::vector<Vec2>;

// Leaves out points whose distance from the line between the first and the last point is within the tolerance.
static void Simplify(const Line& line, size_t first, size_t last, float tolerance, Line& result) {
    size_t farthest = first;
    float distance = tolerance;
    Vec2 way = line[last] - line[first], along = way.Normalized();
    for (size_t i = first + 1; i < last; i++) {
        Vec2 from = line[i] - line[first];
        float off = way == Vec2{} ? from.Length() : std::abs(along.Cross(from));
        if (off > distance) {
            distance = off;
            farthest = i;
        }
    }
    if (farthest == first)
        return result.push_back(line[last]);
    Simplify(line, first, farthest, tolerance, result);
    Simplify(line, farthest, last, tolerance, result);
}

// Walks along the edge of the solid pixels, which are always on the right-hand side, from the upper left corner of one of them
// until it is there again.
template <class IsSolid> static Line WalkRound(int startX, int startY, const IsSolid& isSolid) {
    // The directions are right, down, left and up. From a corner, cRight leads to the pixel ahead on the right, and the entry
    // before it to the one ahead on the left.
    static constexpr int cStep[4][2] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}}, cRight[4][2] = {{0, 0}, {-1, 0}, {-1, -1}, {0, -1}};
    int x = startX, y = startY, way = 0;
    Line line{{float(x), float(y)}};
    do {
        x += cStep[way][0];
        y += cStep[way][1];
        line.push_back({float(x), float(y)});
        int before = (way + 3) % 4;
        if (!isSolid(x + cRight[way][0], y + cRight[way][1]))
            way = (way + 1) % 4;
        else if (isSolid(x + cRight[before][0], y + cRight[before][1]))
            way = before;
    } while (x != startX || y != startY || way != 0);
    return line;
}

std::vector<Line> TraceOutline(const Pixels& pixels, const std::vector<int>& box) {
    int width = box[2], height = box[3];
    auto isSolid = [&](int x, int y) {
        return x >= 0 && y >= 0 && x < width && y < height && pixels.At(box[0] + x, box[1] + y) >> 24 >= 128;
    };
    std::vector<bool> walked(static_cast<size_t>(width * height)); // the pixels whose upper edge is done
    std::vector<Line> outlines;
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++) {
            if (!isSolid(x, y) || isSolid(x, y - 1) || walked[static_cast<size_t>(y * width + x)])
                continue;
            Line line = WalkRound(x, y, isSolid);
            float area = 0;
            for (size_t i = 1; i < line.size(); i++) {
                Vec2 from = line[i - 1], to = line[i];
                area += from.Cross(to) / 2;
                if (to.x > from.x)
                    walked[static_cast<size_t>(from.y) * width + static_cast<size_t>(from.x)] = true;
            }
            if (area >= 4) // no tiny spot, nor the edge of a hole, which has a negative area
                Simplify(line, 0, line.size() - 1, std::max(1.0f, float(width + height) / 400), outlines.emplace_back());
        }
    return outlines;
}

} // namespace Engine
