/*
 * Checks which stops a drawn path takes, refuses or gives back, and that the way of a finger keeps
 * a corner passed within one frame. Pen hands its drag events to a FingerWay and keeps only the
 * latest result.
 */
#include "Games/Mechanics/DrawnPath.h"

#include "Harness/EngineTest.h"

namespace {

TEST(DrawnPathTest, OnlyTheStopBeforeTheHeadTakesItBack) {
    using enum DrawnPath<char>::Step;
    DrawnPath<char> path;
    path.Begin('a');
    for (auto [stop, step] : {std::pair{'a', Refused},
                              {'b', Forward},
                              {'c', Forward},
                              {'a', Refused},
                              {'c', Refused},
                              {'b', Back},
                              {'a', Back},
                              {'c', Forward}})
        EXPECT_EQ(path.StepTo(stop), step) << stop;
    // Here 'a' is the stop before the head: StepTo would go back to it, but Extend only adds.
    EXPECT_FALSE(path.Extend('a'));
    EXPECT_EQ(path.Stops(), (std::vector{'a', 'c'}));
}

class Pen : public Component, public BeginDragHandler, public DragHandler {
public:
    std::vector<Vec2> way;

private:
    void OnBeginDrag(PointerEvent& event) override { mFinger.Begin(event.pressedBoard); }
    void OnDrag(PointerEvent& event) override { way = mFinger.MoveTo(event); }

    FingerWay mFinger;
};
COMPONENT(Pen)

using FingerWayTest = EngineTest;

TEST_F(FingerWayTest, ItGoesRoundACornerWithinASlowFrame) {
    Scene(R"({ "name": "Board", "at": [1, 0], "scale": 0.5, "Group": {}, "children": [
        { "name": "Pen", "Pen": {}, "BoxCollider": { "_Size": [1, 1] } } ] })");
    play.Press("Board/Pen");
    // Both moves are fed before a single frame. With the board at 1 and its scale of 0.5, they are
    // {4, 0} and {4, 4} there, and a straight line from the start would miss the corner by more
    // than 2.
    for (Vec2 place : {Vec2{3, 0}, Vec2{3, 2}})
        Pointer::Current().Feed(TouchPhase::Moved, Camera::Main()->WorldToScreen(place));
    play.Frame(0.1);
    const std::vector<Vec2> way = At<Pen>("Board/Pen")->way;
    EXPECT_TRUE(std::ranges::any_of(way, [](Vec2 place) { return Distance(place, {4, 0}) < 0.1f; }));
    EXPECT_LT(Distance(way.back(), {4, 4}), 0.01f);
}

} // namespace
