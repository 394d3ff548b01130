#pragma once
#include "Games/Base/Puzzle.h"

#include <span>

namespace Games {

// The value on each of the named places goes on to the next of them, and the last one's to the first.
template <class T> void CarryRound(std::vector<T>& values, std::span<const int> places) {
    for (int place : places | std::views::drop(1))
        std::swap(values[places.front()], values[place]);
}

// The same for places that are components and keep what is on them: CarryRound(ring, &Slot::stone)
template <std::ranges::forward_range Places, class Place, class T> void CarryRound(Places&& places, T Place::* occupant) {
    for (const Ref<Place>& place : places | std::views::drop(1))
        std::swap((*places.front()).*occupant, (*place).*occupant);
}

// For SetUp: whether these are two or more places, each named once.
inline bool IsRound(std::span<const int> places, size_t count) {
    return places.size() > 1 && AreDifferentIndexes({places.begin(), places.end()}, count);
}

} // namespace Games
