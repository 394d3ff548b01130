/*
 * Plays the way from the app's start to a game's menu while the content host fails, and checks how
 * a game is selected. SetUp leaves the host down, so a first download ends in a message box.
 * FailsOnceThenLoads then brings the host up and answers that box, which lets the same load go
 * through. The tests share the world, the preferences and the game list, so some put an empty
 * scene in first to tell a new result from an old one.
 */
#include "App/MainApp/MainApp.h"

#include "App/PlayerData/UserGameData.h"
#include "App/Resources/ResourceSystem.h"
#include "App/Screens/GenericMessageBox.h"
#include "Engine/Data/Preferences.h"
#include "Harness/App/HostTest.h"

#include <fmt/format.h>

using namespace Quarrow;

namespace {

// The shared content and a main menu lie on a host, which can be down.
struct MainAppTest : HostTest {
    void SetUp() override {
        isDown = true;
        StartAppWithHost({"shared.txt", "more.txt", "far_menu.json"}, R"({"ozc_common": ["shared.txt", "more.txt"]})");
        Assets::Current().AddNames({{"ozc_common", {"shared.txt", "more.txt"}}}); // the app came without these files
        app = MainApp::Instance();
    }
    void FailsOnceThenLoads(const std::string& scene) {
        play.Until([&] { return world.FindComponent<GenericMessageBox>().Get(); }, "the box", 600);
        // The host must be up before the box is answered, as the answer is what leads to the next
        // try.
        isDown = false;
        EXPECT_EQ(AnswerBox(), "Download failed");
        play.Until([&] { return world.SceneName() == scene; }, scene, 600);
    }

    Ref<MainApp> app;
};

TEST_F(MainAppTest, TheSharedContentIsDownloadedOnceBeforeTheHomePage) {
    app->LoadMenu();
    EXPECT_FALSE(Preferences::Current().Has("dependency_downloaded"));
    FailsOnceThenLoads("GameSelection");
    EXPECT_EQ(TimesSent("Flurry LoadingQueryStart Loading=Start"), 1);
    // Takes the home page away, so that the name checked below can only come from the second
    // LoadMenu. One frame is enough for it, as nothing is left to download.
    Scene("{}");
    app->LoadMenu();
    play.Frame();
    EXPECT_EQ(world.SceneName(), "GameSelection");
}

TEST_F(MainAppTest, AnAppOfOneGameWaitsForTheListAndOpensItsMenu) {
    app->SkipGameSelection = true;
    app->SelectedGameMode = GameMode::KH2;
    app->LoadMenu();
    // Gives LoadMenu time to run while there is no game list yet.
    play.Wait(1);
    GlobalData::Instance()->InitGameListData(R"({"list": [{"id": "KH2", "index": 5, "mainMenuScene": "far_menu.json"}]})");
    FailsOnceThenLoads("far_menu.json");
}

TEST_F(MainAppTest, TheBackKeyLeadsHomeFromAMenuThatCannotBeLoaded) {
    File("broken_menu.json", "{");
    play.ExpectError("broken_menu.json");
    Preferences::Current().Set("dependency_downloaded", 1);
    app->SelectedGameMode = GameMode::KH2;
    // The first menu fails because the host stays down, the second because its JSON breaks off.
    for (const char* menu : {"far_menu.json", "broken_menu.json"}) {
        // Without this, the second round would find the home page of the first one and pass at
        // once.
        Scene("{}");
        GlobalData::Instance()->InitGameListData(
            fmt::format(R"({{"list": [{{"id": "KH2", "index": 5, "mainMenuScene": "{}"}}]}})", menu));
        app->LoadMainMenu();
        play.Until([&] { return world.FindComponent<GenericMessageBox>().Get(); }, "the box", 600);
        play.Back();
        play.Until([&] { return world.SceneName() == "GameSelection"; }, "the home page");
    }
}

TEST_F(MainAppTest, OnlyAListedGameIsSelected) {
    ReadGameList();
    app->SetSelectedGame(5);
    play.ExpectError("no game with the index 99");
    app->SetSelectedGame(99);
    // The failed call with 99 leaves the selection of game 5 as it was.
    EXPECT_EQ(UserGameData::SelectedGameId(), "KH2");
    EXPECT_EQ(app->SelectedGameMode, GameMode::KH2);
    EXPECT_EQ(app->GetCurrentSelectedGameName(), "Tavrenne");
}

TEST_F(MainAppTest, ASecondAppObjectChangesNothing) {
    play.ExpectError("There can't be two instances of MinApp");
    Scene(R"({"name": "Second", "MainApp": {"_BuildType": "LIVE"}})");
    EXPECT_EQ(world.FindComponents<MainApp>(), std::vector{app});
    EXPECT_EQ(ResourceSystem::Instance()->Env, "Dev");
}

} // namespace
