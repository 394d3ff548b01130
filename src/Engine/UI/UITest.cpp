/*
 * Tests the UI components from outside: a test loads a small scene written as JSON, plays frames
 * with simulated taps, drags and keys, and compares places, sizes and values with numbers worked
 * out by hand. Unless a test changes the screen, it has 1920 x 1080 pixels, as many as the canvas
 * has by default, so both measures agree and the middle is at 960, 540. Places are counted from
 * the lower left corner. The picture tests at the end draw a few pixels instead and compare them
 * as a string with one letter for each.
 */
#include "Engine/Device/Device.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/LineRenderer.h"
#include "Engine/Drawing/PictureTest.h"
#include "Engine/Drawing/Screen.h"
#include "Engine/Text/Label.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Control.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/InputField.h"
#include "Engine/UI/LayoutGroup.h"
#include "Engine/UI/SafeArea.h"
#include "Engine/UI/ScrollView.h"

#include <fmt/format.h>

using namespace Engine;

namespace {

// Overrides three hooks without calling the base class. A button has to show its look and let go
// of the pointer without relying on them.
class OwnButton : public Button {
    void Created() override {}
    void LateFrame() override {}
    void Disabled() override {}
};
COMPONENT(OwnButton)

class UITest : public EngineTest {
protected:
    // Puts the children below a canvas called "HUD". They are the inside of a JSON array, so
    // several objects are separated by commas. The frame gives the canvas the chance to fit the
    // screen before anything is measured.
    void Canvas(const std::string& children) {
        Scene(R"({"objects": [{"name": "HUD", "Canvas": {}, "children": [)" + children + "]}]}");
        play.Frame();
    }
    // Gives the place of the object's pivot in pixels of the screen, which isn't the middle of the
    // rectangle if the pivot is elsewhere.
    Vec2 ScreenPlace(const std::string& path) { return Camera::UI()->WorldToScreen(play.Find(path)->Position()); }
};

// A tenth of a pixel is allowed for rounding. "what" tells which of several checks has failed.
void ExpectNear(Vec2 found, Vec2 expected, const std::string& what) {
    EXPECT_NEAR(found.x, expected.x, 0.1) << what;
    EXPECT_NEAR(found.y, expected.y, 0.1) << what;
}

TEST_F(UITest, RectanglesKeepToTheirAnchorsOnEveryScreen) {
    Canvas(R"(
        {"name": "Close", "at": [-50, -40], "UIRect": {"_Size": [60, 60], "_Anchors": "TopRight"}},
        {"name": "Bar", "at": [0, 20], "UIRect": {"_Size": [-200, 40], "_Anchors": "StretchBottom"},
         "children": [{"name": "Half", "UIRect": {"_Size": [0, 0], "_Anchors": [[0.5, 0], [1, 1]]}}]})");
    struct Case {
        Vec2 screen, close, bar;
        float barWidth; // in design pixels
    };
    // The smaller of the two ratios to 1920 x 1080 sets the scale, and the canvas gets larger in
    // the other direction. At 960 x 720 the scale is 0.5 and the canvas 1920 x 1440, so "Close" is
    // at (1920 - 50) / 2 = 935 and (1440 - 40) / 2 = 700. The bar keeps its width of 1920 - 200 =
    // 1720.
    for (const Case& c : {
             Case{{1920, 1080}, {1870, 1040}, {960, 20}, 1720},
             Case{{2400, 1080}, {2350, 1040}, {1200, 20}, 2200}, // wider: more to the sides
             Case{{960, 720}, {935, 700}, {480, 10}, 1720},      // narrower: more above and below
         }) {
        Screen::Current().SetSize(c.screen);
        play.Frame();
        std::string what = fmt::format("{} x {}", c.screen.x, c.screen.y);
        ExpectNear(ScreenPlace("HUD/Close"), c.close, what);
        ExpectNear(ScreenPlace("HUD/Bar"), c.bar, what);
        ExpectNear(At<UIRect>("HUD/Bar")->Size(), {c.barWidth, 40}, what);
        // Its anchors span half of the bar's width and all of its height, and its own _Size adds
        // nothing. This also shows that a change of the screen reaches rectangles two levels down.
        ExpectNear(At<UIRect>("HUD/Bar/Half")->Size(), {c.barWidth / 2, 40}, what);
    }
}

// If an object was moved by code, it stays moved when its parent changes its size. A copy has the same place as the original.
TEST_F(UITest, AMovedRectangleKeepsItsDistance) {
    Canvas(R"({"name": "A", "at": [10, 0], "UIRect": {"_Anchors": "Right"}})");
    At<UIRect>("HUD/A")->SetAnchoredPosition({-30, 5});
    // The copy has to take over mAnchorPoint along with the position. If it began at zero, the
    // anchor's 960 would be added to the position a second time.
    Ref<Object> copy = play.Find("HUD/A")->Copy();
    Screen::Current().SetSize({2400, 1080});
    play.Frame();
    // The right edge is now at 2400, so both are at 2400 - 30 = 2370 and 540 + 5 = 545.
    for (const Ref<Object>& object : {play.Find("HUD/A"), copy})
        ExpectNear(Camera::UI()->WorldToScreen(object->Position()), {2370, 545}, "");
}

TEST_F(UITest, ADeadButtonStillBlocksTheOneBehind) {
    Canvas(R"(
        {"name": "Back", "UIRect": [100, 100], "Image": {}, "Button": {}},
        {"name": "Front", "UIRect": [100, 100], "Image": {}, "Button": {}})");
    std::string clicks;
    for (const char* name : {"Back", "Front"})
        At<Button>(std::string("HUD/") + name)->_Clicked.Listen(At<Button>("HUD/Back"), [&clicks, name] { clicks += name; });
    play.RunStep("tap HUD/Front");
    EXPECT_EQ(clicks, "Front");
    // The button no longer reacts, but its rectangle is still hit, so the tap doesn't get through
    // to "Back".
    At<Button>("HUD/Front")->SetInteractable(false);
    play.RunStep("tap HUD/Front");
    EXPECT_EQ(clicks, "Front");
    // An inactive object is no longer in the way.
    play.Find("HUD/Front")->SetActive(false);
    play.RunStep("tap HUD/Back");
    EXPECT_EQ(clicks, "FrontBack");

    // A button that is about to grow from nothing takes no taps.
    play.Find("HUD/Front")->SetScale(0);
    play.Find("HUD/Front")->SetActive(true);
    // The tap is beside the middle. At scale 0 every point would seem to lie inside "Front", so
    // its rectangle has to refuse the hit by itself.
    play.RunStep("tap HUD/Back@20,20");
    EXPECT_EQ(clicks, "FrontBackBack");
}

// Without a canvas, neither the sprite nor the label makes a rectangle touchable. Both rectangles
// are 100 units wide and would cover the two points, so the difference between 0.9 and 1.1 can
// only come from the circle with its radius of 1.
TEST_F(UITest, APieceOfTheSceneIsHitByItsColliderAndNotByItsRectangle) {
    Scene(R"({"objects": [{"name": "Piece", "UIRect": {}, "SpriteRenderer": {}, "CircleCollider": {"_Radius": 1}, "children": [
        {"name": "Number", "UIRect": {}, "Label": {"_Text": "7"}}]}]})");
    play.Frame();
    auto under = [](Vec2 place) { return Pointer::Current().Under(Camera::Main()->WorldToScreen(place)); };
    EXPECT_TRUE(under({0.9f, 0}));
    EXPECT_FALSE(under({1.1f, 0}));
}

