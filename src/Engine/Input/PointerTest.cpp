/*
 * Tests how presses, drags, hovering, extra fingers and input blocks turn into events on the
 * objects of a scene, and which observer gets the back key. Small components pass what they
 * receive to Hear, which adds it to one text, sHeard, that a test compares with the expected
 * sequence. A test can also put an action into sThen, which then runs inside the handler, so that
 * input is cut or objects vanish between two events. Input comes from plays such as "tap Piece" or
 * straight from Pointer::Feed, and is handled as frames run. Both variables outlive a test, so the
 * fixture clears them.
 */
#include "Engine/Input/Pointer.h"

#include "Engine/Colliders/Overlap.h"
#include "Engine/Input/BackKey.h"
#include "Harness/EngineTest.h"

using namespace Engine;

namespace {

// Object names and events in the order in which they came, such as "Piece down, Piece up!". The
// mark at the end means that the event was forced.
std::string sHeard;
// The keys are spelled like the lines in sHeard, so a forced event needs its mark here too.
std::map<std::string, std::function<void(PointerEvent&)>> sThen; // what a test does when an event comes for the first time

// Repeated events are noted only once.
void Hear(const Component* self, const std::string& what, PointerEvent& event) {
    std::string line = self->Owner()->Name() + " " + what + (event.forced ? "!" : "");
    // Only the end of the text is compared, so that the number of frames in a drag doesn't matter.
    // Drag, drag, up gives "Piece drag, Piece up", but a drag after "Slot meets" is noted again.
    if (!sHeard.ends_with(line))
        sHeard += (sHeard.empty() ? "" : ", ") + line;
    // The entry leaves the map before its action runs. So the action runs once, even if it causes
    // the same event again, and it may put itself back under the same key.
    if (auto then = sThen.extract(line))
        then.mapped()(event);
}

class Taps : public Component, public PointerDownHandler, public PointerUpHandler, public PointerClickHandler {
    void OnPointerDown(PointerEvent& event) override { Hear(this, "down", event); }
    void OnPointerUp(PointerEvent& event) override { Hear(this, "up", event); }
    void OnPointerClick(PointerEvent& event) override { Hear(this, "click", event); }
};
class Drags : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
    void OnBeginDrag(PointerEvent& event) override { Hear(this, "begin", event); }
    void OnDrag(PointerEvent& event) override {
        // This moves the object that was hit, not the one with Drags: if List takes the drag, its
        // Button moves. A dragged Piece therefore stays under the pointer and can still get a
        // click at the release. It has to come before Hear, where an action may destroy the
        // object.
        event.hit->SetPosition(event.world);
        Hear(this, "drag", event);
    }
    void OnEndDrag(PointerEvent& event) override { Hear(this, "end", event); }
};
class Hovers : public Component, public PointerEnterHandler, public PointerExitHandler {
    void OnPointerEnter(PointerEvent& event) override { Hear(this, "enter", event); }
    void OnPointerExit(PointerEvent& event) override { Hear(this, "exit", event); }
};
// Overlaps carry no pointer event, so Hear gets an empty one. As that isn't forced, the lines have
// no mark.
class Meets : public Component, public OverlapHandler {
    void OnOverlapEnter(const Overlap&) override {
        PointerEvent none;
        Hear(this, "meets", none);
    }
    void OnOverlapStay(const Overlap&) override {
        PointerEvent none;
        Hear(this, "stays", none);
    }
};
// Hears nothing itself. An object gets it beside Taps to count as a thing for two thumbs.
class Fast : public Component, public TwoThumbs {};
COMPONENT(Taps)
COMPONENT(Drags)
COMPONENT(Hovers)
COMPONENT(Meets)
COMPONENT(Fast)

