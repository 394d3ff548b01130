#pragma once
// What the things in Dunmarra's close-ups share.
#include "Flow/Block.h"
#include "Games/Mechanics/Draggable.h"

namespace Quarrow::DQ {

// Keeps a place between four markers: the first two bound its x, the others its y. Either of two may be the lower one.
inline Vec2 ClampedBetween(Vec2 place, const std::vector<Ref<Object>>& markers) {
    Vec2 corner = {markers.at(0)->LocalPosition().x, markers.at(2)->LocalPosition().y};
    return Clamped(place, Box{corner, corner}.Around({markers.at(1)->LocalPosition().x, markers.at(3)->LocalPosition().y}));
}

} // namespace Quarrow::DQ