// All four rectangles have the same place and size, and the three effects come after the button.
// If one of them counted as a picture of the UI, it would be found instead.
TEST_F(UITest, SparksAndLinesOverAButtonTakeNoTaps) {
    Canvas(R"(
        {"name": "Button", "UIRect": {}, "Image": {}, "Button": {}},
        {"name": "Sparks", "UIRect": {}, "Particles": {}},
        {"name": "Line", "UIRect": {}, "LineRenderer": {}},
        {"name": "Trail", "UIRect": {}, "TrailRenderer": {}})");
    EXPECT_EQ(Pointer::Current().Under(ScreenPlace("HUD/Button")), play.Find("HUD/Button"));
}

TEST_F(UITest, ATrailOnTheScreenIsMeasuredInPixels) {
    Canvas(R"({"name": "Comet", "TrailRenderer": {"_Width": 20}})");
    play.Frame();
    // The height of the bounds is the width of the trail: 20 pixels are 0.2 units, at 100 pixels
    // to the unit.
    EXPECT_NEAR(At<TrailRenderer>("HUD/Comet")->WorldBounds().Size().y, 0.2, 1e-4);
}

TEST_F(UITest, OfAGroupOneToggleIsOn) {
    // "A" and "C" are both on in the data, which a group doesn't allow. "C" needs no rectangle, as
    // it is never tapped.
    Canvas(R"(
        {"name": "Group", "ToggleGroup": {}},
        {"name": "A", "at": [-200, 0], "UIRect": [100, 100], "Image": {}, "Toggle": {"_IsOn": true, "_Group": "HUD/Group"}},
        {"name": "B", "at": [200, 0], "UIRect": [100, 100], "Image": {}, "Toggle": {"_Group": "HUD/Group", "_Mark": "./Mark"},
         "children": [{"name": "Mark"}]},
        {"name": "C", "Toggle": {"_IsOn": true, "_Group": "HUD/Group"}})");
    EXPECT_FALSE(At<Toggle>("HUD/C")->_IsOn) << "the first one stays on";
    // The mark follows the toggle from the start, although the data doesn't switch it off.
    EXPECT_FALSE(play.Find("HUD/B/Mark")->IsActive());
    play.RunStep("tap HUD/B");
    EXPECT_FALSE(At<Toggle>("HUD/A")->_IsOn);
    EXPECT_TRUE(play.Find("HUD/B/Mark")->IsActive());
    play.RunStep("tap HUD/B");
    EXPECT_TRUE(At<Toggle>("HUD/B")->_IsOn) << "the last one can't be switched off";
}

