/*
 * Plays tweens, sequences, paths and shakes in a small scene whose time the tests move by hand,
 * and checks values, callback order and lifetimes at chosen moments. A test starts something
 * through a Group, lets time pass with play.Wait or play.Frame, then compares the coin's state or
 * the text that callbacks have collected in said. Said() also empties that text, so a check covers
 * what was called since the last one. Many steps go on from where the step before left the coin,
 * so adding or reordering them changes the numbers expected later.
 */
#include "Engine/Core/Time/Group.h"
#include "Harness/EngineTest.h"

#include <algorithm>

using namespace Engine;

namespace {

// A board with two coins, and a popup beside it: two groups.
class TweenTest : public EngineTest {
protected:
    TweenTest() {
        // Many expected numbers below follow from this place (1, 2) and angle 10. Lid is a group
        // inside the board's group, which lets a test show that the outer group's settings stop at
        // the inner one.
        Scene(R"({"objects": [
            {"name": "Board", "Group": {}, "children": [
                {"name": "Coin", "at": [1, 2], "turn": 10, "children": [{"name": "Shine"}]},
                {"name": "Lid", "Group": {}}
            ]},
            {"name": "Popup", "Group": {}}
        ]})");
        board = At<Group>("Board");
        popup = At<Group>("Popup");
        coin = play.Find("Board/Coin");
    }

    std::function<void()> Say(std::string what) {
        return [this, what] { said += what + " "; };
    }
    // Empties the text while returning it, so a callback that comes twice or too late shows up in
    // the next check instead of being hidden by an earlier one.
    std::string Said() { return std::exchange(said, ""); }

    Ref<Group> board, popup;
    Ref<Object> coin;
    std::string said;
};

TEST_F(TweenTest, EndsAtExactlyItsGoalAndNotBefore) {
    struct Case {
        const char* name;
        Tween tween;
        std::function<TweenValue()> value;
        TweenValue goal;
    };
    auto place = [this] { return coin->Position(); };
    auto scale = [this] { return coin->Scale(); };
    auto angle = [this] { return coin->LocalAngle(); };
    // The tweens are made here but played one after another on the same coin, so each starts at
    // the goal of the one before. The relative one shows that its start is read when it is played:
    // (0.7, 5.1) plus (1, -1) gives (1.7, 4.1), although the coin was at (1, 2) when the tween was
    // made.
    const Case cases[] = {
        {"MoveTo", MoveTo(coin, {7, 0.1f}, 0.7f), place, Vec2{7, 0.1f}},
        {"LocalMoveTo", LocalMoveTo(coin, {0.3f, 0.1f}, 0.7f), place, Vec2{0.3f, 0.1f}},
        {"LocalMoveXTo", LocalMoveXTo(coin, 0.7f, 0.7f), place, Vec2{0.7f, 0.1f}},
        {"LocalMoveYTo", LocalMoveYTo(coin, 5.1f, 0.7f), place, Vec2{0.7f, 5.1f}},
        {"relative", LocalMoveTo(coin, {1, -1}, 0.7f, {.relative = true}), place, Vec2{1.7f, 4.1f}},
        {"ScaleTo", ScaleTo(coin, 0.9f, 0.7f, {.ease = Ease::InOutElastic}), scale, Vec2{0.9f, 0.9f}},
        {"ScaleXTo", ScaleXTo(coin, 0, 0.7f), scale, Vec2{0, 0.9f}},
        {"ScaleYTo", ScaleYTo(coin, 3, 0.7f), scale, Vec2{0, 3}},
        {"LocalTurnTo", LocalTurnTo(coin, 300, 0.7f), angle, 300.0f},
        {"TurnTo", TurnTo(coin, 0.1f, 0.7f), angle, 0.1f},
        {"TiltTo", TiltTo(coin, {0, 180}, 0.7f), [this] { return coin->Tilt(); }, Vec2{0, 180}},
    };
    for (const Case& item : cases) {
        SCOPED_TRACE(item.name);
        TweenTicket ticket = board->Play(item.tween);
        play.Wait(0.65);
        EXPECT_TRUE(ticket.IsRunning());
        // Both sides are compared as Vec2 so that one loop serves places and angles alike. An
        // angle fills the first number of the TweenValue and leaves the second at 0.
        EXPECT_NE(Vec2(item.value()), Vec2(item.goal));
        play.Wait(0.05);
        EXPECT_FALSE(ticket.IsRunning());
        EXPECT_EQ(Vec2(item.value()), Vec2(item.goal));
    }
}

TEST_F(TweenTest, WithoutALengthItIsDoneInsideTheCall) {
    // Endless loops of no length would never get anywhere, and going back and forth leaves open
    // which end is the last. The test settles both: one run, ending at the goal.
    board->Play(LocalMoveXTo(coin, 5, 0, {.loops = -1, .loop = Loop::BackAndForth, .complete = Say("done")}));
    EXPECT_EQ(coin->LocalPosition().x, 5);
    EXPECT_EQ(Said(), "done ");

    // A duration of 0 in content may turn a harmless chain into one without an end.
    int rounds = 0;
    std::function<void()> again = [&] {
        if (++rounds < 1000)
            board->Play(Timer(0, {.complete = again}));
    };
    again();
    // The timers of 0 s call each other through nested Play calls. Fewer than 1000 rounds at this
    // point means that Play has stopped finishing them on the spot, which keeps the stack bounded.
    // The rest of the chain follows in later frames.
    EXPECT_LT(rounds, 1000);
    play.Until([&] { return rounds == 1000; }, "the chain to go on", 1);
}

TEST_F(TweenTest, AFullTimePassesBetweenEqualEnds) {
    // The goal is the place where the coin already stands. Whatever waits for the callback still
    // gets its 0.5 s.
    board->Play(LocalMoveTo(coin, {1, 2}, 0.5f, {.complete = Say("done")}));
    play.Wait(0.45);
    EXPECT_EQ(Said(), "");
    play.Wait(0.05);
    EXPECT_EQ(Said(), "done ");
}

