#pragma once
// What the things in Dunmarra's close-ups share.
#include "Flow/Block.h"
#include "Games/Mechanics/Draggable.h"

namespace Quarrow::DQ {

// Keeps a place between four markers: the left, the right, the lowest and the highest.
inline Vec2 ClampedBetween(Vec2 place, const std::vector<Ref<Object>>& markers) {
    return Clamped(place, AreaBetween({markers.at(3), markers.at(1), markers.at(2), markers.at(0)}));
}

} // namespace Quarrow::DQ
