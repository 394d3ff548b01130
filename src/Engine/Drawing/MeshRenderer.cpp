/*
 * Moves the points of a mesh into the world, maps them onto the sprite's part of its texture, and
 * hands the painter the triangles whose points exist.
 */
#include "Engine/Drawing/MeshRenderer.h"

#include <algorithm>

namespace Engine {

COMPONENT(MeshRenderer)

void MeshRenderer::Draw(Painter& painter) const {
    const Matrix& toWorld = Owner()->ToWorld();
    Box texture = _Sprite ? _Sprite->TextureBox() : Box();
    std::vector<Vertex> vertices;
    for (const MeshPoint& point : _Points) {
        // Clamped to stay within the sprite's part of the texture, and turned over because y goes
        // down there: 0, 1 becomes 0, 0.
        Vec2 sprite{std::clamp(point.sprite.x, 0.0f, 1.0f), 1 - std::clamp(point.sprite.y, 0.0f, 1.0f)};
        vertices.push_back({toWorld.Point(point.at), texture.min + texture.Size() * sprite, point.color * _Color});
    }
    int count = static_cast<int>(_Points.size());
    std::vector<int> triangles;
    // One or two numbers left over at the end are ignored.
    for (size_t i = 0; i + 2 < _Triangles.size(); i += 3)
        if (std::all_of(&_Triangles[i], &_Triangles[i] + 3, [count](int point) { return point >= 0 && point < count; }))
            triangles.insert(triangles.end(), &_Triangles[i], &_Triangles[i] + 3);
    painter.Draw(_Sprite ? _Sprite->InTexture() : nullptr, vertices, triangles);
}

Box MeshRenderer::WorldBounds() const {
    Box box = cNowhere;
    for (const MeshPoint& point : _Points)
        box = box.Around(Owner()->ToWorld(point.at));
    return box;
}

} // namespace Engine
