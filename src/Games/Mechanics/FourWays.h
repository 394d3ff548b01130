#pragma once
#include "Chapter/Utilities/Swipe.h"
#include "Games/Base/Prelude.h"

namespace Games {

// The neighbours of a place in the four directions, by reference or by number.
template <class T> class FourWays {
public:
    explicit FourWays(const T& none = {}) { mNext.fill(none); }

    T& operator[](SwipeDirection way) { return mNext[static_cast<size_t>(way)]; }
    const T& operator[](SwipeDirection way) const { return mNext[static_cast<size_t>(way)]; }

private:
    std::array<T, 5> mNext; // the first is for no direction
};

// The direction in which a finger pulls a piece: the first open one in which the finger is at least "reach" ahead of the piece.
SwipeDirection WayOfPull(Vec2 ahead, float reach, std::predicate<SwipeDirection> auto isOpen) {
    using enum SwipeDirection;
    for (auto [way, distance] : {std::pair(Left, -ahead.x), {Right, ahead.x}, {Down, -ahead.y}, {Up, ahead.y}})
        if (distance >= reach && isOpen(way))
            return way;
    return None;
}

} // namespace Games
