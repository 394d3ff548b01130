#pragma once
#include "Games/Base/Puzzle.h"

#include <span>

namespace Games {

// The value on each of the named places goes on to the next of them, and the last one's to the first.
template <class T> void CarryRound(std::vector<T>& values, std::span<const int> places) {
    for (int place : places | std::views::drop(1))
        std::swap(values[places.front()], values[place]);
}

// For SetUp: whether these are two or more places, each named once.
inline bool IsRound(std::span<const int> places, size_t count) {
    return places.size() > 1 && AreIndexes({places.begin(), places.end()}, count) &&
           std::set(places.begin(), places.end()).size() == places.size();
}

} // namespace Games
