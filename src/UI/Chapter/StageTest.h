#pragma once
#include "Harness/App/MenuTest.h"

namespace Quarrow {

// For the tests of this folder: every game has eight chapters, and each is content/stage/chapter.json. The menus are empty
// scenes, "MainMenu" and "HomePage".
class StageTest : public MenuTest {
protected:
    void SetUp() override;

    void Enter(const std::string& chapter) { play.RunText("chapter " + chapter + "\nsettle"); } // "KH/0"
    void Run(const std::string& block);                                                         // runs a block of its story
    bool WasSent(const std::string& event);                                                     // a line of the event log
    static bool IsGameHeard();
};

} // namespace Quarrow
