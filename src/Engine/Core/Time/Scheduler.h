#pragma once
#include "Engine/Core/Objects/Component.h"

#include <queue>
#include <unordered_map>

namespace Engine {

enum class RunKind { Component, Continuable, Scheduled, Task };
enum class RunState { Running, Finished, CutOff };

struct RoutineRun {
    RunKind kind;
    Ref<Component> owner;
    int64_t group = 0;

    // Either a routine and the place where it goes on, or a call that may repeat.
    Routine routine;
    std::coroutine_handle<> next;
    std::function<void()> call;
    double interval = -1; // below 0: once

    RunState state = RunState::Running;
    bool paused = false, executing = false;
    Wait wait{WaitKind::NextFrame};
    double due = 0;
    std::exception_ptr error; // of the condition it waited for
    int64_t waitNumber = 0;   // tells the wait it is in from those that were cut
};

// Starts and continues everything that waits. It has no thread of its own: World::Step drives it.
class Scheduler {
public:
    static Scheduler& Current();
    ~Scheduler();

    RoutineTicket Start(Component* owner, RunKind kind, Routine routine);
    RoutineTicket Call(Component* owner, double seconds, std::function<void()> call, bool repeat);
    void Stop(const std::shared_ptr<RoutineRun>& run);
    void Pause(RoutineRun& run);
    void Resume(const std::shared_ptr<RoutineRun>& run);
    void Continue(const std::shared_ptr<RoutineRun>& run);
    void StopAll(const Component* owner, bool scheduledToo);
    std::vector<std::shared_ptr<RoutineRun>> ScheduledOf(int64_t group) const;

    std::shared_ptr<RoutineRun> AddTask(std::coroutine_handle<> body);
    void EndTask(const std::shared_ptr<RoutineRun>& run);
    void BeginWait(const std::shared_ptr<RoutineRun>& run);

    void RunFixedStep();
    void RunDue();
    void RunEndOfFrame();

private:
    struct Waiting {
        std::shared_ptr<RoutineRun> run;
        int64_t number;
        double due;
        int64_t frame;
        bool Holds() const { return run->state == RunState::Running && run->waitNumber == number && !run->paused; }
        bool operator<(const Waiting& other) const { return due != other.due ? due > other.due : number > other.number; }
    };

    void Execute(std::shared_ptr<RoutineRun> run);
    void Release(std::shared_ptr<RoutineRun> run);
    void RunList(std::vector<Waiting>& list);
    void RunConditions();

    std::priority_queue<Waiting> mTimed, mUnscaled; // the soonest on top
    std::vector<Waiting> mNextFrame, mEndOfFrame, mFixedStep, mConditions;
    std::unordered_map<const Component*, std::vector<std::shared_ptr<RoutineRun>>> mByOwner;
    std::unordered_map<RoutineRun*, std::coroutine_handle<>> mTasks;
    int64_t mLastWait = 0;
};

} // namespace Engine
