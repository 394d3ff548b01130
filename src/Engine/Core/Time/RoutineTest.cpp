/*
 * Checks when waits, delayed calls, tasks and background work get their turn, and what becomes of
 * them when they are paused, stopped or lose their owner. What runs adds a word with Say; the test
 * moves the time on with play.Frame or play.Wait and compares the words with Said. Because Said
 * also empties the text, a comparison covers only what came since the previous one, and the order
 * of the words is the order of execution.
 */
#include "Engine/Core/Time/AtTheEnd.h"
#include "Engine/Core/Time/Background.h"
#include "Engine/Core/Time/Group.h"
#include "Engine/Core/Time/Scheduler.h"
#include "Harness/EngineTest.h"

using namespace Engine;

namespace {

class Worker : public Component {};
COMPONENT(Worker)

class RoutineTest : public EngineTest {
protected:
    RoutineTest() {
        Scene(R"({"objects": [{"name": "Board", "Group": {}}, {"name": "Popup", "Group": {}}]})");
        board = At<Group>("Board");
        popup = At<Group>("Popup");
    }

    void Say(const std::string& what) { said += what + " "; }
    std::string Said() { return std::exchange(said, ""); }

    // Says "name" when it is destroyed, like the locks of a puzzle.
    struct Guarded {
        RoutineTest& test;
        std::string name;
        ~Guarded() { test.Say(name); }
    };

