/*
 * Keeps the bounds of the switched-on colliders in a box2d tree, so that a search needn't look at
 * each of them.
 */
#include "Engine/Colliders/ColliderTree.h"

namespace Engine {

b2AABB ColliderTree::Bounds(const Box& box) {
    b2AABB bounds;
    bounds.lowerBound = {box.min.x, box.min.y};
    bounds.upperBound = {box.max.x, box.max.y};
    return bounds;
}

void ColliderTree::Add(Collider& collider) {
    mColliders.push_back(&collider);
    // Numbers only grow, so a collider that is removed and added again sorts last and can't be
    // mistaken for its earlier self.
    collider.mNumber = ++mLastNumber;
    collider.mLeaf = mTree.CreateProxy(Bounds(collider.Bounds()), &collider);
}

void ColliderTree::Remove(Collider& collider) {
    std::erase(mColliders, &collider);
    mTree.DestroyProxy(collider.mLeaf);
}

void ColliderTree::Follow() {
    for (const Collider* collider : mColliders)
        mTree.MoveProxy(collider->mLeaf, Bounds(collider->Bounds()), b2Vec2_zero);
}

} // namespace Engine
