#pragma once
#include "Games/Base/Prelude.h"

#include <algorithm>
#include <numeric>
#include <set>

namespace Games {

// For SetUp: whether each of the designer's numbers is from 0 to count - 1.
inline bool AreIndexes(const std::vector<int>& numbers, size_t count) {
    return std::ranges::all_of(numbers, [count](int number) { return number >= 0 && static_cast<size_t>(number) < count; });
}

// The same, and none of them twice.
inline bool AreDifferentIndexes(const std::vector<int>& numbers, size_t count) {
    return AreIndexes(numbers, count) && std::set(numbers.begin(), numbers.end()).size() == numbers.size();
}

// The same, and all of them.
inline bool IsPermutation(const std::vector<int>& numbers, size_t count) {
    return numbers.size() == count && AreDifferentIndexes(numbers, count);
}

// An entry of a list that may be shorter than it should be. If it has no such number, the result is null or an empty value:
// SetShown(EntryOf(lamps, 2), true)
template <class T> T EntryOf(const std::vector<T>& list, int64_t number) {
    return number >= 0 && number < std::ssize(list) ? list[number] : T();
}

// So many numbers from the first one on, each once and in random order.
inline std::vector<int> ShuffledNumbers(size_t count, int first = 0) {
    std::vector<int> numbers(count);
    std::iota(numbers.begin(), numbers.end(), first);
    Random::Shuffle(numbers);
    return numbers;
}

} // namespace Games
