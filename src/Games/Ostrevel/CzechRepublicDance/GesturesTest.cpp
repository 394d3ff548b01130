/*
 * Plays scripted touches on a board with both gesture components and checks what they report. The
 * listeners share one string, which takes a digit for a tap's count in its row and d or u for the
 * start or end of a hold, so an expectation checks the order too.
 */
#include "Gestures.h"

#include "App/Base/GameMessageKeys.h"
#include "Harness/EngineTest.h"

namespace GesturesTests {

class Floor : public Puzzle {
public:
    Floor() : Puzzle({.pausesUnder = cAnyCover}) {}
};
COMPONENT(Floor)

class GesturesTest : public EngineTest {
protected:
    GesturesTest() {
        Scene(R"({ "name": "Board", "Group": {}, "GesturesTests.Floor": {},
            "GestureMultiTouch": { "TapThreshold": 0.3 }, "GestureFingerHeld": { "MinimumAge": 0.5 } })");
        Ref<Floor> floor = world.FindComponent<Floor>();
        floor->Show();
        Post(key_MiniGame_Started, std::string());
        floor->Get<GestureMultiTouch>()->OnMultiTap.Listen(floor, [this](int count, int) { heard += std::to_string(count); });
        floor->Get<GestureFingerHeld>()->onFingerHeldDown.Listen(floor, [this](int) { heard += "d"; });
        floor->Get<GestureFingerHeld>()->onFingerHeldUp.Listen(floor, [this](int) { heard += "u"; });
    }

    std::string heard;
};

TEST_F(GesturesTest, QuickTapsCountInARowAndALongPressIsHeld) {
    // Two quick taps count 1 and 2; the wait of 0.4 outlasts the 0.3 threshold, so the next tap
    // starts at 1 again.
    play.RunText("tap 0,0 \n tap 3,1 \n wait 0.4 \n tap 0,0 \n wait 0.4");
    EXPECT_EQ(heard, "121");
    play.RunText("press 0,0 \n wait 0.4 \n release \n wait 0.1");
    EXPECT_EQ(heard, "121"); // too long for a tap, and too short to be held
    play.RunText("press 0,0 \n wait 0.3 \n move 4,0 \n wait 0.3 \n release \n wait 0.1");
    EXPECT_EQ(heard, "121du");

    heard.clear();
    Pointer::Current().Feed(TouchPhase::Began, {3, 400}, 7);
    Pointer::Current().Feed(TouchPhase::Moved, {20, 400}, 7);
    play.RunText("wait 0.6 \n tap 0,0 \n tap 0,0 \n wait 0.4");
    EXPECT_EQ(heard, "du12") << "a hand that has slid a little, and rests at the edge, leaves the taps to the other finger";
}

TEST_F(GesturesTest, ATapThatEndsInALongFrameCounts) {
    play.Press("0,0");
    Pointer::Current().Feed(TouchPhase::Ended, Pointer::Current().Screen());
    // This frame alone outlasts the 0.3 threshold, so its length must not be held against the tap.
    play.Frame(0.4);
    EXPECT_EQ(heard, "1");
}

TEST_F(GesturesTest, NothingIsToldInAPause) {
    play.RunText("press 0,0 \n wait 0.6");
    Post(key_ShowHideUIScreen, true, 1);
    play.RunText("release \n tap 0,0 \n press 0,0 \n wait 0.6");
    EXPECT_EQ(heard, "d");
    // The second press ends while the cover is still up, so the u that follows belongs to the
    // first hold.
    play.RunText("release");
    Post(key_ShowHideUIScreen, false, 1);
    play.Wait(0.1);
    EXPECT_EQ(heard, "du");
}

} // namespace GesturesTests
