#pragma once
#include "Engine/Colliders/Collider.h"
#include "Engine/Core/Objects/LayerMask.h"

#include <limits>

namespace Engine {

// Limits a query to some of the colliders: CollidersAt(point, {_Layers}). By default it finds all that are switched on.
struct ColliderFilter {
    LayerMask FIELD(_Layers);
    float FIELD(_MinDepth, std::numeric_limits<float>::lowest());
    float FIELD(_MaxDepth, std::numeric_limits<float>::max());
    std::function<bool(const Collider& collider)> accepts = {};
};

// The colliders at a place, the front-most first.
using ColliderList = std::vector<Ref<Collider>>;
ColliderList CollidersAt(Vec2 point, const ColliderFilter& filter = {});
ColliderList CollidersInCircle(Vec2 centre, float radius, const ColliderFilter& filter = {});
ColliderList CollidersInBox(Vec2 centre, Vec2 size, float angle = 0, const ColliderFilter& filter = {});
ColliderList CollidersTouching(const Collider& collider, const ColliderFilter& filter = {});

struct RayHit {
    Ref<Collider> collider;
    Vec2 point, normal;
    float distance; // 0 if the ray starts inside the collider
};
// The colliders that a ray hits, the nearest first.
std::vector<RayHit> CollidersAlong(Vec2 from, Vec2 direction, float length, const ColliderFilter& filter = {});

} // namespace Engine
