#pragma once
#include <cstddef>
#include <cstdint>
#include <random>
#include <vector>

namespace Engine {

// The random numbers of the games. After the same seed they are the same, so that a test can repeat a game.
namespace Random {
void Seed(uint64_t seed);
std::mt19937_64& Source();
int Int(int from, int to); // from <= result < to. If the range is empty, from
float Float(float from = 0, float to = 1);
bool Chance(float probability);

template <class T> void Shuffle(std::vector<T>& items) {
    for (size_t i = items.size(); i > 1; i--)
        std::swap(items[i - 1], items[Int(0, static_cast<int>(i))]);
}
template <class T> const T& Pick(const std::vector<T>& items) { return items.at(Int(0, static_cast<int>(items.size()))); }

// For what is only seen or heard. These numbers have a source of their own, so that an additional spark doesn't change a game.
float ForLooks(float from = 0, float to = 1);
} // namespace Random

} // namespace Engine
