#pragma once
#include <fmt/ranges.h>

#include <functional>
#include <string>
#include <string_view>

namespace Engine {

enum class LogLevel { Info, Warning, Error };

void Log(LogLevel level, std::string_view text);

template <class... Args> void LogInfo(fmt::format_string<Args...> text, Args&&... args) {
    Log(LogLevel::Info, fmt::vformat(text, fmt::make_format_args(args...)));
}
template <class... Args> void LogWarning(fmt::format_string<Args...> text, Args&&... args) {
    Log(LogLevel::Warning, fmt::vformat(text, fmt::make_format_args(args...)));
}
template <class... Args> void LogError(fmt::format_string<Args...> text, Args&&... args) {
    Log(LogLevel::Error, fmt::vformat(text, fmt::make_format_args(args...)));
}

// Receives every line of the log as long as it exists. Tests use it to fail on errors, and the developer console to show them.
class LogListener {
public:
    using Handler = std::function<void(LogLevel, const std::string&)>;
    explicit LogListener(Handler handler);
    ~LogListener();
    LogListener(const LogListener&) = delete;
    LogListener& operator=(const LogListener&) = delete;

private:
    friend void Log(LogLevel, std::string_view);
    Handler mHandler;
};

} // namespace Engine
