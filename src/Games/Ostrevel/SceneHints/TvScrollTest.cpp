/*
 * Follows a row of three screens through its pauses and steps, and checks that hiding and showing
 * it starts it over.
 */
#include "Harness/EngineTest.h"

using namespace Engine;

struct TvScrollTest : EngineTest {
    // In the order of the children, not from left to right.
    std::vector<int> Places() {
        std::vector<int> places;
        for (const Ref<Object>& screen : Play::Find("Television")->Children())
            places.push_back(RoundToInt(screen->LocalPosition().x));
        return places;
    }
};

TEST_F(TvScrollTest, TheScreensGoRoundAndBeginAnewWhenTheyAreShownAgain) {
    Scene(R"({ "name": "Television", "com.Quarrow.Chapter8.TvScroll": { "m_Screens": ["./Screen{0..2}"], "m_ScrollValue": 10 },
               "children": [{ "repeat": 3, "name": "Screen{i}", "at": [7, 0] }] })");
    EXPECT_EQ(Places(), std::vector({0, 10, 20}));
    play.Wait(0.9);
    // The first second is a pause.
    EXPECT_EQ(Places(), std::vector({0, 10, 20}));
    play.Wait(1.2);
    // After 2.1 seconds, one step is done: Screen0 has gone from 0 to the end, at 20.
    EXPECT_EQ(Places(), std::vector({20, 0, 10}));
    play.Wait(2);
    EXPECT_EQ(Places(), std::vector({10, 20, 0}));
    play.Wait(1.3); // this is in the middle of a step
    Ref<Object> television = Play::Find("Television");
    television->SetActive(false);
    television->SetActive(true);
    EXPECT_EQ(Places(), std::vector({0, 10, 20}));
    play.Wait(2.1);
    EXPECT_EQ(Places(), std::vector({20, 0, 10}));
}
