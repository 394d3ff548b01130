/*
 * Drags a test wheel that snaps to quarters and drives a second object backwards, and checks the
 * angle helpers with plain numbers. The wheel counts only the snaps that reach their end.
 */
#include "Games/Mechanics/Turnable.h"

#include "Harness/EngineTest.h"

namespace TurnableTests {

class Knob : public Turnable {
public:
    Ref<Object> FIELD(_Against);
    int snaps = 0;

private:
    bool Grip() override { return true; }
    std::vector<Driven> DrivenWheels() const override { return {{Owner()}, {_Against, -1}}; }
    void LetGo(bool forced) override {
        if (forced)
            return TurnBack();
        SnapTo(NearestMultiple(Owner()->LocalAngle(), 90), 5, [this] { snaps++; });
    }
};
COMPONENT(Knob)

using TurnableTest = EngineTest;

TEST_F(TurnableTest, AGripEndsASnapAndACutTurnGoesBackToItsGoal) {
    Scene(R"({ "name": "Board", "Group": {}, "children": [
        { "name": "Other" },
        { "name": "Knob", "CircleCollider": { "_Radius": 3 }, "TurnableTests.Knob": { "_Against": "../Other" } } ] })");
    // The release at 60 starts a snap to 90. The press ends it early, and a quarter drag takes the
    // knob to about 150 and the other from 300 to 210. The 6 seconds outlast the snap, so one that
    // went on would show.
    play.RunText(R"(turn Knob by 60
                    expect Other angle 300
                    press 2,0
                    move 0,2
                    expect Other angle 210
                    wait 6
                    expect Knob angle 150 +- 3
                    focus lost
                    expect Knob angle 90
                    expect Other angle 300
                    focus gained
                    release)");
    EXPECT_EQ(world.FindComponent<Knob>()->snaps, 0);
    // 90 - 130 is -40, and the nearest quarter is 0.
    play.RunText("turn Knob by -130 \n settle \n expect Knob angle 0");
    EXPECT_EQ(world.FindComponent<Knob>()->snaps, 1);
}

TEST_F(TurnableTest, SnapsGoToTheNearestStepAcrossZero) {
    struct Case {
        float degrees, step, toEven, down;
    };
    // 54 / 36 is 1.5: ToEven takes 2 steps, 72, and Down takes 1, 36. 360 comes out as 0.
    for (Case c : {Case{18, 36, 0, 0},
                   {19, 36, 36, 36},
                   {54, 36, 72, 36},
                   {-46, 90, 270, 270},
                   {22.6f, 45, 45, 45},
                   {337.5f, 45, 0, 315},
                   {337.6f, 45, 0, 0},
                   {810, 90, 90, 90}}) {
        EXPECT_EQ(NearestMultiple(c.degrees, c.step), c.toEven) << c.degrees;
        EXPECT_EQ(NearestMultiple(c.degrees, c.step, Halfway::Down), c.down) << c.degrees;
    }
}

TEST_F(TurnableTest, ATableGivesItsFirstAngleThatIsNear) {
    EXPECT_EQ(FirstNearAngle(80, {0, 60, 120}, 20), 60);
    EXPECT_EQ(FirstNearAngle(81, {0, 60, 120}, 20), std::nullopt);
    EXPECT_EQ(FirstNearAngle(345, {0, 60, 120}, 20), 0);
    // 0 is nearer, but 45 comes first and is within 30.
    EXPECT_EQ(FirstNearAngle(20, {45, 0}, 30), 45);
    // 833 is two turns and 113. The table's own value is returned, unwrapped.
    EXPECT_EQ(FirstNearAngle(110, {833}, 5), 833);
}

} // namespace TurnableTests