TEST_F(TweenTest, StartsFromWhereItsTargetIsAfterTheDelay) {
    board->Play(LocalMoveXTo(coin, 10, 1, {.ease = Ease::Linear, .delay = 0.5f, .start = Say("start")}));
    play.Wait(0.4);
    // Moved during the delay, 0.1 s before the tween starts. It must read 20 as its start, so half
    // a second into the move the coin is halfway from 20 to 10, at 15.
    coin->SetLocalPosition({20, 2});
    EXPECT_EQ(Said(), "");
    play.Wait(0.6);
    EXPECT_EQ(Said(), "start ");
    EXPECT_NEAR(coin->LocalPosition().x, 15, 1e-4);
}

TEST_F(TweenTest, Loops) {
    struct Case {
        Loop loop;
        float afterOneAndAHalf, end;
    };
    for (auto [loop, afterOneAndAHalf, end] :
         {Case{Loop::Restart, 6, 11}, Case{Loop::BackAndForth, 6, 11}, Case{Loop::Incremental, 16, 31}}) {
        SCOPED_TRACE(static_cast<int>(loop));
        coin->SetLocalPosition({1, 0});
        board->Play(LocalMoveXTo(
            coin, 11, 1, {.ease = Ease::Linear, .loops = 3, .loop = loop, .eachLoop = Say("loop"), .complete = Say("done")}));
        play.Wait(1.25);
        // A quarter of the second loop is done. Restart is at 1 + 2.5 = 3.5, which is 6 - 2.5, and
        // Incremental at 11 + 2.5 = 13.5, which is 16 - 2.5. BackAndForth is on its way back from
        // 11, so it is at 8.5 and needs its own number.
        EXPECT_NEAR(coin->LocalPosition().x, loop == Loop::BackAndForth ? 8.5 : afterOneAndAHalf - 2.5, 1e-4);
        play.Wait(0.25);
        EXPECT_NEAR(coin->LocalPosition().x, afterOneAndAHalf, 1e-4);
        play.Wait(1.5);
        // With three loops the last one of BackAndForth goes forwards, so it ends at 11 as Restart
        // does. Incremental has added 10 three times to the 1 it began with.
        EXPECT_EQ(coin->LocalPosition().x, end);
        EXPECT_EQ(Said(), "loop loop loop done ");
    }
    TweenTicket endless = board->Play(LocalMoveXTo(coin, 0, 0.01f, {.loops = -1, .eachLoop = Say("loop")}));
    // One frame covers five loops of 0.01 s. The end of each is reported, not just the last.
    play.Frame(0.05);
    EXPECT_EQ(Said(), "loop loop loop loop loop ");
    // An endless tween has no last loop to jump to, so finishing it means going to its goal.
    endless.Finish();
    EXPECT_EQ(coin->LocalPosition().x, 0);
}

TEST_F(TweenTest, Turns) {
    struct Case {
        // Halfway from 10 degrees: the shortest way to 350 is 20 back, so 0. The whole difference
        // to 350 is 340, so 180. To 730 it is 720, so 370, which reads as 10. Relative -30 gives
        // -5, read as 355, and additive 400 gives 210. The ends are brought into one turn as well:
        // 10 + 400 = 410 reads as 50.
        Turn turn;
        float to, half, end;
    };
    // From 10 degrees. TurnTo takes the angles that the player sees, so it does the same on a mirrored board.
    for (auto* turnTo : {TurnTo, LocalTurnTo})
        for (auto [turn, to, half, end] : {Case{Turn::ShortestWay, 350, 0, 350}, Case{Turn::ShortestWay, 110, 60, 110},
                                           Case{Turn::WholeDifference, 350, 180, 350}, Case{Turn::WholeDifference, 730, 10, 10},
                                           Case{Turn::Relative, -30, 355, 340}, Case{Turn::Additive, 400, 210, 50}}) {
            SCOPED_TRACE(to);
            // A negative x scale mirrors the board, which reverses the direction in which a local
            // angle turns on the screen. Only TurnTo is tried that way, because LocalTurnTo works
            // with angles inside the parent.
            board->Owner()->SetScale({turnTo == TurnTo ? -1.0f : 1.0f, 1});
            coin->SetAngle(10);
            board->Play(turnTo(coin, to, 1, {.ease = Ease::Linear}, turn));
            play.Wait(0.5);
            // Compares by the turn between the two angles, because a value just below 360 is as
            // good as 0 here but far from it as a number.
            EXPECT_NEAR(ShortestTurn(coin->Angle(), half), 0, 1e-3);
            play.Wait(0.5);
            EXPECT_EQ(coin->Angle(), end);
        }

    coin->SetLocalAngle(0);
    board->Play(LocalTurnTo(coin, 90, 1, {}, Turn::Additive));
    play.Wait(0.5);
    board->Play(LocalTurnTo(coin, 90, 1, {}, Turn::Additive));
    play.Wait(1);
    // The second turn starts halfway through the first. Each adds its own 90 degrees, whereas two
    // turns with a fixed goal would overwrite each other.
    EXPECT_NEAR(coin->LocalAngle(), 180, 1e-3);
}

TEST_F(TweenTest, TwoOnOneProperty) {
    board->Play(LocalMoveXTo(coin, 10, 1));
    board->Play(LocalMoveYTo(coin, 20, 1));
    board->Play(ScaleXTo(coin, 3, 1));
    board->Play(ScaleYTo(coin, 4, 1));
    board->Play(ScaleTo(coin, 9, 0.5f)); // started later, so it writes last while it runs
    play.Wait(0.5);
    // The tweens of the single axes are still running and write 3 and 4 on their way, but the
    // later ScaleTo has the last word in each frame. Once it has ended they take over again and
    // reach their goals.
    EXPECT_EQ(coin->Scale(), Vec2(9, 9));
    play.Wait(0.5);
    EXPECT_EQ(coin->LocalPosition(), Vec2(10, 20));
    EXPECT_EQ(coin->Scale(), Vec2(3, 4));
}

