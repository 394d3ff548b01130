#pragma once
#include "Engine/Core/Objects/Component.h"

#include <queue>
#include <unordered_map>

namespace Engine {

enum class RunKind { Component, Scheduled, Task };
enum class RunState { Running, Finished, CutOff };

struct RoutineRun {
    RunKind kind;
    Ref<Component> owner;
    int64_t group = 0;

    // Either a routine and the coroutine that continues next, or a call, which may repeat.
    Routine routine;
    std::coroutine_handle<> next;
    std::function<void()> call;
    double interval = -1; // the seconds between repeated calls. Below 0 for a single call

    RunState state = RunState::Running;
    bool paused = false, held = false, executing = false; // paused by its ticket, and held with its group
    bool Stands() const { return paused || held; }
    Wait wait{WaitKind::NextFrame};
    double due = 0;           // when the wait ends, in game time or in real time
    std::exception_ptr error; // thrown by the condition for which it waited
    int64_t waitNumber = 0;   // the number of its present wait, to recognise earlier ones that were interrupted
};

// Starts and continues all routines, tasks and delayed calls. World::Step calls it; it has no thread of its own.
class Scheduler {
public:
    static Scheduler& Current();
    ~Scheduler();

    RoutineTicket Start(Component* owner, RunKind kind, Routine routine);
    RoutineTicket Call(Component* owner, double seconds, std::function<void()> call, bool repeat);
    void Stop(const std::shared_ptr<RoutineRun>& run);
    void Pause(const std::shared_ptr<RoutineRun>& run);
    void Resume(const std::shared_ptr<RoutineRun>& run);
    void Hold(int64_t group, bool held);
    void StopAll(const Component* owner, bool scheduledToo);
    std::vector<std::shared_ptr<RoutineRun>> All() const; // all runs that have a component as their owner
    std::vector<std::shared_ptr<RoutineRun>> RunsOf(int64_t group, bool onlyScheduled) const;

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
        bool Holds() const { return run->state == RunState::Running && run->waitNumber == number && !run->Stands(); }
        bool operator<(const Waiting& other) const { return due != other.due ? due > other.due : number > other.number; }
    };

    std::shared_ptr<RoutineRun> Add(Component* owner, RunKind kind);
    void SetStanding(const std::shared_ptr<RoutineRun>& run, bool paused, bool held);
    void Execute(std::shared_ptr<RoutineRun> run);
    void Release(std::shared_ptr<RoutineRun> run);
    void RunList(std::vector<Waiting>& list);
    void RunConditions();

    std::priority_queue<Waiting> mTimed, mUnscaled; // the next one to end is on top
    std::vector<Waiting> mNextFrame, mEndOfFrame, mFixedStep, mConditions;
    std::unordered_map<const Component*, std::vector<std::shared_ptr<RoutineRun>>> mByOwner;
    std::unordered_map<RoutineRun*, std::coroutine_handle<>> mTasks;
    int64_t mLastWait = 0;
};

} // namespace Engine
