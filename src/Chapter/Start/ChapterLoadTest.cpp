/*
 * Loads chapters from a host that the tests can switch off, and checks where the player ends up.
 * SetUp describes a game of four chapters with one scene each, so valid chapters are 0 to 3 and
 * the only valid scene is 0. Each test starts a load through MainApp and waits for the root object
 * of the expected scene or for the message box. Setting isDown makes downloads fail until it is
 * cleared.
 */
#include "App/Loading/LoadingScreen.h"
#include "App/MainApp/MainApp.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/GenericMessageBox.h"
#include "App/Sound/VelloSoundManager.h"
#include "Engine/Content/Content.h"
#include "Engine/Data/Preferences.h"
#include "Harness/App/HostTest.h"
#include "Services/Connectivity.h"

#include <fmt/format.h>

using namespace Quarrow;

namespace {

// Four chapters lie on a host, which can be down. The first is the one that shows puzzles of the collection.
struct ChapterLoadTest : HostTest {
    void SetUp() override {
        StartAppWithHost({"0.json", "1.json", "2.json", "3.json", "nw.json"},
                         R"({"ADD_KH_CH_06_S_02": "0.json", "nw_ch_01": "nw.json"})");
        for (std::string file : {"0.json", "1.json", "2.json", "3.json"}) {
            GameChapterData& chapter = GlobalData::Instance()->currentGameDetails.chapters.emplace_back();
            chapter.addressableLabel = chapter.chapterAddress = {file};
        }
        // Only the address changes here; the label of this chapter remains 0.json. The table given
        // to the host leads from this address to the file.
        GlobalData::Instance()->currentGameDetails.chapters[0].chapterAddress = {"ADD_KH_CH_06_S_02"};
        // The chapters were filled in by hand, so the flag has to be set by hand as well.
        GlobalData::Instance()->GameDetailListReady = true;
    }
    void UntilScene(const std::string& root) {
        play.Until([&] { return world.Find(root).Get(); }, root, 600);
    }
    void UntilBox() {
        play.Until([&] { return world.FindComponent<GenericMessageBox>().Get(); }, "the box", 600);
    }
};

TEST_F(ChapterLoadTest, TheNextChapterIsFetchedAheadButNeverTheLast) {
    MainApp::Instance()->StartChapterLoad(2);
    UntilScene("2");
    MainApp::Instance()->StartChapterLoad(0);
    UntilScene("0");
    // This file must be there as soon as chapter 0 shows, while 1.json may still be on its way and
    // is waited for.
    EXPECT_TRUE(Content::IsHere("nw.json"));
    play.Until([] { return Content::IsHere("1.json"); }, "the next chapter", 600);
    // Chapter 2 was loaded first, so a fetch of 3.json after it would have had the whole load of
    // chapter 0 to arrive.
    EXPECT_FALSE(Content::IsHere("3.json"));
}

TEST_F(ChapterLoadTest, TheConnectionIsWatchedOnlyDuringADownload) {
    int checks = 0;
    Services::Connectivity::Current().Started.Listen(MainApp::Instance(), [&] { checks++; });
    for (const char* visit : {"the first", "with the chapter on the device"}) {
        SCOPED_TRACE(visit);
        MainApp::Instance()->StartChapterLoad(3);
        UntilScene("3");
        // Reads the count and resets it to 0, so that the check after the wait counts only what
        // came after the scene appeared.
        EXPECT_GT(std::exchange(checks, 0), 0);
        play.Wait(12);
        EXPECT_EQ(checks, 0);
        // Chapter 3 has to leave the world, or UntilScene would be satisfied at once by the old
        // root on the second visit.
        Scene("{}");
    }
}

TEST_F(ChapterLoadTest, AFailedDownloadIsTriedAgainAfterItsBox) {
    Preferences::Current().Set(UserGameData::cLeftInMenu, "OZ");
    isDown = true;
    MainApp::Instance()->StartChapterLoad(3);
    UntilBox();
    EXPECT_TRUE(Preferences::Current().Has(UserGameData::cLeftInMenu)) << "the player is still there";
    // The host comes back before the box is answered, since the answer starts the next try.
    isDown = false;
    EXPECT_EQ(AnswerBox(), "Download failed");
    UntilScene("3");
    EXPECT_FALSE(Preferences::Current().Has(UserGameData::cLeftInMenu));
}

TEST_F(ChapterLoadTest, TheBackKeyLeadsFromAFailedLoadToWhatIsOnTheDevice) {
    File("menu.json", R"({"name": "Menu"})");
    Preferences::Current().Set("dependency_downloaded", 1);
    GlobalData::Instance()->currentGameDetails.id = "OZ";
    auto loadMenu = [] { MainApp::Instance()->LoadMainMenu(); };
    auto loadChapter = [] { MainApp::Instance()->StartChapterLoad(1); };
    // Each case makes one load fail. A failed chapter leads to the menu if that is on the device,
    // otherwise to the game selection. A failed menu leads to chapter 3, the last one played.
    struct Case {
        const char* menu; // 2.json has never been downloaded
        std::function<void()> load;
        const char* destination;
    };
    for (const Case& each : {Case{"menu.json", loadChapter, "menu.json"},
                             {"2.json", loadMenu, "3.json"},
                             {"2.json", loadChapter, "GameSelection"}}) {
        SCOPED_TRACE(each.destination);
        GlobalData::Instance()->InitGameListData(
            fmt::format(R"({{"list": [{{"id": "OZ", "index": 0, "mainMenuScene": "{}"}}]}})", each.menu));
        isDown = false;
        // This puts 3.json on the device while the host is up. No chapter follows it, so 1.json
        // isn't fetched ahead and loadChapter can still fail.
        MainApp::Instance()->StartChapterLoad(3);
        UntilScene("3");
        UserGameData::Instance()->pProgression().lastPlayedChapter = 3;
        VelloSoundManager::GlobalVolume() = 0.5f; // a story has turned it down
        isDown = true;
        each.load();
        UntilBox();
        play.Back();
        play.Wait(3);
        EXPECT_EQ(world.SceneName(), each.destination);
        EXPECT_FALSE(world.FindComponent<GenericMessageBox>());
        // The lowered volume belongs to the chapter: it stays at 0.5 there and is back at 1
        // elsewhere. The std::string makes this compare text, not pointers.
        EXPECT_EQ(VelloSoundManager::GlobalVolume(), each.destination == std::string("3.json") ? 0.5f : 1);
    }
}

TEST_F(ChapterLoadTest, WhatTheGameDoesNotHaveIsNotLoadedNorSaved) {
    play.ExpectError("Chapter index 4 greater than total count 4");
    play.ExpectError("Chapter 3 has no scene 1");
    Ref<UserGameData> player = UserGameData::Instance();
    player->ChapterSelected(3);
    player->ChapterSceneSwitched(0);
    MainApp::Instance()->StartChapterLoad(4);
    play.Wait(1);
    EXPECT_FALSE(LoadingScreen::Instance()->Owner()->IsActive());
    // The refused index 4 must not replace the chapter that was selected before.
    EXPECT_EQ(player->pProgression().lastPlayedChapter, 3);
    EXPECT_TRUE(player->LoadChapterData(3));
    MainApp::Instance()->PlayChapter(3);
    MainApp::Instance()->LoadChapterScene(1);
    MainApp::Instance()->StartChapterLoad(3);
    UntilScene("3");
}

TEST_F(ChapterLoadTest, AChapterThatHasLostTheSavedSceneBeginsAnew) {
    UserGameData::Instance()->ChapterSelected(3);
    // The save names scene 2, but the chapter has one address, so loading must fall back to scene
    // 0.
    UserGameData::Instance()->ChapterSceneSwitched(2);
    MainApp::Instance()->StartChapterLoad(3);
    UntilScene("3");
    EXPECT_EQ(UserGameData::Instance()->mSelectedChapterScene, 0);
}

} // namespace
