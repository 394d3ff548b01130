#include "Engine/Core/Time/Tween.h"

#include <cmath>
#include <numbers>

namespace Engine {

static constexpr float cPi = std::numbers::pi_v<float>;

static float InBounce(float t) {
    // The jumps, beginning at the end: half of the highest one, then smaller ones. Each has the place of its middle and its
    // height.
    static constexpr float cJumps[][3] = {{1 / 2.75f, 0, 0},
                                          {2 / 2.75f, 1.5f / 2.75f, 0.75f},
                                          {2.5f / 2.75f, 2.25f / 2.75f, 0.9375f},
                                          {1, 2.625f / 2.75f, 0.984375f}};
    for (auto [end, middle, height] : cJumps)
        if (1 - t <= end)
            return 1 - height - 7.5625f * (1 - t - middle) * (1 - t - middle);
    return 0;
}

// The accelerating form of each curve, in the order of Ease.
static constexpr float (*cIn[])(float) = {
    [](float t) { return 1 - std::cos(t * cPi / 2); },
    [](float t) { return t * t; },
    [](float t) { return t * t * t; },
    [](float t) { return t * t * t * t; },
    [](float t) { return t * t * t * t * t; },
    [](float t) { return std::exp2(10 * (t - 1)); },
    [](float t) { return 1 - std::sqrt(1 - t * t); },
    [](float t) { return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * cPi / 0.3f); },
    [](float t) { return t * t * (2.70158f * t - 1.70158f); }, // first goes back by a tenth
    InBounce,
};

float Eased(Ease ease, float t) {
    if (t <= 0 || t >= 1)
        return t <= 0 ? 0 : 1;
    if (ease == Ease::Linear)
        return t;
    int which = static_cast<int>(ease) - 1;
    auto in = cIn[which / 3];
    switch (which % 3) {
    case 0: return in(t);
    case 1: return 1 - in(1 - t);
    default: return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
    }
}

} // namespace Engine
