#pragma once
#include "App/Base/Namespaces.h"

#include <algorithm>

namespace Quarrow::Common {

enum class SwipeDirection { None, Up, Down, Left, Right };
enum class DiagonalSwipe { Vertical, Horizontal, None }; // what a stroke at exactly 45 degrees counts as

// A stroke has a direction if it is longer than the threshold along an axis.
inline SwipeDirection DirectionOfSwipe(Vec2 way, float threshold, DiagonalSwipe diagonal = DiagonalSwipe::Vertical) {
    float across = std::abs(way.x), along = std::abs(way.y);
    if (std::max(across, along) <= threshold || (across == along && diagonal == DiagonalSwipe::None))
        return SwipeDirection::None;
    if (across > along || (across == along && diagonal == DiagonalSwipe::Horizontal))
        return way.x > 0 ? SwipeDirection::Right : SwipeDirection::Left;
    return way.y > 0 ? SwipeDirection::Up : SwipeDirection::Down;
}

// One unit in this direction, with y up.
inline Vec2 StepOfSwipe(SwipeDirection direction) {
    using enum SwipeDirection;
    return Vec2((direction == Right) - (direction == Left), (direction == Up) - (direction == Down));
}

} // namespace Quarrow::Common