    Ref<Group> board, popup;
    std::string said;
};

TEST_F(RoutineTest, EachWaitEndsAtItsPlaceInAFrame) {
    using Make = std::function<Wait()>;
    const std::pair<const char*, Make> waits[] = {
        {"fixed", [] { return NextFixedStep(); }}, {"next", [] { return NextFrame(); }}, {"zero", [] { return Seconds(0); }},
        {"timed", [] { return Seconds(0.02); }},   {"end", [] { return EndOfFrame(); }},
    };
    for (const auto& [name, make] : waits)
        board->Start([this, name = name, make = make]() -> Routine {
            Say("first");
            for (int i = 0; i < 2; i++) {
                co_await make();
                Say(name);
            }
        });
    // Start runs a routine up to its first wait before it returns, so all five have spoken before
    // any frame.
    EXPECT_EQ(Said(), "first first first first first ");
    play.Frame(0.02);
    // For "next" and "zero", the time when they began to wait counts as due time, which puts them
    // before "timed", due 0.02 s later. Between the two, the order of their start decides.
    EXPECT_EQ(Said(), "fixed next zero timed end ");
    play.Frame(0.02);
    EXPECT_EQ(Said(), "fixed next zero timed end ");
    play.Frame(0.02);
    EXPECT_EQ(Said(), "");
}

TEST_F(RoutineTest, CallsComeByDueTimeThenInTheOrderOfTheirStart) {
    board->After(0.04, [&] { Say("d"); });
    board->After(0.03, [&] { Say("b"); });
    popup->After(0.03, [&] { Say("c"); });
    board->After(0.02, [&] {
        Say("a");
        board->After(0, [&] { Say("e"); }); // in the next frame
    });
    // One long frame covers all four due times. "d" was begun first but is due last; "b" and "c"
    // are both due at 0.03, and their order doesn't depend on their groups.
    play.Frame(0.1);
    EXPECT_EQ(Said(), "a b c d ");
    play.Frame();
    EXPECT_EQ(Said(), "e ");
}

TEST_F(RoutineTest, ARepeatingCallRunsAsOftenAsItIsDue) {
    RoutineTicket often = board->Every(0.03, [&] { Say("often"); });
    board->Every(0, [&] { Say("frame"); });
    play.Frame(0.1);
    // The calls due at 0.03, 0.06 and 0.09 s all fall into this frame. "frame" precedes them,
    // because a call without an interval is sorted by the time when it began to wait, here 0.
    EXPECT_EQ(Said(), "frame often often often ");
    play.Frame(0.03); // 0.13 s: the fourth was due at 0.12
    EXPECT_EQ(Said(), "frame often ");
    often.Stop();
    play.Frame(0.1);
    EXPECT_EQ(Said(), "frame ");
}

TEST_F(RoutineTest, RoutinesEndWithTheirObjectsActivityAndScheduledWorkWithTheirComponent) {
    auto body = [this](std::string name) {
        return [this, name]() -> Routine {
            Guarded guard{*this, name + " released"};
            for (;; Say(name))
                co_await Seconds(0.1);
        };
    };
    RoutineTicket routine = board->Start(body("routine"));
    RoutineTicket scheduled = board->Schedule(body("scheduled"));
    board->After(0.25, [&] { Say("call"); });
    board->SetEnabled(false); // this doesn't deactivate the object
    play.Wait(0.1);
    EXPECT_EQ(Said(), "routine scheduled ");
    board->Owner()->SetActive(false);
    EXPECT_EQ(Said(), "routine released ");
    EXPECT_TRUE(routine.IsCutOff());
    // On an inactive object, Start gives back an empty ticket. The body isn't begun, so its
    // Guarded is never made and "never released" doesn't appear.
    EXPECT_FALSE(board->Start(body("never")).IsRunning());
    play.Wait(0.1);
    board->Owner()->SetActive(true);
    play.Wait(0.1);
    // 0.1 s passed while the object was inactive and 0.1 s after that: "scheduled" spoke at 0.2,
    // "call" at 0.25 and "scheduled" again at 0.3. The routine that was cut off doesn't come back
    // with the activity.
    EXPECT_EQ(Said(), "scheduled call scheduled ");
    board->Destroy();
    EXPECT_EQ(Said(), "scheduled released ");
    EXPECT_TRUE(scheduled.IsCutOff());
    play.Wait(1);
    EXPECT_EQ(Said(), "");
}

TEST_F(RoutineTest, TicketsPauseAndTellHowItEnded) {
    RoutineTicket paused = board->After(0.5, [&] { Say("paused"); });
    board->After(0.5, [&] { Say("dropped"); });
    play.Wait(0.3);
    // 0.2 s of the 0.5 are left here. The 5 s that follow don't count, so after Resume, 0.15 s
    // aren't enough and 0.05 s more are.
    paused.Pause();
    EXPECT_TRUE(paused.IsRunning());
    play.Wait(5);
    EXPECT_EQ(Said(), "dropped ");
    paused.Resume();
    play.Wait(0.15);
    EXPECT_EQ(Said(), "");
    play.Wait(0.05);
    EXPECT_EQ(Said(), "paused ");
    EXPECT_TRUE(paused.IsFinished());
    for (RoutineTicket ticket : {paused, RoutineTicket()}) {
        ticket.Stop();
        ticket.Pause();
        ticket.Resume();
        EXPECT_FALSE(ticket.IsRunning());
        EXPECT_FALSE(ticket.IsCutOff());
    }
}

TEST_F(RoutineTest, ADelayThatIsPausedInsideItselfGoesOnLater) {
    RoutineTicket ticket = board->Every(0.1, [&] {
        Say("call");
        // The first call comes after Every has returned, so the ticket is set by then. The next
        // wait begins only after this call and stands at once, keeping its remaining time for
        // Resume.
        ticket.Pause();
    });
    play.Wait(1);
    EXPECT_EQ(Said(), "call ");
    ticket.Resume();
    play.Wait(0.1);
    EXPECT_EQ(Said(), "call ");
}

TEST_F(RoutineTest, OneThatIsEndedFromInsideRunsToItsNextWait) {
    RoutineTicket ticket;
    Ref<Object> object;
    Ref<Component> owner;
    struct Way {
        const char* name;
        std::function<void()> end;
        // Whether this way ends a run begun with Start, and whether it ends one begun with
        // Schedule.
        bool endsRoutine, endsScheduled;
    };
    const Way ways[] = {
        {"stopped", [&] { ticket.Stop(); }, true, true},
        {"its group stopped", [&] { owner->ScheduledWork().Stop(); }, false, true},
        {"all its routines stopped", [&] { owner->StopRoutines(); }, true, false},
        {"deactivated", [&] { object->SetActive(false); }, true, false},
        {"component destroyed", [&] { owner->Destroy(); }, true, true},
        {"object destroyed", [&] { object->Destroy(); }, true, true},
    };
    for (const Way& way : ways)
        for (bool scheduled : {false, true}) {
            SCOPED_TRACE(std::string(way.name) + (scheduled ? ", scheduled" : ""));
            object = Object::Create("Object");
            owner = object->Add<Worker>();
            Component* self = owner; // what "this" is in a component's own routines
            auto body = [&, self]() -> Routine {
                Guarded guard{*this, "released"};
                co_await Seconds(0.1);
                // The run ends while its own code is executing. Its frame has to stay until the
                // next co_await, so "last" is still said, and "released" follows before "more"
                // could.
                way.end();
                Say("last");
                // Nothing that a destroyed component starts may run.
                if (!owner) {
                    auto touch = [this, self] { Say(self->Who()); };
                    self->After(0.01, touch);
                    self->Every(0, touch);
                    self->Play(Timer(0.01f, {.complete = touch}));
                    self->Schedule([touch]() -> Routine {
                        co_await NextFrame();
                        touch();
                    });
                }
                co_await Seconds(0.1);
                Say("more");
            };
            ticket = scheduled ? owner->Schedule(body) : owner->Start(body);
            play.Wait(0.1);
            bool ends = scheduled ? way.endsScheduled : way.endsRoutine;
            EXPECT_EQ(ticket.IsCutOff(), ends);
            play.Wait(0.2);
            EXPECT_EQ(Said(), ends ? "last released " : "last more released ");
            if (object)
                object->Destroy();
            Said();
        }
}

TEST_F(RoutineTest, WhatAScopeGuardStartsEndsToo) {
    struct Unlock {
        std::function<void()> call;
        ~Unlock() { call(); }
    };
    board->Schedule([this, self = board.Get()]() -> Routine {
        Unlock unlock{[this, self] {
            // Destroy frees the frame, and its destructors run when the component already counts
            // as gone. So this call is refused, while "unlocked" is still said.
            self->After(0, [this] { Say("never"); });
            Say("unlocked");
        }};
        co_await Seconds(1);
    });
    board->Owner()->Destroy();
    play.Wait(0.1);
    EXPECT_EQ(Said(), "unlocked ");
}

TEST_F(RoutineTest, AnErrorAtTheEndOfAStoppedRoutineIsLogged) {
    RoutineTicket routine = board->Start([]() -> Routine {
        AtTheEnd fail([] { Ref<Object>()->SetActive(false); });
        co_await Seconds(1);
    });
    play.ExpectError("a call on something that was never set");
    routine.Stop();
}

TEST_F(RoutineTest, OneCanWaitForAnother) {
    RoutineTicket inner = board->Start([]() -> Routine { co_await Seconds(10); });
    TweenTicket tween = board->Play(Timer(0.1f));
    board->Start([&, this]() -> Routine {
        auto part = [this]() -> Routine {
            co_await Seconds(0.1);
            Say("part");
            throw std::runtime_error("lost");
        };
        try {
            co_await part();
        } catch (const std::exception& error) {
            Say(error.what());
        }
        co_await tween;
        Say("tween");
        co_await inner;
        Say("stopped");
        co_await Until([&] { return !popup; });
        Say("popup gone");
        // Throws, because the popup is destroyed by now. The exception comes out of co_await in
        // the routine; as nothing catches it there, it ends the routine and is logged with the
        // name of the owner.
        co_await Until([&] { return popup->IsEnabled(); });
    });
    play.Wait(0.1);
    EXPECT_EQ(Said(), "part lost tween ");
    inner.Stop();
    play.Frame();
    EXPECT_EQ(Said(), "stopped ");
    popup->Destroy();
    play.ExpectError("Group on Board: a call on something that is destroyed");
    play.Wait(0.1);
    EXPECT_EQ(Said(), "popup gone ");
}

static Task<int> Load(Ref<Component> owner, std::string& said) {
    co_await Seconds(0.1);
    said += owner ? "alive " : "gone ";
    co_await Seconds(0.1);
    co_return 7;
}

TEST_F(RoutineTest, TasksRunToTheirEnd) {
    // The task belongs to no component: it begins here, goes on after its Ref has become empty,
    // and gives its 7 to the routine on the popup after 0.2 s.
    auto load = Load(board, said);
    popup->Start([&]() -> Routine { Say(std::to_string(co_await load)); });
    board->Owner()->Destroy();
    play.Wait(0.1);
    EXPECT_EQ(Said(), "gone ");
    play.Wait(0.1);
    EXPECT_EQ(Said(), "7 ");
    Load(popup, said); // still under way when the app ends
}

TEST_F(RoutineTest, HundredsOfWorksInTheBackgroundShareAFewThreadsAndAreDoneBeforeTheAppEnds) {
    for (bool hasScheduler : {false, true}) { // decides whether the scheduler or the threads end first
        if (hasScheduler)
            Scheduler::Current();
        std::atomic<int> done = 0;
        for (int i = 0; i < 300; i++)
            InBackground([&done] {
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
                done++;
            });
        EXPECT_LT(std::ranges::distance(std::filesystem::directory_iterator("/proc/self/task")), 100);
        play.Quit();
        // Quitting frees the tasks that still wait, and each of them waits for its work as it
        // goes. Otherwise a thread could still count up a variable that is gone.
        EXPECT_EQ(done, 300);
    }
}

TEST_F(RoutineTest, WorkInTheBackgroundIsDoneEvenIfNoThreadIsLeft) {
    pthread_attr_t usual, tooLarge;
    pthread_getattr_default_np(&usual);
    pthread_getattr_default_np(&tooLarge);
    pthread_attr_setstacksize(&tooLarge, size_t(1) << 60); // no thread can get such a stack
    for (bool hasThread : {false, true}) {
        std::atomic<int> done = 0;
        if (hasThread)
            InBackground([&done] { done++; });
        pthread_setattr_default_np(&tooLarge);
        // No new thread can be made now. With an earlier thread, the work is queued for that one;
        // without it, Add does the work itself before it returns.
        InBackground([&done] { done++; });
        pthread_setattr_default_np(&usual);
        play.Quit();
        EXPECT_EQ(done, hasThread ? 2 : 1);
    }
}

TEST_F(RoutineTest, AnErrorInTheBackgroundReachesTheOneWhoWaits) {
    board->Start([this]() -> Routine {
        try {
            co_await InBackground([] { throw std::runtime_error("lost"); });
        } catch (const std::exception& error) {
            Say(error.what());
        }
    });
    // One frame is enough, because in a play it waits for the result. result.get() then throws the
    // error in the task, which hands it on to the co_await above.
    play.Frame();
    EXPECT_EQ(Said(), "lost ");
}

TEST_F(RoutineTest, AGroupsWorkIsPausedTogetherAndKeepsItsOrder) {
    for (int i = 0; i < 9; i++)
        Object::Create("Piece", popup->Owner())->Add<Worker>()->After(0.5, [this, i] { Say(std::to_string(i)); });
    board->After(0.5, [&] { Say("board"); });
    popup->ScheduledWork().Pause();
    play.Wait(1);
    EXPECT_EQ(Said(), "board ");
    // The pause applied to the runs that existed then, so this new call isn't paused and comes
    // first. The nine still have their 0.5 s to go and resume in the order in which they began to
    // wait.
    popup->After(0.1, [&] { Say("later"); });
    popup->ScheduledWork().Resume();
    play.Wait(0.5);
    EXPECT_EQ(Said(), "later 0 1 2 3 4 5 6 7 8 ");
}

} // namespace
