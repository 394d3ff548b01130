/*
 * Draws numbers from two separate generators, one for the game and one for looks, which start at
 * random until Seed sets both.
 */
#include "Engine/Base/Random.h"

namespace Engine::Random {

std::mt19937_64& Source() {
    static std::mt19937_64 source{std::random_device{}()};
    return source;
}

static std::mt19937_64& LooksSource() {
    static std::mt19937_64 source{std::random_device{}()};
    return source;
}

void Seed(uint64_t seed) {
    Source().seed(seed);
    // The inverted seed keeps the two sequences from being the same.
    LooksSource().seed(~seed);
}

// Computed here, because the distributions of the standard library give other numbers on other platforms.
int Int(int from, int to) {
    if (to <= from)
        return from;
    return from + static_cast<int>(Source()() % static_cast<uint64_t>(int64_t{to} - from));
}

// The upper 24 bits fit a float exactly, so the result stays below 1. Chance(1) therefore always
// succeeds, and Chance(0) never does.
static float Fraction(std::mt19937_64& source) { return static_cast<float>(source() >> 40) / float(1 << 24); }

float Float(float from, float to) { return from + (to - from) * Fraction(Source()); }
float ForLooks(float from, float to) { return from + (to - from) * Fraction(LooksSource()); }

bool Chance(float probability) { return Float() < probability; }

} // namespace Engine::Random
