/*
 * Keeps the latest log lines and runs commands typed below them. Log lines arrive through the
 * listener, on whatever thread logs, and wait under a mutex until the panel's Building event draws
 * them. The same event builds the input field; a line entered there is put off with After, then
 * split and matched against the commands that components have added. The F1 key, the corner taps
 * and the back key all end in Show, which switches the panel's object.
 */
#include "Program/Developer/DeveloperConsole.h"

#include "App/MainApp/MainApp.h"
#include "Engine/Drawing/Screen.h"
#include "Engine/Input/BackKey.h"
#include "Flow/Flowchart.h"

#include <SDL.h>
#include <imgui/imgui.h>

namespace Quarrow::App {

COMPONENT(DeveloperConsole, OnCornerTap)

static constexpr size_t cKeptLines = 200;

void DeveloperConsole::InstanceCreated() {
    mListener.emplace([this](LogLevel level, const std::string& text) { Hear(level, text); });
    AddCommand({"help", "", "lists the commands", [this](const std::string&) { ListCommands(); }});
    _Panel->Building.Listen(this, &DeveloperConsole::BuildLog);
    _Panel->Building.Listen(this, &DeveloperConsole::BuildCommandLine);
    Screen::Current().Listen([self = Ref(this)](const SDL_Event& event) {
        if (self && event.type == SDL_KEYDOWN && !event.key.repeat && event.key.keysym.sym == SDLK_F1)
            self->Show(!self->IsOpen());
    });
}

void DeveloperConsole::Started() {
    if (MainApp::Instance()->_BuildType == BuildType::LIVE)
        Owner()->Destroy();
}

void DeveloperConsole::OnCornerTap() {
    double now = World::Current().UnscaledNow();
    // Counts taps that follow each other within half a second. Taps at 10.0, 10.3 and 10.6 count
    // 1, 2, 3 and toggle the console; one at 11.2 starts again at 1.
    mTaps = now - std::exchange(mLastTap, now) < 0.5 ? mTaps + 1 : 1;
    if (mTaps % 3 == 0)
        Show(!IsOpen());
}

void DeveloperConsole::Show(bool show) {
    _Panel->Owner()->SetActive(show);
    // When hiding, the work ends here: the view gives the keyboard back itself as it is disabled.
    if (!IsOpen())
        return;
    Keyboard::Current().Give(_Panel);
    BackKey::Current().Observe(_Panel, [this] {
        Show(false);
        return true;
    });
}

void DeveloperConsole::Hear(LogLevel level, const std::string& text) {
    std::lock_guard lock(mLogMutex);
    mLog.push_back({level, text});
    if (mLog.size() > cKeptLines)
        mLog.pop_front();
}

void DeveloperConsole::BuildLog() {
    static constexpr ImU32 cColors[] = {IM_COL32(220, 226, 240, 255), IM_COL32(255, 210, 110, 255), IM_COL32(255, 120, 110, 255)};
    // Held for the whole drawing. The mutex isn't recursive, so nothing below may log on this
    // thread.
    std::lock_guard lock(mLogMutex);
    ImGui::BeginChild("Log", {0, -ImGui::GetFrameHeightWithSpacing()});
    for (const LogLine& line : mLog) {
        ImGui::PushStyleColor(ImGuiCol_Text, cColors[static_cast<int>(line.level)]);
        ImGui::TextWrapped("%s", line.text.c_str());
        ImGui::PopStyleColor();
    }
    if (ImGui::GetScrollY() >= ImGui::GetScrollMaxY()) // it follows the end until it is scrolled back
        ImGui::SetScrollHereY(1);
    ImGui::EndChild();
}

void DeveloperConsole::BuildCommandLine() {
    if (!ImGui::IsAnyItemActive() && !ImGui::IsMouseDown(0))
        ImGui::SetKeyboardFocusHere();
    ImGui::SetNextItemWidth(-1);
    if (!ImGui::InputTextWithHint("##Command", "help", mTyped.data(), mTyped.size(), ImGuiInputTextFlags_EnterReturnsTrue))
        return;
    After(0, [this, line = Flow::Trimmed(mTyped.data())] { Execute(line); }); // commands can't run in the middle of ImGui's frame
    mTyped = {};
}

void DeveloperConsole::Execute(const std::string& line) {
    if (line.empty())
        return;
    LogInfo("> {}", line);
    // Without a space, find gives npos and the whole line is the name. "add_star 5" gives
    // "add_star" and "5", which picks the entry that names an argument; "add_star" alone picks the
    // other.
    std::string name = line.substr(0, line.find(' ')), argument = Flow::Trimmed(line.substr(name.size()));
    for (const Command& command : mCommands)
        if (command.name == name && command.argument.empty() == argument.empty())
            return command.run(argument);
    LogWarning("No command is written so. \"help\" lists them.");
}

void DeveloperConsole::ListCommands() const {
    for (const Command& command : mCommands)
        LogInfo("{:24}{}", command.name + " " + command.argument, command.help);
}

} // namespace Quarrow::App
