#pragma once
#include "Engine/Core/Objects/World.h"
#include "Engine/Core/Time/Routine.h"

#include <chrono>
#include <future>
#include <semaphore>

namespace Engine {

// Limits how much is done in the background at the same time, because most of this work needs much memory.
class BackgroundPlace {
public:
    BackgroundPlace() { sFree.acquire(); }
    ~BackgroundPlace() { sFree.release(); }

private:
    static inline std::counting_semaphore<4> sFree{4};
};

// Each work has a thread. Scenes can ask for hundreds of pictures at once, and not every device has so many threads.
class BackgroundThread {
public:
    BackgroundThread() { sCount++; }
    ~BackgroundThread() { sCount--; }
    static bool IsFree() { return sCount < 32; }

private:
    static inline int sCount = 0;
};

// Does slow work on another thread. The function must not use anything that the game can change meanwhile:
//
//     Pixels pixels = co_await InBackground([file] { return Decode(file); });
//
// In a play, the frame waits for the result, so that the play has the same course each time.
template <class Work> Task<std::invoke_result_t<Work>> InBackground(Work work) {
    if (!BackgroundThread::IsFree())
        co_await Until(&BackgroundThread::IsFree);
    BackgroundThread thread;
    auto run = [work = std::move(work)] {
        BackgroundPlace place;
        return work();
    };
    std::shared_future result = std::async(std::launch::async, std::move(run)).share();
    co_await Until([result] {
        return World::Current().IsPlayed() || result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    });
    co_return result.get();
}

} // namespace Engine