class PointerTest : public EngineTest {
protected:
    PointerTest() {
        sHeard.clear();
        sThen.clear();
    }
    // Sets up a fresh scene with one object for each way in which events are shared out. Piece
    // takes taps and drags itself, in List the parent takes the drag and the child the tap, and in
    // Card it is the other way round. Lamp and Bell touch at x = -0.5. Popup has no handlers, but
    // its higher order puts it in front of Covered.
    void Room() {
        Scene(R"({"objects": [
            {"name": "Piece", "at": [-3, 0], "Taps": {}, "Drags": {}, "BoxCollider": {"_Size": [1, 1]}},
            {"name": "Fixed", "at": [0, -3], "Taps": {}, "BoxCollider": {"_Size": [1, 1]}},
            {"name": "List", "Drags": {}, "children": [
                {"name": "Button", "at": [3, 0], "Taps": {}, "BoxCollider": {"_Size": [1, 1]}}]},
            {"name": "Card", "Taps": {}, "children": [
                {"name": "Lens", "at": [-6, 2], "Drags": {}, "BoxCollider": {"_Size": [1, 1]}}]},
            {"name": "Lamp", "at": [-1, 3], "Hovers": {}, "BoxCollider": {"_Size": [1, 1]}},
            {"name": "Bell", "at": [0, 3], "Hovers": {}, "BoxCollider": {"_Size": [1, 1]}},
            {"name": "Slot", "at": [5, 3], "Meets": {}, "BoxCollider": {"_Size": [1, 1], "_IsTrigger": true}},
            {"name": "Covered", "at": [6, -3], "Taps": {}, "BoxCollider": {"_Size": [1, 1]}},
            {"name": "Popup", "at": [6, -3], "BoxCollider": {"_Size": [3, 3], "_Order": 1}},
            {"name": "Hint", "at": [-6, -3], "LiveInput": {}, "children": [
                {"name": "Close", "Taps": {}, "BoxCollider": {"_Size": [1, 1], "_Order": 2}}]}
        ]})");
    }
    Pointer& pointer = Pointer::Current();
};

// Some cases depend on small distances. Button reaches from 2.5 to 3.5, so a press at 3.45 that
// slides to 3.6 ends outside it, yet it has moved so little that it still clicks. A real drag by
// List ends the Button's press first, so "Button up" comes before "List drag". Where one object
// takes both, up waits for the release.
TEST_F(PointerTest, EachKindOfEventComesInOrderToWhoHandlesIt) {
    for (const auto& [steps, heard] : std::map<std::string, std::string>{
             {"tap Piece", "Piece down, Piece up, Piece click"},
             {"drag Piece to -2.8,0", "Piece down, Piece up, Piece click"}, // a finger slides a little while it taps
             {"drag List/Button@0.45,0 to 3.6,0", "Button down, Button up, Button click"}, // also over the edge
             {"drag Piece via 0,2 to 1,1", "Piece down, Piece begin, Piece drag, Piece up, Piece click, Piece end"},
             {"drag Fixed to 2,-3", "Fixed down, Fixed up"},
             {"drag List/Button to 3,2", "Button down, List begin, Button up, List drag, List end"},
             {"drag Card/Lens to -7,2", "Card down, Lens begin, Lens drag, Card up, Lens end"},
             {"tap Covered@0,0", ""},
             {"drag Fixed via -1,3 via 0,3 to 0,1", "Fixed down, Lamp enter, Lamp exit, Bell enter, Bell exit, Fixed up"},
         }) {
        Room();
        // Cleared after the scene is set up, so that only the steps below are compared.
        sHeard.clear();
        play.RunText(steps);
        EXPECT_EQ(sHeard, heard) << steps;
    }
}

TEST_F(PointerTest, AKeyKeepsThePressWhenItHidesItsPicture) {
    Scene(R"({"name": "Key", "Taps": {}, "children": [{"name": "Released", "BoxCollider": {"_Size": [1, 1]}}]})");
    // The hit object is the child with the collider, while Key has the handler. So the press goes
    // on and its up isn't forced, but there is no click, since nothing is left under the pointer.
    sThen["Key down"] = [](PointerEvent& event) { event.hit->SetActive(false); };
    play.Tap("Key/Released");
    EXPECT_EQ(sHeard, "Key down, Key up");
}

