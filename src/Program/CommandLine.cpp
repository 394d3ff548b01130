/*
 * Reads the arguments as pairs of a name and a value, and looks each name up in one table, which
 * also tells where the value goes and which program takes it. The first mistake is printed and
 * sets exitStatus to 2, and the rest is not read.
 */
#include "Program/CommandLine.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <iostream>

namespace Quarrow::App {

namespace {

using enum CommandLine::Program;

struct Option {
    std::string_view name, value;
    std::optional<CommandLine::Program> onlyFor;
    std::string CommandLine::* text; // null: it adds content
};

// ./run --help tells what they do.
const Option cOptions[] = {
    {"--chapter", "KH/0", App, &CommandLine::chapter},
    {"--puzzle", "ID", App, &CommandLine::puzzle},
    {"--content", "DIR", {}, nullptr},
    {"--publish", "TO", App, &CommandLine::publish},
    {"--fields", "WORD", App, &CommandLine::fields},
    {"--play", "FILE", Player, &CommandLine::play},
    {"--shot", "P.png", Player, &CommandLine::shot},
};

} // namespace

// Returns what is wrong with the option, or an empty text.
static std::string Take(CommandLine& line, CommandLine::Program program, const std::string& name, const std::string& value) {
    const Option* option = std::ranges::find(cOptions, name, &Option::name);
    if (option == std::end(cOptions))
        return fmt::format("There is no option {}", name);
    // The player refuses --puzzle as one that "doesn't go with --play", and the app refuses --shot
    // as one that "is for plays".
    if (option->onlyFor && option->onlyFor != program)
        return fmt::format("{} {}", name, program == Player ? "doesn't go with --play" : "is for plays");
    if (value.empty())
        return fmt::format("It is written {} {}", name, option->value);
    // A repeated option overwrites its text, but each --content adds a folder.
    if (option->text)
        line.*option->text = value;
    else if (std::error_code error; std::filesystem::is_directory(value, error))
        line.content.push_back(value);
    else
        return fmt::format("There is no folder {}", value);
    return "";
}

CommandLine::CommandLine(int count, const char* const* arguments, Program program) {
    // A last name without a value gets an empty one, which Take refuses.
    for (int i = 1; i < count && !exitStatus; i += 2) {
        std::string mistake = Take(*this, program, arguments[i], i + 1 < count ? arguments[i + 1] : "");
        if (!mistake.empty()) {
            std::cerr << mistake << ". ./run --help tells the options." << std::endl;
            exitStatus = 2;
        }
    }
    // content[0] is the sample, since options only append. It is looked up in the working
    // directory.
    if (std::error_code error; !exitStatus && !std::filesystem::is_directory(content[0], error)) {
        std::cerr << fmt::format("There is no folder \"{}\" here. Start in the project's folder.", content[0]) << std::endl;
        exitStatus = 2;
    }
}

} // namespace Quarrow::App
