#pragma once
#include "Engine/Colliders/Overlap.h"

#include <map>

namespace Engine {

// Checks which colliders overlap, and tells the objects of both. This happens after each fixed step, and when the pointer asks.
class Overlaps {
public:
    Overlaps();
    void Update();
    void Leave(const Collider& collider); // call it when the collider is switched off

private:
    // One side of a pair that overlaps.
    struct Side {
        Collider *own, *other;                 // both are switched on, because Leave is called before that changes
        int64_t pass;                          // the last check that found them overlapping
        std::vector<Ref<OverlapHandler>> told; // the handlers that were told of the enter. They will be told of the leave
        bool hasLeft = false;                  // the pair is removed when both sides have been told
    };
    using Key = std::pair<int64_t, int64_t>; // Collider::Number of both
    enum class Kind { Leave, Enter, Stay };  // the order in which they are told
    struct News {
        Kind kind;
        int level; // how deep the object is in the tree: parents are told first
        Key side;
    };

    struct BoardSize {
        Vec2 scale;
        double changed; // when its size last changed
    };

    void WatchBoards(const std::vector<Collider*>& colliders);
    bool AreTogether(const Collider& a, const Collider& b) const;
    void Tell(std::vector<News> all);

    std::map<Key, Side> mSides;
    std::map<int64_t, BoardSize> mBoards; // by id
    int64_t mPass = 0;
};

} // namespace Engine
