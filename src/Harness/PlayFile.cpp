/*
 * Reads plays from text files and runs them step by step. Steps drops blank lines and comments,
 * and Run hands the rest to a Play until one fails. All that went wrong is returned as text.
 */
#include "Harness/PlayFile.h"

#include <fstream>

namespace Engine {

namespace fs = std::filesystem;

std::vector<PlayFile> PlayFile::OfThisProgram() {
    std::vector<PlayFile> plays;
    // The list lies beside the program and is named after it. If it is missing, there are no
    // plays.
    std::ifstream cases(fs::read_symlink("/proc/self/exe") += ".cases");
    for (std::string path; std::getline(cases, path);)
        if (path.ends_with(".play"))
            plays.emplace_back(path);
    return plays;
}

std::string PlayFile::Name() const {
    std::string name = fs::path(mPath).replace_extension().string();
    return name.starts_with("src/") ? name.substr(4) : name;
}

std::vector<PlayFile::Line> PlayFile::Steps() const {
    std::ifstream file(mPath);
    // A folder can often be opened as a stream too, hence the second check.
    if (!file || !is_regular_file(mPath))
        FailPlay("there is no such file");
    std::vector<Line> steps;
    std::string text;
    // Skipped lines are counted as well, so a failure names the line as an editor shows it.
    for (int number = 1; std::getline(file, text); number++)
        if (size_t first = text.find_first_not_of(" \t\r"); first != std::string::npos && text[first] != '#')
            steps.push_back({number, text});
    return steps;
}

std::vector<std::string> PlayFile::Run(Play& play, const std::function<void(const Line&)>& beforeEachStep) const {
    std::optional<std::string> failure;
    try {
        for (const Line& line : Steps()) {
            if (beforeEachStep)
                beforeEachStep(line);
            play.RunText(line.text, line.number);
        }
    } catch (const std::exception& error) {
        failure = error.what();
    }
    // Logged errors come first, because they are the likely cause of a failed step.
    std::vector<std::string> problems = play.Problems();
    if (failure)
        problems.push_back(*failure);
    return problems;
}

} // namespace Engine
