/*
 * Checks the movers, angles, curves and segment crossing with values worked out by hand. Where a
 * result has to be exact, as at a goal, it is compared with EXPECT_EQ, without a tolerance.
 */
#include "Engine/Base/Math.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(MathTest, StepsNeverPassTheGoalAndLandExactlyOnIt) {
    EXPECT_EQ(MoveTowards(5, 1, 1.5f), 3.5f);
    EXPECT_EQ(MoveTowards(5, 0.1f, 9), 0.1f);
    // The way is (6, 8), which is 10 long, so a step of 5 ends halfway.
    EXPECT_LT(Distance(MoveTowards({1, 1}, {7, 9}, 5), {4, 5}), 1e-5f);
    EXPECT_EQ(MoveTowards({1, 1}, {1, 1}, 0), Vec2(1, 1));
    EXPECT_EQ(Approach({0, 8}, {4, 0}, 0.25f), Vec2(1, 6));
    EXPECT_EQ(Approach(5, 0.1f, 2), 0.1f);
    EXPECT_EQ(Approach(5, 1, -1), 5);
}

TEST(MathTest, AnglesTakeTheShortestWay) {
    EXPECT_EQ(MoveAngleTowards(350, 20, 5), 355);
    EXPECT_EQ(MoveAngleTowards(10, 300, 30), 340);
    EXPECT_EQ(MoveAngleTowards(350, 20.1f, 90), 20.1f);
    // The turn is 80 degrees through 0. Half of it leads from 340 to 380, which is 20.
    EXPECT_EQ(ApproachAngle(340, 60, 0.5f), 20);
}

TEST(MathTest, Curves) {
    for (auto [t, value] : {std::pair{-1.f, 0.f}, {0.25f, 0.15625f}, {0.5f, 0.5f}, {3.f, 1.f}})
        EXPECT_EQ(SmoothStep(t), value);
    // The inner points are (0, -2) and (4, -6), and a quarter of the way between them is (1, -3).
    EXPECT_EQ(Bezier({0, 0}, {0, -8}, {16, 0}, 0.25f), Vec2(1, -3));
}

TEST(MathTest, SegmentsCrossOnlyInTheirInsides) {
    struct Case {
        const char* name;
        Vec2 c, d;
        bool cross;
    };
    // The line is y = 3x, whose points floats can't hold exactly, so rounding could put a touching
    // end on either side.
    const Vec2 a{0.1f, 0.3f}, b{0.7f, 2.1f};
    const Case cases[] = {{"across", {0, 1}, {1, 1}, true},
                          {"too short", {0, 1}, {0.3f, 1}, false},
                          {"past its end", {0, 3}, {2, 3}, false},
                          {"a shared end", b, {2, 0}, false},
                          {"an end on it, from the left", {0, 1}, {0.3f, 0.9f}, false},
                          {"an end on it, from the right", {1, 1}, {0.3f, 0.9f}, false},
                          {"along it", {0.2f, 0.6f}, {0.9f, 2.7f}, false},
                          {"a point", {0.3f, 0.9f}, {0.3f, 0.9f}, false}};
    for (const auto& [name, c, d, cross] : cases) {
        EXPECT_EQ(SegmentsCross(a, b, c, d), cross) << name;
        // Swapping the segments and reversing one must not change the answer.
        EXPECT_EQ(SegmentsCross(d, c, a, b), cross) << name;
    }
}
