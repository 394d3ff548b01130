/*
 * Decides when routines, delayed calls and waiting tasks get their turn; each of them is a run.
 * BeginWait enters a run into a queue or list by the kind of its wait. RunFixedStep, RunDue and
 * RunEndOfFrame take the entries out and pass those that still hold to Execute, which makes the
 * call or resumes the coroutine up to its next wait, and so to BeginWait again. Pausing or
 * stopping a run leaves its entry where it is until its turn. Runs with an owner are listed in
 * mByOwner, through which they are stopped and held; tasks are in mTasks.
 */
#include "Engine/Core/Time/Scheduler.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Core/Time/Group.h"

#include <algorithm>

namespace Engine {

Scheduler& Scheduler::Current() { return World::Current().Part<Scheduler>(); }

// ---- What coroutines call ----

const std::shared_ptr<RoutineRun>& RoutinePromise::Run(std::coroutine_handle<> self) {
    if (!mRun)
        mRun = Scheduler::Current().AddTask(self);
    return mRun;
}

void Wait::Begin(const std::shared_ptr<RoutineRun>& waiting, std::coroutine_handle<> caller) {
    run = waiting.get();
    // Routines that wait for each other share one run. The caller is the innermost one, which is
    // where Execute has to go on, while run->routine remains the outermost.
    waiting->next = caller;
    waiting->wait = *this;
    Scheduler::Current().BeginWait(waiting);
}

void Wait::await_resume() const {
    // Takes the error out of the run, so that a later wait of the same run doesn't throw it again.
    // run is null if the coroutine didn't have to suspend.
    if (run && run->error)
        std::rethrow_exception(std::exchange(run->error, nullptr));
}

void EndTask(const std::shared_ptr<RoutineRun>& run) noexcept {
    if (run)
        Scheduler::Current().EndTask(run);
}

void LogTaskError(std::exception_ptr error) {
    Guard(nullptr, [&] { std::rethrow_exception(error); });
}

// ---- Tickets ----

void RoutineTicket::Stop() {
    if (mRun)
        Scheduler::Current().Stop(mRun);
}
void RoutineTicket::Pause() {
    if (mRun)
        Scheduler::Current().Pause(mRun);
}
void RoutineTicket::Resume() {
    if (mRun)
        Scheduler::Current().Resume(mRun);
}
bool RoutineTicket::IsRunning() const { return mRun && mRun->state == RunState::Running; }
bool RoutineTicket::IsFinished() const { return mRun && mRun->state == RunState::Finished; }
bool RoutineTicket::IsCutOff() const { return mRun && mRun->state == RunState::CutOff; }

void WorkSelection::Pause() {
    for (const auto& run : Scheduler::Current().RunsOf(mGroup, true))
        Scheduler::Current().Pause(run);
}
void WorkSelection::Resume() {
    for (const auto& run : Scheduler::Current().RunsOf(mGroup, true))
        Scheduler::Current().Resume(run);
}
void WorkSelection::Stop() {
    for (const auto& run : Scheduler::Current().RunsOf(mGroup, true))
        Scheduler::Current().Stop(run);
}

// ---- The scheduler ----

Scheduler::~Scheduler() {
    // Frees the tasks that are still waiting when the app ends, together with the routines for which they wait.
    for (auto [run, body] : std::exchange(mTasks, {}))
        body.destroy();
}

// After its destruction, a component's code may still be running. It can't start anything new.
static bool IsGone(Component* owner) { return !Ref<Component>(owner); }

std::shared_ptr<RoutineRun> Scheduler::Add(Component* owner, RunKind kind) {
    auto run = std::make_shared<RoutineRun>();
    run->kind = kind;
    run->owner = owner;
    run->group = GroupOf(owner);
    // In a held group, a new run stands from its first wait on. The part of a routine before that
    // wait still runs, because Start executes it regardless.
    run->held = GroupClock::Of(run->group).held;
    mByOwner[owner].push_back(run);
    owner->mRuns = true;
    return run;
}

RoutineTicket Scheduler::Start(Component* owner, RunKind kind, Routine routine) {
    if (IsGone(owner))
        return {};
    if (kind == RunKind::Component && !owner->mOwner->mActive) {
        LogWarning("{} can't start a routine: the object isn't active", owner->Who());
        return {};
    }
    std::shared_ptr<RoutineRun> run = Add(owner, kind);
    run->routine = std::move(routine);
    run->routine.mHandle.promise().mRun = run;
    run->next = run->routine.mHandle;
    Execute(run);
    return RoutineTicket(run);
}

RoutineTicket Scheduler::Call(Component* owner, double seconds, std::function<void()> call, bool repeat) {
    if (IsGone(owner))
        return {};
    std::shared_ptr<RoutineRun> run = Add(owner, RunKind::Scheduled);
    run->call = std::move(call);
    run->interval = !repeat ? -1 : seconds > World::cSameTime ? seconds : 0;
    run->wait = Seconds(seconds);
    BeginWait(run);
    return RoutineTicket(run);
}

// Runs one stretch of a run, up to its next wait or its end. While executing is set, Release
// leaves the run alone, so code that stops itself or destroys its owner doesn't lose its frame or
// function while in it.
void Scheduler::Execute(std::shared_ptr<RoutineRun> run) {
    run->executing = true;
    const Component* owner = run->owner; // kept for the log, because it may be destroyed meanwhile
    if (run->call) {
        Guard(owner, run->call);
        if (run->state == RunState::Running) {
            if (run->interval < 0)
                run->state = RunState::Finished;
            else
                BeginWait(run);
        }
    } else {
        // next is emptied before and not after, because the coroutine sets it again when it comes
        // to its next wait.
        std::exchange(run->next, nullptr).resume();
        if (run->kind != RunKind::Task && run->routine.mHandle && run->routine.mHandle.done()) {
            if (run->state == RunState::Running)
                run->state = RunState::Finished;
            if (auto error = run->routine.mHandle.promise().mError)
                Guard(owner, [&] { std::rethrow_exception(error); });
        }
    }
    run->executing = false;
    if (run->state != RunState::Running)
        Release(run);
}

// Frees the data of a run that has ended.
void Scheduler::Release(std::shared_ptr<RoutineRun> run) {
    if (run->executing || run->kind == RunKind::Task)
        return;
    if (auto owned = mByOwner.find(run->owner); owned != mByOwner.end())
        std::erase(owned->second, run);
    run->wait.condition = nullptr;
    // These are destroyed only at the end of this function, which may run the code of local
    // variables and captures. By then the run is empty and off its owner's list.
    Routine routine = std::move(run->routine);
    std::function<void()> call = std::move(run->call);
    if (routine.mHandle)
        routine.mHandle.promise().mRun.reset();
}

void Scheduler::Stop(const std::shared_ptr<RoutineRun>& run) {
    if (run->state != RunState::Running || run->kind == RunKind::Task)
        return;
    run->state = RunState::CutOff;
    Release(run);
}

static double NowFor(const Wait& wait) {
    return wait.kind == WaitKind::UnscaledSeconds ? World::Current().UnscaledNow() : World::Current().Now();
}

// While a run is paused or held, "due" contains the remaining time of its wait.
void Scheduler::SetStanding(const std::shared_ptr<RoutineRun>& run, bool paused, bool held) {
    bool stood = run->Stands();
    run->paused = paused;
    run->held = held;
    // An executing run has no wait to take out or put back. The BeginWait that may follow sees the
    // new flags.
    if (run->Stands() == stood || run->state != RunState::Running || run->executing)
        return;
    // A wait of 0.5 s that is paused after 0.3 s leaves 0.2 in wait.seconds. When the run goes on,
    // BeginWait counts these from the new time on, and the run gets a new entry.
    if (stood)
        BeginWait(run);
    else
        run->wait.seconds = std::max(0.0, run->due - NowFor(run->wait));
}

void Scheduler::Pause(const std::shared_ptr<RoutineRun>& run) { SetStanding(run, true, run->held); }
void Scheduler::Resume(const std::shared_ptr<RoutineRun>& run) { SetStanding(run, false, run->held); }

void Scheduler::Hold(int64_t group, bool held) {
    for (const auto& run : RunsOf(group, false))
        SetStanding(run, run->paused, held);
}

void Scheduler::StopAll(const Component* owner, bool scheduledToo) {
    // Release erases each run from its owner's list, so the loop below must not go over that list
    // itself.
    auto owned = mByOwner.find(owner);
    if (owned == mByOwner.end())
        return;
    // If everything is stopped, the owner's list is removed first: destructors of local variables may start new work, which gets
    // a new list.
    for (const auto& run : scheduledToo ? mByOwner.extract(owned).mapped() : std::vector(owned->second))
        if (scheduledToo || run->kind != RunKind::Scheduled)
            Stop(run);
}

std::vector<std::shared_ptr<RoutineRun>> Scheduler::All() const {
    std::vector<std::shared_ptr<RoutineRun>> runs;
    for (const auto& [owner, owned] : mByOwner)
        runs.insert(runs.end(), owned.begin(), owned.end());
    return runs;
}

std::vector<std::shared_ptr<RoutineRun>> Scheduler::RunsOf(int64_t group, bool onlyScheduled) const {
    std::vector<std::shared_ptr<RoutineRun>> runs;
    for (const auto& [owner, owned] : mByOwner)
        for (const auto& run : owned)
            if (run->group == group && (!onlyScheduled || run->kind == RunKind::Scheduled))
                runs.push_back(run);
    std::ranges::sort(runs, {}, &RoutineRun::waitNumber); // so that runs with the same end of their wait keep their order
    return runs;
}

std::shared_ptr<RoutineRun> Scheduler::AddTask(std::coroutine_handle<> body) {
    auto run = std::make_shared<RoutineRun>();
    run->kind = RunKind::Task;
    // A task has no owner, so StopAll and Hold don't reach it. Its frame is noted here for the
    // destructor.
    mTasks[run.get()] = body;
    return run;
}

void Scheduler::EndTask(const std::shared_ptr<RoutineRun>& run) {
    run->state = RunState::Finished;
    mTasks.erase(run.get());
}

void Scheduler::BeginWait(const std::shared_ptr<RoutineRun>& run) {
    const World& world = World::Current();
    Wait& wait = run->wait;
    // A repeated call keeps its rhythm. If necessary, it is made several times in a frame.
    bool repeats = run->interval > 0 && run->executing;
    // Every(0.03), begun at 0 and run in a frame at 0.1, gets 0.06 here and not 0.13. That is due
    // already, so RunDue makes the call again, then once more for 0.09, and leaves 0.12 for a
    // later frame.
    run->due = repeats ? run->due + run->interval : NowFor(wait) + wait.seconds;
    // If the call has paused itself, this is the time with which Resume goes on.
    if (repeats)
        wait.seconds = run->due - world.Now();
    run->waitNumber = ++mLastWait;
    if (run->Stands())
        return;
    bool isTimed = repeats || wait.seconds > World::cSameTime;
    // An entry without a time carries the moment when its wait began, by which RunDue sorts it
    // among the timed ones.
    Waiting waiting{run, run->waitNumber, isTimed ? run->due : world.Now(), world.FrameCount()};
    switch (wait.kind) {
    case WaitKind::Seconds:
    case WaitKind::UnscaledSeconds:
        if (isTimed)
            (wait.kind == WaitKind::Seconds ? mTimed : mUnscaled).push(waiting);
        else
            mNextFrame.push_back(waiting);
        break;
    case WaitKind::NextFrame: mNextFrame.push_back(waiting); break;
    case WaitKind::EndOfFrame: mEndOfFrame.push_back(waiting); break;
    case WaitKind::FixedStep: mFixedStep.push_back(waiting); break;
    case WaitKind::Condition: mConditions.push_back(waiting); break;
    }
}

void Scheduler::RunList(std::vector<Waiting>& list) {
    // The list is emptied first, so a run that waits for the same thing again is entered for the
    // next round and not for this one.
    for (const Waiting& waiting : std::exchange(list, {}))
        if (waiting.Holds())
            Execute(waiting.run);
}

void Scheduler::RunFixedStep() { RunList(mFixedStep); }
void Scheduler::RunEndOfFrame() { RunList(mEndOfFrame); }

void Scheduler::RunDue() {
    const World& world = World::Current();
    // Runs that wait for the next frame are sorted by the time when they began to wait.
    for (Waiting& waiting : std::exchange(mNextFrame, {})) {
        if (waiting.frame == world.FrameCount())
            mNextFrame.push_back(std::move(waiting));
        else
            mTimed.push(std::move(waiting));
    }
    while (!mUnscaled.empty() && mUnscaled.top().due <= world.UnscaledNow() + World::cSameTime) {
        Waiting waiting = mUnscaled.top();
        mUnscaled.pop();
        // Unscaled time can't be compared with the scaled times in mTimed, so the entry goes in as
        // due now and comes after those that were due earlier.
        waiting.due = world.Now();
        mTimed.push(std::move(waiting));
    }
    while (!mTimed.empty() && mTimed.top().due <= world.Now() + World::cSameTime) {
        Waiting waiting = mTimed.top();
        // Taken out before Execute, which may push new entries. Those that are due by now also run
        // in this loop; a wait of 0 goes to mNextFrame, so it can't keep the loop going.
        mTimed.pop();
        if (waiting.Holds())
            Execute(waiting.run);
    }
    RunConditions();
}

// When a run continues, it may fulfil the condition of another. These are checked again, so that a chain of loads needs only one
// frame.
void Scheduler::RunConditions() {
    std::vector<Waiting> pending = std::exchange(mConditions, {});
    for (bool progress = true; progress;) {
        progress = false;
        for (Waiting& waiting : std::exchange(pending, {})) {
            if (!waiting.Holds())
                continue;
            bool met = true;
            try {
                met = waiting.run->wait.condition();
            } catch (...) {
                // The run goes on as if the condition were met, and await_resume throws the error
                // inside the coroutine.
                waiting.run->error = std::current_exception();
            }
            if (met) {
                Execute(waiting.run);
                progress = true;
            } else {
                pending.push_back(std::move(waiting));
            }
        }
    }
    // Those left over are older than the waits that came into mConditions meanwhile, so they go in
    // front. The new ones are first checked in the next RunConditions.
    mConditions.insert(mConditions.begin(), std::make_move_iterator(pending.begin()), std::make_move_iterator(pending.end()));
}

} // namespace Engine
