#include "Chapter/Scene/Shortcut.h"
#include "Engine/Content/Catalogue.h"
#include "Engine/Content/Content.h"
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Device/Device.h"
#include "Engine/Drawing/Screen.h"
#include "Engine/Engine.h"
#include "Engine/Input/WindowInput.h"
#include "Program/CommandLine.h"

#include <iostream>

using namespace Quarrow;

using Quarrow::App::CommandLine;

static const char* const cStartScene = "splash.json";

static bool Begin(World& world, const CommandLine& line) try {
    if (!line.puzzle.empty()) // trying a puzzle would discard the chapter that the player is in
        DataFolder::Current().MoveTo(DataFolder::Current().PathOf("trials").value());
    Content::Open(Device::Current().AppVersion());
    if (!line.puzzle.empty()) {
        Shortcut::ToPuzzle(Shortcut::CardOf(line.puzzle, line.chapter));
    } else if (!line.chapter.empty()) {
        Shortcut::ToChapter(line.chapter);
    } else {
        return world.LoadScene(cStartScene);
    }
    return true;
} catch (const std::exception& error) {
    std::cerr << error.what() << std::endl;
    return false;
}

static bool ShowInWindow(World& world) {
    if (!Screen::Current().Open("Hexmoor"))
        return false;
    FollowWindowInput();
    world.RunUntilQuit();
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
    return Begin(world, line) && ShowInWindow(world) ? 0 : 1;
}
