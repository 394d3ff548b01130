#include "Engine/Content/Catalogue.h"
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Drawing/Screen.h"
#include "Engine/Engine.h"
#include "Engine/Input/WindowInput.h"

#include <getopt.h>

#include <chrono>
#include <iostream>

static const char* const cStartScene = "boot.json";

static bool ShowInWindow(World& world) {
    if (!Screen::Current().Open("Hexmoor") || !world.LoadScene(cStartScene))
        return false;
    FollowWindowInput();
    using Clock = std::chrono::steady_clock;
    for (Clock::time_point last = Clock::now(); !world.HasQuit();) {
        Clock::time_point now = Clock::now();
        world.Step(std::chrono::duration<double>(now - std::exchange(last, now)).count());
    }
    return true;
}

int main(int count, char** arguments) {
    World world;
    Assets::Current().AddFolder("content");

    std::string content = "content", publishTo;
    static const option cOptions[] = {
        {"content", required_argument, nullptr, 'c'}, {"publish", required_argument, nullptr, 'u'}, {}};
    for (int option; (option = getopt_long(count, arguments, "", cOptions, nullptr)) != -1;) {
        switch (option) {
        case 'c': Assets::Current().AddFolder(content = optarg); break;
        case 'u': publishTo = optarg; break;
        default: return 2;
        }
    }
    if (!publishTo.empty())
        return Publish(content, publishTo) ? 0 : 1;
    if (optind < count) {
        std::cerr << "There is no option " << arguments[optind] << std::endl;
        return 2;
    }
    return ShowInWindow(world) ? 0 : 1;
}
