/*
 * Runs the app against a web server inside the test, to see how it reaches a game's menu when
 * downloads fail at first. SetUp publishes a few small files into a folder, serves them and starts
 * the app with the server as its content host. While isDown is set, requests get a 503, except
 * those for the catalogue. FailsOnceThenLoads clears it between the failure box and its answer, so
 * the repeated load succeeds.
 */
#include "App/MainApp.h"

#include "App/PlayerData/UserGameData.h"
#include "Common/Resources/ResourceSystem.h"
#include "Engine/Base/File.h"
#include "Engine/Content/Catalogue.h"
#include "Engine/Data/Preferences.h"
#include "Harness/App/AppTest.h"
#include "Harness/WebServer.h"
#include "UI/Boxes/GenericMessageBox.h"

#include <atomic>

namespace {

// The shared content and a main menu lie on a host, which can be down.
struct MainAppTest : AppTest {
    void SetUp() override {
        // Needed only until Publish has run. The server reads from the published folder.
        ScratchFolder source;
        ReplaceFile(source.path / "names.json", R"({"ozc_common": ["shared.txt", "more.txt"]})");
        for (const char* name : {"shared.txt", "more.txt", "far_menu.json"})
            ReplaceFile(source.path / name, R"({"name": ")" + std::string(name) + "\"}");
        ASSERT_TRUE(Publish(source.path, published.path));
        host.Get("/(.*)", [this](const httplib::Request& request, httplib::Response& answer) {
            std::string path = request.matches[1];
            // While the host is down, "shared.txt" gets 503, but a path with "catalog" in it still
            // gets 200. So the app can learn which files there are and fails only when it fetches
            // them.
            answer.status = isDown && path.find("catalog") == path.npos ? 503 : 200;
            answer.set_content(ReadFile(published.path / path).value_or(""), "text/plain");
        });
        host.Start();
        // Comes before StartApp, so that the app has the host's address from the start.
        Setting("content_host", host.Url(""));
        StartApp();
        app = MainApp::Instance();
    }
    void FailsOnceThenLoads(const std::string& scene) {
        play.Until([&] { return world.FindComponent<GenericMessageBox>().Get(); }, "the box", 600);
        isDown = false;
        EXPECT_EQ(AnswerBox(), "Download failed");
        play.Until([&] { return world.SceneName() == scene; }, scene, 600);
    }

    ScratchFolder published;
    // Atomic, because the server's threads read it while the test changes it.
    std::atomic<bool> isDown = true;
    // Declared after the folder and the flag, so it is destroyed before them: its handler uses
    // both.
    WebServer<> host;
    Ref<MainApp> app;
};

TEST_F(MainAppTest, TheSharedContentIsDownloadedOnceBeforeTheHomePage) {
    app->LoadMenu();
    EXPECT_FALSE(Preferences::Current().Has("dependency_downloaded"));
    FailsOnceThenLoads("GameSelection");
    // The failed try and the repeated one count as one start of loading.
    EXPECT_EQ(TimesSent("Flurry LoadingQueryStart Loading=Start"), 1);
    // An empty scene, so that the home page found below is the work of the second LoadMenu.
    Scene("{}");
    app->LoadMenu();
    play.Frame();
    EXPECT_EQ(world.SceneName(), "GameSelection");
}

TEST_F(MainAppTest, AnAppOfOneGameWaitsForTheListAndOpensItsMenu) {
    app->SkipGameSelection = true;
    // The same number as the "index" in the list below, by which the game's menu is found.
    app->SelectedGameIndex = 5;
    app->LoadMenu();
    play.Wait(1);
    GlobalData::Instance()->InitGameListData(R"({"list": [{"id": "KH2", "index": 5, "mainMenuScene": "far_menu.json"}]})");
    FailsOnceThenLoads("far_menu.json");
}

TEST_F(MainAppTest, OnlyAListedGameIsSelected) {
    ReadGameList();
    app->SetSelectedGame(5);
    play.ExpectError("no game with the index 6");
    app->SetSelectedGame(6);
    // Still the game with the index 5, as the failed call changes nothing.
    EXPECT_EQ(UserGameData::pInstance()->SelectedGameId, "KH2");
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
