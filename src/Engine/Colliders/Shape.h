#pragma once
#include "Engine/Colliders/Form.h"

#include <box2d/b2_circle_shape.h>
#include <box2d/b2_edge_shape.h>
#include <box2d/b2_polygon_shape.h>

#include <optional>
#include <variant>

namespace Engine {

// A form placed in the world, as Box2D tests it.
class Shape {
public:
    void Place(const Form& form, const Matrix& toWorld);

    bool IsEmpty() const { return mParts.empty(); }
    const Box& Bounds() const { return mBounds; }
    bool Contains(Vec2 point) const;
    bool Touches(const Shape& other) const;

    struct Crossing {
        float way; // which fraction of the ray lies before it
        Vec2 normal;
    };
    std::optional<Crossing> FirstCrossing(Vec2 from, Vec2 to) const;

private:
    using Part = std::variant<b2PolygonShape, b2CircleShape, b2EdgeShape>;
    static const b2Shape& ShapeOf(const Part& part);
    void AddPolygon(const Polygon& points, const Matrix& toWorld);
    void AddCircle(const Form::Circle& circle, const Matrix& toWorld);
    void AddEdge(Vec2 from, Vec2 to);

    std::vector<Part> mParts;
    Box mBounds = cNowhere;
};

} // namespace Engine
