#pragma once
#include "Engine/Drawing/Drawable.h"
#include "Engine/Drawing/Sprite.h"

namespace Engine {

struct MeshPoint {
    Vec2 FIELD(at);
    Color FIELD(color);
    Vec2 FIELD(sprite); // the point of the sprite at this place: 0, 0 is the lower left corner, and 1, 1 the upper right
};

// Draws triangles, with a colour for each point. Used for liquids, beams and bent pictures.
class MeshRenderer : public Drawable {
public:
    std::vector<MeshPoint> FIELD(_Points);
    std::vector<int> FIELD(_Triangles); // three numbers of points for each
    Ref<Sprite> FIELD(_Sprite);         // if there is none, it has plain colours

    void Draw(Painter& painter) const override;
    Box WorldBounds() const override;
};

} // namespace Engine
