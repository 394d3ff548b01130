#pragma once
#include <cstddef>
#include <cstdint>
#include <random>
#include <vector>

namespace Engine {

// The games' one source of chance. A test seeds it and gets the same game again.
namespace Random {
void Seed(uint64_t seed);
std::mt19937_64& Source();
int Int(int from, int to); // from <= result < to; from when the range is empty
float Float(float from = 0, float to = 1);
bool Chance(float probability);

template <class T> void Shuffle(std::vector<T>& items) {
    for (size_t i = items.size(); i > 1; i--)
        std::swap(items[i - 1], items[Int(0, static_cast<int>(i))]);
}
template <class T> const T& Pick(const std::vector<T>& items) { return items.at(Int(0, static_cast<int>(items.size()))); }

// For what is only seen or heard, from a source of its own: one more spark changes no game.
float ForLooks(float from = 0, float to = 1);
} // namespace Random

} // namespace Engine
