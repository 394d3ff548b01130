#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// A beam of light on a board, drawn with a copy of a template for each straight part of it. Places are those of the board.
class Beam {
public:
    // Where it meets the first collider on its way; none when it flies out of reach.
    static std::optional<RayHit> Cast(const Object& on, Vec2 from, Vec2 way, float reach, const ColliderFilter& filter);
    static Vec2 Reflected(Vec2 way, Vec2 normal) { return way - normal * 2 * way.Dot(normal); }

    void Clear();
    void Add(Ref<SpriteRenderer> original, Ref<Object> parent, Vec2 from, Vec2 to, Color color, float longer = 0);
    void SetColor(Color color);

private:
    std::vector<Ref<SpriteRenderer>> mSegments; // those that are shown come first
    size_t mShown = 0;
};

} // namespace Games