TEST_F(PointerTest, AQuickDropIsJudgedWhereItLands) {
    Room();
    play.Press("Piece");
    sHeard.clear();
    // No move is fed before the release. This one touch has to begin the drag, carry Piece to Slot
    // and report the overlap, all before "Piece up", so that a handler of the drop already knows
    // what the piece lies on.
    pointer.Feed(TouchPhase::Ended, Play::Place("Slot").OnScreen(false));
    play.Frame(0.001); // without a fixed step
    EXPECT_EQ(sHeard, "Piece begin, Piece drag, Slot meets, Slot stays, Piece up, Slot stays, Piece end");
}

// A handler interrupts or cancels a drag, or deactivates or destroys objects. Checks which events still come.
TEST_F(PointerTest, APressIsEndedOnceWhateverHappensDuringIt) {
    auto cutInput = [&](PointerEvent&) { pointer.SetSceneInput(false); };
    auto block = [&](PointerEvent& event) { pointer.Block(event.hit->Get<Taps>()); };
    auto endPress = [&](PointerEvent&) { pointer.EndPress(); };
    auto loseFocus = [&](PointerEvent&) { world.SetFocus(false); };
    auto cancelDrag = [](PointerEvent& event) { event.cancelDrag = true; };
    auto colliderOff = [](PointerEvent& event) { event.hit->Get<Collider>()->SetEnabled(false); };
    auto deactivate = [](PointerEvent& event) { event.hit->SetActive(false); };
    auto destroy = [](PointerEvent& event) { event.hit->Destroy(); };
    // The closing is put off until the events of the frame are through. During a drag it comes
    // before the next frame's drag, and during up it comes after click and end.
    auto close = [&](PointerEvent& event) {
        Ref<Component> piece = event.hit->Get<Taps>();
        pointer.AfterEvents(piece, [piece] {
            PointerEvent none;
            Hear(piece, "closes", none);
        });
    };
    // When the action strikes, what it does, and what is heard in the whole drag. An interruption
    // during up comes too late to force the events of the same release, so click and end follow
    // unmarked. But if List has taken the drag, "Button up" belongs to its beginning, and the end
    // is forced. A cancelled drag gets no end event, and a destroyed object hears nothing more.
    struct Case {
        std::string moment;
        std::function<void(PointerEvent&)> action;
        std::string heard;
    };
    for (const auto& [moment, action, heard] : std::vector<Case>{
             {"Piece down", cutInput, "Piece down, Piece up!"},
             {"Piece begin", endPress, "Piece down, Piece begin, Piece up!, Piece end!"},
             {"Piece drag", cutInput, "Piece down, Piece begin, Piece drag, Piece up!, Piece end!"},
             {"Piece drag", block, "Piece down, Piece begin, Piece drag, Piece up!, Piece end!"},
             {"Piece up", cutInput, "Piece down, Piece begin, Piece drag, Piece up, Piece click, Piece end"},
             {"Button up", cutInput, "Button down, List begin, Button up, List end!"}, // as a list takes the drag
             {"Piece drag", loseFocus, "Piece down, Piece begin, Piece drag, Piece up!, Piece end!"},
             {"Piece down", deactivate, "Piece down, Piece up!"},
             {"Piece up", deactivate, "Piece down, Piece begin, Piece drag, Piece up, Piece end!"},
             {"Piece drag", cancelDrag, "Piece down, Piece begin, Piece drag, Piece up"},
             {"Piece drag", colliderOff, "Piece down, Piece begin, Piece drag, Piece up, Piece end"},
             {"Piece drag", deactivate, "Piece down, Piece begin, Piece drag, Piece up!, Piece end!"},
             {"Piece drag", destroy, "Piece down, Piece begin, Piece drag"},
             {"Piece drag", close,
              "Piece down, Piece begin, Piece drag, Piece closes, Piece drag, Piece up, Piece click, Piece end"},
             {"Piece up", close, "Piece down, Piece begin, Piece drag, Piece up, Piece click, Piece end, Piece closes"},
         }) {
        Room();
        sHeard.clear();
        // Assigning the whole map also drops an action that the last case has left unused.
        sThen = {{moment, action}};
        // Cases about Button start on it, so that List takes the drag. The others drag Piece.
        play.Drag({moment.starts_with("Piece") ? "Piece" : "List/Button", "1,1"});
        EXPECT_EQ(sHeard, heard) << moment;

        // The second half checks that nothing of the old press is left: a tap elsewhere must give
        // its three events and no late up or end.
        sHeard.clear();
        pointer.SetSceneInput(true);
        // The block from the case above would last as long as Piece exists. Piece may have been
        // destroyed, and then there is nothing to unblock.
        if (Ref<Object> piece = world.Find("Piece"))
            pointer.Unblock(piece->Get<Taps>());
        play.Tap("Fixed");
        EXPECT_EQ(sHeard, "Fixed down, Fixed up, Fixed click") << "after " << heard;
    }
}

