#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

enum class SwipeDirection { None, Up, Down, Left, Right };

// Of a stroke that is longer than the threshold along an axis. A diagonal one counts as up or down.
inline SwipeDirection DirectionOfSwipe(Vec2 way, float threshold) {
    if (std::max(std::abs(way.x), std::abs(way.y)) <= threshold)
        return SwipeDirection::None;
    if (std::abs(way.x) > std::abs(way.y))
        return way.x > 0 ? SwipeDirection::Right : SwipeDirection::Left;
    return way.y > 0 ? SwipeDirection::Up : SwipeDirection::Down;
}

// One unit that way, with y up.
inline Vec2 StepOfSwipe(SwipeDirection direction) {
    using enum SwipeDirection;
    return Vec2((direction == Right) - (direction == Left), (direction == Up) - (direction == Down));
}

} // namespace Quarrow::Common
