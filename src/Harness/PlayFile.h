#pragma once
#include "Harness/Play.h"

#include <filesystem>

namespace Engine {

// A play as it lies in a file.
class PlayFile {
public:
    explicit PlayFile(std::filesystem::path path) : mPath(std::move(path)) {}
    static std::vector<PlayFile> OfThisProgram(); // as the build has listed them beside it

    const std::filesystem::path& Path() const { return mPath; }
    std::string Name() const; // "Games/Dunmarra/Bookshelf/Bookshelf"

    // For running them one by one: play.RunText(line.text, line.number). Throws when there is no such file.
    struct Line {
        int number;
        std::string text;
    };
    std::vector<Line> Steps() const;
    // What didn't hold, errors in the log included.
    std::vector<std::string> Run(Play& play, const std::function<void(const Line&)>& beforeEachStep = {}) const;

private:
    std::filesystem::path mPath;
};

} // namespace Engine
