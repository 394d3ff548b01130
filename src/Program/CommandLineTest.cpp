/*
 * Gives CommandLine made-up arguments and checks the fields and the exit status. The tests must
 * start in the project's folder, because they look up real folders there, such as content, tests
 * and docs.
 */
#include "Program/CommandLine.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {

using Quarrow::App::CommandLine;

CommandLine Read(std::vector<const char*> arguments, CommandLine::Program program = CommandLine::Program::App) {
    // The constructor skips the first argument, the program's name.
    arguments.insert(arguments.begin(), "run");
    return {static_cast<int>(arguments.size()), arguments.data(), program};
}

TEST(CommandLineTest, OptionsAreTakenInAnyOrder) {
    CommandLine line = Read({"--content", "tests", "--play", "a.play", "--content", "src"}, CommandLine::Program::Player);
    EXPECT_FALSE(line.exitStatus);
    EXPECT_EQ(line.play, "a.play");
    EXPECT_EQ(line.content, (std::vector<std::string>{"content", "tests", "src"}));
}

TEST(CommandLineTest, MistakesEndTheProgram) {
    for (const auto& arguments : std::vector<std::vector<const char*>>{
             {"word"}, {"--publish"}, {"--content", "nowhere"}, {"--content", "README.md"}, {"--shot", "a.png"}})
        EXPECT_EQ(Read(arguments).exitStatus, 2) << arguments[0];
}

TEST(CommandLineTest, WithoutTheSampleTheProgramEnds) {
    std::filesystem::path project = std::filesystem::current_path();
    std::filesystem::current_path("docs");
    EXPECT_EQ(Read({"--puzzle", "any"}).exitStatus, 2);
    // All tests of the process share the working directory, so it is set back. EXPECT_EQ gets here
    // even after a failure.
    std::filesystem::current_path(project);
}

} // namespace
