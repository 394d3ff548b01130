/*
 * Checks that a wheel turns about as far at a low frame rate as at a high one, by leading the
 * finger along the same arc in 60 frames and then in 10.
 */
#include "TareeBoatEngine.h"

#include "Harness/EngineTest.h"

namespace Quarrow::Puzzles::TareeboatenginePuzzle {

using TareeBoatEngineTest = EngineTest;

TEST_F(TareeBoatEngineTest, AWheelKeepsUpWithTheFingerOnASlowPhone) {
    std::vector<float> turns;
    for (int frames : {60, 10}) {
        play.RunText("puzzle Taree-Boatenginepuzzle\npress Pulley0@0,1");
        const Ref<Object> pulley = play.Find("Pulley0"), wheel = pulley->Child("Wheel");
        float turned = 0;
        for (int frame = 1; frame <= frames; frame++) {
            const float before = wheel->LocalAngle();
            // The finger moves about 5.7 degrees a frame in the first run and 34 in the second.
            const Vec2 finger = pulley->ToWorld(Vec2{0, 1}.Turned(340.0f * frame / frames));
            Pointer::Current().Feed(TouchPhase::Moved, Camera::Main()->WorldToScreen(finger));
            play.Frame(1.0 / frames);
            turned += ShortestTurn(before, wheel->LocalAngle());
        }
        turns.push_back(turned);
        play.Release();
    }
    // Without this floor, two wheels that hardly move could pass the comparison below. If the
    // first run turns 200 degrees, the second needs more than 150.
    EXPECT_GT(turns[0], 150);
    EXPECT_GT(turns[1], 0.75f * turns[0]);
}

} // namespace Quarrow::Puzzles::TareeboatenginePuzzle