TEST_F(UITest, ASliderFollowsThePointer) {
    Canvas(R"({"name": "Slider", "UIRect": [400, 40], "Image": {},
               "Slider": {"_Lowest": 10, "_Highest": 20, "_WholeNumbers": true, "_Fill": "./Fill", "_Handle": "./Handle"},
               "children": [{"name": "Fill", "UIRect": {"_Size": [0, 0], "_Anchors": "Stretch"}}, {"name": "Handle", "UIRect": [20, 20]}]})");
    // The slider reaches from 760 to 1160. At 1040 the pointer is 280 of 400 pixels along, which
    // is 0.7 of the way from 10 to 20, hence 17. The fill gets the same 280 pixels.
    play.RunStep("drag 800,540px to 1040,540px");
    EXPECT_EQ(At<Slider>("HUD/Slider")->_Value, 17);
    ExpectNear(ScreenPlace("HUD/Slider/Handle"), {1040, 540}, "the handle");
    ExpectNear(At<UIRect>("HUD/Slider/Fill")->Size(), {280, 40}, "the fill");
    // The pointer leaves the slider far behind, and the value stops at the highest one.
    play.RunStep("drag 1040,540px to 1900,540px");
    EXPECT_EQ(At<Slider>("HUD/Slider")->_Value, 20);
    // A tap without a drag sets the value too: 160 of 400 pixels are 0.4 of the range, hence 14.
    play.RunStep("tap 920,540px");
    EXPECT_EQ(At<Slider>("HUD/Slider")->_Value, 14);
}

TEST_F(UITest, ASliderInAListFollowsThePointerWhetherTheListScrollsOrNot) {
    // Items 100 high fit into the view's 300, and 900 don't. In the first case the view asks for a
    // swipe before it takes a drag (see NeedsSwipe), and neither case may keep the slider from
    // getting its own.
    for (const std::string height : {"100", "900"}) {
        Canvas(R"({"name": "List", "UIRect": [600, 300], "ScrollView": "./Items", "children": [
            {"name": "Items", "UIRect": {"_Size": [600, )" +
               height + R"(], "_Anchors": "Top", "_Pivot": [0.5, 1]}, "children": [
                {"name": "Slider", "UIRect": {"_Size": [400, 40], "_Anchors": "Top"}, "Image": {}, "Slider": {}}]}]})");
        Vec2 middle = ScreenPlace("Slider");
        // 100 pixels to the right of the middle of a slider 400 wide is three quarters of the way.
        play.RunStep(fmt::format("drag Slider to {},{}px", middle.x + 100, middle.y));
        EXPECT_NEAR(At<Slider>("Slider")->_Value, 0.75f, 0.01f) << height;
    }
}

