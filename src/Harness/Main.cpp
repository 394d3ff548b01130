#include "Engine/Base/File.h"
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Drawing/Screen.h"
#include "Engine/Engine.h"
#include "Harness/Play.h"
#include "Harness/ScratchFolder.h"

#include <getopt.h>

#include <iostream>

// True when all of it held.
static bool PlayFile(const std::string& file, const std::string& picture) {
    Play play;
    std::vector<std::string> problems;
    try {
        std::optional<std::string> text = ReadFile(file);
        if (!text)
            FailPlay("there is no such file");
        Assets::Current().AddFolder(std::filesystem::path(file).parent_path() / "content");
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
    Assets::Current().AddFolder("content");

    std::string play, picture;
    static const option cOptions[] = {{"play", required_argument, nullptr, 'p'},
                                      {"shot", required_argument, nullptr, 's'},
                                      {"content", required_argument, nullptr, 'c'},
                                      {}};
    for (int option; (option = getopt_long(count, arguments, "", cOptions, nullptr)) != -1;) {
        switch (option) {
        case 'p': play = optarg; break;
        case 's': picture = optarg; break;
        case 'c': Assets::Current().AddFolder(optarg); break;
        default: return 2;
        }
    }
    DataFolder::Current().MoveTo(scratch.path);
    return PlayFile(play, picture) ? 0 : 1;
}
