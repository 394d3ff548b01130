/*
 * Passes log lines to spdlog and then to the living LogListeners, which enter and leave a shared
 * list under the mutex that Log holds during the calls, so a destructor on another thread waits
 * for a running handler.
 */
#include "Engine/Base/Log.h"

#include <spdlog/spdlog.h>

#include <mutex>
#include <vector>

namespace Engine {

// Work in the background, such as decoding pictures, logs too.
static std::recursive_mutex sMutex;
static std::vector<LogListener*> sListeners;

void Log(LogLevel level, std::string_view text) {
    spdlog::log(level == LogLevel::Error     ? spdlog::level::err
                : level == LogLevel::Warning ? spdlog::level::warn
                                             : spdlog::level::info,
                "{}", text);
    std::lock_guard lock(sMutex);
    // The mutex is recursive, so a handler can call Log itself without a deadlock. The copy keeps
    // this loop valid if a handler adds a listener.
    for (LogListener* listener : std::vector(sListeners))
        listener->mHandler(level, std::string(text));
}

LogListener::LogListener(Handler handler) : mHandler(std::move(handler)) {
    std::lock_guard lock(sMutex);
    sListeners.push_back(this);
}

LogListener::~LogListener() {
    std::lock_guard lock(sMutex);
    std::erase(sListeners, this);
}

} // namespace Engine
