// The program behind ./run --play.
#include "Engine/Drawing/Screen.h"
#include "Harness/PlayFile.h"
#include "Harness/Sandbox.h"
#include "Program/CommandLine.h"

#include <iostream>

using namespace Engine;
using Quarrow::App::CommandLine;

int main(int count, char** arguments) {
    CommandLine line(count, arguments, CommandLine::Program::Player);
    if (line.exitStatus)
        return *line.exitStatus;
    Sandbox sandbox(line.play);
    // The first content folder is left out here, so the list must have at least one entry;
    // subspan(1) of an empty span is undefined.
    for (const std::string& folder : std::span(line.content).subspan(1))
        sandbox.AddContent(folder);
    std::vector<std::string> problems = PlayFile(line.play).Run(sandbox.play);
    if (!line.shot.empty() && !Screen::Current().SavePicture(line.shot)) // also if the play has failed
        problems.push_back("the picture can't be saved");
    for (const std::string& problem : problems)
        std::cout << line.play << ": " << problem << std::endl;
    // A failed step, an unexpected error and a picture that wasn't saved all lead to status 1, so
    // a script can rely on it.
    return problems.empty() ? 0 : 1;
}
