#include "Engine/Core/Time/Background.h"

namespace Engine {

void BackgroundThreads::Add(std::packaged_task<void()> work) {
    std::lock_guard lock(mMutex);
    try {
        if (mThreads.size() < 4)
            mThreads.emplace_back([this](std::stop_token end) { Run(std::move(end)); });
    } catch (const std::system_error&) { // no thread is left, so those that run do it, or else this one
        if (mThreads.empty())
            return work();
    }
    mWaiting.push(std::move(work));
    mAdded.notify_one();
}

void BackgroundThreads::Run(std::stop_token end) {
    std::unique_lock lock(mMutex);
    while (mAdded.wait(lock, end, [this] { return !mWaiting.empty(); })) {
        std::packaged_task<void()> work = std::move(mWaiting.front());
        mWaiting.pop();
        lock.unlock();
        work();
        lock.lock();
    }
}

} // namespace Engine
