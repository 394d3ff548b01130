#include "Program/CommandLine.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <iostream>

namespace Quarrow::App {

namespace {

using enum CommandLine::Program;

struct Option {
    std::string_view name, value, help;
    std::optional<CommandLine::Program> onlyFor;
    std::string CommandLine::* text; // null: it adds content
};

const Option cOptions[] = {
    {"--chapter", "KH/0", "start in this chapter, where the player left it", App, &CommandLine::chapter},
    {"--puzzle", "ID", "open only this puzzle, without touching the player's data. If two boards have the id, add --chapter", App,
     &CommandLine::puzzle},
    {"--content", "DIR", "add a folder of content to the sample. Can be given several times", {}, nullptr},
    {"--publish", "TO", "write the sample, with all that --content adds, to this folder, ready for a content host", App,
     &CommandLine::publish},
    {"--play", "FILE", "run a play without a window. The exit status is 0 if it succeeds", Player, &CommandLine::play},
    {"--shot", "P.png", "with --play: save a picture of the end", Player, &CommandLine::shot},
};

} // namespace

static void PrintHelp() {
    std::cout << "./run [OPTION...] starts the app on the sample content.\n";
    for (const Option& option : cOptions)
        std::cout << fmt::format("  {:18}{}\n", fmt::format("{} {}", option.name, option.value), option.help);
}

// Returns what is wrong with the option, or an empty text.
static std::string Take(CommandLine& line, CommandLine::Program program, const std::string& name, const std::string& value) {
    const Option* option = std::ranges::find(cOptions, name, &Option::name);
    if (option == std::end(cOptions))
        return fmt::format("There is no option {}", name);
    if (option->onlyFor && option->onlyFor != program)
        return fmt::format("{} {}", name, program == Player ? "doesn't go with --play" : "is for plays");
    if (value.empty())
        return fmt::format("It is written {} {}", name, option->value);
    if (option->text)
        line.*option->text = value;
    else if (std::error_code error; std::filesystem::is_directory(value, error))
        line.content.push_back(value);
    else
        return fmt::format("There is no folder {}", value);
    return "";
}

CommandLine::CommandLine(int count, const char* const* arguments, Program program) {
    for (int i = 1; i < count && !exitStatus; i += 2) {
        if (std::string name = arguments[i]; name == "--help") {
            PrintHelp();
            exitStatus = 0;
        } else if (std::string mistake = Take(*this, program, name, i + 1 < count ? arguments[i + 1] : ""); !mistake.empty()) {
            std::cerr << mistake << ". ./run --help tells the options." << std::endl;
            exitStatus = 2;
        }
    }
    if (std::error_code error; !exitStatus && !std::filesystem::is_directory(content[0], error)) {
        std::cerr << fmt::format("There is no folder \"{}\" here. Start in the project's folder.", content[0]) << std::endl;
        exitStatus = 2;
    }
}

} // namespace Quarrow::App
