/*
 * Checks which overlap calls reach the handlers, in which order and when. Each Ear writes what it
 * hears as a line such as "Slot enters Coin" to one shared list, and Step runs a fixed step and
 * takes the lines out of it. A test compares these lines, or registers an action in sThen that
 * runs in the middle of a given call. What is heard outside of Step stays in the list until the
 * next Step returns it.
 */
#include "Engine/Colliders/Overlap.h"
#include "Harness/EngineTest.h"

#include <algorithm>

using namespace Engine;

namespace {

std::vector<std::string> sHeard;

// Notes each call of its functions. A test can let it do something during such a call.
class Ear : public Component, public OverlapHandler {
public:
    void OnOverlapEnter(const Overlap& overlap) override { Hear("enters", overlap); }
    void OnOverlapStay(const Overlap& overlap) override { Hear("stays", overlap); }
    void OnOverlapLeave(const Overlap& overlap) override { Hear("leaves", overlap); }
    static inline std::map<std::string, std::function<void()>> sThen;

private:
    void Hear(const std::string& what, const Overlap& overlap) {
        // The handler told must be the nearest one at or above the collider's object.
        EXPECT_EQ(overlap.own->Owner()->GetAbove<Ear>(), this);
        sHeard.push_back(Owner()->Name() + " " + what + " " + overlap.other->Owner()->Name());
        // The line is noted first, so whatever the action sets off is heard after it.
        if (auto then = sThen.find(sHeard.back()); then != sThen.end())
            then->second();
    }
};
COMPONENT(Ear)

class OverlapsTest : public EngineTest {
protected:
    // Both are static and would otherwise carry over from one test to the next.
    OverlapsTest() {
        sHeard.clear();
        Ear::sThen.clear();
    }
    using Lines = std::vector<std::string>;
    Lines Step() { // a frame of one fixed step
        play.Frame(World::cFixedStep);
        return std::exchange(sHeard, {});
    }
    // Two that overlap, and one aside.
    void Pair() {
        Scene(R"({"objects": [
            {"name": "Slot", "Ear": {}, "BoxCollider": {"_Size": [1, 1], "_IsTrigger": true}},
            {"name": "Coin", "Ear": {}, "CircleCollider": {"_Radius": 0.5}},
            {"name": "Other", "at": [5, 0], "Ear": {}, "BoxCollider": {"_Size": [1, 1]}}
        ]})");
    }
};

TEST_F(OverlapsTest, ATweenedPieceEntersStaysAndLeaves) {
    Pair();
    Ref<Object> coin = play.Find("Coin");
    coin->SetPosition({-3, 0});
    // It moves 6 units in 0.6 seconds, and the 35 steps below outlast that. Slot and Coin overlap
    // while their centres are less than 0.5 + 0.5 apart, which is 2 units of the way or about 10
    // steps. One of these is the enter, and the bound of 8 stays for each leaves room for rounding
    // at the ends.
    At<Ear>("Coin")->Play(MoveTo(coin, {3, 0}, 0.6f, {.ease = Ease::Linear}));
    int stays = 0;
    Lines changes;
    for (int step = 0; step < 35; step++)
        for (const std::string& line : Step()) {
            if (line.find("stays") == std::string::npos)
                changes.push_back(line);
            else
                stays++;
        }
    EXPECT_EQ(changes, Lines({"Slot enters Coin", "Coin enters Slot", "Slot leaves Coin", "Coin leaves Slot"}));
    EXPECT_GE(stays, 2 * 8) << "2 units at 0.2 a step, told to both";
}

// Goes through the ways to end an overlap without moving anything. Switching off a collider or its
// object has to tell the leave inside that call; the other changes are noticed at the next check.
// Each round switches on again at its end, so the next one begins with an enter.
TEST_F(OverlapsTest, WhatIsSwitchedOffLeavesAtOnceAndEntersAgain) {
    Pair();
    Ref<Object> slot = play.Find("Slot");
    auto collider = At<Collider>("Coin"), trigger = At<Collider>("Slot");
    const Lines enters{"Slot enters Coin", "Coin enters Slot"}, leaves{"Slot leaves Coin", "Coin leaves Slot"};
    struct Switch {
        std::string name;
        std::function<void(bool)> set;
        bool atOnce;
    };
    for (const auto& [name, set, atOnce] : std::vector<Switch>{
             {"collider", [&](bool on) { collider->SetEnabled(on); }, true},
             {"object", [&](bool on) { slot->SetActive(on); }, true},
             {"size", [&](bool on) { slot->SetScale(on ? 1 : 0); }, false},
             {"reports", [&](bool on) { collider->_ReportsOverlaps = on; }, false},
             {"trigger", [&](bool on) { trigger->_IsTrigger = on; }, false},
         }) {
        Lines told = Step();
        // Who hears first isn't the point here, so the lines are sorted, backwards to match the
        // order in which they are written above.
        std::ranges::sort(told, std::greater());
        EXPECT_EQ(told, enters) << name;
        set(false);
        EXPECT_EQ(sHeard.size(), atOnce ? 2u : 0u) << name;
        // Lines heard during the switch are still in the list. So this also shows that the step
        // adds no second leave to them.
        told = Step();
        std::ranges::sort(told, std::greater());
        EXPECT_EQ(told, leaves) << name;
        EXPECT_EQ(Step(), Lines()) << name;
        set(true);
    }
}

