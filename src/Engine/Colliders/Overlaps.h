#pragma once
#include "Engine/Colliders/Overlap.h"

#include <map>

namespace Engine {

// Finds out after each fixed step which colliders overlap, however they were moved, and tells both sides.
class Overlaps {
public:
    Overlaps();
    void Update(bool withStays);
    void Leave(const Collider& collider); // it is being switched off

private:
    // One side of a pair that overlaps.
    struct Side {
        Collider *own, *other;                 // both are on, for Leave is called first
        int64_t pass;                          // the last one that found them together
        std::vector<Ref<OverlapHandler>> told; // those who heard the enter will hear the leave
        bool hasLeft = false;                  // it is gone when both sides have been told
    };
    using Key = std::pair<int64_t, int64_t>; // the numbers of both
    enum class Kind { Leave, Enter, Stay };  // in the order in which they are told
    struct News {
        Kind kind;
        int level; // in the tree of objects
        Key side;
    };

    void Tell(std::vector<News> all);

    std::map<Key, Side> mSides;
    int64_t mPass = 0;
};

} // namespace Engine