TEST_F(TweenTest, BySpeed) {
    // With bySpeed the 10 is units per second, so 5 units take 0.5 s. After half of that, x has
    // gone from 1 to 2.5.
    board->Play(LocalMoveTo(coin, {4, 6}, 10, {.ease = Ease::Linear, .bySpeed = true, .complete = Say("there")})); // 5 away
    play.Wait(0.25);
    EXPECT_NEAR(coin->LocalPosition().x, 2.5, 1e-4);
    EXPECT_EQ(Said(), "");
    play.Wait(0.25);
    EXPECT_EQ(Said(), "there ");
}

// A routine that waits as long as a tween always finds the tween finished, also if rounding or the frames make a difference.
TEST_F(TweenTest, WaitsThatAreAsLongFindItFinished) {
    // The tween's length is a float and the wait a double, so they differ slightly: 0.3f is a
    // little more than 0.3, and 0.7f a little less than 0.7. Adding up frames brings rounding of
    // its own.
    struct Case {
        float tween;
        double wait, frame;
    };
    for (auto [tween, wait, frame] :
         {Case{0.3f, 0.3, 0.1}, Case{0.3f, 0.3, 0.01}, Case{0.7f, 0.7, 1 / 60.0}, Case{1.1f, 1.1, 0.1}, Case{30.1f, 30.1, 0.1}}) {
        TweenTicket ticket;
        bool waited = false;
        // Registered before the tween is played, so that being first in line doesn't let the wait
        // see an unfinished tween.
        board->After(wait, [&] {
            waited = true;
            EXPECT_FALSE(ticket.IsRunning()) << wait;
        });
        ticket = board->Play(LocalMoveXTo(coin, 9, tween));
        int frames = 0;
        while (!waited) {
            play.Frame(frame);
            frames++;
        }
        // The tolerance must not cost or save a frame: 0.3 s in frames of 0.1 s takes exactly 3,
        // and 30.1 s takes 301.
        EXPECT_EQ(frames, RoundToInt(wait / frame));
    }
}

// ---- What can be done with running ones ----

TEST_F(TweenTest, KillAndFinish) {
    TweenOptions all{.ease = Ease::Linear,
                     .loops = 2,
                     .loop = Loop::Incremental,
                     .id = "slide",
                     .eachLoop = Say("loop"),
                     .complete = Say("done"),
                     .kill = Say("killed")};
    // Each run begins at 0 and is handed over after 0.5 s of 2 s, at x = 5. Left alone, its two
    // incremental loops would take it to 20.
    auto start = [&] {
        coin->SetLocalPosition({0, 0});
        TweenTicket ticket = board->Play(LocalMoveXTo(coin, 10, 1, all));
        play.Wait(0.5);
        return ticket;
    };
    start().Kill();
    EXPECT_NEAR(coin->LocalPosition().x, 5, 1e-4);
    EXPECT_EQ(Said(), "killed ");
    // The limit is compared with the whole length, not with the time that is left. 1.5 s would fit
    // into 1.9, but 2 s doesn't, so the coin stays at 5.
    start().KillAtTheEnd(1.9); // it takes 2 s, of which 1.5 s are left
    EXPECT_NEAR(coin->LocalPosition().x, 5, 1e-4);
    EXPECT_EQ(Said(), "killed ");
    TweenTicket killed = start();
    // 2 s fit into 2.1, so this one jumps to 20. It still counts as killed: no loop or completion
    // is reported, and Restart can't bring it back.
    killed.KillAtTheEnd(2.1);
    killed.Restart();
    EXPECT_FALSE(killed.IsRunning());
    EXPECT_EQ(coin->LocalPosition().x, 20);
    EXPECT_EQ(Said(), "killed ");
    start();
    // Finishing, unlike killing, reports both loops that were still to end and the completion.
    board->Tweens("slide").Finish();
    EXPECT_EQ(coin->LocalPosition().x, 20);
    EXPECT_EQ(Said(), "loop loop done ");
    start();
    board->TweensOf(coin).Finish(false);
    EXPECT_EQ(coin->LocalPosition().x, 20);
    // Longer than the rest of the tween, so a run that had only been moved to its goal but not
    // ended would still call something here.
    play.Wait(2);
    EXPECT_EQ(Said(), "");
    board->Tweens("nothing").Kill();
    // An empty ticket and an id that nobody uses select nothing, and the calls on them must do
    // nothing.
    TweenTicket().Restart();
}

TEST_F(TweenTest, PauseKeepsTheTime) {
    TweenTicket ticket = board->Play(LocalMoveXTo(coin, 11, 1, {.ease = Ease::Linear, .id = 7}));
    // Pauses from a scheduled call in the middle of the long wait. The 2.5 s that follow must not
    // count, so the coin stays halfway between 1 and 11.
    board->After(0.5, [&] { ticket.Pause(); });
    play.Wait(3);
    EXPECT_NEAR(coin->LocalPosition().x, 6, 1e-4);
    EXPECT_TRUE(board->Tweens(7).Exists());
    EXPECT_FALSE(board->Tweens(7).IsMoving());
    ticket.Resume();
    play.Wait(0.25);
    EXPECT_TRUE(board->Tweens(7).IsMoving());
    EXPECT_NEAR(coin->LocalPosition().x, 8.5, 1e-4);
    ticket.SetTimeScale(0.5f);
    // At half speed, 0.25 s moves the coin by 1.25 instead of 2.5, from 8.5 to 9.75. The remaining
    // 1.25 take the same time again, so the tween is gone after the next wait.
    play.Wait(0.25);
    EXPECT_NEAR(coin->LocalPosition().x, 9.75, 1e-4);
    play.Wait(0.25);
    EXPECT_FALSE(board->Tweens(7).Exists());
}

TEST_F(TweenTest, RestartBeginsFromTheFirstValue) {
    TweenTicket ticket = board->Play(LocalMoveXTo(coin, 11, 1, {.ease = Ease::Linear, .complete = Say("done")}));
    play.Wait(0.75);
    ticket.Pause();
    // Restarting also lifts the pause. The coin goes back to 1, not on from 8.5, so it is at 6
    // after half a second.
    ticket.Restart();
    play.Wait(0.5);
    EXPECT_NEAR(coin->LocalPosition().x, 6, 1e-4);
    play.Wait(0.5);
    EXPECT_EQ(Said(), "done ");
    ticket.Restart(); // an ended one too
    play.Wait(1);
    EXPECT_EQ(Said(), "done ");
}

