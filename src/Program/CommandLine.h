#pragma once
#include <optional>
#include <string>
#include <vector>

namespace Quarrow::App {

// The options of ./run, for both programs behind it: the app, and the one that plays a file.
struct CommandLine {
    enum class Program { App, Player };
    CommandLine(int count, const char* const* arguments, Program program);

    std::optional<int> exitStatus;               // set after a mistake, which has been printed
    std::vector<std::string> content{"content"}; // the sample's folder first
    std::string chapter, puzzle, publish, fields, play, shot;
};

} // namespace Quarrow::App