// Destroys each side at each moment, also in the middle of telling the pair. A handler may hear
// both enter and leave or neither, but not one without the other.
TEST_F(OverlapsTest, HandlersMayDestroyEitherSide) {
    for (const char* victim : {"Coin", "Slot"})
        for (const char* moment : {"Slot enters Coin", "Coin enters Slot", "Slot stays Coin", "Slot leaves Coin"}) {
            Pair();
            Ear::sThen = {{moment, [&] { play.Find(victim)->Destroy(); }}};
            Lines all = Step();
            for (int step = 0; step < 3; step++) {
                // Moves the coin away so that the leave comes about, unless it has been destroyed
                // already.
                if (step == 1 && world.Find("Coin"))
                    world.Find("Coin")->SetPosition({5, 3});
                Lines more = Step();
                all.insert(all.end(), more.begin(), more.end());
            }
            auto count = [&](const char* line) { return std::ranges::count(all, line); };
            EXPECT_EQ(count("Slot enters Coin"), count("Slot leaves Coin")) << victim << " destroyed when " << moment;
            EXPECT_EQ(count("Coin enters Slot"), count("Coin leaves Slot")) << victim << " destroyed when " << moment;
            // Both are equally deep, and the trigger's side is noted first.
            EXPECT_EQ(all.front(), "Slot enters Coin");
        }
}

TEST_F(OverlapsTest, LeavesComeFirstAndParentsBeforeChildren) {
    Scene(R"({"objects": [
        {"name": "Coin", "Ear": {}, "children": [{"name": "Rim", "BoxCollider": {"_Size": [1, 1]}}]},
        {"name": "Left", "children": [{"name": "Inner", "Ear": {}, "BoxCollider": {"_Size": [1, 1], "_IsTrigger": true}}],
         "Ear": {}, "BoxCollider": {"_Size": [2, 1], "_IsTrigger": true}},
        {"name": "Right", "at": [5, 0], "Ear": {}, "BoxCollider": {"_Size": [1, 1], "_IsTrigger": true}}
    ]})");
    // The enters of the first step aren't looked at.
    Step();
    play.Find("Coin")->SetPosition({5, 0});
    Lines told = Step();
    auto place = [&](const std::string& line) { return std::ranges::find(told, line) - told.begin(); };
    EXPECT_EQ(told.size(), 8u); // three to Coin, for its rim; Left and Inner go on overlapping each other
    // Left is the parent of Inner, so it hears first. Then come the enters, and the stays are
    // last, even though Right is no deeper than Left.
    EXPECT_LT(place("Left leaves Rim"), place("Inner leaves Rim"));
    EXPECT_LT(place("Inner leaves Rim"), place("Right enters Rim"));
    EXPECT_LT(place("Right enters Rim"), place("Inner stays Left"));
}

// At scale 0.01 all cells lie within the object behind, and while the board grows they pass over
// it. None of this may be told, as the board hasn't kept its size for long enough.
TEST_F(OverlapsTest, NothingEntersOrLeavesBecauseItsBoardGrowsOrShrinks) {
    Scene(R"({"objects": [{"name": "Board", "at": [1.3, 0.7], "scale": 0.01, "Group": {}},
                          {"name": "Behind", "at": [1.3, 0.7], "Ear": {}, "BoxCollider": {"_Size": [0.5, 0.5]}}]})");
    Ref<Object> board = play.Find("Board");
    for (int i = 0; i < 9; i++) { // cells that touch each other. On the open board, none touches the object behind
        Ref<Object> cell = Object::Create("Cell", board);
        // Columns and rows at 0.7, 1.4 and 2.1. At full size the nearest cell begins 0.35 from the
        // board's place, and the object behind ends at 0.25.
        cell->SetLocalPosition(Vec2{float(i % 3 + 1), float(i / 3 + 1)} * 0.7f);
        cell->Add<Ear>();
        auto collider = cell->Add<BoxCollider>();
        collider->SetSize({0.7f, 0.7f});
        collider->_IsTrigger = true;
    }
    // The 3 by 3 grid has 12 pairs side by side and 8 across corners, each told to both sides: 2 *
    // 20 = 40. A pair with the object behind would add to that.
    EXPECT_EQ(Step().size(), 40u) << "each meets those around it";
    for (float size : {1.0f, 0.0f}) {
        TweenTicket scaling = At<Component>("Board")->Play(ScaleTo(board, size, 0.5f));
        Lines changes;
        while (scaling.IsRunning())
            std::ranges::copy_if(Step(), std::back_inserter(changes), [](auto& line) { return line != "Cell stays Cell"; });
        EXPECT_EQ(changes, Lines()) << size;
    }
    // Now the cells end at 0.21 + 0.035 from the board's place, within the 0.25 of the object
    // behind, and the wait is long enough for the board to settle.
    board->SetScale(0.1f);
    play.Wait(0.3);
    EXPECT_GT(std::ranges::count(sHeard, "Behind enters Cell"), 0) << "once it has its size";
}

} // namespace
