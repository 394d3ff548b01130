#pragma once
#include "Engine/Colliders/Collider.h"

#include <box2d/b2_dynamic_tree.h>

namespace Engine {

// The colliders that are switched on, found by place.
class ColliderTree {
public:
    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Follow(); // takes in what has moved or changed since

    // In the order in which they were switched on.
    const std::vector<Collider*>& All() const { return mColliders; }
    // Calls with those whose bounds touch the box.
    template <class Call> void ForEachIn(const Box& box, const Call& call) const {
        struct Found {
            const b2DynamicTree& tree;
            const Call& call;
            bool QueryCallback(int32 leaf) {
                call(*static_cast<Collider*>(tree.GetUserData(leaf)));
                return true;
            }
        } found{mTree, call};
        mTree.Query(&found, Bounds(box.Widened(0.001f))); // or rounding would decide about those that abut
    }

private:
    static b2AABB Bounds(const Box& box);
    b2DynamicTree mTree;
    std::vector<Collider*> mColliders;
    int64_t mLastNumber = 0;
};

} // namespace Engine