TEST_F(PointerTest, ARefusedDragLeavesTheTapToTheButton) {
    Room();
    sThen["List begin"] = [](PointerEvent& event) { event.cancelDrag = true; };
    // The way of 0.3 is long enough to begin a drag, but ends at 3.3, inside the Button's edge at
    // 3.5. So the click shows that the refused drag has left the press alone.
    play.Drag({"List/Button", "3.3,0"});
    EXPECT_EQ(sHeard, "Button down, List begin, Button up, Button click");
}

// The second tap falls on the place where Above has just closed. It is dropped if Above was live
// input or part of the HUD, but reaches Below if Above was a plain object of the scene.
TEST_F(PointerTest, ADoubleTapThatClosesAScreenHitsNothingBehindIt) {
    for (const auto& [above, second] : std::map<std::string, std::string>{
             {R"("LiveInput": {}, "BoxCollider": {"_Size": [2, 2], "_Order": 1})", ""},
             {R"("Canvas": {}, "UIRect": [200, 200], "Image": {})", ""}, // a panel of the HUD
             {R"("BoxCollider": {"_Size": [2, 2], "_Order": 1})", ", Below down, Below up, Below click"}}) {
        Scene(R"({"objects": [{"name": "Below", "Taps": {}, "BoxCollider": {"_Size": [2, 2]}},
            {"name": "Above", "Taps": {}, )" +
              above + "}]}");
        sHeard.clear();
        sThen["Above click"] = [](PointerEvent& event) { event.hit->SetActive(false); };
        // The second tap begins 0.6 seconds after the first press began, but only 0.3 after it
        // ended. It is still dropped, so the time counts from the release.
        play.RunText("hold 0,0 0.3\nwait 0.3\ntap 0,0");
        EXPECT_EQ(sHeard, "Above down, Above up, Above click" + second) << above;
        sHeard.clear();
        // This tap comes only 0.2 seconds after the dropped one, but at least 0.5 after the
        // release that closed Above. It counts, so a dropped tap doesn't start the time anew.
        play.RunText("wait 0.2\ntap 0,0\nwait 0.5");
        EXPECT_EQ(sHeard, "Below down, Below up, Below click") << above;
    }
}

