/*
 * Checks the packed numbers by plain calls, and the swipe, link and slide components in small
 * scenes driven by simulated input and time. The scenes wire events to a slider or a toggle, so
 * the results can be read from component values.
 */
#include "Chapter/Utilities/BitwiseUtility.h"
#include "Chapter/Utilities/TextIntersectingLink.h"
#include "Harness/EngineTest.h"

using namespace Quarrow;

namespace {

using UtilitiesTest = EngineTest;

TEST_F(UtilitiesTest, ASlotOfAPackedNumberLeavesTheOtherBitsAlone) {
    // Slot 1 begins at bit 8, so 5 becomes 5 * 256 = 1280.
    EXPECT_EQ(BitwiseUtility::Set(0, 5, 1), 1280);
    // Index 4 wraps round to slot 0. Only its low five bits are replaced: 0x7fff becomes 0x7fe0,
    // then 0x7fe2.
    EXPECT_EQ(BitwiseUtility::Set(0x7fff, 2, 4), 0x7fe2);
    // The top slot makes the int negative. Get's shift then brings in sign bits, which its mask of
    // 31 removes.
    EXPECT_EQ(BitwiseUtility::Get(BitwiseUtility::Set(-1, 9, 3), 3), 9);
}

TEST_F(UtilitiesTest, OnlyQuickLongStrokesFromTheTargetAreSwipes) {
    Scene(R"json({ "name": "Pad", "BoxCollider": [2, 2],
        "SwipeManager": { "isSwipeAnobject": true, "targetCol": ".", "OnSwipeLeft": "Pad/Way -> SetValue(1)",
            "OnSwipeRight": "Pad/Way -> SetValue(2)", "OnSwipeUp": "Pad/Way -> SetValue(3)", "OnSwipeDown": "Pad/Way -> SetValue(4)" },
        "children": [{ "name": "Way", "Slider": { "_Highest": 4 } }] })json");
    struct Case {
        Vec2 way;
        double seconds;
        float told;
        Vec2 from{960, 540};
        bool isCutShort = false;
        bool handRests = false; // at the edge, since before the stroke
    };
    // The first four cases give each direction, the diagonal one counting as up. Then come a
    // stroke that is too slow, one of exactly 50 pixels, which isn't longer than the threshold,
    // one that begins off the pad, one that is cut short, and one beside a resting hand, which
    // still counts.
    for (const Case& c : {Case{{-60, 10}, 0.2, 1}, Case{{60, 0}, 0.2, 2}, Case{{60, 60}, 0.2, 3}, Case{{0, -60}, 0.2, 4},
                          Case{{60, 0}, 0.4, 0}, Case{{50, 0}, 0.2, 0}, Case{{60, 0}, 0.2, 0, {100, 100}},
                          Case{{60, 0}, 0.1, 0, {960, 540}, true}, Case{{60, 0}, 0.2, 2, {960, 540}, false, true}}) {
        // Back to 0, which no event sets, so a value left by the previous case can't pass for a
        // swipe.
        At<Slider>("Pad/Way")->SetValue(0);
        if (c.handRests)
            Pointer::Current().Feed(TouchPhase::Began, {3, 400}, 7);
        play.Frame();
        Pointer::Current().Feed(TouchPhase::Began, c.from);
        play.Wait(c.seconds);
        Pointer::Current().Feed(TouchPhase::Moved, c.from + c.way);
        play.Frame();
        if (c.isCutShort)
            Pointer::Current().EndPress();
        Pointer::Current().Feed(TouchPhase::Ended, c.from + c.way);
        play.Wait(0.1);
        // Lifts the resting finger, so that it isn't still down in the next case.
        Pointer::Current().Feed(TouchPhase::Ended, {3, 400}, 7);
        EXPECT_EQ(At<Slider>("Pad/Way")->_Value, c.told) << c.way.x << ", " << c.way.y << " in " << c.seconds;
    }
}

TEST_F(UtilitiesTest, OnlyTheNamedLinkIsReported) {
    Scene(R"({ "name": "UI", "Canvas": {}, "children": [{ "name": "Text", "UIRect": [900, 100],
        "Label": { "_Text": "<link=a>MMMM</link><link=b>MMMM</link>", "_FontSize": 60 },
        "TextIntersectingLink": { "m_LinkText": ".", "m_LinkID": "b" } }] })");
    int taps = 0;
    TextIntersectingLink::OnLinkClicked().Listen(At<Label>("UI/Text"), [&] { taps++; });
    // The count isn't reset between taps, so the expected numbers are running totals and the place
    // that hits link b comes last.
    for (const auto& [place, expected] : {std::pair("860,540px", 0), {"1380,540px", 0}, {"1060,540px", 1}}) {
        play.Tap(place);
        EXPECT_EQ(taps, expected) << place;
    }
}

TEST_F(UtilitiesTest, ASlideTakesItsTimeEachWay) {
    Scene(R"json({ "name": "UI", "Canvas": {}, "children": [{ "name": "Sheet", "UIRect": [100, 120], "Tween": 1,
        "AutoRotator": { "speed": 30, "direction": -1 }, "Toggle": { "_Changed": "-> Execute" } }] })json");
    // Out, the goal is 2 * 0 - 1080 - 120 = -1200; back, it is the pivot's 0.5. Both ways are
    // linear and take a second, so half a second in the sheet is near -600, give or take a frame's
    // movement.
    for (const auto& [out, end] : {std::pair(true, -1200.0f), {false, 0.5f}}) {
        At<Toggle>("UI/Sheet")->SetOn(out);
        play.Wait(0.5);
        EXPECT_NEAR(At<UIRect>("UI/Sheet")->AnchoredPosition().y, -600, 25);
        play.Wait(1);
        EXPECT_EQ(At<UIRect>("UI/Sheet")->AnchoredPosition().y, end);
    }
    // Two rounds of 1.5 seconds at -30 degrees a second make -90, which reads as 270.
    EXPECT_NEAR(play.Find("UI/Sheet")->LocalAngle(), 270, 2);
}

} // namespace
