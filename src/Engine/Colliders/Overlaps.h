#pragma once
#include "Engine/Colliders/Overlap.h"

#include <map>

namespace Engine {

// Finds out after each fixed step, and when the pointer asks, which colliders overlap, however they were moved, and tells both
// sides.
class Overlaps {
public:
    Overlaps();
    void Update();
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

    struct BoardSize {
        Vec2 scale;
        double changed; // when that was last seen
    };

    void WatchBoards(const std::vector<Collider*>& colliders);
    bool AreTogether(const Collider& a, const Collider& b) const;
    void Tell(std::vector<News> all);

    std::map<Key, Side> mSides;
    std::map<int64_t, BoardSize> mBoards; // by id
    int64_t mPass = 0;
};

} // namespace Engine