TEST_F(TweenTest, ARunningOneCanBeGivenNewEnds) {
    // The setter replaces the text and the completion appends to it. That is why the last check
    // reads "200 end ", with just the final number before the callback's word.
    TweenTicket number = board->Play(NumberTo(0, 10, 1, [&](float value) { said = std::to_string(RoundToInt(value)); },
                                              {.ease = Ease::Linear, .complete = Say(" end")}));
    TweenTicket move = board->Play(MoveTo(coin, {0, 0}, 1));
    play.Wait(0.5);
    EXPECT_EQ(said, "5");
    board->Owner()->SetScale(0.5f);
    // The time starts anew as well: of the new 2 s one has passed at the next check, which gives
    // 150. The half second before the change doesn't count.
    number.Change(100, 200, 2);
    // The new ends are points in the world, and the board has been halved since the tween began.
    // The coin must still arrive at (3, 3) in the world.
    move.Change(Vec2{1, 1}, Vec2{3, 3}, 2);
    play.Wait(1);
    EXPECT_EQ(said, "150");
    play.Wait(1);
    EXPECT_EQ(Said(), "200 end ");
    EXPECT_EQ(coin->Position(), Vec2(3, 3));
}

// ---- Callbacks and life ----

TEST_F(TweenTest, ThoseThatEndTogetherCallBackInStartOrder) {
    // Frames of 1/60 s don't hit 0.49 s, so b ends in the same frame as a and c, the one that
    // reaches 0.5 s. Within a frame the order of the starts counts, not which was due first.
    for (const char* name : {"a", "b", "c"})
        board->Play(Timer(name[0] == 'b' ? 0.49f : 0.5f, {.complete = Say(name)}));
    play.Wait(1);
    EXPECT_EQ(Said(), "a b c ");
}

// If a callback ends or restarts the tween that calls it, the old run calls nothing more.
TEST_F(TweenTest, CallbacksMayEndTheirOwnTween) {
    TweenTicket ticket;
    Ref<Object> target;
    Ref<Component> owner;
    // The acts refer to these variables rather than to their values, so the same list works for
    // the new owner, target and ticket of each round.
    const std::pair<const char*, std::function<void()>> acts[] = {
        {"kill", [&] { ticket.Kill(); }},
        {"kill by id", [&] { owner->Get<Group>()->Tweens(3).Kill(); }},
        {"finish", [&] { ticket.Finish(false); }},
        {"destroy the target", [&] { target->Destroy(); }},
        {"destroy the owner", [&] { owner->Destroy(); }},
        {"destroy all", [&] { owner->Owner()->Destroy(); }},
    };
    // Pointers to the members of TweenOptions, so that one loop can put the act into each of the
    // four callbacks in turn.
    std::function<void()> TweenOptions::* const callbacks[] = {&TweenOptions::start, &TweenOptions::update,
                                                               &TweenOptions::eachLoop, &TweenOptions::complete};
    for (auto callback : callbacks)
        for (const auto& [name, act] : acts)
            for (bool inSequence : {false, true}) {
                SCOPED_TRACE(name);
                owner = Object::Create("Owner", board->Owner())->Add<Group>();
                target = Object::Create("Target", owner->Owner());
                TweenOptions options{.loops = 2, .id = 3, .eachLoop = Say("more"), .complete = Say("more")};
                // Clears the text before it acts. Whatever is found in it afterwards was said by
                // the run that the act should have silenced.
                options.*callback = [this, &act = act] {
                    said.clear();
                    act();
                };
                Tween tween = LocalMoveXTo(target, 1, 0.1f, options);
                // The ticket stands for the whole sequence here, while the id 3 belongs to the
                // tween inside it. Killing by id must stop the sequence too.
                ticket = owner->Play(inSequence ? Sequence({.complete = Say("end")}).Append(tween) : tween);
                ticket.SetTimeScale(1);
                play.Wait(0.5);
                EXPECT_FALSE(ticket.IsRunning());
                // A sequence outlives the target of one of its tweens and still completes. A
                // single tween ends with its target and calls nothing.
                EXPECT_EQ(Said(), inSequence && std::string_view(name) == "destroy the target" ? "end " : "");
                if (owner)
                    owner->Owner()->Destroy();
            }
}

TEST_F(TweenTest, ACompletedOneCanStartAgainFromItsCallback) {
    TweenTicket ticket;
    int rounds = 0;
    ticket = board->Play(LocalMoveXTo(coin, 5, 0.1f, {.complete = [&] {
                                          // When the completion is called, the tween no longer
                                          // counts as running, so code in the callback that asks
                                          // for tweens of the coin doesn't find the one that is
                                          // just ending.
                                          EXPECT_FALSE(board->TweensOf(coin).Exists());
                                          if (++rounds < 3)
                                              ticket.Restart();
                                      }}));
    play.Wait(0.25);
    // Rounds of 0.1 s end at 0.1, 0.2 and 0.3 s. A restart inside the callback takes its full time
    // again and doesn't complete on the spot.
    EXPECT_EQ(rounds, 2);
    play.Wait(1);
    EXPECT_EQ(rounds, 3);
}

TEST_F(TweenTest, LivesWithItsTargetAndCallsWhileItsOwnerLives) {
    board->Play(LocalMoveXTo(coin, 5, 0.1f, {.complete = Say("first")}));
    // Switching the target off doesn't stop the tween: it still reaches 5 and calls back.
    coin->SetActive(false);
    play.Wait(0.1);
    EXPECT_EQ(Said(), "first ");
    EXPECT_EQ(coin->LocalPosition().x, 5);

    popup->Play(LocalMoveXTo(coin, 9, 0.1f, {.complete = Say("never")}));
    popup->Play(NumberTo(0, 1, 0.1f, [&](float) { said += "never"; }));
    // The owner goes, but the coin stays. The move therefore runs to 9 without its callback, while
    // NumberTo, which has nothing but its owner to change, ends.
    popup->Destroy();
    play.Wait(0.1);
    EXPECT_EQ(coin->LocalPosition().x, 9);

    // The tween ends with its target without calling complete or kill. A routine that waits for
    // the ticket must go on all the same, or it would hang.
    TweenTicket ticket = board->Play(LocalMoveXTo(coin, 1, 1, {.complete = Say("never"), .kill = Say("never")}));
    board->Start([&]() -> Routine {
        co_await ticket;
        said += "gone";
    });
    coin->Destroy();
    play.Wait(0.1);
    EXPECT_EQ(Said(), "gone");
}