TEST_F(PointerTest, ATapLongAfterTheLastOneCountsAlsoIfAHandHasRestedMeanwhile) {
    Scene(R"({"LiveInput": {}, "children": [
        {"name": "Open", "Taps": {}, "BoxCollider": {"_Size": [2, 2]}},
        {"name": "Page", "active": false, "Taps": {}, "BoxCollider": {"_Size": [2, 2], "_Order": 1}}]})");
    sThen["Open click"] = [this](PointerEvent&) { play.Find("Page")->SetActive(true); };
    play.Tap("0,0");
    // Another finger touches the edge of the screen, where it hits nothing, and stays there. It
    // must not keep the first tap fresh, or the tap on Page a second later would be dropped.
    pointer.Feed(TouchPhase::Began, {3, 400}, 7);
    play.RunText("wait 1\ntap 0,0\nwait 0.1");
    EXPECT_EQ(sHeard, "Open down, Open up, Open click, Page down, Page up, Page click");
}

TEST_F(PointerTest, ThreeQuickTapsOnAScreenPressNothingOnTheNextOne) {
    Scene(R"({"objects": [{"LiveInput": {}, "children": [
        {"name": "Game", "Taps": {}, "BoxCollider": {"_Size": [2, 2]}},
        {"name": "Buy", "active": false, "Taps": {}, "BoxCollider": {"_Size": [2, 2], "_Order": 1}}]}]})");
    sThen["Game click"] = [this](PointerEvent&) { play.Find("Buy")->SetActive(true); };
    // The second and third press begin roughly 0.2 and 0.4 seconds after the first one ended. Both
    // fall on Buy, which has just appeared, and both must be dropped.
    play.RunText("repeat 2: tap 0,0; wait 0.2\nhold 0,0 0.2");
    EXPECT_EQ(sHeard, "Game down, Game up, Game click");
    // Follows the dropped hold at once, but by now some 0.6 seconds have passed since the click on
    // Game, so it counts.
    play.RunText("tap 0,0");
    EXPECT_EQ(sHeard, "Game down, Game up, Game click, Buy down, Buy up, Buy click");
}

TEST_F(PointerTest, TheNextSwipeOverAScrolledListCountsAtOnce) {
    Scene(R"({"objects": [{"name": "List", "LiveInput": {}, "Drags": {}, "children": [
        {"name": "Below", "Taps": {}, "BoxCollider": {"_Size": [2, 2]}},
        {"name": "Above", "Taps": {}, "BoxCollider": {"_Size": [2, 2], "_Order": 1}}]}]})");
    // The drag carries Above to 0,3, where it covers y from 2 to 4. That leaves Below free at 0,0,
    // so the next swipe starts on another object of a live screen without any wait, and must still
    // count.
    play.RunText("drag 0,0 to 0,3");
    sHeard.clear();
    play.RunText("drag 0,0 to 0,-3");
    EXPECT_EQ(sHeard, "Below down, List begin, Below up, List drag, List end");
}

TEST_F(PointerTest, TheNextTapIsNotTheDropOfAPressWhoseReleaseWasLost) {
    // Three ways to lose a release: the app loses focus, the pressed object is deactivated, or
    // nothing is noticed until the same finger is put down again. Each must force the old press to
    // end before Fixed hears its own.
    const std::function<void()> losses[] = {[&] { world.SetFocus(false); }, [&] { play.Find("Piece")->SetActive(false); }, [] {}};
    for (const auto& lose : losses) {
        Room();
        play.Press("Piece");
        play.MoveTo("1,1");
        sHeard.clear();
        lose();
        play.Tap("Fixed");
        play.Frame(); // the lost release takes one too
        EXPECT_EQ(sHeard, "Piece up!, Piece end!, Fixed down, Fixed up, Fixed click");
    }
}

