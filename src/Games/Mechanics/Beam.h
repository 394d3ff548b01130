#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// A beam of light, which is drawn with a copy of a template for each of its straight parts. All places are on the board.
class Beam {
public:
    // Where it hits the first collider on its way, if there is one within reach.
    static std::optional<RayHit> Cast(const Object& on, Vec2 from, Vec2 way, float reach, const ColliderFilter& filter);
    static Vec2 OnBoard(const Object& on, Vec2 way); // converts a direction in the world
    static Vec2 Reflected(Vec2 way, Vec2 normal) { return way - normal * 2 * way.Dot(normal); }

    void Clear();
    // "longer" is added to the picture's length, in the parent's units, so that no gap shows where two parts meet.
    void Add(Ref<SpriteRenderer> original, Ref<Object> parent, Vec2 from, Vec2 to, Color color, float longer = 0);
    void SetColor(Color color);

private:
    std::vector<Ref<SpriteRenderer>> mSegments; // the segments that are shown come first
    size_t mShown = 0;
};

} // namespace Games
