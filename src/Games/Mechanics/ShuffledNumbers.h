#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// So many numbers from the first one on, each once and in random order.
inline std::vector<int> ShuffledNumbers(size_t count, int first = 0) {
    std::vector<int> numbers(count);
    std::iota(numbers.begin(), numbers.end(), first);
    Random::Shuffle(numbers);
    return numbers;
}

} // namespace Games