// The view reaches from 390 to 690. Three items of 180 and two gaps of 20 make the content 580
// high, so 280 remain to scroll. The first item has its middle at 690 - 90 = 600.
TEST_F(UITest, AListScrollsUnderItsButtonsAndStopsAtItsEnds) {
    Canvas(
        R"({"name": "List", "UIRect": [300, 300], "Image": {}, "ClipArea": {}, "ScrollView": {"_Content": "./Items"}, "children": [
        {"name": "Items", "UIRect": {"_Size": [300, 100], "_Anchors": "Top", "_Pivot": [0.5, 1]},
         "LayoutGroup": {"_Way": "Column", "_FitsContent": true, "_Spacing": [0, 20]}, "children": [
            {"name": "1", "UIRect": [300, 180], "Image": {}, "Button": {}},
            {"name": "2", "UIRect": [300, 180], "Image": {}, "Button": {}},
            {"name": "3", "UIRect": [300, 180], "Image": {}, "Button": {}}]}]})");
    int clicks = 0;
    for (const Ref<Object>& item : play.Find("HUD/List/Items")->Children())
        item->Get<Button>()->_Clicked.Listen(item->Get<Button>(), [&] { clicks++; });
    EXPECT_EQ(At<UIRect>("HUD/List/Items")->Size(), Vec2(300, 580));
    ExpectNear(ScreenPlace("HUD/List/Items/1"), {960, 600}, "the first item");

    // The finger rests before it lets go, so no speed is left to carry the content on. It moved
    // 100 pixels but the content only 76: the way it covered before the drag began isn't made up
    // for.
    play.RunText("press HUD/List/Items/1\n move 960,700px\n wait 0.5\n release\n wait 1");
    EXPECT_EQ(clicks, 0) << "a drag over a button scrolls";
    ExpectNear(ScreenPlace("HUD/List/Items/1"), {960, 676}, "the first item, scrolled without a jump at the beginning");
    // At the lower end the content's edge is at 390, so the last item has its middle at 390 + 90 =
    // 480 and its top at 570. The gap above it ends at 590.
    At<ScrollView>("HUD/List")->SetPosition({0, 1});
    ExpectNear(ScreenPlace("HUD/List/Items/3"), {960, 480}, "the last item");
    EXPECT_NEAR(At<ScrollView>("HUD/List")->Position().y, 1, 1e-4);
    play.RunStep("tap 960,580px"); // the gap above the last item
    EXPECT_EQ(clicks, 0);
    play.RunStep("tap HUD/List/Items/3");
    EXPECT_EQ(clicks, 1);

    play.RunStep("swipe HUD/List/Items/3 down 1");
    // This has to drop the speed that the swipe has left, or the content would move away from the
    // middle during the next second.
    At<ScrollView>("HUD/List")->SetPosition({0, 0.5f});
    play.Wait(1);
    EXPECT_NEAR(At<ScrollView>("HUD/List")->Position().y, 0.5f, 1e-4) << "it scrolls on after a swipe";

    // One item of 180 is left in a view of 300. The short wait gives the content time to shrink
    // before the next drag.
    play.Find("HUD/List/Items/2")->SetActive(false);
    play.Find("HUD/List/Items/3")->SetActive(false);
    play.RunText("wait 0.1\n drag HUD/List/Items/1 by 0.4,0");
    EXPECT_EQ(clicks, 2) << "with nothing to scroll, it is a tap whose finger has slid";
    play.RunStep("drag HUD/List/Items/1 by 0,0.8");
    EXPECT_EQ(clicks, 2) << "but a swipe isn't one";
}

TEST_F(UITest, AListMakesRoomAtOnceForARowThatGrows) {
    Canvas(R"({"name": "Rows", "UIRect": {}, "LayoutGroup": {"_Way": "Column", "_FitsContent": true}, "children": [
        {"name": "Row", "UIRect": {}, "LayoutGroup": {"_FitsContent": true}, "children": [
            {"name": "Offer", "active": false, "UIRect": [300, 200]}]}]})");
    // No frame is played before the check. The new size has to travel from "Offer" by way of "Row"
    // to "Rows" within this call, which works because a rectangle tells its parent when it is
    // enabled and when its size is set.
    play.Find("Offer")->SetActive(true);
    EXPECT_EQ(At<UIRect>("Rows")->Size(), Vec2(300, 200));
}

TEST_F(UITest, AListMayLeaveRoomForAHeading) {
    // The view reaches from 390 to 690. The window is half as large as its numbers say, 100 x 200
    // pixels around 490, so it ends at 590 and leaves 100 pixels for the heading. The items are
    // 500 pixels high on the screen.
    Canvas(R"({"name": "List", "UIRect": [100, 300], "ScrollView": "./Window/Items", "children": [
        {"name": "Window", "at": [0, -50], "scale": 0.5, "UIRect": [200, 400], "ClipArea": {}, "children": [
            {"name": "Items", "UIRect": {"_Size": [200, 1000], "_Anchors": "Top", "_Pivot": [0.5, 1]}}]}]})");
    ExpectNear(ScreenPlace("HUD/List/Window/Items"), {960, 590}, "the list's top");
    // The end is measured against the window and not the view, and with the window's scale: 390 +
    // 500 = 890.
    At<ScrollView>("HUD/List")->SetPosition({0, 1});
    ExpectNear(ScreenPlace("HUD/List/Window/Items"), {960, 890}, "its top when its end is seen");
}

TEST_F(UITest, TypingGoesToTheFieldThatWasTapped) {
    Canvas(R"(
        {"name": "Name", "at": [0, 100], "UIRect": [400, 60], "Image": {}, "InputField": {"_Limit": 5, "_Label": "./Text"},
         "children": [{"name": "Text", "UIRect": [400, 60], "Label": {}}]},
        {"name": "Code", "at": [0, -100], "UIRect": [400, 60], "Image": {}, "InputField": {"_Label": "./Text"},
         "children": [{"name": "Text", "UIRect": [400, 60], "Label": {}}]})");
    // No field has been tapped yet, so the first word goes nowhere.
    play.RunText("type lost\n tap HUD/Name\n type Zoë<\n");
    // The cursor goes before the "<", and Backspace removes the "ë". With "éa" the text is
    // "Zoéa<", which fills the limit of 5, so nothing of "more" is taken. The limit counts
    // characters: in bytes, the "a" would have been refused already.
    Keyboard::Current().Press(Key::Left);
    Keyboard::Current().Press(Key::Backspace);
    play.RunText("type éa\n type more\n");
    // The cursor ends up behind the "é", and Delete removes the "a". That makes room for the "i".
    for (Key key : {Key::Home, Key::Right, Key::Right, Key::Right, Key::Delete})
        Keyboard::Current().Press(key);
    play.RunText("type i\n tap HUD/Code\n type <b>\n");
    EXPECT_EQ(At<InputField>("HUD/Name")->_Text, "Zoéi<");
    EXPECT_EQ(At<InputField>("HUD/Code")->_Text, "<b>");
    Keyboard::Current().Press(Key::Enter);
    play.Frame();
    // The label has to show the typed "<b>" as three characters instead of reading it as a tag.
    // Enter has also ended the typing.
    EXPECT_EQ(At<Label>("HUD/Code/Text")->Layout().characterCount, 3);
    EXPECT_FALSE(At<InputField>("HUD/Code")->HasKeyboard());
}

