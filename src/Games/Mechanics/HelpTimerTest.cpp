/*
 * Feeds the timer one second at a time and lists which help comes in which second.
 */
#include "Games/Mechanics/HelpTimer.h"

#include <gtest/gtest.h>

namespace {

using Games::HelpTimer;
using enum HelpTimer::Help;
using Helps = std::vector<std::pair<int, HelpTimer::Help>>; // with the second in which each comes

Helps Count(HelpTimer& timer, int seconds) {
    Helps helps;
    for (int second = 1; second <= seconds; second++)
        if (auto help = timer.Count(1))
            helps.emplace_back(second, *help);
    return helps;
}

TEST(HelpTimerTest, StoreAndHintComeOnceAndTheSkipWheneverTheTimeIsUp) {
    HelpTimer timer({{Store, 18}, {Hint, 11}});
    timer.SetRunning(true);
    // After 2 s, exactly 18 are left, which isn't yet below 18, so the store comes in second 3.
    // The skip stops the timer, and the other 40 s bring nothing.
    EXPECT_EQ(Count(timer, 60), (Helps{{3, Store}, {10, Hint}, {20, Skip}}));
    timer.SetRunning(true);
    EXPECT_EQ(Count(timer, 60), (Helps{{20, Skip}}));
}

TEST(HelpTimerTest, ItGoesOnWhereItStoodWithoutWhatThePlayerHasFound) {
    HelpTimer timer({{Hint, 11}});
    timer.SetRunning(true);
    Count(timer, 5);
    timer.SetRunning(false);
    timer.Forgo(Hint);
    EXPECT_EQ(Count(timer, 60), Helps{});
    timer.SetRunning(true);
    // 5 of the 20 s passed before the stop and none during it.
    EXPECT_EQ(Count(timer, 60), (Helps{{15, Skip}}));
}

} // namespace
