/*
 * Does the arithmetic for vectors, boxes, colours, easing and angles. Angles are in degrees, and
 * WrapAngle brings them to one form from 0 to below 360. The angle versions of the movers only
 * shift the start and then reuse the plain ones. Where rounding could miss a known result, as at a
 * goal or a quarter turn, the exact value is returned instead of a computed one.
 */
#include "Engine/Base/Math.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <numbers>

namespace Engine {

static constexpr float cDegrees = 180.0f / std::numbers::pi_v<float>;

float Vec2::Length() const { return std::hypot(x, y); }

Vec2 Vec2::Normalized() const {
    float length = Length();
    return length > 0 ? *this / length : Vec2{};
}

Vec2 Vec2::Turned(float degrees) const {
    Vec2 d = Direction(degrees);
    return {x * d.x - y * d.y, x * d.y + y * d.x};
}

float Vec2::Angle() const { return WrapAngle(std::atan2(y, x) * cDegrees); }

Vec2 Direction(float degrees) {
    float quarters = degrees / 90;
    // For quarter turns, cos and sin would leave tiny remainders, so a table is used: -90 wraps to
    // 270, and 270 / 90 picks {0, -1}.
    if (quarters == std::floor(quarters)) {
        static constexpr Vec2 cQuarters[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
        return cQuarters[static_cast<int>(WrapAngle(degrees)) / 90];
    }
    return {std::cos(degrees / cDegrees), std::sin(degrees / cDegrees)};
}

float Distance(Vec2 a, Vec2 b) { return (b - a).Length(); }

Box Box::Around(Vec2 p) const {
    return {{std::min(min.x, p.x), std::min(min.y, p.y)}, {std::max(max.x, p.x), std::max(max.y, p.y)}};
}

Vec2 Clamped(Vec2 place, const Box& area) {
    // The lower bound is applied last and so wins in a reversed area: 4 between 5 and 3 becomes 3,
    // then 5.
    return {std::max(std::min(place.x, area.max.x), area.min.x), std::max(std::min(place.y, area.max.y), area.min.y)};
}

Box Matrix::BoxAround(const Box& box) const {
    // Each axis adds its own share to a corner, so the extremes can be found per axis and then
    // summed.
    Vec2 left = x * box.min.x, right = x * box.max.x, bottom = y * box.min.y, top = y * box.max.y;
    return {Vec2{std::min(left.x, right.x), std::min(left.y, right.y)} +
                Vec2{std::min(bottom.x, top.x), std::min(bottom.y, top.y)} + origin,
            Vec2{std::max(left.x, right.x), std::max(left.y, right.y)} +
                Vec2{std::max(bottom.x, top.x), std::max(bottom.y, top.y)} + origin};
}

std::optional<Color> ParseColor(std::string_view text) {
    static constexpr std::pair<std::string_view, Color> cNamed[] = {
        {"black", {0, 0, 0}},     {"white", {1, 1, 1}},  {"grey", {0.5f, 0.5f, 0.5f}}, {"red", {1, 0, 0}},
        {"green", {0, 1, 0}},     {"blue", {0, 0, 1}},   {"yellow", {1, 1, 0}},        {"orange", {1, 0.5f, 0}},
        {"purple", {0.5f, 0, 1}}, {"magenta", {1, 0, 1}}};
    for (const auto& [name, color] : cNamed)
        if (name == text)
            return color;
    uint32_t hex = 0;
    const char* end = text.data() + text.size();
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9) ||
        std::from_chars(text.data() + 1, end, hex, 16).ptr != end)
        return {};
    // Six digits get an opaque alpha: "#ff8000" becomes ff8000ff, the layout that eight digits
    // have already.
    if (text.size() == 7)
        hex = hex << 8 | 255;
    auto part = [hex](int shift) { return static_cast<float>(hex >> shift & 255) / 255; };
    return Color{part(24), part(16), part(8), part(0)};
}

Color Lerp(Color a, Color b, float t) { return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)}; }

float SmoothStep(float t) {
    t = std::clamp(t, 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}

Vec2 Bezier(Vec2 from, Vec2 control, Vec2 to, float t) { return Lerp(Lerp(from, control, t), Lerp(control, to, t), t); }

float MoveTowards(float from, float to, float step) { return MoveTowards(Vec2{from, 0}, Vec2{to, 0}, step).x; }
Vec2 MoveTowards(Vec2 from, Vec2 to, float step) {
    return Distance(from, to) <= step ? to : from + (to - from).Normalized() * step;
}

float Approach(float from, float to, float fraction) { return fraction >= 1 ? to : Lerp(from, to, std::max(fraction, 0.0f)); }
Vec2 Approach(Vec2 from, Vec2 to, float fraction) { return {Approach(from.x, to.x, fraction), Approach(from.y, to.y, fraction)}; }

bool SegmentsCross(Vec2 a, Vec2 b, Vec2 c, Vec2 d) {
    static constexpr float cOnTheLine = 1e-4f; // within this distance, rounding errors would decide on which side a point is
    auto separates = [](Vec2 from, Vec2 to, Vec2 one, Vec2 other) {
        // With a direction of length 1, the cross products are distances from the line and can be
        // compared with cOnTheLine. A segment without length gives 0 and separates nothing.
        Vec2 along = (to - from).Normalized();
        auto [right, left] = std::minmax({along.Cross(one - from), along.Cross(other - from)});
        return right < -cOnTheLine && left > cOnTheLine;
    };
    // Both tests are needed: c and d can lie on two sides of the endless line through a and b, yet
    // beyond its ends.
    return separates(a, b, c, d) && separates(c, d, a, b);
}

float WrapAngle(float degrees) {
    if (degrees >= 0 && degrees < 360)
        return degrees;
    float wrapped = std::fmod(degrees, 360.0f);
    if (wrapped < 0)
        wrapped += 360;
    return wrapped < 360 ? wrapped : 0; // a tiny negative angle rounds up to 360
}

float ShortestTurn(float from, float to) {
    // From 350 to 20, -330 wraps to 30. From 10 to 300, 290 is above 180 and gives -70.
    float way = WrapAngle(to - from);
    return way > 180 ? way - 360 : way;
}

// The start is shifted, not the goal, so that the last step still ends exactly at the goal. From
// 350 to 20 by 5, the way starts at -10 and reaches -5, which wraps to 355.
float MoveAngleTowards(float from, float to, float step) { return WrapAngle(MoveTowards(to - ShortestTurn(from, to), to, step)); }

float ApproachAngle(float from, float to, float fraction) {
    return WrapAngle(Approach(to - ShortestTurn(from, to), to, fraction));
}

int RoundToInt(double value) {
    double floor = std::floor(value), rest = value - floor;
    // Negative values work too, because floor goes down: -1.5 has the floor -2 and the rest 0.5,
    // and stays at -2, which is even. The result must fit an int.
    bool up = rest > 0.5 || (rest == 0.5 && std::fmod(floor, 2) != 0);
    return static_cast<int>(floor) + up;
}

} // namespace Engine
