/*
 * Finds the colliders at a point, in a circle or turned box, touching another collider, or along a
 * ray. Each query gives Find a box and an exact test; Find asks the current world's ColliderTree
 * for candidates in that box, keeps those that pass the test and the filter, and sorts them by hit
 * order. CollidersAlong then sorts again, by distance.
 */
#include "Engine/Colliders/Query.h"

#include "Engine/Colliders/ColliderTree.h"
#include "Engine/Colliders/Shape.h"
#include "Engine/Core/Objects/World.h"

#include <algorithm>

namespace Engine {

static bool Accepts(const ColliderFilter& filter, const Collider& collider) {
    const Object& object = *collider.Owner();
    return filter._Layers.Has(object.Layer()) && object.Depth() >= filter._MinDepth && object.Depth() <= filter._MaxDepth &&
           (!filter.accepts || filter.accepts(collider));
}

// The colliders that the filter accepts and for which the test is true. Only those whose bounds touch the box are tested.
template <class Test> static ColliderList Find(const Box& box, const ColliderFilter& filter, const Test& test) {
    std::vector<std::pair<DrawOrder, Ref<Collider>>> found;
    auto& tree = World::Current().Part<ColliderTree>();
    tree.Follow();
    tree.ForEachIn(box, [&](Collider& collider) {
        // The geometry comes first, so the filter's own function is called only for colliders that
        // really pass the test.
        if (test(collider) && Accepts(filter, collider))
            found.emplace_back(collider.HitOrder(), &collider);
    });
    std::ranges::sort(found, [](const auto& a, const auto& b) { return a.first > b.first; });
    ColliderList colliders;
    for (const auto& [order, collider] : found)
        colliders.push_back(collider);
    return colliders;
}

static ColliderList FindTouching(const Form& form, const Matrix& toWorld, const ColliderFilter& filter) {
    Shape shape;
    shape.Place(form, toWorld);
    return Find(shape.Bounds(), filter, [&](const Collider& other) { return other.Covered().Touches(shape); });
}

ColliderList CollidersAt(Vec2 point, const ColliderFilter& filter) {
    return Find({point, point}, filter, [&](const Collider& collider) { return collider.Contains(point); });
}

ColliderList CollidersInCircle(Vec2 centre, float radius, const ColliderFilter& filter) {
    return FindTouching({.circles = {{centre, radius}}}, {}, filter);
}

ColliderList CollidersInBox(Vec2 centre, Vec2 size, float angle, const ColliderFilter& filter) {
    Form form;
    form.AddBox({size * -0.5f, size * 0.5f});
    return FindTouching(form, {Direction(angle), Direction(angle + 90), centre}, filter);
}

ColliderList CollidersTouching(const Collider& collider, const ColliderFilter& filter) {
    if (!collider.IsActive())
        return {};
    ColliderList found = Find(collider.Bounds(), filter, [&](const Collider& other) { return other.Touches(collider); });
    // The collider touches itself, so the search can return it too.
    std::erase(found, &collider);
    return found;
}

std::vector<RayHit> CollidersAlong(Vec2 from, Vec2 direction, float length, const ColliderFilter& filter) {
    static constexpr float cFarthest = 10000; // larger than any scene. The calculations below can't use infinity
    // Only the direction counts, not its length: (3, 4) with a length of 10 gives a way of (6, 8).
    Vec2 way = direction.Normalized() * std::min(length, cFarthest);
    auto crossing = [&](const Collider& collider) { return collider.Covered().FirstCrossing(from, from + way); };
    std::vector<RayHit> hits;
    for (const Ref<Collider>& collider : Find(Box{from, from}.Around(from + way), filter, crossing)) {
        // Find kept only colliders with a crossing, so there is a value here. It is calculated
        // again because Find returns just the colliders.
        auto [part, normal] = *crossing(*collider);
        hits.push_back({collider, from + way * part, normal, way.Length() * part});
    }
    // Stable, so that hits at the same distance, such as several colliders around the start, stay
    // front-most first.
    std::ranges::stable_sort(hits, {}, &RayHit::distance);
    return hits;
}

} // namespace Engine
