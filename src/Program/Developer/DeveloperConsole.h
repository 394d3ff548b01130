#pragma once
#include "App/Base/Singleton.h"
#include "Program/Developer/ImGuiView.h"

#include <mutex>

namespace Quarrow::App {

// The log and a command line, over the game. F1 opens and closes it, and so do three quick taps on its corner.
// A LIVE build has none: its commands give stars away.
class DeveloperConsole : public AppSingleton<DeveloperConsole> {
public:
    Ref<ImGuiView> REQUIRED(_Panel);

    // A name may be there twice: with an argument, and without.
    struct Command {
        std::string name, argument, help;
        std::function<void(const std::string& argument)> run;
    };
    void AddCommand(Command command) { mCommands.push_back(std::move(command)); }
    void OnCornerTap();

private:
    struct LogLine {
        LogLevel level;
        std::string text;
    };

    void InstanceCreated() override;
    void Started() override;
    bool IsOpen() const { return _Panel->IsActive(); }
    void Show(bool show);
    void Hear(LogLevel level, const std::string& text);
    void BuildLog();
    void BuildCommandLine();
    void Execute(const std::string& line);
    void ListCommands() const;

    std::vector<Command> mCommands;
    std::array<char, 200> mTyped{};
    double mLastTap = 0;
    int mTaps = 0;
    std::mutex mLogMutex; // other threads log too
    std::deque<LogLine> mLog;
    std::optional<LogListener> mListener;
};

} // namespace Quarrow::App
