#include "Engine/Content/Asset.h"
#include "Engine/Content/Catalogue.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Data/File.h"
#include "Engine/Drawing/Screen.h"
#include "Engine/Engine.h"
#include "Engine/Harness/Play.h"
#include "Engine/Harness/ScratchFolder.h"
#include "Engine/Input/WindowInput.h"

#include <getopt.h>

#include <chrono>
#include <iostream>

static const char* const cStartScene = "start.json";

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

// True when all of it held.
static bool PlayFile(World& world, const std::string& file, const std::string& picture) {
    Play play;
    std::vector<std::string> problems;
    try {
        std::optional<std::string> text = ReadFile(file);
        if (!text)
            FailPlay("there is no such file");
        world.LoadScene(cStartScene);
        play.RunText(*text);
    } catch (const std::exception& error) {
        problems.push_back(error.what());
    }
    if (!picture.empty())
        Screen::Current().SavePicture(picture); // of a failed play too
    std::ranges::copy(play.Problems(), std::back_inserter(problems));
    for (const std::string& problem : problems)
        std::cout << file << ": " << problem << std::endl;
    return problems.empty();
}

int main(int count, char** arguments) {
    ScratchFolder scratch; // outlives the world, which may save something at its end
    World world;
    CurrentAssets().AddFolder("content");

    std::string play, picture, content = "content", publishTo;
    static const option cOptions[] = {{"play", required_argument, nullptr, 'p'},
                                      {"shot", required_argument, nullptr, 's'},
                                      {"content", required_argument, nullptr, 'c'},
                                      {"publish", required_argument, nullptr, 'u'},
                                      {}};
    for (int option; (option = getopt_long(count, arguments, "", cOptions, nullptr)) != -1;) {
        switch (option) {
        case 'p': play = optarg; break;
        case 's': picture = optarg; break;
        case 'c': CurrentAssets().AddFolder(content = optarg); break;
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
    if (play.empty())
        return ShowInWindow(world) ? 0 : 1;
    CurrentDataFolder().MoveTo(scratch.path);
    return PlayFile(world, play, picture) ? 0 : 1;
}
