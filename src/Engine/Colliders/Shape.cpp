/*
 * Turns a Form into Box2D shapes in world space and answers point, overlap and ray questions about
 * them. Place fills mParts, with points enlarged by cScale, and mBounds, in plain world units. The
 * queries scale their points in the same way and pass Unmoved, because the positions are already
 * in the parts.
 */
#include "Engine/Colliders/Shape.h"

#include <box2d/b2_collision.h>

#include <algorithm>
#include <cmath>

namespace Engine {

// Box2D is made for shapes of about 1 unit. While a board begins to grow, its pieces are a thousand times smaller, so enlarge
// them.
static constexpr float cScale = 100;
// Each polygon is surrounded by a thin skin. Without it, rounding errors can hide that two boxes with the same centre overlap.
static constexpr float cSkin = 0.001f;
static b2Vec2 Scaled(Vec2 point) { return {point.x * cScale, point.y * cScale}; }
static const b2Transform& Unmoved() {
    static const b2Transform transform(b2Vec2_zero, b2Rot(0));
    return transform;
}

void Shape::Place(const Form& form, const Matrix& toWorld) {
    mParts.clear();
    mBounds = cNowhere;
    // A matrix that squashes the form flat leaves the shape empty.
    if (toWorld.Determinant() == 0)
        return;
    for (const Polygon& polygon : form.convex)
        AddPolygon(polygon, toWorld);
    for (const Form::Circle& circle : form.circles)
        AddCircle(circle, toWorld);
    for (size_t i = 1; i < form.line.size(); i++)
        AddEdge(toWorld.Point(form.line[i - 1]), toWorld.Point(form.line[i]));
}

// Sets the members of the polygon itself, because b2PolygonShape::Set ends the app if an outline is small.
void Shape::AddPolygon(const Polygon& points, const Matrix& toWorld) {
    b2PolygonShape shape;
    shape.m_radius = cSkin;
    shape.m_count = static_cast<int32>(points.size());
    float area = 0;
    for (int32 i = 0; i < shape.m_count; i++) {
        shape.m_vertices[i] = Scaled(toWorld.Point(points[i]));
        // Sums twice the signed area over a fan of triangles from the first point. A square of 1
        // unit has sides of 100 here: 10000 + 10000 = 20000, or the negative if it runs clockwise.
        if (i > 1)
            area += b2Cross(shape.m_vertices[i - 1] - shape.m_vertices[0], shape.m_vertices[i] - shape.m_vertices[0]);
    }
    if (area == 0)
        return;
    // A matrix that mirrors turns the outline around. It has to run counter-clockwise, or the
    // normals below would point inwards.
    if (area < 0)
        std::reverse(shape.m_vertices, shape.m_vertices + shape.m_count);
    for (int32 i = 0; i < shape.m_count; i++) {
        shape.m_normals[i] = b2Cross(shape.m_vertices[(i + 1) % shape.m_count] - shape.m_vertices[i], 1);
        shape.m_normals[i].Normalize();
        mBounds = mBounds.Around(toWorld.Point(points[i]));
    }
    mParts.emplace_back(shape);
}

void Shape::AddCircle(const Form::Circle& circle, const Matrix& toWorld) {
    float width = toWorld.x.Length(), height = toWorld.y.Length(), tolerance = 1e-4f * width;
    // It stays a circle if the matrix's axes are equally long and perpendicular. The tolerances
    // grow with the size, so tiny circles are judged like large ones.
    if (std::abs(width - height) < tolerance && std::abs(toWorld.x.Dot(toWorld.y)) < tolerance * height) {
        Vec2 centre = toWorld.Point(circle.centre), reach{circle.radius * width, circle.radius * width};
        b2CircleShape shape;
        shape.m_p = Scaled(centre);
        shape.m_radius = reach.x * cScale;
        mBounds = mBounds.Around(centre - reach).Around(centre + reach);
        mParts.emplace_back(shape);
        return;
    }
    // It is an ellipse, which is made of four quarters.
    for (float quarter : {0.0f, 90.0f, 180.0f, 270.0f}) {
        // The centre and the points from 0 to 90 degrees in steps of 15 make 8, the most that a
        // b2PolygonShape holds.
        Polygon wedge{circle.centre};
        for (float degrees = 0; degrees <= 90; degrees += 15)
            wedge.push_back(circle.centre + Direction(quarter + degrees) * circle.radius);
        AddPolygon(wedge, toWorld);
    }
}

void Shape::AddEdge(Vec2 from, Vec2 to) {
    b2EdgeShape shape;
    shape.SetTwoSided(Scaled(from), Scaled(to));
    shape.m_radius = cSkin;
    mBounds = mBounds.Around(from).Around(to);
    mParts.emplace_back(shape);
}

const b2Shape& Shape::ShapeOf(const Part& part) {
    return std::visit([](const b2Shape& shape) -> const b2Shape& { return shape; }, part);
}

bool Shape::Contains(Vec2 point) const {
    return mBounds.Contains(point) &&
           std::ranges::any_of(mParts, [&](const Part& part) { return ShapeOf(part).TestPoint(Unmoved(), Scaled(point)); });
}

bool Shape::Touches(const Shape& other) const {
    // The bounds leave out the skins, which reach 0.001 / 100 units beyond a part, so the box is
    // widened by two of them.
    if (!mBounds.Widened(2 * cSkin / cScale).Touches(other.mBounds))
        return false;
    for (const Part& a : mParts)
        for (const Part& b : other.mParts)
            if (b2TestOverlap(&ShapeOf(a), 0, &ShapeOf(b), 0, Unmoved(), Unmoved()))
                return true;
    return false;
}

std::optional<Shape::Crossing> Shape::FirstCrossing(Vec2 from, Vec2 to) const {
    // Box2D finds no crossing for a ray that starts inside a polygon or circle, so this case gets
    // a way of 0 and a normal back along the ray.
    if (Contains(from))
        return Crossing{0, (from - to).Normalized()};
    b2RayCastInput ray{Scaled(from), Scaled(to), 1};
    std::optional<Crossing> first;
    for (const Part& part : mParts) {
        b2RayCastOutput found;
        // Fractions don't depend on the scale, so they need no conversion. If parts are crossed at
        // 0.6 and 0.25, the 0.25 stays.
        if (ShapeOf(part).RayCast(&found, ray, Unmoved(), 0) && (!first || found.fraction < first->way))
            first = {found.fraction, {found.normal.x, found.normal.y}};
    }
    return first;
}

} // namespace Engine