TEST_F(PointerTest, EventsCarryThePressAndThePointerInTheWorldAndOnTheBoard) {
    Scene(R"({"name": "Board", "at": [1, 0], "scale": 0.5, "Group": {}, "children": [
        {"name": "Piece", "at": [2, 2], "Drags": {}, "BoxCollider": {"_Size": [1, 1]}}]})");
    // A copy, because the event that the handler gets is only a reference and is checked after the
    // frame.
    PointerEvent seen;
    sThen["Piece begin"] = [&](PointerEvent& event) { seen = event; };
    play.Press("Board/Piece");
    pointer.Feed(TouchPhase::Moved, Camera::Main()->WorldToScreen({4, 1}));
    play.Frame();
    // Board lies at 1,0 with a scale of 0.5. Piece at 2,2 on it is therefore at 1 + 2 * 0.5 = 2
    // and 2 * 0.5 = 1 in the world. The other way round, the pointer at 4,1 in the world is at (4
    // - 1) / 0.5 = 6 and 1 / 0.5 = 2 on the board.
    for (auto [is, should] : {std::pair<Vec2, Vec2>{seen.pressedWorld, {2, 1}},
                              {seen.pressedBoard, {2, 2}},
                              {seen.world, {4, 1}},
                              {seen.board, {6, 2}}})
        EXPECT_LT(Distance(is, should), 1e-3) << should.x;
}

TEST_F(PointerTest, WhatIsDraggedMeetsWhatItPassesBetweenFixedSteps) {
    Room();
    play.Press("Piece");
    // Piece enters Slot in one frame and is far from it in the next. The frames are much too short
    // for a fixed step, so the meeting is heard only if the drag itself looks for overlaps.
    for (Vec2 place : {Vec2{5, 3}, Vec2{5, 0}}) {
        pointer.Feed(TouchPhase::Moved, Camera::Main()->WorldToScreen(place));
        play.Frame(0.0001);
    }
    EXPECT_EQ(sHeard, "Piece down, Piece begin, Piece drag, Slot meets, Piece drag");
}

TEST_F(PointerTest, AFrameHasOneDragAndOneChangeBetweenUpAndDown) {
    Room();
    sHeard.clear();
    int drags = 0;
    // Counts the drag events one by one, since sHeard merges repeated ones. Hear takes the action
    // out of the map each time, so it has to put itself back.
    std::function<void(PointerEvent&)> count = [&](PointerEvent&) {
        drags++;
        sThen["Piece drag"] = count;
    };
    sThen["Piece drag"] = count;
    Vec2 at = Play::Place("Piece").OnScreen(true);
    // A press, its moves, its release and the next press are fed before a single frame runs. They
    // must be spread over three frames: press, then one drag with the release, then the next
    // press. Otherwise code that asks WasPressed or WasReleased once a frame would miss one.
    pointer.Feed(TouchPhase::Began, at);
    for (int i = 1; i < 5; i++)
        pointer.Feed(TouchPhase::Moved, at + Vec2{20, 0} * static_cast<float>(i));
    for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) // another finger, which doesn't count
        pointer.Feed(phase, {10, 10}, 7);
    pointer.Feed(TouchPhase::Ended, at + Vec2{100, 0});
    pointer.Feed(TouchPhase::Began, at);
    play.Frame();
    EXPECT_TRUE(pointer.WasPressed() && pointer.IsPressed() && !pointer.WasReleased());
    EXPECT_EQ(sHeard, "Piece down");
    play.Frame();
    EXPECT_TRUE(!pointer.WasPressed() && !pointer.IsPressed() && pointer.WasReleased());
    EXPECT_EQ(drags, 1);
    play.Frame();
    EXPECT_TRUE(pointer.WasPressed());
    // The second press is held without a move, so these frames must not add a drag.
    play.Frame();
    play.Frame();
    EXPECT_EQ(drags, 1) << "the pointer hasn't moved";
}

