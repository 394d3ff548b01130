#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// The front-most piece of one kind whose collider covers a place in the world, if there is one: PieceAt<Dot>(event.world)
template <class T> Ref<T> PieceAt(Vec2 place, const ColliderFilter& filter = {}) {
    for (const Ref<Collider>& hit : CollidersAt(place, filter))
        if (Ref<T> piece = hit->Get<T>())
            return piece;
    return nullptr;
}

} // namespace Games
