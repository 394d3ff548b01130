#pragma once
// What the things in Dunmarra's close-ups share.
#include "Flow/Block.h"
#include "Games/Mechanics/Draggable.h"

namespace Quarrow::DQ {

// The area between four markers: the left, the right, the lowest and the highest.
inline Vec2 ClampedBetween(Vec2 place, const std::vector<Ref<Object>>& markers) {
    auto at = [&](int i) { return markers.at(i)->LocalPosition(); };
    return Clamped(place, {{at(0).x, at(2).y}, {at(1).x, at(3).y}});
}

inline void Run(Ref<Flow::Block> block) {
    if (block)
        block->Run();
}

} // namespace Quarrow::DQ
