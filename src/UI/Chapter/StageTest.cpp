/*
 * Gives chapter tests their content and a few short helpers. SetUp writes the game lists, the
 * menus and the home page as files, and the helpers then ask the running scene, the event log and
 * the sound groups.
 */
#include "UI/Chapter/StageTest.h"

#include "Chapter/Scene/GameScene.h"
#include "Engine/Sound/Sounds.h"
#include "Flow/Flowchart.h"

#include <fmt/format.h>

using namespace Quarrow;

void StageTest::SetUp() {
    std::string chapters;
    // Doubled braces are fmt's escape for literal ones. Index 0 gets no comma in front, so the
    // eight entries join into a valid JSON array.
    for (int index = 0; index < 8; index++)
        chapters += fmt::format(R"({0}{{ "index": {1}, "name": "[100]", "description": "[100]", "story": "[100]",
                                    "addressableLabel": ["{2}"], "chapterAddress": ["{2}"] }})",
                                index ? "," : "", index, "stage/chapter.json");
    for (GameMode game : cGameModes) {
        File("games/" + GameIdOf(game) + "/details.json", R"({ "chapters": [)" + chapters + "] }");
        File("games/" + GameIdOf(game) + "/menu.json", R"({ "name": "MainMenu" })");
    }
    File("home/home.json", R"({ "name": "HomePage" })");
    // Comes last, so that the files are in place when the base fixture sets up.
    MenuTest::SetUp();
}

void StageTest::Run(const std::string& block) { ASSERT_TRUE(GameScene::Instance()->GetFlowChart()->ExecuteBlock(block)); }

bool StageTest::WasSent(const std::string& event) { return TimesSent("* " + event) > 0; }

bool StageTest::IsGameHeard() { return Sounds::Current().GroupVolume("Game") > 0; }