TEST_F(TweenTest, AnErrorEndsOnlyTheCallItEscapesFrom) {
    play.ExpectError("Group on Board: no such property");
    play.ExpectError("Group on Board: not now");
    auto fail = [](const char* why) { throw std::runtime_error(why); };
    board->Play(PropertyTo(
        coin,
        [&] {
            // Thrown while the tween reads its start. Without a start there is nothing to write,
            // so the setter is never called. The return below it gives the lambda its type.
            fail("no such property");
            return 0;
        },
        [&](float) { said += "written"; }, 1, 0.1f));
    // An error in update doesn't take the timer with it: the completion still comes.
    board->Play(Timer(0.1f, {.update = [&] { fail("not now"); }, .complete = Say("done")}));
    play.Wait(0.2);
    EXPECT_EQ(Said(), "done ");
}

// ---- Groups ----

TEST_F(TweenTest, IdsPausesAndSpeedsStayWithinTheirGroup) {
    Ref<Group> lid = At<Group>("Board/Lid"); // a group within the board's
    float numbers[3] = {};
    Ref<Group> owners[] = {board, lid, popup};
    for (int i = 0; i < 3; i++)
        owners[i]->Play(
            NumberTo(0, 10, 1, [&numbers, i](float number) { numbers[i] = number; }, {.ease = Ease::Linear, .id = 1}));
    play.Wait(0.1);
    // All three numbers are at 1 now. Lid lies below the board but is a group of its own, so
    // neither this pause nor the same id reaches it.
    board->Tweens(1).Pause();
    lid->Tweens().SetTimeScale(2);
    // The board stays at 1, lid adds 2 at double speed and gets to 3, and popup gets to 2 as
    // usual.
    play.Wait(0.1);
    EXPECT_NEAR(numbers[0], 1, 1e-4);
    EXPECT_NEAR(numbers[1], 3, 1e-4);
    EXPECT_NEAR(numbers[2], 2, 1e-4);
    popup->Tweens().Kill();
    board->Tweens().Resume();
    // Takes 0.1 s, because the speed set on lid's whole group is applied to tweens that start
    // afterwards.
    lid->Play(Timer(0.2f, {.complete = Say("fast")})); // a later one too
    play.Wait(0.1);
    EXPECT_EQ(Said(), "fast ");
    EXPECT_NEAR(numbers[0], 2, 1e-4);
    EXPECT_NEAR(numbers[2], 2, 1e-4);
}

TEST_F(TweenTest, WorldMovesHoldWhileTheBoardIsScaled) {
    Ref<Object> root = board->Owner(), shine = play.Find("Board/Coin/Shine");
    coin->SetLocalAngle(30);
    root->SetPosition({3, 1});
    root->SetScale(0.01f);
    // The goal is given in the world while the board has a hundredth of its size, so it is the
    // point (3.05, 1.06). Kept as such, it would be wrong as soon as the board grows. On the board
    // it is (5, 6).
    board->Play(MoveTo(shine, root->ToWorld(Vec2{5, 6}), 1, {.ease = Ease::Linear}));
    popup->Play(MoveTo(root, {0, 0}, 1)); // the host moves the board itself
    popup->Play(ScaleTo(root, 1, 0.5f));
    play.Wait(0.5);
    // Shine began at the coin's place (1, 2) on the board, so halfway to (5, 6) it is at (3, 4),
    // whatever the board itself did meanwhile.
    EXPECT_LT(Distance(root->ToLocal(shine->Position()), {3, 4}), 1e-3);
    play.Wait(0.5);
    EXPECT_LT(Distance(shine->Position(), {5, 6}), 1e-3);
    EXPECT_EQ(root->Position(), Vec2(0, 0));
}

// ---- Sequences ----

TEST_F(TweenTest, ASequenceRunsItsItemsInTime) {
    // On the sequence's clock: a at 0, the x move from 0 to 1, with the y move beside it until
    // 0.5. The next move covers 10 units at 10 a second, from 1 to 2. After the interval d comes
    // at 2.5, and e at 2.75. The inserted f comes at 0.25 and shifts nothing.
    Tween tween = Sequence({.complete = Say("end")})
                      .Append(Say("a"))
                      .Append(LocalMoveXTo(coin, 11, 1, {.ease = Ease::Linear, .complete = Say("b")}))
                      .Join(LocalMoveYTo(coin, 4, 0.5f, {.complete = Say("c")}))
                      .Append(LocalMoveXTo(coin, 10, 10, {.ease = Ease::Linear, .relative = true, .bySpeed = true}))
                      .Interval(0.5f)
                      .Append(Say("d"))
                      .Append(Sequence().Append(Timer(0.25f)).Append(Say("e")))
                      .Insert(0.25f, Say("f"));
    board->Play(tween);
    EXPECT_EQ(Said(), "");
    play.Frame();
    EXPECT_EQ(Said(), "a ");
    // Makes up 0.5 s together with the frame before it, so the checks below fall on round times.
    play.Wait(0.5 - 1 / 60.0);
    EXPECT_EQ(Said(), "f c ");
    EXPECT_NEAR(coin->LocalPosition().x, 6, 1e-4);
    play.Wait(1);
    EXPECT_EQ(Said(), "b ");
    EXPECT_NEAR(coin->LocalPosition().x, 16, 1e-4); // from where the move before it ended
    play.Wait(1);
    EXPECT_EQ(Said(), "d ");
    play.Wait(0.25);
    EXPECT_EQ(Said(), "e end ");
    EXPECT_EQ(coin->LocalPosition(), Vec2(21, 4));
}