TEST_F(UITest, TweensReachPlacesSizesSlidersAndLists) {
    Canvas(R"(
        {"name": "Panel", "UIRect": {"_Size": [100, 50], "_Anchors": "Right"}},
        {"name": "Slider", "Slider": {}, "UIRect": [200, 20]},
        {"name": "List", "UIRect": [100, 100], "ScrollView": "./Items", "children": [{"name": "Items", "UIRect": [100, 300]}]})");
    Ref<UIRect> panel = At<UIRect>("HUD/Panel");
    // The panel plays all four tweens, also those whose target is another object. They take half a
    // second, so after 0.6 they have to be exactly at their ends.
    panel->Play(AnchoredMoveTo(panel, {-80, 30}, 0.5f));
    panel->Play(SizeTo(panel, {300, 70}, 0.5f));
    panel->Play(SlideTo(At<Slider>("HUD/Slider"), 0.75f, 0.5f));
    panel->Play(ScrollTo(At<ScrollView>("HUD/List"), {0, 0.5f}, 0.5f));
    play.Wait(0.6);
    // Measured from the middle of the right edge: 1920 - 80 = 1840 and 540 + 30 = 570.
    ExpectNear(ScreenPlace("HUD/Panel"), {1840, 570}, "the place");
    ExpectNear(panel->Size(), {300, 70}, "the size");
    EXPECT_EQ(At<Slider>("HUD/Slider")->_Value, 0.75f);
    EXPECT_NEAR(At<ScrollView>("HUD/List")->Position().y, 0.5f, 0.01f);
}

// A phone whose notch covers the left edge, or the right one when it is turned round, and whose lower edge is the system's.
class NotchedPhone : public Device {
    Vec2 ScreenSize() const override { return size; }
    // The area doesn't depend on "size". So a test can change one without the other, like a phone
    // that reports them one after the other.
    Box SafeArea() const override { return isTurned ? Box{{0, 54}, {1824, 1080}} : Box{{96, 54}, {1920, 1080}}; }

public:
    Vec2 size{1920, 1080};
    bool isTurned = false;
};

TEST_F(UITest, TheSafeAreaKeepsClearOfTheNotch) {
    // Creating the phone is enough to make it the device in use. It comes before the scene, so
    // that the safe area finds it in the first frame.
    NotchedPhone phone;
    Canvas(R"({"name": "Safe", "UIRect": {"_Size": [0, 0]}, "SafeArea": {}},
              {"name": "Wide", "UIRect": {"_Size": [0, 0]}, "SafeArea": {"ConformX": false}})");
    // The area is 1920 - 96 = 1824 wide and 1080 - 54 = 1026 high, and its middle is at 1008, 567.
    ExpectNear(At<UIRect>("HUD/Safe")->Size(), {1824, 1026}, "both ways");
    ExpectNear(ScreenPlace("HUD/Safe"), {1008, 567}, "its middle");
    ExpectNear(At<UIRect>("HUD/Wide")->Size(), {1920, 1026}, "only vertically");
    // An area set by hand holds through the next frame, because the phone still reports what it
    // did before.
    At<SafeArea>("HUD/Safe")->ApplySafeArea({{0, 0}, {960, 1080}});
    play.Frame();
    ExpectNear(At<UIRect>("HUD/Safe")->Size(), {960, 1080}, "another area, until the phone is turned");
    phone.isTurned = true;
    play.Frame();
    ExpectNear(ScreenPlace("HUD/Safe"), {912, 567}, "its middle on the turned phone");
    // The area itself stays the same here. It counts as a share of the phone's width, so 1824 of
    // 3840 pixels become 0.475 of the canvas, which is 912.
    phone.size.x = 3840;
    play.Frame();
    ExpectNear(At<UIRect>("HUD/Safe")->Size(), {912, 1026}, "the phone tells its size after the area");
}

