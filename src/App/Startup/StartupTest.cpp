/*
 * Plays whole starts of the app against a local backend, from the boot scene to the home page,
 * while files, records or the network are spoilt on the way. Launch begins a start,
 * WaitForHandOver answers its boxes, and PlayASession acts while writing down in Belongings what
 * the player is owed. After StartAgain, ExpectToHave compares that list with what the app has.
 * LossTest repeats this for one failed backend call after another.
 */
#include "App/Backend/PlayfabService.h"
#include "App/Base/GameMessageKeys.h"
#include "App/Economy/AdsManager.h"
#include "App/MainApp/MainApp.h"
#include "App/Network/NetworkManager.h"
#include "App/Startup/AppVersionCheck.h"
#include "App/Startup/BootstrapEntry.h"
#include "Engine/Device/Device.h"
#include "Harness/App/PlayerTest.h"

using namespace Quarrow;

namespace {

const std::string cVersionFile = "host/Dev/Platform_Android/1.0.0/version.txt", cBackend = "local://backend";

// The sample's boot scene, with an empty scene in place of the home page.
class StartupTest : public PlayerTest {
protected:
    void SetUp() override { File("home/home.json", R"({"name": "Home"})"); }

    void Launch() { ASSERT_TRUE(world.LoadScene("boot.json")); }
    bool HasHandedOver() const { return world.SceneName() == "GameSelection"; }
    static bool BoxIsUp() { return Play::TryFind("MessageBox") && Play::Find("MessageBox")->IsActive(); }
    // Answers every box, as a player would.
    void WaitForHandOver() {
        // A fourth answered box ends the loop without another wait, so a start has room for three
        // boxes before the home page has to come.
        for (int boxes = 0; boxes < 4 && !HasHandedOver(); boxes++) {
            play.Until([&] { return HasHandedOver() || BoxIsUp(); }, "the home page or a box", 20);
            if (!HasHandedOver())
                play.Tap("MessageBox/Popup/Body/Buttons/OK");
        }
        ASSERT_TRUE(HasHandedOver());
    }
    void StartAgain() {
        play.Kill();
        // The app is dead before the network is mended, so whatever failed can be made good by the
        // new start alone.
        Network().Mend();
        Launch();
        WaitForHandOver();
    }
    // The backend's stand-in and the device's id stay.
    static void LoseTheRecordsOnTheDevice() {
        for (const char* file : {"eco.dat", "DQ/game.qrd"})
            DataFolder::Current().Delete(file);
    }

