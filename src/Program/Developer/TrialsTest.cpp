/*
 * Loads the trial components into small scenes, calls their methods as content would and checks
 * what they leave behind: files in the data folder, objects switched on or off, a logged line and
 * open screens.
 */
#include "App/GameList/GlobalData.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Data/Record.h"
#include "Harness/App/AppTest.h"

using namespace Quarrow;

using TrialsTest = AppTest;

TEST_F(TrialsTest, TheSampleListIsWrittenIntoTheDataFolder) {
    Scene(R"({"TestGameList": {}})");
    // Started runs in this frame and writes the files.
    play.Frame();
    auto games = FromJson<GameListData>(DataFolder::Current().Read("samples/game_list.json").value());
    auto details = FromJson<GameDetailData>(DataFolder::Current().Read("samples/game_details.json").value());
    EXPECT_EQ(games.value().list.size(), 2u);
    EXPECT_EQ(details.value().chapters.at(1).previewImageAddress, "local/mi_c2_preview");
}

TEST_F(TrialsTest, SkipJumpsInTheRunningBlock) {
    Scene(R"({"name": "Story", "Flowchart": {}, "TestCommandSkip": {"flowchart": ".", "skipToIndex": 2}, "children": [
        {"name": "Skipped"}, {"name": "Reached"},
        {"name": "Long", "GameStarted": {}, "Block": [
            {"Wait": 5}, {"SetActive": "Skipped", "active": false}, {"SetActive": "Reached", "active": false}]}]})");
    // Skip comes one second into the Wait, so command 2 switches Reached off at once. Five more
    // seconds reach past the end of that Wait; Skipped still being active shows that the stopped
    // run never got to command 1.
    play.RunText("wait 1\ncall Story Skip\nexpect Reached inactive\nwait 5\nexpect Skipped active");
}

TEST_F(TrialsTest, TheListsOfPicturesAreCounted) {
    // One list sits on the object itself and one on its child, so the search has to go down the
    // tree.
    Scene(
        R"({"name": "Lists", "AddressedSpriteList": {}, "TestAddressableList": {}, "children": [{"AddressedSpriteList": {}}]})");
    std::string logged;
    LogListener log([&](LogLevel, const std::string& text) { logged = text; });
    play.RunStep("call Lists sprite");
    EXPECT_EQ(logged, "Lists of pictures: 2");
}

TEST_F(TrialsTest, TheTrialScreensOpenEachOther) {
    // The 2 is settingScreenId, which UIData below ties to second.json.
    File("main.json", R"({"template": "ui/screen.json", "name": "First", "MainScreen": 2})");
    File("second.json", R"({"template": "ui/screen.json", "name": "Second", "SettingsPopup": {}})");
    Scene(R"({"UIData": {"_ShowOnAwake": 1, "_Screens": [{"_ScreenId": 1, "_TemplateReference": "main.json"},
                                                         {"_ScreenId": 2, "_TemplateReference": "second.json"}]}})");
    play.RunText("until First active\ncall First ShowSettings\nuntil Second active\ncall Second ShowMessage");
    EXPECT_EQ(AnswerBox(), "CONFIRM");
    play.RunText("call Second Close\nexpect Second gone\nexpect First active");
}
