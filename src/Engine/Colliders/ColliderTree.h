#pragma once
#include "Engine/Colliders/Collider.h"

#include <box2d/b2_dynamic_tree.h>

namespace Engine {

// Finds the colliders at a place. It knows those that are switched on.
class ColliderTree {
public:
    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Follow(); // call it before a search: updates the colliders that have moved or changed

    // In the order in which they were switched on.
    const std::vector<Collider*>& All() const { return mColliders; }
    // Calls the function for each collider whose bounds touch the box.
    template <class Call> void ForEachIn(const Box& box, const Call& call) const {
        struct Found {
            const b2DynamicTree& tree;
            const Call& call;
            bool QueryCallback(int32 leaf) {
                call(*static_cast<Collider*>(tree.GetUserData(leaf)));
                return true;
            }
        } found{mTree, call};
        mTree.Query(&found, Bounds(box.Widened(0.001f))); // so that rounding doesn't hide colliders that just touch it
    }

private:
    static b2AABB Bounds(const Box& box);
    b2DynamicTree mTree;
    std::vector<Collider*> mColliders;
    int64_t mLastNumber = 0;
};

} // namespace Engine