TEST_F(TweenTest, ASequenceLoops) {
    struct Case {
        Loop loop;
        float places[3]; // 0.1 s after the start of each loop
        const char* said;
    };
    // A loop takes 1 s: from 0 to 4, then back by 2. The places are read at 0.1, 1.1 and 2.1 s. On
    // the way back the coin leaves 2 towards 4, so it is at 2.4. Incremental loops begin at 0, 2
    // and 4, because relative goals are added to the present value.
    for (const Case& item : {Case{Loop::Restart, {0.8f, 0.8f, 0.8f}, "far near far near far near "},
                             Case{Loop::BackAndForth, {0.8f, 2.4f, 0.8f}, "far near far near "},
                             Case{Loop::Incremental, {0.8f, 2.8f, 4.8f}, "far near far near far near "}}) {
        SCOPED_TRACE(static_cast<int>(item.loop));
        coin->SetLocalPosition({0, 0});
        const TweenOptions linear{.ease = Ease::Linear, .relative = true};
        TweenTicket ticket = board->Play(Sequence({.loops = -1, .loop = item.loop})
                                             .Append(LocalMoveXTo(coin, 4, 0.5f, linear))
                                             .Append(Say("far"))
                                             .Append(LocalMoveXTo(coin, -2, 0.5f, linear))
                                             .Append(Say("near")));
        play.Wait(0.1);
        for (float place : item.places) {
            EXPECT_NEAR(coin->LocalPosition().x, place, 1e-3);
            play.Wait(1);
        }
        ticket.Kill();
        // The kill comes at 3.1 s, after three loops. BackAndForth has only two pairs of words, as
        // the loop that ran backwards called no functions.
        EXPECT_EQ(Said(), item.said);
    }
}

TEST_F(TweenTest, ASequenceAnswersToWhatIsInIt) {
    auto start = [&] {
        return board->Play(
            Sequence({.id = "all", .kill = Say("killed")}).Append(Timer(1)).Append(LocalMoveXTo(coin, 5, 1, {.id = 4})));
    };
    start();
    board->Tweens("all").Kill();
    start();
    // The tween with this id waits behind the timer and hasn't begun, yet it leads to its
    // sequence. The same goes for the search by target below.
    board->Tweens(4).Kill();
    start();
    board->TweensOf(coin).Kill();
    EXPECT_EQ(Said(), "killed killed killed ");
    start().Finish();
    EXPECT_EQ(coin->LocalPosition().x, 5);
}

// ---- Paths, shakes and punches ----

TEST_F(TweenTest, APathIsFollowedAtAnEvenSpeed) {
    auto waypoint = [this](int number) { said += std::to_string(number); };
    // 1 + 0 + 3 long, from (1, 2).
    const std::vector<Vec2> points{{2, 2}, {2, 2}, {2, 5}};
    // The 2 is a speed, so the path of length 4 takes 2 s each way.
    board->Play(MoveAlong(coin, points, 2, {.ease = Ease::Linear, .loops = 2, .loop = Loop::BackAndForth, .bySpeed = true},
                          {.faceTheWay = true, .waypoint = waypoint}));
    play.Wait(0.25);
    EXPECT_LT(Distance(coin->Position(), {1.5f, 2}), 1e-4);
    EXPECT_EQ(coin->Angle(), 0);
    EXPECT_EQ(said, "0");
    // 1.25 s in, the coin has covered 2.5: one to the right and 1.5 up. Point 1 and its double at
    // the same place are both reported, though no distance lies between them.
    play.Wait(1);
    EXPECT_LT(Distance(coin->Position(), {2, 3.5f}), 1e-4);
    EXPECT_EQ(coin->Angle(), 90);
    EXPECT_EQ(Said(), "012");
    // After 2.75 s it has come back by 1.5 from the far end, which is 2.5 from the start again. It
    // faces the way it moves, so now downwards.
    play.Wait(1.5);
    EXPECT_LT(Distance(coin->Position(), {2, 4.5f - 1}), 1e-4);
    EXPECT_EQ(coin->Angle(), 270);
    play.Wait(1.25);
    // Backwards it leaves 3, 2 and 1. The start, where it stops, isn't left and so isn't reported.
    EXPECT_EQ(Said(), "321");
    EXPECT_EQ(coin->Position(), Vec2(1, 2));
}

TEST_F(TweenTest, ASmoothPathPassesThroughItsPoints) {
    const std::vector<Vec2> points{{0, 0}, {1, 0}, {1, 1}, {5, 1}, {5, 1}}; // the last one twice: no loop there
    std::vector<Vec2> left;
    float longest = 0, furthest = 0;
    Vec2 last;
    board->Play(MoveAlong(coin, points, 1,
                          {.ease = Ease::Linear,
                           .update =
                               [&] {
                                   longest = std::max(longest, Distance(last, coin->LocalPosition()));
                                   last = coin->LocalPosition();
                                   furthest = std::max(furthest, last.x);
                               }},
                          {.smooth = true, .fromFirstPoint = true, .local = true, .waypoint = [&](int) {
                               left.push_back(coin->LocalPosition());
                           }}));
    play.Wait(1);
    // Five points are left four times. The last stretch has no length but still counts.
    ASSERT_EQ(left.size(), 4u);
    // Doubling the last point must not make the curve swing out beyond x = 5.
    EXPECT_EQ(furthest, 5);
    // A callback can come up to one frame after the point was passed, so the coin may be as far
    // from it as its longest step.
    for (int i = 0; i < 3; i++)
        EXPECT_LT(Distance(left[i], points[i]), longest);
    EXPECT_EQ(coin->LocalPosition(), points.back());
    EXPECT_LT(longest, 0.15f); // 7 units in 60 steps
}