TEST_F(UITest, ARectangleTakesItsPlaceBelowANewParentAtOnce) {
    Canvas(R"({"name": "A", "at": [-300, 0], "UIRect": [200, 200], "children": [
        {"name": "Bar", "at": [5, -10], "UIRect": {"_Size": [-20, 30], "_Anchors": "StretchTop", "_Pivot": [0.5, 1]}}]},
        {"name": "B", "at": [300, 0], "UIRect": [400, 600]})");
    Ref<UIRect> bar = At<UIRect>("HUD/A/Bar");
    // The bar keeps its 5, -10 from the anchors. The upper edge of "B" has its middle at 1260,
    // 840, which gives 1265, 830.
    bar->Owner()->SetParent(play.Find("HUD/B"), Keep::LocalPlacement);
    ExpectNear(ScreenPlace("HUD/B/Bar"), {1265, 830}, "by its anchors");
    bar->Owner()->SetParent(play.Find("HUD/A"), Keep::WorldPlacement);
    // The upper edge of "A" has its middle at 660, 640, so the same place on the screen is now
    // 605, 190 away from the anchors.
    ExpectNear(bar->AnchoredPosition(), {605, 190}, "from the new anchors");
    // Placing it once more must change nothing. It would jump if the anchor of "B" were still the
    // noted one.
    bar->Place();
    ExpectNear(ScreenPlace("HUD/A/Bar"), {1265, 830}, "where it was");
}

// The camera comes after the canvas in the scene, away from the origin and with a size of its own.
// The corner of the inner canvas still has to meet the corner of the screen, which shows that both
// canvases fit themselves to that camera.
TEST_F(UITest, ACanvasFollowsACameraThatComesLater) {
    Scene(R"({"objects": [{"name": "HUD", "Canvas": {}, "children": [{"name": "Box", "Canvas": {}, "children": [
                              {"name": "Corner", "UIRect": {"_Anchors": "TopRight"}}]}]},
                          {"at": [50, 7], "Camera": {"_IsUICamera": true, "_Size": 2}}]})");
    play.Frame();
    ExpectNear(ScreenPlace("HUD/Box/Corner"), {1920, 1080}, "corner");
}

TEST_F(UITest, ACanvasFitsTheScreenWhateverAClipDoesToIt) {
    // The clip animates the canvas's own object, writing a place and a scale that don't fit the
    // screen. The canvas has to have the last word in each frame, or the corner would be off.
    Scene(R"({"name": "HUD", "Canvas": {}, "children": [{"name": "Corner", "UIRect": {"_Anchors": "TopRight"}}],
        "Animator": {"_States": {"name": "In", "clip": {"tracks": {".": {"at": [[0, [0, 5]]], "scale": [[0, 1]]}}}}}})");
    play.Frame();
    ExpectNear(ScreenPlace("HUD/Corner"), {1920, 1080}, "corner");
}

TEST_F(UITest, ADerivedButtonShowsItsLookWhateverHooksItOverrides) {
    Canvas(R"({"name": "Go", "UIRect": {}, "Image": {}, "children": [{"name": "Text", "Label": {"_Color": "#ff0000"}}]})");
    // The button is added after the first frame, so it also has to set itself up in a running
    // scene.
    Ref<Button> button = play.Find("HUD/Go")->Add<OwnButton>();
    button->_MorePictures = {At<Label>("HUD/Go/Text")};
    play.Press("HUD/Go");
    play.Frame();
    EXPECT_EQ(At<Image>("HUD/Go")->Tint(), button->_PressedColor);
    // The tint is kept apart from the label's own color, so the red from the data plays no part
    // here.
    EXPECT_EQ(At<Label>("HUD/Go/Text")->Tint(), button->_PressedColor);
    // The pointer is still down. Switching the button off has to end the press, even though
    // OwnButton does nothing in Disabled.
    button->SetEnabled(false);
    EXPECT_FALSE(button->IsPressed());
}

TEST_F(UITest, AButtonThatItsClickSwitchesOffLeavesAPictureBesideItAsItWas) {
    Canvas(R"({"name": "Face", "UIRect": {}, "Image": {}}, {"name": "Go", "UIRect": {}, "Button": {"_Picture": "../Face"}})");
    Ref<Button> button = At<Button>("HUD/Go");
    // The click comes with the release and switches the button off at once. No later frame of the
    // button can restore the color of "Face", which stays active, so that has to happen while the
    // button is being disabled.
    button->_Clicked.Listen(button, [&] { button->Owner()->SetActive(false); });
    play.Press("HUD/Go");
    play.Frame();
    EXPECT_EQ(At<Image>("HUD/Face")->Tint(), button->_PressedColor);
    play.Release();
    play.Frame();
    EXPECT_EQ(At<Image>("HUD/Face")->Tint(), Color());
}

TEST_F(UITest, AButtonChangesItsLookGraduallyOnlyWhileItIsSeen) {
    Canvas(R"({"name": "Bar", "UIRect": {}, "CanvasGroup": {}, "children": [
                  {"name": "Go", "UIRect": {}, "Image": {}, "Button": {"_Interactable": false}}]})");
    Ref<Button> button = At<Button>("HUD/Bar/Go");
    // The waits add up: the checks after 0.1 and 0.4 seconds look at one and the same change, half
    // a second long in all.
    auto tintAfter = [&](double seconds) {
        play.Wait(seconds);
        return At<Image>("HUD/Bar/Go")->Tint();
    };
    EXPECT_EQ(tintAfter(0), button->_DisabledColor) << "from its first frame on";
    button->SetInteractable(true);
    EXPECT_EQ(tintAfter(0.5), Color());
    button->SetInteractable(false);
    // The change starts so slowly that a button which is blocked for a moment doesn't flicker.
    EXPECT_GT(tintAfter(0.1).a, 0.95f) << "as during a short move";
    EXPECT_EQ(tintAfter(0.4), button->_DisabledColor);

    // One frame while invisible is enough. After that the button takes its new look at once,
    // because nobody has seen the old one.
    At<CanvasGroup>("HUD/Bar")->_Alpha = 0;
    play.Frame();
    At<CanvasGroup>("HUD/Bar")->_Alpha = 1;
    button->SetInteractable(true);
    EXPECT_EQ(tintAfter(0.01), Color()) << "when it reappears";
}

