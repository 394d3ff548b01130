/*
 * Checks the order of work in a frame and how the world's clocks move. Clockwork adds a word to
 * one static text in each of its hooks, and the tests let phases, tweens, calls and routines add
 * theirs. Said returns the text and empties it, so a comparison covers what has happened since the
 * last one.
 */
#include "Harness/EngineTest.h"

#include <algorithm>
#include <thread>

using namespace Engine;

namespace {

class Clockwork : public Component {
public:
    static inline std::string sSaid;
    static std::string Said() { return std::exchange(sSaid, ""); }
    static void Say(const char* what) { sSaid += std::string(what) + " "; }

    void Started() override { Say("started"); }
    void FixedStep() override { Say("fixed"); }
    void Frame() override { Say("frame"); }
    void LateFrame() override { Say("late"); }
};
COMPONENT(Clockwork)

class WorldTest : public EngineTest {
protected:
    // The text is static and outlives a test, so words from an earlier one are dropped.
    WorldTest() { Clockwork::Said(); }
    static std::function<void()> Say(const char* what) {
        return [what] { Clockwork::Say(what); };
    }
    Ref<Clockwork> clockwork = Object::Create("Clock")->Add<Clockwork>();
};

TEST_F(WorldTest, FramesComeNoFasterThanTheTargetRate) {
    EXPECT_EQ(world.TargetFrameRate(), 60);
    world.SetTargetFrameRate(25);
    // The first frame comes without a wait, so six frames have five waits of 1/25 s between them,
    // at least 0.2 s.
    const int64_t last = world.FrameCount() + 6;
    world.On(Phase::Drawing, [&] {
        if (world.FrameCount() == last)
            world.Quit();
    });
    const double start = world.UnscaledNow();
    world.RunUntilQuit();
    EXPECT_GE(world.UnscaledNow() - start, 5.0 / 25 - 1e-6);
    world.SetTargetFrameRate(0);
    EXPECT_EQ(world.TargetFrameRate(), 60);
}

TEST_F(WorldTest, AFrameKeepsItsOrder) {
    const std::pair<Phase, const char*> phases[] = {{Phase::Arrivals, "arrivals"},
                                                    {Phase::Input, "input"},
                                                    {Phase::Overlaps, "overlaps"},
                                                    {Phase::Animation, "animation"},
                                                    {Phase::Drawing, "drawing"}};
    for (auto [phase, name] : phases)
        world.On(phase, Say(name));
    // After join, the call is sure to be in the list when the frame takes it.
    std::thread([] { World::RunNextFrame(Say("web")); }).join();
    clockwork->Play(Timer(0.02f, {.complete = Say("tween")}));
    clockwork->After(0.02, Say("call"));
    clockwork->Start([]() -> Routine {
        co_await NextFixedStep();
        Clockwork::Say("stepped");
        co_await EndOfFrame();
        Clockwork::Say("end");
    });
    // 0.02 is exactly one fixed step, and the tween and the call end at the same time.
    play.Frame(0.02);
    EXPECT_EQ(Clockwork::Said(),
              "web arrivals started input fixed overlaps stepped frame animation tween call late end drawing ");
}

TEST_F(WorldTest, WhatWasAskedForBeforeTheEndIsForgotten) {
    // The call waits in a static list that all worlds share. A world empties it when it is
    // destroyed.
    World::RunNextFrame(Say("late"));
    play.Quit();
    play.Frame(0.01);
    EXPECT_EQ(Clockwork::Said(), "");
}

TEST_F(WorldTest, WhatAppearsLateInAFrameIsDrawnFinished) {
    Ref<Object> bell = Object::Create("Bell");
    bell->SetActive(false);
    bell->Add<Clockwork>();
    // The clockwork gets its Started here. The inactive bell doesn't, so its own comes in the next
    // frame.
    play.Frame(0.01);
    Clockwork::Said();
    clockwork->After(0, [bell] { bell->SetActive(true); });
    world.On(Phase::Drawing, Say("drawing"));
    // The clock reaches 0.015, which is short of the first fixed step at 0.02. The bell wakes
    // after the Frame hooks, so it says only "started" and "late".
    play.Frame(0.005);
    EXPECT_EQ(Clockwork::Said(), "frame started late late drawing ");
}

TEST_F(WorldTest, GameTimeIsCappedAndScaledAndFixedStepsFollowIt) {
    bool unscaled = false;
    clockwork->Start([&]() -> Routine {
        co_await UnscaledSeconds(1);
        unscaled = true;
    });
    // Step counts at most 1 s of real time, and at most 0.1 s of that as game time.
    play.Frame(3 * 3600); // the app was in the background
    EXPECT_NEAR(world.Now(), 0.1, 1e-6);
    EXPECT_NEAR(world.UnscaledNow(), 1, 1e-6);
    EXPECT_TRUE(unscaled);
    // These add 0.1 to the 0.1 from before: 0.2 / 0.02 = 10 fixed steps.
    for (double frame : {0.001, 0.05, 0.013, 0.036})
        play.Frame(frame);
    std::string said = Clockwork::Said();
    EXPECT_EQ(std::ranges::count(said, 'x'), 10); // one in each "fixed"

    clockwork->After(0.01, Say("call"));
    world.SetTimeScale(0);
    // At scale 0 the game clock stands still, so neither a fixed step nor the call comes due.
    play.Frame(0.1);
    EXPECT_EQ(Clockwork::Said(), "frame late ");
    world.SetTimeScale(2);
    // 0.01 at scale 2 moves the clock from 0.2 to 0.22, enough for one fixed step and for the
    // call.
    play.Frame(0.01);
    EXPECT_EQ(Clockwork::Said(), "fixed frame call late ");
}

} // namespace