TEST_F(TweenTest, AClosedSmoothPathHasNoCorner) {
    // Both describe the same round trip from (1, 2): one is closed by the option, the other by
    // naming the start at both ends. In two loops the coin crosses the seam once while its angle
    // is watched.
    const std::pair<std::vector<Vec2>, PathOptions> cases[] = {
        {{{5, 2}, {5, 6}, {1, 6}}, {.smooth = true, .closed = true, .faceTheWay = true}},
        {{{1, 2}, {5, 2}, {5, 6}, {1, 6}, {1, 2}}, {.smooth = true, .faceTheWay = true}}}; // the coin stands on the first
    for (const auto& [points, path] : cases) {
        board->Play(MoveAlong(coin, points, 2, {.ease = Ease::Linear, .loops = 2}, path));
        // Lets the coin take up its direction first. Otherwise the jump from its old angle to the
        // path's would count as a corner.
        play.Frame();
        float sharpest = 0;
        while (board->Tweens().Exists()) {
            float before = coin->Angle();
            play.Frame();
            sharpest = std::max(sharpest, std::abs(ShortestTurn(before, coin->Angle())));
        }
        // A round of 2 s turns the coin by 360 degrees in 120 frames, 3 on average. A square
        // corner would show up as a jump of 90.
        EXPECT_LT(sharpest, 20);
        EXPECT_EQ(coin->Position(), Vec2(1, 2));
    }
}

TEST_F(TweenTest, AJumpArcsOverTheStraightLineOnItsBoard) {
    board->Owner()->SetScale(0.5f);
    for (float height : {3.f, -3.f}) {
        coin->SetBoardPosition({1, 2});
        board->Play(BoardJumpTo(coin, {5, 0.1f}, height, 1, {.ease = Ease::Linear}));
        play.Wait(0.5);
        // The middle of the straight line is (3, 1.05), and the height is added there in full.
        // Both are measured on the board, so its scale of 0.5 doesn't change them.
        EXPECT_LT(Distance(coin->BoardPosition(), {3, 1.05f + height}), 1e-3f);
        play.Wait(0.5);
        EXPECT_EQ(coin->BoardPosition(), Vec2(5, 0.1f));
    }
}

TEST_F(TweenTest, ShakesAndPunchesEndWhereTheTargetIs) {
    const std::pair<const char*, Tween> cases[] = {
        {"ShakePosition", ShakePosition(coin, {0.3f, 0.2f}, 0.5f)},
        {"ShakeScale", ShakeScale(coin, {0.3f, 0.2f}, 0.5f)},
        {"ShakeAngle", ShakeAngle(coin, 40, 0.5f)},
        {"PunchPosition", PunchPosition(coin, {0.3f, 0.1f}, 0.5f)},
        {"PunchScale", PunchScale(coin, {0.3f, 0.1f}, 0.5f, {.aSecond = 0, .back = 0})},
        {"PunchAngle", PunchAngle(coin, 8, 0.5f)},
    };
    auto state = [this] { return std::tuple(coin->LocalPosition().x, coin->Scale().x, coin->LocalAngle()); };
    // Taken once for all cases and compared exactly. A tween that left even a small remainder
    // would also fail the checks of those after it.
    const auto before = state();
    for (const auto& [name, tween] : cases) {
        SCOPED_TRACE(name);
        board->Play(tween);
        play.Wait(0.05);
        EXPECT_NE(state(), before);
        play.Wait(0.45);
        EXPECT_EQ(state(), before);
    }

    // A second one during the first, and a move as well.
    board->Play(ShakePosition(coin, {1, 1}, 0.4f));
    play.Wait(0.1);
    board->Play(ShakePosition(coin, {1, 1}, 0.6f));
    play.Wait(0.1);
    // Runs from 0.2 to 0.6 s, while the second shake lasts until 0.7. The shake's share fades to
    // nothing on top of the goal, so the coin ends at (9, 9) and doesn't return to where the
    // shakes began.
    board->Play(LocalMoveTo(coin, {9, 9}, 0.4f));
    play.Wait(0.5);
    EXPECT_LT(Distance(coin->LocalPosition(), {9, 9}), 1e-4);
}

TEST_F(TweenTest, AKilledShakeTakesBackWhatItAdded) {
    const Tween shake = ShakePosition(coin, {1, 1}, 1);
    for (const Tween& tween : {shake, PunchPosition(coin, {1, 1}, 1), Tween(Sequence().Append(shake))}) {
        TweenTicket ticket = board->Play(tween);
        // Its goal is the coin's own x, so undisturbed the coin belongs at (1, 2) throughout. The
        // move is over at 0.15 s, well before the kill, which must leave nothing of the shake on
        // either axis.
        board->Play(LocalMoveXTo(coin, 1, 0.1f, {.delay = 0.05f})); // leaves y to the shake
        play.Wait(0.22);
        EXPECT_NE(coin->LocalPosition(), Vec2(1, 2));
        ticket.Kill();
        EXPECT_EQ(coin->LocalPosition(), Vec2(1, 2));
    }
}

TEST_F(TweenTest, AdditiveTurnsAddUpExactly) {
    std::vector<TweenTicket> tickets; // ended ones that are still known add nothing
    // From four turns that overlap almost entirely to a gap of 0.6 s, longer than a turn, where
    // none overlap. Four times 90 degrees is a full turn, so each round must end at exactly 0.
    for (double gap : {0.05, 0.13, 0.31, 0.6}) {
        coin->SetLocalAngle(0);
        for (int i = 0; i < 4; i++) {
            tickets.push_back(board->Play(LocalTurnTo(coin, 90, 0.5f, {}, Turn::Additive)));
            play.Wait(gap);
        }
        play.Wait(0.5);
        EXPECT_EQ(coin->LocalAngle(), 0) << gap;
    }
    const Tween step = LocalTurnTo(coin, 30, 0.1f, {}, Turn::Additive);
    // Restart takes back the 30 degrees of the first loop before the second adds them again,
    // BackAndForth ends where it began, and Incremental keeps both steps.
    for (auto [loop, end] : {std::pair{Loop::Restart, 30.0f}, {Loop::BackAndForth, 0.0f}, {Loop::Incremental, 60.0f}}) {
        coin->SetLocalAngle(0);
        board->Play(Sequence({.loops = 2, .loop = loop}).Append(step));
        play.Wait(0.3);
        EXPECT_EQ(coin->LocalAngle(), end);
    }
}

