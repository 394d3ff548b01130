#pragma once
#include "Harness/Play.h"

#include <filesystem>

namespace Engine {

// A play in a file.
class PlayFile {
public:
    explicit PlayFile(std::filesystem::path path) : mPath(std::move(path)) {}
    static std::vector<PlayFile> OfThisProgram(); // the plays in the list beside the test program

    const std::filesystem::path& Path() const { return mPath; }
    std::string Name() const; // "Games/Dunmarra/Bookshelf/Bookshelf"

    // The steps, to run them one by one with play.RunText(line.text, line.number). Throws an exception if there is no such file.
    struct Line {
        int number;
        std::string text;
    };
    std::vector<Line> Steps() const;
    // Runs the play, and returns everything that was wrong, including errors in the log.
    std::vector<std::string> Run(Play& play, const std::function<void(const Line&)>& beforeEachStep = {}) const;

private:
    std::filesystem::path mPath;
};

} // namespace Engine
