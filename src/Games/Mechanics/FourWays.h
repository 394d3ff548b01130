#pragma once
#include "Chapter/Utilities/Swipe.h"
#include "Games/Base/Prelude.h"

namespace Games {

// What lies next to a place in each direction: its neighbours, by reference or by number.
template <class T> class FourWays {
public:
    explicit FourWays(const T& none = {}) { mNext.fill(none); }

    T& operator[](SwipeDirection way) { return mNext[static_cast<size_t>(way)]; }
    const T& operator[](SwipeDirection way) const { return mNext[static_cast<size_t>(way)]; }

private:
    std::array<T, 5> mNext; // the first is for no direction
};

// Where a finger pulls a piece to: the first way that is open and on which the finger is that far ahead.
SwipeDirection WayOfPull(Vec2 ahead, float reach, std::predicate<SwipeDirection> auto isOpen) {
    using enum SwipeDirection;
    for (auto [way, distance] : {std::pair(Left, -ahead.x), {Right, ahead.x}, {Down, -ahead.y}, {Up, ahead.y}})
        if (distance >= reach && isOpen(way))
            return way;
    return None;
}

} // namespace Games
