#pragma once
#include "Engine/Engine.h"

#include <functional>
#include <string>

// Defines a value that ./bench measures and prints. Write it beside the code that it measures. It runs in a world of its own:
//
//     BENCH("tweens_10000", "ms/frame") {
//         ...
//         return MillisecondsOf([&] { world.Step(1 / 60.0); });
//     }
#define BENCH(name, unit)                                                                                                   \
    static double ENGINE_JOIN(Bench, __LINE__)(::Engine::World & world);                                                    \
    [[maybe_unused]] static const bool ENGINE_JOIN(sBench, __LINE__) = AddBench(name, unit, &ENGINE_JOIN(Bench, __LINE__)); \
    static double ENGINE_JOIN(Bench, __LINE__)([[maybe_unused]] ::Engine::World & world)

bool AddBench(std::string name, std::string unit, double (*measure)(Engine::World& world));

// The median time of many runs.
double MillisecondsOf(const std::function<void()>& work);