    // The test's own account of what the player must have, kept apart from the app's records.
    // Chapters and hints hold chapter indices.
    struct Belongings {
        int stars = 0;
        std::vector<GameMode> games = {};
        std::vector<int> chapters = {}, hints = {};
    };
    void Earn(Belongings& owed, int stars) {
        Economy()->Wallet_AddStars(stars);
        // Noted before the wait, because a frame of the wait may throw Play::Stop: stars that the
        // wallet has taken in are owed even if the app dies right after.
        owed.stars += stars;
        play.Wait(0.3);
    }
    // Each step is noted at the moment that the player is told of it.
    void PlayASession(Belongings& owed, GameMode game, int chapter) {
        // Gives the chapter indices that the tests use, 0 and 1, an entry to refer to.
        GlobalData::Instance()->currentGameDetails.chapters.resize(8);
        FetchProgress("DQ");
        Earn(owed, 50);
        Player()->UnlockGameMode({game}, 20, true);
        // A whole session leaves 28 stars more than before: 50 earned, less 20 for the game and 2
        // for the hints.
        owed.stars -= 20;
        owed.games.push_back(game);
        play.Wait(0.3);
        Player()->ChapterSelected(chapter);
        Player()->UnlockGameHintsFeature(chapter, 2);
        owed.stars -= 2;
        owed.hints.push_back(chapter);
        play.Wait(0.3);
        Post(key_ChapterCompleted);
        owed.chapters.push_back(chapter);
        play.Wait(0.5);
    }
    void ExpectToHave(const Belongings& owed) {
        FetchProgress("DQ");
        EXPECT_EQ(Stars(), owed.stars);
        // The equal count rules out games that nobody unlocked; the loop then finds those that are
        // missing.
        EXPECT_EQ(Player()->unlockedGamesData().value().unlockedGamesList.size(), owed.games.size());
        for (GameMode game : owed.games)
            EXPECT_TRUE(Player()->IsGameModeUnlocked(game));
        // Compares the order too, so chapters must come back in the order in which they were
        // completed.
        EXPECT_EQ(Player()->pProgression().completedChapters, owed.chapters);
        EXPECT_EQ(Player()->pProgression().completedGameHints, owed.hints);
    }
};

TEST_F(StartupTest, ANewPlayerGetsToTheHomePageWithAllItNeeds) {
    // A byte order mark, a space and a Windows line end around the number must not matter: this
    // still reads as version 1.
    File(cVersionFile, "\xEF\xBB\xBF 1\r\n");
    // Turns each message above Info into a failure, so a first start has to pass without a
    // warning.
    LogListener log([](LogLevel level, const std::string& text) { EXPECT_EQ(level, LogLevel::Info) << text; });
    Launch();
    play.Until([&] { return HasHandedOver(); }, "the home page", 5);
    EXPECT_EQ(GlobalData::Instance()->GameListData.list.size(), std::size(cGameModes));
    EXPECT_TRUE(Player()->IsNewPlayer && Player()->unlockedGamesDataUpdated);
    EXPECT_TRUE(Economy()->IsReady());
    EXPECT_NE(OnDevice("eco.dat"), "");
    EXPECT_NE(OnDevice("game_icons.zip/KH.svg"), "");
    EXPECT_EQ(play.FieldText("VersionDisplay/Text", "_Text"), "DEV - 1");

    FetchProgress("KH");
    EXPECT_TRUE(PlayfabService::Instance().UserData.contains("GameRewardCollected"));
}

TEST_F(StartupTest, IconsThatCannotBeHadKeepNobodyWaiting) {
    const char* archive = "host/boot/game_icons.zip";
    std::string sound = Assets::Current().ReadFile(archive, "the test").value();
    // The damaged archive comes first: it must leave no GL_V behind, or the second start would
    // take the icons for current and not fetch the sound one.
    for (const std::string& offered : {std::string("damaged"), sound}) {
        File(archive, offered);
        Launch();
        play.Until([&] { return HasHandedOver(); }, "the home page", 5);
        WaitForRequests();
        EXPECT_EQ(Preferences::Current().Has("GL_V"), offered == sound);
        EXPECT_EQ(OnDevice("game_icons.zip/KH.svg") != "", offered == sound);
        play.Quit();
    }
    play.ExpectError("failed to save file to disk");

    // GL_V is still set from the sound archive. An icon that stays away therefore shows that the
    // start didn't unpack the archive again.
    DataFolder::Current().Delete("game_icons.zip/KH.svg");
    Launch();
    play.Until([&] { return HasHandedOver(); }, "the home page", 5);
    WaitForRequests();
    EXPECT_EQ(OnDevice("game_icons.zip/KH.svg"), "") << "the archive was current";
}

TEST_F(StartupTest, WhatTheSceneDoesNotWaitForIsFetchedToo) {
    StartApp();
    // The entry is given one step to report to. The unlocked games and the inventory have none
    // here, and must arrive all the same.
    Scene(R"({"name": "Boot", "BootstrapEntry": {"mTitleDataFetch": "./List", "gameIconsUrl": "lost.zip"},
        "children": [{"name": "List", "CheckProgressState": {}}]})");
    At<BootstrapEntry>("Boot")->Init();
    play.Wait(3);
    EXPECT_TRUE(Player()->unlockedGamesDataUpdated);
    EXPECT_TRUE(PlayfabService::Instance().pInventory().VirtualCurrency.contains("ST"));
}

TEST_F(StartupTest, TheAdsKeepTheirUnitWhenTheBootSceneGoes) {
    Launch();
    WaitForHandOver();
    AdsManager::Instance()->Initialize(); // the home page does the same
    play.Wait(3);
    // Initialize has run a second time by now; a second load request would mean that the ad unit
    // was set up anew.
    EXPECT_EQ(TimesSent("Ads Load unit=sample-rewarded *"), 1);
}