using UIPictureTest = PictureTest;

TEST_F(UIPictureTest, ADisabledButtonIsTintedWhateverColorAClipGivesItsPicture) {
    Size(2, 1);
    // "repeat" makes one button for each color and puts the color in place of {value}. The clip
    // reaches it after 0.1 seconds, well before the picture is taken. The tint multiplies: yellow
    // leaves white as yellow, and turns cyan into green.
    Scene(R"({"name": "HUD", "Canvas": {"_DesignSize": [2, 1]}, "children": {"repeat": ["#ffffff", "#00ffff"], "row": 1,
        "UIRect": [1, 1], "Image": {}, "Button": {"_Interactable": false, "_DisabledColor": "#ffff00"},
        "Animator": {"_States": {"name": "Glow", "clip": {"tracks": {".": {"Image._Color": [[0, "#000000"], [0.1, "{value}"]]}}}}}}})");
    play.Wait(0.2);
    EXPECT_EQ(Picture(), "yg");
}

// "Raised" covers the left two pixels and wins over the blue of "High", as its order 2 is above 1.
// The white one has no order of its own and stays in "High", above the blue and the green at the
// third pixel. The blue is therefore not seen at all.
TEST_F(UIPictureTest, AnInnerCanvasKeepsItsRectangleAndHasItsOwnOrder) {
    Size(4, 1);
    EXPECT_EQ(Picture(R"(
        {"name": "Low", "Canvas": {"_DesignSize": [4, 1]}, "children": [
            {"name": "Raised", "at": [-1, 0], "UIRect": [2, 1], "Canvas": {"_Order": 2}, "Image": {"_Color": "#ff0000"}},
            {"at": [1, 0], "UIRect": [2, 1], "Image": {"_Color": "#00ff00"}}]},
        {"name": "High", "Canvas": {"_DesignSize": [4, 1], "_Order": 1}, "children": [
            {"UIRect": [2, 1], "Image": {"_Color": "#0000ff"}},
            {"name": "In its place", "at": [0.5, 0], "UIRect": [1, 1], "Canvas": {}, "Image": {"_Color": "#ffffff"}}]})"),
              "rrwg");
    // The blue rectangle also covers this point, so the pointer has to go by the same order as the
    // picture.
    EXPECT_EQ(Pointer::Current().Under({1.5f, 0.5f}), play.Find("Low/Raised"));
}

TEST_F(UIPictureTest, OnAScreenWithALayerOrABoardAnInnerCanvasIsRaisedByItsOrderAlone) {
    // Red and green share the right pixel. Green comes later among the children and would cover
    // red, but red has the order 1. The canvas around them is on a sorting layer in the first
    // case, and part of the scene in a sorting group in the second.
    Size(2, 1);
    const std::string screen = R"("Canvas": {"_DesignSize": [2, 1], "_SortingLayer": "uilayer"})",
                      board = R"("Canvas": {"_Place": "Scene"}, "UIRect": [2, 1], "SortingGroup": {"_SortingLayer": "minigame"})";
    for (const std::string& outer : {screen, board}) {
        EXPECT_EQ(Picture("{" + outer + R"(, "Image": {"_Color": "#0000ff"}, "children": [
                {"name": "Raised", "at": [0.5, 0], "UIRect": [1, 1], "Canvas": {"_Order": 1}, "Image": {"_Color": "#ff0000"}},
                {"at": [0.5, 0], "UIRect": [1, 1], "Image": {"_Color": "#00ff00"}}]})"),
                  "br");
        EXPECT_EQ(Pointer::Current().Under({1.5f, 0.5f})->Name(), "Raised");
    }
}

