#include "Engine/Base/Random.h"

namespace Engine::Random {

std::mt19937_64& Source() {
    static std::mt19937_64 source{std::random_device{}()};
    return source;
}

void Seed(uint64_t seed) { Source().seed(seed); }

// Computed here, since the standard distributions differ from library to library.
int Int(int from, int to) {
    if (to <= from)
        return from;
    return from + static_cast<int>(Source()() % static_cast<uint64_t>(int64_t{to} - from));
}

float Float(float from, float to) { return from + (to - from) * static_cast<float>(Source()() >> 40) / float(1 << 24); }

bool Chance(float probability) { return Float() < probability; }

} // namespace Engine::Random