TEST_F(StartupTest, RecordsThatStayUnreadableAreLeftAloneAndLockNobodyOut) {
    Launch();
    WaitForHandOver();
    const std::array keys{"WLT", "UnlockedGameData", "DQ", "HexmoorGameSelectionData", "GameRewardCollected"};
    for (const char* key : keys)
        PutOnBackend(key, "damaged");
    play.Kill();
    // With the device's own copies gone, the damaged ones on the backend are all that this start
    // can find.
    LoseTheRecordsOnTheDevice();
    Launch();
    // WaitForHandOver would also be content without a box, so that one comes is checked here.
    play.Until(BoxIsUp, "a box", 5);
    WaitForHandOver();
    // Starts from nothing, since the first player's records can't be read any more.
    Belongings owed;
    PlayASession(owed, GameMode::DQ, 0);

    StartAgain();
    ExpectToHave(owed);
    // The new session has been played and found again by now, yet it must not have overwritten
    // what the backend holds.
    for (const char* key : keys)
        EXPECT_EQ(OnBackend(key), "damaged") << key;
}

TEST_F(StartupTest, WhereverTheNetworkIsPulledABoxComesAndItsRetryBringsAll) {
    Belongings owed;
    Launch();
    WaitForHandOver();
    PlayASession(owed, GameMode::DQ, 0);

    for (const char* what : {"local://", "version.txt", "LoginWith", "GetTitleData", "GetUserInventory", "GetUserData",
                             "GetStoreItems", "GetCatalogItems", "Client/Get"}) {
        SCOPED_TRACE(what);
        play.Kill();
        LoseTheRecordsOnTheDevice();
        Network().Fail(what);
        Launch();
        for (bool mended : {false, true}) { // the first retry fails too
            play.Until(BoxIsUp, "a box", 5);
            // Time for a start that wrongly goes on behind its box to reach the home page.
            play.Wait(1);
            ASSERT_FALSE(HasHandedOver());
            if (mended)
                Network().Mend();
            // The first tap retries on a network that is still down and must bring the box back;
            // the second comes after Mend and must bring the home page.
            play.Tap("MessageBox/Popup/Body/Buttons/OK");
        }
        play.Until([&] { return HasHandedOver(); }, "the home page", 5);
        EXPECT_TRUE(GlobalData::Instance()->GameListReady && Economy()->IsReady());
        ExpectToHave(owed);
    }
}

TEST_F(StartupTest, ASlowSignInGetsTheBoxAfterThreeSecondsAndStillCounts) {
    Network().SetDelay(6);
    Launch();
    // The sign-in follows the version, so it goes out while the delay is still 6 seconds.
    play.Until([] { return MainApp::Instance()->versionMatch; }, "the version");
    Network().SetDelay(0.1); // only the sign-in is slow
    NetworkManager::StartConnectionCheck(true);
    // Together with the next wait, this places the box between 2.9 and 3.4 seconds.
    play.Wait(2.9);
    EXPECT_FALSE(BoxIsUp());
    play.Until(BoxIsUp, "a box", 0.5);
    // Nobody taps the box: the late answer to the sign-in has to be enough to go on.
    play.Until([&] { return HasHandedOver(); }, "the home page", 5);
}

TEST_F(StartupTest, AVersionFileThatIsNoNumberGetsTheBox) {
    // Nothing, a fraction, two numbers, a web page, and a number beyond the 2,147,483,647 of a
    // 32-bit int.
    for (const char* body : {"", "1.0", "1 2", "<html>", "99999999999"}) {
        play.Kill();
        File(cVersionFile, body);
        Launch();
        play.Until(BoxIsUp, "a box", 5);
        EXPECT_FALSE(PlayfabService::Instance().IsLoggedIn());
    }
}

TEST_F(StartupTest, AnotherVersionLeadsOnlyToTheStore) {
    struct : Device {
        std::vector<std::string> opened;
        // The comma runs push_back, which gives no value, and then returns true.
        bool Show(const std::string& link) override { return opened.push_back(link), true; }
    } device;
    File(cVersionFile, "2");
    Launch();
    play.Wait(2);
    // The back key must not be a way round the box.
    play.Back();
    Ref<ForceUpdateMessageBox> box = At<ForceUpdateMessageBox>("ForceUpdate");
    box->updateButton->_Clicked.Listen(box.Get(), &ForceUpdateMessageBox::OnUpdateButtonClick); // content may do so too
    play.Tap("ForceUpdate/Popup/Body/Update");
    play.Wait(2);
    // One tap opens the store once, although the same method may by now have been registered
    // twice.
    ASSERT_EQ(device.opened.size(), 1u);
    EXPECT_TRUE(device.opened[0].starts_with("https://"));
    EXPECT_FALSE(PlayfabService::Instance().IsLoggedIn() || MainApp::Instance()->versionMatch || HasHandedOver());
}

