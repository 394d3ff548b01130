#pragma once
#include "Engine/Core/Objects/World.h"
#include "Engine/Core/Time/Routine.h"

#include <chrono>
#include <future>
#include <semaphore>

namespace Engine {

// What works in the background at one time is limited: most of it needs much memory.
class BackgroundPlace {
public:
    BackgroundPlace() { sFree.acquire(); }
    ~BackgroundPlace() { sFree.release(); }

private:
    static inline std::counting_semaphore<4> sFree{4};
};

// Slow work that touches nothing else of the game, done on another thread:
//
//     Pixels pixels = co_await InBackground([file] { return Decode(file); });
//
// While a play drives the clock, the frame waits for it, so that the play goes the same way each time.
template <class Work> Task<std::invoke_result_t<Work>> InBackground(Work work) {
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
