/*
 * Starts the app from the command line. After the options are read and the content folders added,
 * it either publishes the last folder or runs the boot scene in a window until the world quits.
 * Failure of either gives exit status 1.
 */
#include "App/CommandLine.h"
#include "Engine/Content/Catalogue.h"
#include "Engine/Content/Content.h"
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Drawing/Screen.h"
#include "Engine/Engine.h"
#include "Engine/Input/WindowInput.h"

#include <chrono>

using Quarrow::App::CommandLine;

static const char* const cStartScene = "boot.json";

static bool ShowInWindow(World& world) {
    Content::Open();
    if (!Screen::Current().Open("Hexmoor") || !world.LoadScene(cStartScene))
        return false;
    FollowWindowInput();
    using Clock = std::chrono::steady_clock;
    // Each step gets the seconds since the previous one began, as exchange returns the old time
    // while storing the new. A steady clock never makes them negative.
    for (Clock::time_point last = Clock::now(); !world.HasQuit();) {
        Clock::time_point now = Clock::now();
        world.Step(std::chrono::duration<double>(now - std::exchange(last, now)).count());
    }
    return true;
}

int main(int count, char** arguments) {
    CommandLine line(count, arguments, CommandLine::Program::App);
    if (line.exitStatus)
        return *line.exitStatus;
    World world;
    for (const std::string& folder : line.content)
        Assets::Current().AddFolder(folder);
    if (!line.publish.empty())
        return Publish(line.content.back(), line.publish) ? 0 : 1;
    return ShowInWindow(world) ? 0 : 1;
}