TEST_F(StartupTest, TheUpdatesBoxMayStandOnAPanelOfItsTemplate) {
    // One object is panel, label and button at once, and each field of the box refers to it with
    // ".".
    File("boot/force_update.json",
         R"({"name": "Sheet", "Canvas": {}, "children": [{"name": "Card", "UIRect": [300, 100], "Label": {}, "Button": {},
        "ForceUpdateMessageBox": {"updateButton": ".", "titleText": ".", "messageText": ".", "buttonText": "."}}]})");
    File(cVersionFile, "2");
    Launch();
    play.Until([] { return Play::TryFind("Sheet/Card").Get(); }, "the box", 5);
    EXPECT_NE(At<Label>("Sheet/Card")->_Text, "");
    play.Tap("Sheet/Card"); // the loading screen doesn't cover it
}

// hasFiles tells whether the device still has its records when the round starts; killAtOnce,
// whether the app dies on the failed call or plays on to the session's end.
struct Circumstances {
    bool hasFiles, killAtOnce;
    bool losesAnswer = false; // the backend has done what it was asked
};

// A returning player's start and session, in which one backend call fails: each in turn. The app is killed right after
// that call, or at the session's end. The next start has all, and then so has the backend.
class LossTest : public StartupTest, public testing::WithParamInterface<Circumstances> {};

TEST_P(LossTest, NothingBoughtOrEarnedIsLost) {
    auto [hasFiles, killAtOnce, losesAnswer] = GetParam();
    Belongings before;
    Launch();
    WaitForHandOver();
    PlayASession(before, GameMode::DQ, 0);
    play.Quit();
    if (!hasFiles)
        LoseTheRecordsOnTheDevice();
    std::filesystem::path data = DataFolder::Current().PathOf("eco.dat")->parent_path(), copy = Folder() / "before";
    std::filesystem::copy(data, copy, std::filesystem::copy_options::recursive);

    for (int call = 0; !HasFailure(); call++) {
        SCOPED_TRACE(call);
        play.Kill();
        // Each round starts from the same copy of the data folder, so what an earlier round bought
        // can't count in this one and owed may begin as before.
        std::filesystem::remove_all(data);
        std::filesystem::copy(copy, data, std::filesystem::copy_options::recursive);
        // Declared outside the try block: when Stop cuts the session short, it holds the steps
        // noted so far, and they are what the next start must show.
        Belongings owed = before;
        Network().FailOnce(cBackend, call, losesAnswer);
        // The exception leaves Launch, WaitForHandOver or PlayASession from inside whichever frame
        // they are waiting in, as a kill would.
        play.BeforeEachFrame([&] {
            if (killAtOnce && Network().HasFailedOnce())
                throw Play::Stop();
        });
        try {
            Launch();
            WaitForHandOver();
            PlayASession(owed, GameMode::NW, 1);
        } catch (const Play::Stop&) {
        }
        // Left in place, the hook could throw again during StartAgain, where nothing catches it.
        play.BeforeEachFrame({});
        // No failure means that this run made too few calls to reach this number. Ending at 16,
        // for example, means that calls 0 to 15 have each failed once.
        if (!Network().HasFailedOnce()) {
            EXPECT_GT(call, 15); // all have had their turn
            break;
        }

        StartAgain();
        ExpectToHave(owed);
        // Saves may still be under way; the backend is compared with the device when they have
        // arrived.
        WaitForRequests();
        EXPECT_EQ(OnBackend("WLT"), OnDevice("eco.dat"));
        EXPECT_EQ(OnBackend("DQ"), OnDevice("DQ/game.qrd"));
        EXPECT_EQ(DecodeProgress(OnBackend("UnlockedGameData")), ToJson(*Player()->unlockedGamesData(), TypeNames::Embedded));
    }
}

// In the last case a purchase may have gone through unheard. Since ExpectToHave wants the exact
// number of stars, paying for it again would show.
INSTANTIATE_TEST_SUITE_P(Startup, LossTest,
                         testing::Values(Circumstances{.hasFiles = true, .killAtOnce = true},
                                         Circumstances{.hasFiles = false, .killAtOnce = true},
                                         Circumstances{.hasFiles = false, .killAtOnce = false},
                                         Circumstances{.hasFiles = false, .killAtOnce = true, .losesAnswer = true}));

} // namespace
