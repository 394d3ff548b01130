#pragma once
#include <cstdint>
#include <limits>
#include <optional>
#include <string_view>

namespace Engine {

struct Vec2 {
    float x = 0, y = 0;

    Vec2 operator+(Vec2 b) const { return {x + b.x, y + b.y}; }
    Vec2 operator-(Vec2 b) const { return {x - b.x, y - b.y}; }
    Vec2 operator-() const { return {-x, -y}; }
    Vec2 operator*(Vec2 b) const { return {x * b.x, y * b.y}; }
    Vec2 operator*(float s) const { return {x * s, y * s}; }
    Vec2 operator/(float s) const { return {x / s, y / s}; }
    Vec2& operator+=(Vec2 b) { return *this = *this + b; }
    Vec2& operator-=(Vec2 b) { return *this = *this - b; }
    Vec2& operator*=(float s) { return *this = *this * s; }
    bool operator==(const Vec2&) const = default;

    float Length() const;
    float Dot(Vec2 b) const { return x * b.x + y * b.y; }
    float Cross(Vec2 b) const { return x * b.y - y * b.x; }
    Vec2 Normalized() const; // a zero vector stays zero
    Vec2 Turned(float degrees) const;
    float Angle() const; // degrees from the x axis, 0 <= angle < 360
};

float Distance(Vec2 a, Vec2 b);

struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Color&) const = default;
    Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};
std::optional<Color> ParseColor(std::string_view text); // "#rrggbb", "#rrggbbaa" or a plain name, "red"

// An axis-aligned box, given by its lowest and highest corner.
struct Box {
    Vec2 min, max;

    bool operator==(const Box&) const = default;
    Vec2 Size() const { return max - min; }
    Vec2 Centre() const { return (min + max) * 0.5f; }
    bool Contains(Vec2 p) const { return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y; }
    bool Touches(const Box& b) const { return min.x <= b.max.x && b.min.x <= max.x && min.y <= b.max.y && b.min.y <= max.y; }
    Box Around(Vec2 p) const;
    Box Widened(float by) const { return {min - Vec2{by, by}, max + Vec2{by, by}}; }
};
inline constexpr float cInfinity = std::numeric_limits<float>::infinity();
// The bounds of nothing. They touch no other box, and can be extended with Around.
inline constexpr Box cNowhere{{cInfinity, cInfinity}, {-cInfinity, -cInfinity}};
// The place in an area that is nearest to this one. If the area's upper bound is below the lower one, the lower one counts.
Vec2 Clamped(Vec2 place, const Box& area);

// Maps a point p to x * p.x + y * p.y + origin.
struct Matrix {
    Vec2 x{1, 0}, y{0, 1}, origin;

    bool operator==(const Matrix&) const = default;
    Vec2 Point(Vec2 p) const { return x * p.x + y * p.y + origin; }
    Vec2 Direction(Vec2 d) const { return x * d.x + y * d.y; }
    Box BoxAround(const Box& box) const; // the smallest box around the mapped one, which may be turned
    Matrix operator*(const Matrix& inner) const { return {Direction(inner.x), Direction(inner.y), Point(inner.origin)}; }
    float Determinant() const { return x.Cross(y); }
};

Vec2 Direction(float degrees);                                      // cosine and sine, exact for quarter turns
inline float Ratio(float a, float b) { return b == 0 ? 0 : a / b; } // useful for sizes that may be 0
inline float Lerp(float a, float b, float t) { return a + (b - a) * t; }
inline Vec2 Lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }
Color Lerp(Color a, Color b, float t);
float SmoothStep(float t);                              // goes from 0 to 1, slowly at both ends. t is clamped
Vec2 Bezier(Vec2 from, Vec2 control, Vec2 to, float t); // a point on a curve that bends towards the control point

// Moves a value towards its goal by at most this step. The last step ends exactly at the goal.
float MoveTowards(float from, float to, float step);
Vec2 MoveTowards(Vec2 from, Vec2 to, float step);
// Moves a value by a fraction of the remaining way. The fraction is clamped to 0..1, so a long frame doesn't pass the goal.
float Approach(float from, float to, float fraction);
Vec2 Approach(Vec2 from, Vec2 to, float fraction);

// Whether the segment from a to b crosses the one from c to d. Segments that only touch, or lie on each other, don't cross.
bool SegmentsCross(Vec2 a, Vec2 b, Vec2 c, Vec2 d);

// The same direction as an angle from 0 to below 360.
float WrapAngle(float degrees);
// How far to turn from one angle to another in the shorter direction: -180 < turn <= 180.
float ShortestTurn(float from, float to);
// MoveTowards and Approach for angles. They turn in the shorter direction.
float MoveAngleTowards(float from, float to, float step);
float ApproachAngle(float from, float to, float fraction);

// Rounds halves to the even number: 0.5 gives 0, and 1.5 and 2.5 give 2. The games' rules and saved amounts depend on this.
int RoundToInt(double value);

} // namespace Engine