TEST_F(PointerTest, AHandThatRestsAtTheEdgeLeavesTheTapToTheOtherFinger) {
    const int hand = 7;
    const std::map<std::string, std::function<void()>> cases = {
        {"it lies still", [] {}},
        {"it slides a little",
         [&] {
             pointer.Feed(TouchPhase::Moved, {16, 400}, hand);
             play.Frame();
         }},
        {"a cutscene interrupts its press",
         [&] {
             pointer.SetSceneInput(false);
             pointer.SetSceneInput(true);
         }},
    };
    for (const auto& [name, happens] : cases) {
        Room();
        sHeard.clear();
        pointer.Feed(TouchPhase::Began, {3, 400}, hand);
        play.Frame();
        happens();
        play.Press("Fixed");
        // The change of finger takes two frames. In the first the hand counts as released, in the
        // second the press on Fixed begins.
        EXPECT_TRUE(pointer.WasReleased()) << name;
        play.Frame();
        EXPECT_TRUE(pointer.WasPressed()) << name;
        // By now the pointer follows the finger on Fixed, so neither the lifting of the hand nor
        // its new place on Button may be heard.
        for (TouchPhase phase : {TouchPhase::Ended, TouchPhase::Began}) { // it lies down again, on a button
            pointer.Feed(phase, Play::Place("List/Button").OnScreen(true), hand);
            play.Frame();
        }
        play.Release();
        EXPECT_EQ(sHeard, "Fixed down, Fixed up, Fixed click") << name;
    }
}

TEST_F(PointerTest, AKeyTakesTheOtherThumbWhileTheFirstStillLiesOnItsKey) {
    Scene(R"({"objects": [
        {"name": "Do", "Taps": {}, "Fast": {}, "BoxCollider": {"_Size": [1, 1]}},
        {"name": "Si", "at": [2, 0], "Taps": {}, "Fast": {}, "BoxCollider": {"_Size": [1, 1]}},
        {"name": "Close", "at": [4, 0], "Taps": {}, "BoxCollider": {"_Size": [1, 1]}}]})");
    const int hand = 7, thumb = 8;
    auto feed = [&](TouchPhase phase, const char* name, int finger) {
        pointer.Feed(phase, Play::Place(name).OnScreen(true), finger);
        play.Wait(0.1);
    };
    play.Press("Do");
    // Close has no Fast, so a second finger on it does nothing, although the press on Do is of the
    // fast kind.
    feed(TouchPhase::Began, "Close", hand);
    EXPECT_EQ(sHeard, "Do down");
    // Si has Fast, so this finger takes over: Do gets up and click as if it had been let go, and
    // then Si goes down.
    feed(TouchPhase::Began, "Si", thumb);
    // The press on Do is already over, so lifting its finger must neither tell Do again nor end
    // the press on Si.
    play.Release(); // only now, the first thumb leaves
    EXPECT_EQ(sHeard, "Do down, Do up, Do click, Si down");
    feed(TouchPhase::Ended, "Si", thumb);
    EXPECT_EQ(sHeard, "Do down, Do up, Do click, Si down, Si up, Si click");
}

TEST_F(PointerTest, TouchesObeyTheBlocksAndReadAsReleasedOnce) {
    Room();
    sHeard.clear();
    play.Press("Fixed");
    pointer.SetMultiTouch(true);
    pointer.Feed(TouchPhase::Began, {10, 10}, 7);
    play.Frame(0.1);
    // Stops the test here if a finger is missing, because the next lines read both places of the
    // list.
    ASSERT_EQ(pointer.Touches().size(), 2u);
    EXPECT_NEAR(pointer.Touches()[0].Age(), 0.1, 1e-6);
    EXPECT_EQ(pointer.Touches()[1].finger, 7);

    // The forced up is sent before this call returns, but WasReleased turns true only in the next
    // frame, and for that frame alone.
    pointer.SetSceneInput(false);
    EXPECT_EQ(sHeard, "Fixed down, Fixed up!") << "inside the call";
    EXPECT_FALSE(pointer.IsPressed());
    play.Frame();
    EXPECT_TRUE(pointer.WasReleased());
    pointer.SetSceneInput(true);
    play.Frame();
    EXPECT_FALSE(pointer.WasReleased());
    // An interrupted touch doesn't come back when input is switched on again. The finger has to be
    // lifted and put down anew.
    EXPECT_TRUE(pointer.Touches().empty()) << "though the fingers are still down";
    play.Release();
    play.Tap("Piece");
    EXPECT_TRUE(sHeard.ends_with("Piece down, Piece up, Piece click"));
}