TEST_F(UIPictureTest, AnOrderInACanvasOfTheSceneAppliesToTheWholeScene) {
    Size(2, 1);
    // Both outer canvases fill the picture. Green, with order 1, covers the blue one, and the red
    // one inside the blue canvas has order 2 and covers green. So it is compared with the other
    // canvas directly and isn't tied to the canvas around it.
    EXPECT_EQ(Picture(R"(
        {"UIRect": [2, 1], "Canvas": {"_Place": "Scene"}, "Image": {"_Color": "#0000ff"}, "children": [
            {"at": [0.5, 0], "UIRect": [1, 1], "Canvas": {"_Order": 2}, "Image": {"_Color": "#ff0000"}}]},
        {"UIRect": [2, 1], "Canvas": {"_Place": "Scene", "_Order": 1}, "Image": {"_Color": "#00ff00"}})"),
              "gr");
}

TEST_F(UIPictureTest, AListAlsoHidesTheCanvasesOutsideItsWindow) {
    Size(4, 1);
    // The window covers the two pixels in the middle. Red is 4 wide and on a canvas of its own,
    // but is still cut off there. Blue isn't below the window, so it is seen at the right edge.
    EXPECT_EQ(Picture(R"(
        {"Canvas": {"_DesignSize": [4, 1]}, "children": [
            {"UIRect": [2, 1], "ClipArea": {}, "children": [
                {"UIRect": [4, 1], "Canvas": {"_Order": 1}, "Image": {"_Color": "#ff0000"}}]},
            {"at": [1.5, 0], "UIRect": [1, 1], "Canvas": {"_Order": 2}, "Image": {"_Color": "#0000ff"}}]})"),
              ".rrb");
    // But a part of the scene doesn't hide the screen.
    EXPECT_EQ(Picture(R"(
        {"UIRect": [2, 1], "ClipArea": {}, "children": [
            {"name": "Screen", "Canvas": {"_DesignSize": [4, 1]}, "Image": {"_Color": "#ff0000"}}]})"),
              "rrrr");
    // The pointer agrees with the picture: this point is left of the window, and yet the screen is
    // hit.
    EXPECT_TRUE(Pointer::Current().Under({0.5f, 0.5f}));
}

TEST_F(UIPictureTest, ACanvasMayAlsoHaveAGroupThatFadesIt) {
    Size(1, 1);
    for (const std::string place : {"Screen", "Scene"})
        for (const auto& [alpha, seen] : {std::pair("1", "r"), {"0", "b"}}) {
            // The text stops inside the value of "_Place". Each canvas completes it in its own
            // way, the red one with an order and the blue one with nothing more.
            const std::string start = R"("Canvas": {"_DesignSize": [1, 1], "_Place": ")" + place;
            const std::string canvas = start + R"(", "_Order": 1})";
            const std::string group = std::string(R"("CanvasGroup": {"_Alpha": )") + alpha + "}";
            // The two components are given in both orders, since it must not matter which of them
            // is created first. Red lies above blue because of its order, so blue is seen only if
            // the group hides red.
            for (const std::string& both : {group + "," + canvas, canvas + "," + group})
                EXPECT_EQ(Picture("{" + both + R"(, "children": [{"UIRect": [1, 1], "Image": {"_Color": "#ff0000"}}]},
                    {)" + start + R"("}, "children": [{"UIRect": [1, 1], "Image": {"_Color": "#0000ff"}}]})"),
                          seen)
                    << both;
        }
}

TEST_F(UIPictureTest, NothingIsSeenOrHitOutsideAViewport) {
    Size(8, 1);
    // The viewport covers pixels 2 to 5, and the canvas fits into these four. "Wide" would reach
    // far beyond on both sides. "End" has its middle on the right edge of the canvas, so only its
    // left half is seen, at pixel 5.
    EXPECT_EQ(Picture(R"(
        {"Camera": {"_IsUICamera": true, "_ViewportCorner": [0.25, 0], "_ViewportSize": [0.5, 1]}},
        {"name": "HUD", "Canvas": {"_DesignSize": [4, 1]}, "children": [
            {"name": "Wide", "UIRect": [20, 1], "ClipArea": {}, "Image": {"_Color": "#ff0000"}},
            {"name": "End", "UIRect": {"_Size": [2, 1], "_Anchors": "Right"}, "Image": {"_Color": "#00ff00"}}]})"),
              "..rrrg..");
    EXPECT_EQ(Pointer::Current().Under({5.5f, 0.5f}), play.Find("HUD/End"));
    // This point lies within the rectangle of "End", but outside the viewport.
    EXPECT_FALSE(Pointer::Current().Under({6.5f, 0.5f}));
}

} // namespace
