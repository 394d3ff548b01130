#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <utility>

namespace Engine {

struct RoutineRun; // what the scheduler knows of a started routine, task or delayed call

// The data of each coroutine of the engine: the run to which it belongs, and the exception that ended it.
struct RoutinePromise {
    std::shared_ptr<RoutineRun> mRun;
    std::exception_ptr mError;

    const std::shared_ptr<RoutineRun>& Run(std::coroutine_handle<> self); // a task gets its run at its first wait
    void unhandled_exception() { mError = std::current_exception(); }
};

// The result of a function that can wait: a member function or lambda that returns Routine and uses co_await. The function begins
// to run only when you pass the Routine to a component's Start or Schedule, or when another routine waits for it with co_await.
class [[nodiscard]] Routine {
public:
    struct promise_type : RoutinePromise {
        std::coroutine_handle<> mCaller = std::noop_coroutine();

        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        auto final_suspend() noexcept {
            struct BackToCaller {
                bool await_ready() noexcept { return false; }
                std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> self) noexcept {
                    return self.promise().mCaller;
                }
                void await_resume() noexcept {}
            };
            return BackToCaller{};
        }
        void return_void() {}
    };

    Routine() = default;
    Routine(Routine&& other) noexcept : mHandle(std::exchange(other.mHandle, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(mHandle, other.mHandle);
        return *this;
    }
    ~Routine() {
        if (mHandle)
            mHandle.destroy();
    }

    bool await_ready() const { return !mHandle; }
    template <class Promise> std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> caller) {
        mHandle.promise().mRun = caller.promise().Run(caller);
        mHandle.promise().mCaller = caller;
        return mHandle;
    }
    void await_resume() {
        if (mHandle && mHandle.promise().mError)
            std::rethrow_exception(mHandle.promise().mError);
    }

private:
    friend class Scheduler;
    explicit Routine(std::coroutine_handle<promise_type> handle) : mHandle(handle) {}
    std::coroutine_handle<promise_type> mHandle;
};

// Stops, pauses and resumes a started routine. If you drop the ticket, the routine runs on. After its end, these do nothing.
class RoutineTicket {
public:
    RoutineTicket() = default;
    explicit RoutineTicket(std::shared_ptr<RoutineRun> run) : mRun(std::move(run)) {}

    void Stop();
    void Pause();
    void Resume();
    bool IsRunning() const;  // it has been started, and hasn't ended. Also true while it is paused
    bool IsFinished() const; // it ran to its end
    bool IsCutOff() const;   // it was stopped before its end, or its object was deactivated

private:
    std::shared_ptr<RoutineRun> mRun;
};

// All scheduled routines and delayed calls of a group.
class WorkSelection {
public:
    explicit WorkSelection(int64_t group) : mGroup(group) {}
    void Pause();
    void Resume();
    void Stop();

private:
    int64_t mGroup;
};

// ---- What a routine or task can wait for ----

enum class WaitKind { Seconds, UnscaledSeconds, NextFrame, EndOfFrame, FixedStep, Condition };

struct [[nodiscard]] Wait {
    WaitKind kind;
    double seconds = 0;
    std::function<bool()> condition = {}; // if it throws an exception, the waiting routine gets it
    RoutineRun* run = nullptr;

    bool await_ready() const { return false; }
    template <class Promise> void await_suspend(std::coroutine_handle<Promise> caller) {
        Begin(caller.promise().Run(caller), caller);
    }
    void await_resume() const;

private:
    void Begin(const std::shared_ptr<RoutineRun>& run, std::coroutine_handle<> caller);
};

inline Wait Seconds(double seconds) { return {WaitKind::Seconds, seconds}; } // Seconds(0) waits until the next frame
inline Wait UnscaledSeconds(double seconds) { return {WaitKind::UnscaledSeconds, seconds}; }
inline Wait NextFrame() { return {WaitKind::NextFrame}; }
inline Wait EndOfFrame() { return {WaitKind::EndOfFrame}; }
inline Wait NextFixedStep() { return {WaitKind::FixedStep}; }
inline Wait Until(std::function<bool()> condition) { return {WaitKind::Condition, 0, std::move(condition)}; }
// Waits for the end of another routine, a tween or a download. It has also ended if it was stopped.
template <class Ticket>
    requires requires(const Ticket& ticket) { ticket.IsRunning(); }
Wait operator co_await(const Ticket& ticket) {
    return Until([ticket] { return !ticket.IsRunning(); });
}

// ---- Async tasks ----

void EndTask(const std::shared_ptr<RoutineRun>& run) noexcept;
void LogTaskError(std::exception_ptr error);

template <class T> struct TaskResult {
    std::optional<T> value;
    void return_value(T result) { value = std::move(result); }
    T Take() { return value.value(); }
};
template <> struct TaskResult<void> {
    void return_void() {}
    void Take() {}
};

// The result of a function that begins at once when it is called, and always runs to its end, also if nobody waits for it. Write
// it as a free or static function. If it needs a component, pass it as a Ref, and check after each wait that it still exists.
template <class T = void> class Task {
    struct Outcome {
        TaskResult<T> result;
        std::exception_ptr error;
        bool done = false, awaited = false;

        ~Outcome() {
            if (error && !awaited)
                LogTaskError(error);
        }
    };

public:
    struct promise_type : RoutinePromise, TaskResult<T> {
        std::shared_ptr<Outcome> mOutcome = std::make_shared<Outcome>();

        Task get_return_object() { return Task(mOutcome); }
        std::suspend_never initial_suspend() noexcept { return {}; }
        std::suspend_never final_suspend() noexcept {
            mOutcome->result = std::move(static_cast<TaskResult<T>&>(*this));
            mOutcome->error = mError;
            mOutcome->done = true;
            EndTask(mRun);
            return {};
        }
    };

    bool IsRunning() const { return !mOutcome->done; }

    auto operator co_await() const {
        struct Awaiter : Wait {
            std::shared_ptr<Outcome> outcome;
            bool await_ready() const { return outcome->done; }
            T await_resume() const {
                outcome->awaited = true;
                if (outcome->error)
                    std::rethrow_exception(outcome->error);
                return outcome->result.Take();
            }
        };
        return Awaiter{Until([outcome = mOutcome] { return outcome->done; }), mOutcome};
    }

private:
    explicit Task(std::shared_ptr<Outcome> outcome) : mOutcome(std::move(outcome)) {}
    std::shared_ptr<Outcome> mOutcome;
};

} // namespace Engine

// After the first wait, what a reference refers to may be gone. The first parameter isn't checked, because that of a lambda or
// member function is its object.
template <class Object, class... Parameters> struct std::coroutine_traits<Engine::Routine, Object, Parameters...> {
    static_assert((!std::is_reference_v<Parameters> && ...), "A routine has to take its arguments by value, not by reference");
    using promise_type = Engine::Routine::promise_type;
};
