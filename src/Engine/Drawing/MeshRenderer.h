#pragma once
#include "Engine/Drawing/Drawable.h"
#include "Engine/Drawing/Sprite.h"

namespace Engine {

struct MeshPoint {
    Vec2 FIELD(at);
    Color FIELD(color);
    Vec2 FIELD(sprite); // the point of the sprite that lies there: 0, 0 is its lower left, 1, 1 its upper right
};

// A shape of triangles, coloured from point to point: liquids, beams, bent pictures.
class MeshRenderer : public Drawable {
public:
    std::vector<MeshPoint> FIELD(_Points);
    std::vector<int> FIELD(_Triangles); // three points each, by their place in the list
    Ref<Sprite> FIELD(_Sprite);         // none: plain colour

    void Draw(Painter& painter) const override;
    Box WorldBounds() const override;
};

} // namespace Engine