TEST_F(TweenTest, ItCanBeRestartedByIdFromItsCompletion) {
    // With 0 s the completion runs inside Play, before a ticket could be returned, so the id is
    // the one way to reach the tween.
    for (float seconds : {0.1f, 0.0f}) {
        int rounds = 0;
        board->Play(Timer(seconds, {.id = 5, .complete = [&] {
                                        if (++rounds < 3)
                                            board->Tweens(5).Restart();
                                    }}));
        play.Wait(1);
        EXPECT_EQ(rounds, 3);
    }
}

TEST_F(TweenTest, AKilledOneLetsGoOfWhatItsCallbacksHold) {
    auto lock = std::make_shared<int>();
    TweenTicket ticket = board->Play(Sequence({.complete = [lock] {}})
                                         .Append(NumberTo(0, 1, 1, [lock](float) {}, {.kill = [lock] {}}))
                                         .Join(MoveAlong(coin, {{1, 1}}, 1, {}, {.waypoint = [lock](int) {}})));
    play.Wait(0.1);
    ticket.Kill();
    // The kill must drop the copies held by the setter, the kill callback, the waypoint and the
    // sequence's completion, even though the ticket still keeps the run. Without its functions the
    // run can't start again, so Restart does nothing.
    EXPECT_EQ(lock.use_count(), 1);
    ticket.Restart();
    EXPECT_FALSE(ticket.IsRunning());

    // The kill comes from inside the function that owns this copy of lock. If the function were
    // destroyed at once, the next line would use a captured pointer that no longer exists. It has
    // to go after it returns.
    ticket = board->Play(Timer(1, {.update = [lock, &ticket] {
                                   ticket.Kill();
                                   ++*lock; // but not while one of them runs
                               }}));
    play.Frame();
    EXPECT_EQ(lock.use_count(), 1);
}

TEST_F(TweenTest, AHugeSpeedDoesntHangTheFrame) {
    // A single frame spans far more loops of 1 s than could be stepped through one by one.
    TweenTicket ticket = board->Play(LocalMoveXTo(coin, 5, 1, {.loops = -1, .timeScale = 1e30f}));
    play.Wait(0.1);
    // Together the two factors make 1e60, beyond the range of a float. The endless tween must
    // survive that too.
    world.SetTimeScale(1e30f);
    play.Frame();
    EXPECT_TRUE(ticket.IsRunning());
}

TEST_F(TweenTest, MovesAlongOneAxisOrOnTheBoardHoldAtAnySize) {
    Ref<Object> root = board->Owner();
    root->SetPosition({3, 1});
    root->SetScale(0.5f);
    board->Play(MoveXTo(coin, 5, 0.5f));
    board->Play(MoveYTo(coin, -1, 1));
    // At scale 0 a world point can't be turned back into a place on the board, so the goals must
    // have been converted by now: x is (5 - 3) / 0.5 = 4, and y is (-1 - 1) / 0.5 = -4.
    root->SetScale(0);
    play.Wait(1);
    EXPECT_EQ(coin->BoardPosition(), Vec2(4, -4));
    board->Play(BoardMoveTo(coin, {2, 3}, 0.1f));
    play.Wait(0.1);
    EXPECT_EQ(coin->BoardPosition(), Vec2(2, 3));
    root->SetScale(0.5f);
    board->Play(MoveAlong(coin, {{0, 0}, {6, 1}}, 0.1f, {}, {.onBoard = true}));
    play.Wait(0.1);
    EXPECT_EQ(coin->BoardPosition(), Vec2(6, 1));
    // With relative, the points are added to the place at the start: (6, 1) plus (2, 3) gives (8,
    // 4).
    board->Play(MoveAlong(coin, {{0, 0}, {2, 3}}, 0.1f, {.relative = true}, {.onBoard = true}));
    play.Wait(0.1);
    EXPECT_EQ(coin->BoardPosition(), Vec2(8, 4));
}

TEST_F(TweenTest, AHeldGroupGoesOnWhereItStoodAndKeepsItsOwnPauses) {
    // The routines reach said through the lambda's captured this, which stays in the lambda and
    // isn't copied into them. So it must be a variable that lives until they are done.
    auto wait = [this](Wait what, const char* name) -> Routine {
        co_await what;
        said += name;
    };
    board->Play(Timer(0.5f, {.complete = Say("tween")}));
    board->After(0.6, Say("call"));
    board->Start(wait(Seconds(0.7), "routine "));
    board->Schedule(wait(UnscaledSeconds(0.8), "scheduled "));
    TweenTicket pausedTween = board->Play(Timer(0.5f, {.complete = Say("never")}));
    RoutineTicket pausedCall = board->After(0.5, Say("never")), resumed = board->After(0.9, Say("resumed"));
    popup->After(0.5, Say("popup"));
    play.Wait(0.2);
    pausedTween.Pause();
    resumed.Pause();
    // Stops the group's clock at 0.2 s for tweens, calls and routines alike, also for the one that
    // waits in unscaled time. Popup is another group and goes on.
    board->HoldGroup(true);
    board->Start(wait(NextFrame(), "later "));
    play.Wait(2);
    // Pausing and resuming still work during the hold but don't break it. The resumed call waits
    // for the release, and the paused ones stay silent after it.
    pausedCall.Pause();
    resumed.Resume();
    play.Wait(2);
    EXPECT_EQ(Said(), "popup ");
    EXPECT_FALSE(board->Tweens().IsMoving());
    board->HoldGroup(false);
    // Brings the group's clock to 0.45 s, and each later step adds 0.1. So the loop looks just
    // after 0.5, 0.6, 0.7, 0.8 and 0.9 s, when one item each is due, and finds nothing left at the
    // end.
    play.Wait(0.25);
    for (const char* next : {"later ", "tween ", "call ", "routine ", "scheduled ", "resumed ", ""}) {
        EXPECT_EQ(Said(), next);
        play.Wait(0.1);
    }
}

} // namespace