TEST_F(PointerTest, WhatIsMarkedLiveHearsThePointerWhileTheSceneDoesnt) {
    Room();
    sHeard.clear();
    pointer.SetSceneInput(false);
    play.RunText("tap Piece\ntap Hint/Close");
    EXPECT_EQ(sHeard, "Close down, Close up, Close click");

    // A block works also while the switch is on, and ends when its owner is destroyed.
    pointer.Block(At<Taps>("Fixed"));
    pointer.SetSceneInput(true);
    play.Press("Hint/Close");
    sHeard.clear();
    // The press is on Close, which is below a LiveInput, so the switch must not interrupt it. Its
    // up comes later and without a mark.
    pointer.SetSceneInput(false);
    pointer.SetSceneInput(true);
    play.Release();
    // The switch is on again, but the block that Fixed owns still holds, so Piece hears nothing
    // until Fixed is destroyed.
    play.Tap("Piece");
    EXPECT_EQ(sHeard, "Close up, Close click");
    play.Find("Fixed")->Destroy();
    sHeard.clear();
    play.Tap("Piece");
    EXPECT_EQ(sHeard, "Piece down, Piece up, Piece click");

    pointer.SetSceneInput(false);
    // Loading a scene has to turn the switch back on, or a scene that was left during a cutscene
    // would leave the next one deaf.
    Room();
    EXPECT_TRUE(pointer.HasSceneInput()) << "in a new scene";
}

TEST_F(PointerTest, PlaysSayWhyAnObjectCantBeReached) {
    // Each object is made unreachable in its own way, so that each step below fails for one
    // reason. The last step only lacks its "to" and gets the list of accepted forms.
    Room();
    play.Find("Piece")->SetPosition({50, 0});
    play.Find("Covered")->SetActive(false);
    At<Collider>("Fixed")->_TakesPointer = false;
    for (const auto& [step, why] : std::map<std::string, std::string>{
             {"tap Nothing", "there is no object Nothing"},
             {"tap Piece", "Piece is off the screen"},
             {"tap Covered", "Covered is inactive"},
             {"tap Fixed", "Fixed has no collider that is on"},
             {"drag Slot Hint/Close",
              "it is written: drag PLACE to PLACE | drag PLACE via PLACE... to PLACE | drag PLACE by X,Y"},
         })
        try {
            play.RunStep(step);
            // Reached only if the step didn't throw. Without it, a step that wrongly succeeds
            // would pass unnoticed.
            ADD_FAILURE() << step << " should have failed";
        } catch (const std::exception& error) {
            EXPECT_EQ(error.what(), why);
        }
}

TEST_F(PointerTest, TheNewestActiveObserverThatTakesTheBackKeyEndsIt) {
    Room();
    std::string asked;
    auto observe = [&](const std::string& name, bool takes) {
        // Name and answer are copied into the observer, because it is called after this function
        // has returned. Only the shared text is held by reference.
        BackKey::Current().Observe(At<Taps>(name), [&asked, name, takes] {
            asked += name + " ";
            return takes;
        });
    };
    observe("Piece", true);
    observe("Fixed", true);
    observe("Covered", false);
    observe("Hint/Close", true);
    // Close is the newest observer, but becomes inactive with its parent and is passed over.
    // Covered is asked next and refuses, then Fixed takes the key, so Piece isn't asked.
    play.Find("Hint")->SetActive(false);
    play.Back();
    EXPECT_EQ(asked, "Covered Fixed ");
    // Observing again makes Piece the newest, so it is asked first and the key ends there.
    observe("Piece", true);
    play.RunText("back");
    EXPECT_EQ(asked, "Covered Fixed Piece ");
}

} // namespace
