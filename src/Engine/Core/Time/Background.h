#pragma once
#include "Engine/Core/Objects/World.h"
#include "Engine/Core/Time/AtTheEnd.h"
#include "Engine/Core/Time/Routine.h"

#include <chrono>
#include <condition_variable>
#include <future>
#include <mutex>
#include <queue>
#include <thread>

namespace Engine {

// The threads for slow work, which they do in the order in which it comes. They are few, because a scene can ask for hundreds of
// pictures at once, and each takes much memory while it is decoded.
class BackgroundThreads {
public:
    void Add(std::packaged_task<void()> work);

private:
    void Run(std::stop_token end);

    std::mutex mMutex;
    std::condition_variable_any mAdded;
    std::queue<std::packaged_task<void()>> mWaiting;
    std::vector<std::jthread> mThreads; // the last member, because they use the others until nothing is waiting
};

// Does slow work on another thread. The function must not use anything that the game can change meanwhile:
//
//     Pixels pixels = co_await InBackground([file] { return Decode(file); });
//
// In a play, the frame waits for the result, so that the play has the same course each time.
template <class Work> Task<std::invoke_result_t<Work>> InBackground(Work work) {
    // Only refers to the work, because what that has captured, such as a texture, must not be destroyed on another thread.
    std::packaged_task<std::invoke_result_t<Work>()> task(std::ref(work));
    std::shared_future result = task.get_future().share();
    World::Current().Part<BackgroundThreads>().Add(std::packaged_task<void()>(std::move(task)));
    AtTheEnd finish([&result] { result.wait(); }); // the app may quit meanwhile, and what the work uses would be gone
    co_await Until([result] {
        return World::Current().IsPlayed() || result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    });
    co_return result.get();
}

} // namespace Engine
