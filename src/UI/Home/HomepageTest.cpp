/*
 * Drives the sample's home page with taps, waits, files and network failures, from its start-up to
 * the game that it leads to. A test first gives the player a past, with Own for the unlocked games
 * and HasPlayed for a progress record on the backend. Then Visit opens the page and waits for it,
 * or Open leaves it loading so that the test can interfere. Destination tells where the player has
 * landed. Player, wallet, preferences and backend outlast a visit, so later steps of a test build
 * on earlier ones. Launch runs again only after a Kill, as a restart of the app.
 */
#include "App/Base/GameMessageKeys.h"
#include "App/Economy/DailyRewardTimer.h"
#include "App/Loading/LoadingScreen.h"
#include "App/Localization/LocalizationTable.h"
#include "App/MainApp/MainApp.h"
#include "App/Screens/UISystem.h"
#include "Engine/Device/Device.h"
#include "Harness/App/PlayerTest.h"
#include "UI/Home/HomepageUI.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

using namespace Quarrow;

namespace {

using Games = std::vector<std::string>;

// Records the links that the app asks the device to show, in their order, and reports success for
// each. A test creates one as a local before its taps and compares the list afterwards.
class LinkCatcher : public Device {
public:
    std::vector<std::string> opened;

private:
    bool Show(const std::string& link) override {
        opened.push_back(link);
        return true;
    }
};

// The sample's page after a start-up that ends in an empty scene, so that a test can give the player a past first. The games'
// menus and the screens that the page opens are empty.
class HomepageTest : public PlayerTest {
protected:
    // Both files have to be in place before Launch, because the start-up loads the home scene.
    // With an empty one the page doesn't come up until a test opens it.
    void SetUp() override {
        File("home/home.json", R"({"name": "Empty"})");
        File("blank.json", R"({"template": "ui/screen.json", "name": "Blank", "UIScreen": {}})");
        Launch();
    }
    // Brings the app up to the point where the page would open, and waits for open requests so
    // that their answers don't mix with what the test sets up. A failed ASSERT leaves only this
    // function, not the test.
    void Launch() {
        ASSERT_TRUE(world.LoadScene("boot.json"));
        play.Until([&] { return world.SceneName() == "GameSelection"; }, "the start-up");
        WaitForRequests();
        // Otherwise the page would ask for consent, which
        // TheFirstRunAsksForConsentAndTheLaunchIsReportedOnce covers.
        Preferences::Current().Set("isFirstTime", 1);
        // Destination recognizes a menu by this scene name. The list is set up anew by a restart,
        // hence the change at each launch.
        for (GameListData::GameInfo& game : GlobalData::Instance()->GameListData.list)
            game.mainMenuScene = "blank.json";
        for (int id : {1003, 1005, 1007})
            UISystem::Instance()->UpdateTemplateReference({{id, "blank.json"}});
    }

    // Doesn't wait for the page, so failures can be met on the way. The loading screen is put up
    // first because Visit takes its disappearance as the sign that the page is ready; without it
    // that wait would end at once.
    void Open(const std::string& page = "home/page.json") {
        LoadingScreen::Instance()->Show();
        Scene(R"({"UIData": {"_ShowOnAwake": 1000, "_Screens": [{"_ScreenId": 1000, "_TemplateReference": ")" + page + "\"}]}}");
    }
    void Visit(const std::string& page = "home/page.json") {
        Open(page);
        play.RunText("until LoadingScreen inactive within 10\nwait 0.1");
    }
    // The fields are the inside of a JSON object without its braces, such as "gameListItemPf":
    // "item.json". They override those of the sample's HomepageUI.
    void VisitWith(const std::string& fields) {
        File("changed.json", R"({"template": "home/page.json", "HomepageUI": {)" + fields + "}}");
        Visit("changed.json");
    }
    // Null once the page is gone, which Destination waits for.
    Ref<HomepageUI> Page() { return world.FindComponent<HomepageUI>(); }
    std::string Text(const std::string& path) { return At<Label>(path)->_Text; }
    // "KH menu" or "KH 2", a chapter.
    std::string Destination() {
        // Waits until the page has gone and the requests of the game are answered, since the
        // chosen chapter is read from the player's data. Chapters count from 0, so "KH 2" is the
        // third one.
        play.Until([&] { return !Page(); }, "a game", 10);
        WaitForRequests();
        bool isMenu = world.SceneName() == "blank.json";
        return Player()->SelectedGameId() + " " + (isMenu ? "menu" : std::to_string(Player()->mSelectedChapterIndex));
    }
    // The star makes this a prefix match, so trailing parameters may be left out. The count covers
    // the whole test; a loop has to compare it with the count before.
    int Sent(const std::string& event) { return TimesSent("Firebase " + event + "*"); }

    // Replaces what the player owns, free of charge. The order of the games matters: without a
    // game to go on with, the page falls back on the one unlocked last.
    void Own(const Games& games, const std::string& goesOnWith = "", const std::string& recommended = "") {
        WaitForRequests();
        PutOnBackend("UnlockedGameData", ""); // otherwise, what he has owned before would come back
        Player()->unlockedGamesData().reset();
        for (const std::string& game : games)
            Player()->UnlockGameMode({*GameModeOf(game)}, 0, false);
        Player()->UpdateHexmoorGameSelectionData({.continue_gameID = goesOnWith, .recommended_gameID = recommended});
    }
    // Puts a record on the backend in the encrypted form of a save. Each call raises the version
    // by 100, so a second record for a game counts as newer than the first and than a few saves
    // made on the device in between.
    void HasPlayed(const std::string& game, UserProgression progress) {
        WaitForRequests();
        progress.titleId = game;
        progress.dataVersion = mVersion += 100;
        PutOnBackend(game, Secure::Encrypt(ToJson(progress, TypeNames::Embedded), UserGameData::_ooo()));
    }

private:
    // Starts at 0 for each test, as the framework builds a new fixture for each.
    int mVersion = 0;
};

// ---- Coming up ----

TEST_F(HomepageTest, ANewPlayerChoosesAGameForNothingAndFindsItAgainAfterARestart) {
    Visit();
    // While the first choice is open, no list has been built behind it.
    EXPECT_TRUE(Page()->m_GameListItems.empty());
    play.Tap("FirstGame/DQ/Poster@0,0"); // the whole poster takes taps, not only its button
    EXPECT_EQ(Destination(), "DQ 0");
    EXPECT_EQ(Sent("FirstGameSelectionPopupTap GameName=Dunmarra"), 1);
    // The chosen game becomes the one to go on with before it starts, and nothing of it is
    // completed, so PlayGame doesn't report a tap.
    EXPECT_EQ(Sent("PlayButtonTap"), 0);

    // From here on, what the page shows can come only from what was saved, not from memory.
    play.Kill();
    Launch();
    Visit();
    EXPECT_EQ(Stars(), 0);
    EXPECT_EQ(Player()->unlockedGamesData()->gameSelectedFromExpPopup, "DQ");
    play.RunText(R"(expect FirstGame inactive
                    expect Games/DQ/Foot/Play active
                    expect Games/KH2/Foot/Locked active
                    expect Continue/Foot/Go/Text _Text Continue
                    tap Continue/Foot/Go)");
    EXPECT_EQ(Destination(), "DQ 0");
}

// The progress is fetched before the game starts. With answers a second late, the loading screen
// has to be up after 0.1 seconds, so it can't wait for the fetch.
TEST_F(HomepageTest, OnASlowNetworkTheFirstGameShowsThatItLoads) {
    Visit();
    play.RunText("service delay 1\ntap FirstGame/KH2/Play\nwait 0.1\nexpect LoadingScreen active\nservice mend");
    EXPECT_EQ(Destination(), "KH2 0");
}

// Goes through two kinds of failure: details that can't be parsed, where the player leaves the
// message with the back key, and details that parse but whose chapter has no scene. After both the
// first choice must still take taps.
TEST_F(HomepageTest, WhoseGameCannotBeLoadedCanChooseAnother) {
    File("games/KH2/details.json", "{");
    Visit();
    play.RunText("tap FirstGame/KH2/Play\nuntil MessageBox active within 20\nback\nuntil LoadingScreen inactive within 1");
    for (const char* game : {"KH2", "OZ"})
        File(fmt::format("games/{}/details.json", game),
             fmt::format(R"({{"id": "{}", "chapters": [{{"name": "[100]", "description": "[100]", "story": "[100]"}}]}})", game));
    play.RunText("tap FirstGame/KH2/Play\nwait 1\nexpect error \"has no scene 0\"\ntap FirstGame/DQ/Play");
    EXPECT_EQ(Destination(), "DQ 0");

    // The same failure for an unlocked game. OZ has become the one to go on with by then, so DQ
    // counts as another game and opens its menu instead of chapter 0.
    Economy()->Wallet_AddStars(15);
    Visit();
    play.RunText("tap Games/OZ\nsettle\ntap Locked/Unlock\nwait 6\nexpect error \"has no scene 0\"\ntap Games/DQ");
    EXPECT_EQ(Destination(), "DQ menu");
}

// The backend still has one completed chapter, because the upload fails. The page has to count
// from the device's newer record: two completed, so the third is unlocked.
TEST_F(HomepageTest, AChapterThatWasFinishedOfflineCountsAtOnce) {
    Own({"KH"}, "KH");
    HasPlayed("KH", {.completedChaptersCount = 1, .completedChapters = {0}});
    Visit(); // which fetches the game
    Network().Fail("UpdateUserData");
    Player()->ChapterSelected(1);
    play.RunStep("post 4"); // the chapter is complete
    Visit();
    play.RunText("expect Continue/Foot/Chapters _Text \"Unlocked 3 out of 6\"");
}

// KH was played offline, but BX is the game to go on with, so the upload of KH can't depend on its
// being opened. The loop repeats this for three states of the backend.
TEST_F(HomepageTest, WhatWasNotUploadedIsSentThoughAnotherGameGoesOn) {
    Own({"KH", "BX"}, "BX");
    FetchProgress("KH");
    Network().Fail("backend");
    Player()->UpadateSave(1);
    Player()->UpadateSave(3);
    WaitForRequests();
    // A copy under the former id goes straight into the file on the device. The page must still
    // find it as KH.
    UserProgression stored = Player()->pProgression();
    stored.titleId = "KORVANTH"; // by an older version
    DataFolder::Current().Write("KH/game.qrd", Secure::Encrypt(ToJson(stored, TypeNames::Embedded), UserGameData::_ooo()));
    for (std::string phone : {"his", "new", "tried"}) {
        // Version 0 is older than the file on the device, so that file has to win over the record
        // that already exists.
        if (phone == "tried") // he has begun anew there, before he brings his files
            PutOnBackend("KH", R"({"dataVersion": 0})");
        play.Kill();
        Network().Mend();
        // Without this file the backend knows nothing of the player, so the record can come only
        // from the device.
        if (phone == "new") // he brings his files, but gets another account
            DataFolder::Current().Delete("backend.json");
        Launch();
        Visit();
        play.RunStep("expect Games/KH/Foot/Chapters _Text \"Unlocked 4 out of 6\"");
        WaitForRequests();
        // Equal contents prove that the device's save was uploaded, beyond being shown.
        EXPECT_EQ(OnBackend("KH"), OnDevice("KH/game.qrd"));
        EXPECT_EQ(OnBackend("BX"), "") << "nothing was played there";
    }
}

// The former ids KORVANTH and OSTREVEL appear both in the progress records and in the choice of
// the game to go on with. The records also lack a count of completed chapters, so "Unlocked 3"
// comes from the list [0, 1].
TEST_F(HomepageTest, AGameGoesOnFromRecordsThatStillHaveItsOldId) {
    Own({"KH", "OZ"});
    // The uploads of Own have to be through, or they could overwrite the records that follow.
    WaitForRequests();
    PutOnBackend("KH", R"({"dataVersion": 4, "titleId": "KORVANTH", "lastPlayedChapter": 2, "completedChapters": [0, 1]})");
    PutOnBackend("OZ", R"({"dataVersion": 2, "titleId": "OSTREVEL", "completedChapters": [0]})");
    PutOnBackend("HexmoorGameSelectionData", R"({"continue_gameID": "KORVANTH"})");
    play.Kill();
    Launch();
    Visit();
    play.RunText(R"(expect Continue/Foot/Chapters _Text "Unlocked 3 out of 6"
                    expect Games/OZ/Foot/Chapters _Text "Unlocked 2 out of 10"
                    tap Continue/Foot/Go)");
    EXPECT_EQ(Destination(), "KH 2");
}

// Without the preference the page opens one screen over itself and the consent stays open. With it
// there is none and the consent counts as given.
TEST_F(HomepageTest, TheFirstRunAsksForConsentAndTheLaunchIsReportedOnce) {
    Preferences::Current().Delete("isFirstTime");
    Visit();
    EXPECT_EQ(Page()->ChildScreens().size(), 1u);
    EXPECT_FALSE(MainApp::Instance()->GDPRFlowCompleted);

    Preferences::Current().Set("isFirstTime", 1);
    Visit();
    EXPECT_TRUE(Page()->ChildScreens().empty());
    EXPECT_TRUE(MainApp::Instance()->GDPRFlowCompleted);
    // The page has come up twice by now, yet each event may have been sent a single time.
    for (const char* event : {"FirstOpen Stars=0 Language=English", "LoadingQueryComplete", "GameLaunch Stars=0"})
        EXPECT_EQ(Sent(event), 1) << event;
}

// The backend's list lacks BX and starts with OZ2. The page must leave BX out, though the player
// owns it and would go on with it, and must keep the order of its own data, with OZ2 last. It goes
// on with KH, index 1.
TEST_F(HomepageTest, ItListsTheBackendsGamesInItsOwnOrder) {
    std::vector<GameListData::GameInfo>& list = GlobalData::Instance()->GameListData.list;
    std::erase_if(list, [](const auto& game) { return game.id == "BX"; });
    list.emplace(list.begin())->id = "OZ2"; // which is only announced, and has no index
    Own({"KH", "BX"}, "BX");
    Visit();
    Games listed;
    for (const Ref<GameListItem>& item : Page()->m_GameListItems)
        listed.push_back(item->gId());
    EXPECT_EQ(listed, (Games{"KH2", "DQ", "OZ", "KH", "NW", "OZ2"}));
    EXPECT_EQ(Page()->m_SelectedID, 1);
    // BX is no longer in the backend's list, so its own index applies, which is left unset here.
    // WithIndex(0) must still find OZ, which the backend lists under 0, although BX comes first.
    HexmoorGamesData withoutIndices;
    withoutIndices.m_GameInfo = {{.GameID = "BX"}, {.GameID = "OZ"}};
    EXPECT_EQ(withoutIndices.WithIndex(0).GameID, "OZ");
}

// The page and its list entries must work when optional references are empty and the
// recommendation is switched off: an unlock still leads into the game.
TEST_F(HomepageTest, ItDoesWithoutItsOptionalParts) {
    LeaveOutOptionalParts("home/page.json");
    LeaveOutOptionalParts("home/game.json");
    Own({"KH"});
    File("plain.json", R"({"template": "home/page.json", "change": {"Safe/Recommended": {"active": false}}})");
    Visit("plain.json");
    play.RunText("expect Recommended inactive\nstars 15\ntap Games/OZ Locked/Unlock");
    EXPECT_EQ(Destination(), "OZ 0");
}

TEST_F(HomepageTest, AGameThatIsNoLongerListedIsOfferedNowhere) {
    std::erase_if(GlobalData::Instance()->GameListData.list,
                  [](const auto& game) { return game.id == "KH2" || game.id == "OZ" || game.id == "BX"; });
    Visit();
    // This button chooses KH2, which is no longer listed, while DQ still is.
    EXPECT_FALSE(Page()->TQ_play_button->IsInteractable());
    EXPECT_TRUE(Page()->DQ_play_button->IsInteractable());

    struct Case {
        Games owned;
        std::string hadRecommended;
        int goesOnWith;
        std::string recommended;
    };
    // Each case has a different trap: nothing recommended before, an earlier recommendation that
    // is no longer listed, and a player whose single game isn't listed. The last one goes on with
    // index 1 and is recommended DQ.
    for (const Case& each : {Case{{"DQ"}, "", 4, "OZ2"}, {{"KH", "DQ"}, "KH2", 4, "NW"}, {{"KH2"}, "KH2", 1, "DQ"}}) {
        Own(each.owned, "", each.hadRecommended);
        Visit();
        EXPECT_EQ(Page()->m_SelectedID, each.goesOnWith);
        EXPECT_EQ(Page()->recommentedUI->gameID, each.recommended);
    }
}

// One is only announced, and the other one comes with a newer version of the app.
TEST_F(HomepageTest, AGameThatCannotStartIsNeitherTheFirstNorForSale) {
    GlobalData::Instance()->GameListData.list.emplace_back().id = "New";
    // Neither kind can be started, but an announced game may still be recommended while a future
    // release may not. So the recommendation is the one difference between the two rounds.
    for (auto [announced, recommendation] : {std::pair{"IsAd", "active"}, {"IsFutureRelease", "inactive"}}) {
        std::string page = announced + std::string(".json");
        // The doubled braces are literal ones for fmt; the single pair takes the flag's name. New
        // is in the backend's list too, but this app has no game for it, so it gets no entry.
        File(page, fmt::format(R"({{"template": "home/page.json", "HomepageUI": {{"m_HexmoorGamesData": {{"m_GameInfo": [
            {{"GameID": "New"}}, {{"GameID": "DQ", "{}": true}},
            {{"GameID": "KH", "_ChapterDataAddress": "games/KH/details.json"}}]}}}}}})",
                               announced));
        Visit(page);
        play.RunText("expect FirstGame inactive\nexpect Games/DQ active\nexpect Games/KH/Foot/Locked active");
        EXPECT_FALSE(play.TryFind("Games/New"));
        play.RunStep(fmt::format("expect Recommended {}", recommendation));
    }
}

// The page counts progress against TotalNumberOfChapters before a game's details are loaded, so
// the two numbers have to agree. Games that aren't released are left out.
TEST_F(HomepageTest, TheSamplesChapterCountsAreThoseOfItsGames) {
    Visit();
    for (const GamesInfo& game : Page()->m_HexmoorGamesData->m_GameInfo)
        if (game.IsReleased()) {
            GlobalData::Instance()->InitGameDetails(Assets::Current().ReadFile(game._ChapterDataAddress, "the test").value());
            EXPECT_EQ(GlobalData::Instance()->currentGameDetails.chapterCount(), game.TotalNumberOfChapters) << game.GameID;
        }
}

TEST_F(HomepageTest, TheGameToGoOnWithIsTheRecordsThenThePreferencesThenTheLastUnlocked) {
    struct Case {
        std::string inRecord;
        std::optional<int> preference;
        int chosen;
        std::string inRecordAfter;
    };
    for (const Case& each : {Case{"DQ", {}, 4, "DQ"}, {"", 2, 2, "BX"}, {"", {}, 3, ""}, {"", 9, 3, ""}, {"??", {}, 3, "??"}}) {
        Own({"KH", "NW"}, each.inRecord);
        if (each.preference)
            Preferences::Current().Set("current_game_index", *each.preference);
        Visit();
        EXPECT_EQ(Page()->m_SelectedID, each.chosen);
        EXPECT_EQ(Player()->hexmoorGameSelectionData()->continue_gameID, each.inRecordAfter);
        // The preference is used up by the visit, so it can't override a later choice.
        EXPECT_FALSE(Preferences::Current().Has("current_game_index"));
    }
}

TEST_F(HomepageTest, GamesThatWereEarnedButNeverSavedAreUnlocked) {
    Own({"DQ", "KH2"});
    // The list holds a game that is already owned, one after a space and an unknown one. Just NW
    // is new, so it is unlocked and becomes the game to go on with.
    Preferences::Current().Set("CheckUnlockStatus", "KH2, NW,??");
    Visit();
    play.RunText("expect Games/NW/Foot/Play active\nexpect Games/OZ/Foot/Locked active");
    EXPECT_EQ(Player()->hexmoorGameSelectionData()->continue_gameID, "NW");
}

// The records differ in what they hold. OZ goes by its list {0, 1}, so 2 + 1 = 3, although its
// count says 5; KH with the same data goes by the count, so 5 + 1 = 6. DQ has only a list, which
// gives 1 of 8 and a bar of 0.125.
TEST_F(HomepageTest, EachGameShowsItsProgressInTheLanguageOfTheMoment) {
    Own({"BX"}, "BX");
    HasPlayed("OZ", {.completedChaptersCount = 5, .completedChapters = {0, 1}});
    HasPlayed("KH", {.completedChaptersCount = 5, .completedChapters = {0, 1}});
    HasPlayed("DQ", {.completedChapters = {0}});
    HasPlayed("BX", {.completedChaptersCount = 8});
    // Text that can't be read as a record must be treated as if NW had never been played, without
    // stopping the page.
    PutOnBackend("NW", "no record");
    Visit();
    play.RunText(R"(expect Games/OZ/Foot/Chapters _Text "Unlocked 3 out of 10"
                    expect Games/KH/Foot/Chapters _Text "Unlocked 6 out of 6"
                    expect Games/DQ/Foot/Chapters _Text "Unlocked 2 out of 8"
                    expect Games/DQ/Foot/Bar/Fill _FillAmount 0.125
                    expect Games/NW/Foot/Chapters inactive
                    expect Games/KH2/Foot/Bar inactive
                    expect Continue/Foot/Chapters _Text Completed
                    expect Continue/Foot/Bar/Fill _FillAmount 1
                    tap Games/KH)");
    std::string english = GlobalData::Instance()->currentGameDetails.chapters[0].name;
    // The page stays open, so these texts have to change in place. The names of the chapters in
    // the loaded details change too.
    LocalizationTable::Instance()->SetActiveLanguage("de");
    EXPECT_EQ(Text("Games/OZ/Foot/Chapters"), "Freigeschaltet: 3 von 10");
    EXPECT_EQ(Text("Continue/Foot/Go/Text"), "Fortsetzen");
    EXPECT_EQ(Text("Recommended/Go/Text"), "Empfohlen");
    EXPECT_TRUE(Text("GameInfo/Popup/Body/Description").starts_with("Eine Expedition"));
    EXPECT_NE(GlobalData::Instance()->currentGameDetails.chapters[0].name, english);
}

// DQ lacks its last chapter, so it is missing from the result. The records list a single chapter
// each, the last completed one, and that has to be enough to recognize a finished game.
TEST_F(HomepageTest, ANewDeviceFindsTheCompletedGamesByTheirChapters) {
    Own({"DQ"}, "DQ");
    for (GameMode game : cGameModes) {
        Json details = Assets::Current().ReadJson("games/" + GameIdOf(game) + "/details.json", "the test").value();
        int completed = static_cast<int>(details["chapters"].size()) - (game == GameMode::DQ);
        int counted = completed + (game == GameMode::KH); // the older app's save counts past the end
        HasPlayed(GameIdOf(game), {.completedChaptersCount = counted, .completedChapters = {completed - 1}});
    }
    Visit();
    EXPECT_EQ(Preferences::Current().Text("CompletedGames"), "OZ,KH,BX,NW,KH2");
}

// Each kind of failure is met twice: the first answer runs into it again, and the second comes
// after the network has recovered. The loading screen must stay up in between, since the page
// isn't complete.
TEST_F(HomepageTest, EveryFailureOnTheWayUpEndsInARetryOrIsGotOver) {
    Own({"KH"}, "KH");
    HasPlayed("KH", {.lastPlayedChapter = 2});
    FetchProgress("KH");
    for (const char* failing : {"local://", "GetUserData"}) {
        Network().Fail(failing);
        Open();
        play.RunText("until MessageBox active within 20");
        EXPECT_EQ(AnswerBox(), "No connection");
        play.RunText("until MessageBox active within 20\nexpect LoadingScreen active\nservice mend");
        AnswerBox();
        play.RunText("until LoadingScreen inactive within 10");
        EXPECT_TRUE(play.Holds("Continue/Foot/Chapters active"));
    }

    // The 1 lets the first matching request through and fails the second. The page comes up
    // without a message, and Continue still finds the chapter.
    Network().FailOnce("GetUserData", 1); // the record of the game to go on with
    Visit();
    EXPECT_TRUE(Network().HasFailedOnce());
    play.Tap("Continue/Foot/Go");
    EXPECT_EQ(Destination(), "KH 2");
}

// Right after the start there is no game to go back to, so the back key leaves the message open.
// Once DQ has been played, the same key leads to its menu.
TEST_F(HomepageTest, WithoutAConnectionTheBackKeyLeadsBackToTheGameThatOneComesFrom) {
    Own({"DQ"}, "DQ");
    Network().Fail("local://");
    Open();
    play.RunText("until MessageBox active within 20\nback\nwait 1\nexpect MessageBox active\nservice mend");
    AnswerBox();
    play.RunText("until LoadingScreen inactive within 10\ntap Games/DQ");
    EXPECT_EQ(Destination(), "DQ 0");
    Network().Fail("local://");
    Open();
    play.RunText("until MessageBox active within 20\nback");
    EXPECT_EQ(Destination(), "DQ menu");

    // Its menu has never been downloaded, and neither has the game that he chose meanwhile.
    Player()->pProgression().completedChapters = {0};
    for (GameListData::GameInfo& game : GlobalData::Instance()->GameListData.list)
        game.mainMenuScene = "far.json";
    // The app's selection now says BX, while the loaded details are still DQ's. ReturnToPage has
    // to go by the details, or the player would end up in the wrong game.
    MainApp::Instance()->SetSelectedGame(static_cast<int>(GameMode::BX));
    Open();
    play.RunText("until MessageBox active within 20\nback");
    EXPECT_EQ(Destination(), "DQ 1");
    EXPECT_EQ(MainApp::Instance()->popupIndex, static_cast<int>(GameMode::DQ)) << "its boxes have the look of another";
}

// Three ways out of a failed load: trying the same again, going on with the own game after another
// one failed, and choosing a third. In each, the failed choice must leave no trace.
TEST_F(HomepageTest, WhoeverChoosesWhatCannotBeLoadedIsBackOnThePageAsItWas) {
    play.ExpectError("There is no content far.json");
    GlobalData::Instance()->GameListData.list[static_cast<int>(GameMode::KH)].mainMenuScene = "far.json";
    Own({"DQ", "KH", "NW"}, "DQ");
    HasPlayed("DQ", {.lastPlayedChapter = 2, .lastCompletedChapter = 1});
    for (auto [missing, next, destination] : {std::array{"Continue/Foot/Go", "Continue/Foot/Go", "DQ 2"},
                                              {"Games/KH", "Continue/Foot/Go", "DQ 2"},
                                              {"Games/KH", "Games/NW", "NW menu"}}) {
        SCOPED_TRACE(missing);
        Visit();
        Network().Fail("local://");
        Network().Fail("dq_ch_03");
        play.Tap(missing);
        play.RunText("until MessageBox active within 20\nback\nuntil LoadingScreen inactive within 1");
        // PlayGame had already stored the chosen game. Without ReturnToPage writing DQ back, a
        // restart would go on with the game that couldn't be loaded.
        EXPECT_EQ(Player()->hexmoorGameSelectionData()->continue_gameID, "DQ");
        Network().Mend();
        play.Tap(next);
        EXPECT_EQ(Destination(), destination);
    }
}

// Here the details themselves can't be read, so the start ends before OZ becomes the game to go on
// with. Continue therefore still leads to DQ's chapter 2, while OZ stays unlocked.
TEST_F(HomepageTest, WhoeverUnlocksAGameThatCannotBeLoadedIsBackOnThePageAndCanGoOnWithHisOwn) {
    Own({"DQ"}, "DQ");
    HasPlayed("DQ", {.lastPlayedChapter = 2, .lastCompletedChapter = 1});
    Visit();
    File("games/OZ/details.json", "{");
    play.RunText(R"(stars 15
                    tap Games/OZ
                    settle
                    tap Locked/Unlock
                    until MessageBox active within 20
                    back
                    until LoadingScreen inactive within 1
                    expect GameInfo inactive
                    expect Games/OZ/Foot/Play active
                    tap Continue/Foot/Go)");
    EXPECT_EQ(Destination(), "DQ 2");
}

TEST_F(HomepageTest, BrokenDetailsCanBeTriedAgain) {
    Own({"KH"}, "KH");
    std::string details = Assets::Current().ReadFile("games/KH/details.json", "the test").value();
    File("games/KH/details.json", "{ \"chapters\": [");
    Open();
    play.RunText("until MessageBox active within 10");
    // The file is repaired while the message is open, so the answer must make the page read it
    // anew and not reuse the broken text.
    File("games/KH/details.json", details);
    EXPECT_EQ(AnswerBox(), "Download failed");
    play.RunText("until LoadingScreen inactive within 10\ntap Continue/Foot/Go");
    EXPECT_EQ(Destination(), "KH 0");
}

TEST_F(HomepageTest, AButtonLeadsBackToTheTopOfALongList) {
    Own({"KH"});
    // The entries' template is inactive, so the page has to switch on what it creates from it.
    File("item.json", R"({"template": "home/game.json", "active": false})");
    VisitWith(R"("gameListItemPf": "item.json")");
    // A list of this height can't show all games at once, which the button to the top needs.
    At<UIRect>("List")->SetSize({1206, 500});
    play.Find("LongList")->SetActive(true);
    play.RunText(R"(expect ToTop active
                    drag Games/DQ by 0,2
                    wait 2
                    tap ToTop
                    wait 0.6
                    expect GameInfo inactive)");
    // At the top the scroll position is 0; the tolerance allows for rounding in the animation.
    EXPECT_NEAR(Page()->scrollRect->Position().y, 0, 0.001);
}

// ---- Into a game ----

TEST_F(HomepageTest, ASwipeOpensNoGameButATapWhoseFingerSlidesDoes) {
    Own({"KH"}, "KH");
    Visit();
    // The same finger movement is tried on the poster and on a list entry. A drag of 0.8 is a
    // swipe and opens nothing; one of 0.4 still counts as a tap.
    play.RunText(R"(for Continue/Poster Games/KH: drag {} by 0,0.8; wait 0.5
                    expect GameInfo inactive
                    expect LoadingScreen inactive
                    drag Continue/Poster by 0,0.4)");
    EXPECT_EQ(Destination(), "KH 0");
}

// A chapter in hand is resumed: played 1, completed 3 gives 1. If the last played one is
// completed, the next follows: 2 gives 3. The menu opens if that next one is done already, doesn't
// exist, or the played index is out of range, as 6 is with 6 chapters.
TEST_F(HomepageTest, ContinueLeadsToTheChapterInHandOrTheNextOrTheMenu) {
    struct Case {
        int played, completed;
        std::vector<int> done;
        std::string destination;
        int taps;
    };
    for (const Case& each : {Case{1, 3, {0, 1, 2, 3}, "KH 1", 1},
                             {2, 2, {0, 1, 2}, "KH 3", 1},
                             {2, 2, {2, 3}, "KH menu", 1},
                             {5, 5, {5}, "KH menu", 1},
                             {6, 0, {0}, "KH menu", 1},
                             {2, 2, {0, 1}, "KH 2", 1}, // it is being played again
                             {5, 5, {0, 1, 2, 3, 4}, "KH 5", 1},
                             {5, -1, {}, "KH 5", 0},
                             {0, -1, {}, "KH 0", 0},
                             {0, -1, {0}, "KH 1", 0},
                             {0, -1, {0, 1}, "KH menu", 0}}) {
        SCOPED_TRACE(fmt::format("played {}, completed {}", each.played, each.completed));
        Own({"KH"}, "KH");
        HasPlayed("KH",
                  {.lastPlayedChapter = each.played, .lastCompletedChapter = each.completed, .completedChapters = each.done});
        // Events add up over the rounds, so each compares with the count before. No tap is
        // reported where completed is -1.
        auto before = Sent("PlayButtonTap");
        Visit();
        play.Tap("Continue/Foot/Go");
        EXPECT_EQ(Destination(), each.destination);
        EXPECT_EQ(Sent("PlayButtonTap") - before, each.taps);
    }
}

// Chapter 5 was the last of six. With a seventh added, both the text and Continue have to follow
// the details that were loaded, not the number in the page's data.
TEST_F(HomepageTest, ContinueKnowsTheChaptersThatAnUpdateHasAddedOrRemoved) {
    const Json details = Assets::Current().ReadJson("games/KH/details.json", "the test").value();
    Own({"KH"}, "KH");
    HasPlayed("KH", {.lastPlayedChapter = 5, .lastCompletedChapter = 5, .completedChapters = {5}});
    Json more = details, fewer = details;
    more["chapters"].push_back(details["chapters"][5]);
    // The copied chapter needs an index of its own, or it would pass for chapter 5 again.
    more["chapters"][6]["index"] = 6;
    File("games/KH/details.json", more.dump());
    Visit();
    play.RunText("expect Continue/Foot/Chapters _Text \"Unlocked 7 out of 7\"\ntap Continue/Foot/Go");
    EXPECT_EQ(Destination(), "KH 6");

    HasPlayed("KH", {.lastPlayedChapter = 5, .lastCompletedChapter = 4, .completedChapters = {4}});
    // Five chapters are left, 0 to 4. The completed chapter 4 has no successor any more, so the
    // menu opens.
    fewer["chapters"].erase(5);
    File("games/KH/details.json", fewer.dump());
    Visit();
    play.Tap("Continue/Foot/Go");
    EXPECT_EQ(Destination(), "KH menu");
}

// Or else one game would go on in the save of another.
TEST_F(HomepageTest, ContinueKeepsToItsGameWhenTwoEntriesOfTheGameListHaveTheSameIndexOrId) {
    std::vector<GameListData::GameInfo>& list = GlobalData::Instance()->GameListData.list;
    Own({"KH", "KH2", "OZ"}, "KH");
    HasPlayed("KH", {.lastPlayedChapter = 2});
    // The first round gives the last entry KH's index 1. The second adds KH's id to the first
    // entry, with the other clash still there.
    for (bool isId : {false, true}) {
        if (isId)
            list.front().id = "KH";
        else
            list.back().index = 1;
        Visit();
        play.Tap("Continue/Foot/Go");
        EXPECT_EQ(Destination(), "KH 2");
    }
}

// The record alone would lead to chapter 2, but the preference says that the player left from the
// menu. The button then says "Play", and PlayGame returns before it reports a tap.
TEST_F(HomepageTest, AGameThatWasLeftInItsMenuOpensThere) {
    Own({"KH"}, "KH");
    HasPlayed("KH", {.lastPlayedChapter = 2, .lastCompletedChapter = 1});
    Preferences::Current().Set("mainmenu_game_id", "KH");
    Visit();
    EXPECT_EQ(Text("Continue/Foot/Go/Text"), "Play");
    play.Tap("Games/KH");
    EXPECT_EQ(Destination(), "KH menu");
    EXPECT_EQ(Sent("PlayButtonTap"), 0);
}

TEST_F(HomepageTest, AnotherGameOpensItsMenuWithItsOwnScreensAndBecomesTheOneToGoOnWith) {
    Own({"DQ", "NW"}, "DQ");
    File("own.json", R"({"template": "blank.json", "name": "Own"})");
    // Just the screens of KH are replaced. NW shares them, so screen 1003 turning out to be Own
    // proves that the mapping was switched for NW.
    VisitWith(R"("_KHUIMappingList": [{"_ScreenId": 1003, "_TemplateReference": "own.json"}])");
    play.Tap("Games/NW");
    EXPECT_EQ(Destination(), "NW menu");
    EXPECT_EQ(Sent("PlayButtonTap Tap=Tap GameName=Nimbrel"), 1);
    EXPECT_EQ(Player()->hexmoorGameSelectionData()->continue_gameID, "NW");
    EXPECT_EQ(MainApp::Instance()->popupIndex, 3);
    UISystem::Instance()->ShowScreen(1003);
    play.RunText("until Own active within 2");
}

// ---- The info panel ----

TEST_F(HomepageTest, AGameIsPaidForOnceAndOnlyWithAConnectionAndEnoughStars) {
    Own({"DQ"}, "DQ");
    // The price is 15, so one star is missing. The unlock then opens a screen instead of taking
    // stars.
    Economy()->Wallet_AddStars(14);
    Visit();
    // The second tap lands on Unlock 0.2 seconds after the panel opened and must have no effect.
    // The same button works once the panel has settled.
    play.RunText(R"(tap Games/BX@0,0
                    wait 0.2
                    tap Games/BX@60,0 # a sloppy double tap, which hits Unlock
                    settle
                    expect Blank gone
                    tap Locked/Unlock
                    until Blank active within 5)");
    EXPECT_EQ(Economy()->consumeStarOriginPoint, EconomyManager::ConsumeStarOriginPoint::UnlockNimbrel);
    UISystem::Instance()->HideScreen();

    Economy()->Wallet_AddStars(1);
    // The game's content is out of reach. Leaving the message with the back key ends the attempt,
    // and a new one can follow. Nothing may be paid until the connection is back.
    play.RunText(R"(service fail local://
                    tap Locked/Unlock
                    until MessageBox active within 20
                    back
                    wait 1
                    expect MessageBox gone
                    tap Locked/Unlock
                    until MessageBox active within 20
                    service mend)");
    EXPECT_EQ(Stars(), 15);
    AnswerBox();
    // A second click while the first is still being carried out. The 15 stars would cover just one
    // payment, and the event below must be sent once.
    Page()->gameInfoUI->OnGameUnlockClick();
    play.RunText(R"(back
                    expect GameInfo active
                    until Games/BX/Foot/Play active within 2
                    expect Stars/Count _Text 0)");
    EXPECT_EQ(Destination(), "BX 0");
    EXPECT_EQ(Sent("GameUnlock GameName=Beltrava Source=Stars"), 1);

    // Both halves of the purchase have to be saved: the game is unlocked and the stars are gone
    // after a restart.
    play.Kill();
    Launch();
    EXPECT_TRUE(Player()->IsGameModeUnlocked(GameMode::BX));
    EXPECT_EQ(Stars(), 0);
}

// The panel shows the game as locked first, then unlocks and starts it by itself. Without an
// animator the same steps must follow, only 1.5 seconds sooner.
TEST_F(HomepageTest, AGameThatWasEarnedIsShownAndStartsWithOrWithoutAnAnimation) {
    for (double animation : {1.5, 0.0}) {
        Own({"DQ", "KH"}, "DQ");
        Player()->unlockedGamesData()->gameSelectedFromExpPopup = "DQ";
        Player()->unlockedGameIDsAfterCompletingChapter = {"KH"};
        Visit();
        if (animation == 0)
            Page()->gameInfoUI->m_UnlockAnimator = nullptr;
        Page()->GameUnlockAfterCompletingChapter("KH");
        // The back key must not break off an unlock that runs by itself.
        play.Back();
        play.Wait(1.8 + animation);
        play.RunText("expect Body/Locked active");
        // With DQ as the first game, the note for KH would otherwise name Tavrenne.
        EXPECT_EQ(Text("Locked/Note"), "You can also unlock this by finishing another tale.") << "its own note";
        play.RunText("until LoadingScreen active within 1");
        EXPECT_EQ(Destination(), "KH 0");
        // If the list still held KH, the next visit would start it again.
        EXPECT_TRUE(Player()->unlockedGameIDsAfterCompletingChapter.empty());
    }
}

// The save is made after the backend has answered but before the page is ready. The page has to
// show this newer state, 3 + 1 = 4, and not the record that it fetched.
TEST_F(HomepageTest, WhatIsSavedWhileThePageLoadsIsSeen) {
    Own({"DQ", "KH"}, "DQ");
    WaitForRequests();
    Network().SetDelay(1);
    Open();
    play.Wait(2.5); // the backend has told of all games
    Network().SetDelay(0);
    // UpadateSave writes to the selected game, so KH has to be selected first.
    MainApp::Instance()->SelectedGameMode = GameMode::KH; // the game that he has just left
    Player()->UpadateSave(3);
    play.RunText("until LoadingScreen inactive within 10\nexpect Games/KH/Foot/Chapters _Text \"Unlocked 4 out of 6\"");
}

TEST_F(HomepageTest, ARewardWhoseAnswerGetsLostIsAskedForOnceMore) {
    Own({"DQ", "KH"}, "DQ");
    WaitForRequests();
    Preferences::Current().Set("gamesAwaitingReward", "KH2");
    // The delay applies to the request that DecideRewards sends, so its answer is still due when
    // the page is up and the stars are still at 0.
    Network().SetDelay(3);
    Player()->DecideRewards();
    Network().SetDelay(0);
    Visit();
    EXPECT_EQ(Stars(), 0);
    // Fails the next matching request. The 25 stars can then come only from a second attempt.
    Network().FailOnce("GetUserData", 0);
    play.RunText("until stars 25 within 5");
}

// A reward known when the page comes up starts the unlocked game. One that arrives later may still
// pay, but must not pull the player out of what he is doing by then.
TEST_F(HomepageTest, ARewardThatComesLateIsPaidButStartsNoGame) {
    Own({"DQ", "KH"}, "DQ");
    WaitForRequests();
    Player()->unlockedGameIDsAfterCompletingChapter = {"KH"};
    Preferences::Current().Set("gameCompletedReward", 25);
    Visit();
    EXPECT_EQ(Destination(), "KH 0") << "this one comes in time";

    Player()->unlockedGameIDsAfterCompletingChapter = {"KH"};
    Preferences::Current().Set("gamesAwaitingReward", "KH2"); // it was finished without a connection
    Network().Fail("GetUserData");
    Open();
    play.RunText("until MessageBox active within 20\nservice mend\nservice delay 1");
    AnswerBox();
    // The first 25 stars are there at once, the other 25 arrive with the late answer. The final 6
    // seconds are longer than an automatic unlock takes, so a game that was going to start would
    // have done so.
    play.RunText("until LoadingScreen inactive within 20\nexpect stars 25\ntap Hud/Stars\nuntil stars 50 within 5\nwait 6");
    EXPECT_TRUE(play.Holds("Blank active")) << "he has opened the store";
}

TEST_F(HomepageTest, UnlockingAGameStartsItAtOnceAndKeepsWhatWasPlayedOfIt) {
    Own({"DQ"}, "DQ");
    HasPlayed("KH", {.lastPlayedChapter = 1, .lastCompletedChapter = 1, .completedChapters = {0, 1}});
    Economy()->Wallet_AddStars(15);
    // Taken by itself, this preference would open KH's menu. StartGameFromExperiencePopup deletes
    // it, so the game goes on at chapter 2, after the completed 0 and 1.
    Preferences::Current().Set("mainmenu_game_id", "KH"); // from an app that had only this game
    Visit();
    play.RunText("tap Games/KH Locked/Unlock");
    EXPECT_EQ(Destination(), "KH 2");
    EXPECT_EQ(Player()->pProgression().completedChapters, (std::vector{0, 1}));
}

// The named game depends on the first choice as well as on the locked one: for KH it is Tavrenne
// after DQ, but Dunmarra after KH2. Without a first choice the note stays general. NW alone is
// owned, so the games tapped here are locked.
TEST_F(HomepageTest, ALockedGameTellsWhichGameWouldUnlockIt) {
    Own({"NW"});
    Visit();
    for (auto [first, game, named] : {std::array<std::string, 3>{"DQ", "OZ", "Dunmarra"},
                                      {"DQ", "KH", "Tavrenne"},
                                      {"KH2", "OZ", "Tavrenne"},
                                      {"KH2", "KH", "Dunmarra"},
                                      {"", "KH", "another tale"},
                                      {"DQ", "BX", "Ostrevel"}}) {
        Player()->unlockedGamesData()->gameSelectedFromExpPopup = first;
        play.Tap("Games/" + game);
        EXPECT_TRUE(Text("Locked/Note").ends_with(named + ".")) << first << " " << game;
        play.RunText("back\nexpect GameInfo inactive");
    }
}

// The back key has to work from the top down: two presses use up the settings, the next closes the
// panel, and none gets through to the question about quitting.
TEST_F(HomepageTest, TheSettingsLieOverThePanelAndCloseBeforeIt) {
    Own({"DQ"});
    Visit();
    play.RunText(R"(tap Games/KH Safe/Open Sheet/Tutorials Body/Off
                    repeat 2: back; settle
                    expect Main/Sheet inactive
                    expect GameInfo active
                    back
                    expect GameInfo inactive
                    expect QuitQuestion/Popup inactive)");
}

TEST_F(HomepageTest, ThePanelShowsTheBlocksThatFitTheTitleAndOpensItsLinks) {
    Own({"DQ"});
    Visit();
    play.RunText("tap Games/KH\nsettle");
    // A copy, so the flags and links can be changed without touching the page's data. UpdateInfo
    // is called directly with it.
    GamesInfo game = Page()->m_HexmoorGamesData->WithId("KH");
    game.Url_Android_Standalone = "https://store.example/kh";
    game.Url_Instagram = "https://pictures.example/kh";
    // Sets the three flags in the order ad, future, standalone, refills the panel and returns the
    // visible blocks in the order of the list below.
    auto shownFor = [&](bool ad, bool future, bool standalone) {
        std::tie(game.IsAd, game.IsFutureRelease, game.IsStandaloneGameAvailable) = std::tuple(ad, future, standalone);
        Page()->gameInfoUI->UpdateInfo(game);
        Games shown;
        for (const char* block : {"Locked", "Standalone", "Soon", "Future", "Store", "Social"})
            if (play.Find(std::string("GameInfo/Popup/Body/") + block)->IsActive())
                shown.push_back(block);
        return shown;
    };
    LinkCatcher device;
    EXPECT_EQ(shownFor(false, false, false), Games{"Locked"});
    EXPECT_EQ(shownFor(false, false, true), (Games{"Locked", "Standalone"}));
    EXPECT_NE(Text("Body/Standalone").find("stand-alone Korvanth will"), std::string::npos);
    EXPECT_EQ(shownFor(false, true, false), (Games{"Future", "Social"}));
    EXPECT_EQ(shownFor(true, false, false), (Games{"Soon", "Social"}));
    play.RunText("tap Social/Facebook Social/Instagram");
    EXPECT_EQ(shownFor(true, false, true), Games{"Store"});
    play.Tap("Store/Download");
    // The tap on Facebook adds no link; the other two arrive in the order of the taps.
    EXPECT_EQ(device.opened, (Games{game.Url_Instagram, game.Url_Android_Standalone}));
}

TEST_F(HomepageTest, AnEntryOfMoreGamesOpensItsLink) {
    LinkCatcher device;
    // No page is opened here that would take the loading screen away, so the test does it.
    LoadingScreen::Instance()->Hide();
    Scene(
        R"({"template": "ui/screen.json", "children": [{"template": "ui/button.json", "name": "More", "MoreGamesMenuItem": "https://more.example"}]})");
    play.RunText("wait 0.1\ntap More");
    EXPECT_EQ(device.opened, Games{"https://more.example"});
}

// ---- The recommendation ----

TEST_F(HomepageTest, TheRecommendationLeadsThroughTheSeries) {
    Own({"DQ"});
    Visit();
    struct Case {
        bool hadOne;
        Games unlocked, completed;
        std::string current, recommended;
    };
    const Games all{"KH2", "DQ", "OZ"};
    // Each case calls UpdateRecommented directly. Without an earlier recommendation, DQ leads to
    // KH2 and KH2 to DQ, and to OZ once the other is completed. When nothing is left, the stored
    // id is empty.
    for (const Case& each : {Case{false, {}, all, "DQ", "KH2"},
                             {false, all, {}, "DQ", "KH2"},
                             {false, all, {}, "KH2", "DQ"},
                             {false, all, {"DQ"}, "KH2", "OZ"},
                             {false, all, {"DQ", "OZ"}, "KH2", ""},
                             {false, all, {"KH2"}, "DQ", "OZ"},
                             {false, all, {"KH2", "OZ"}, "DQ", ""},
                             {false, all, {"KH2"}, "OZ", ""},
                             {true, all, {}, "KH2", "DQ"},
                             {true, all, {}, "OZ", "KH2"},
                             {true, all, {"KH2"}, "DQ", "OZ"},
                             {true, all, {"KH2", "DQ"}, "OZ", "KH"},
                             {true, {"KH", "BX", "NW"}, all, "BX", "OZ2"},
                             {true, {"KH?", "BX"}, all, "KH", "NW"},
                             {true, {"KH?", "BX"}, all, "BX", "KH"}}) {
        const HexmoorGamesData& games = *Page()->m_HexmoorGamesData;
        std::vector<UserProgression> progress;
        // A game that counts as completed gets its full number of chapters, another one less. With
        // 8 chapters that is 8 or 7.
        for (const std::string& id : all)
            progress.push_back({.titleId = id,
                                .completedChaptersCount =
                                    games.WithId(id).TotalNumberOfChapters - (std::ranges::count(each.completed, id) ? 0 : 1)});
        UnlockedGamesData unlocks;
        for (const std::string& id : each.unlocked) // "KH?" is listed, but locked
            unlocks.unlockedGamesList.push_back({id.substr(0, id.find('?')), !id.ends_with('?')});
        Player()->hexmoorGameSelectionData()->recommended_gameID = each.hadOne ? "BX" : "";
        // Cleared so that a result of the case before can't pass for this one's.
        Page()->recommentedUI->gameID.clear();

        Page()->recommentedUI->UpdateRecommented(progress, games, unlocks, each.current);
        EXPECT_EQ(Player()->hexmoorGameSelectionData()->recommended_gameID, each.recommended) << "in " << each.current;
        // When there is nothing to recommend, the panel shows the announced OZ2 while the stored
        // id stays empty. So the two are compared separately.
        bool isAd = each.recommended.empty() || each.recommended == "OZ2";
        EXPECT_EQ(Page()->recommentedUI->gameID, isAd ? "OZ2" : each.recommended);
        EXPECT_EQ(Text("Recommended/Go/Text"), isAd ? "Coming Soon" : "Recommended");
    }
}

// The same button has two effects: a locked game opens the panel, an owned one starts. KH2 isn't
// the game to go on with, so it starts in its menu.
TEST_F(HomepageTest, TheRecommendedGameIsShownWhenLockedAndOpenedWhenNot) {
    Own({"DQ"}, "DQ");
    Visit();
    play.RunText("expect Recommended/Poster/Locked active\ntap Recommended/Go\nexpect GameInfo/Popup/Title _Text Tavrenne");
    Own({"DQ", "KH2"}, "DQ");
    Visit();
    play.RunText("expect Recommended/Poster/Play active\ntap Recommended/Go");
    EXPECT_EQ(Destination(), "KH2 menu");
}

// ---- Stars and the daily gift ----

TEST_F(HomepageTest, AGainIsCountedWhenItHasFlownInAndASpendingAtOnce) {
    Own({"DQ"});
    Visit();
    int shown = 0;
    // Both messages end a gain, and the counter must wait for the flying stars each time: the old
    // number at 1.5 seconds, the new one at 2. The shown sum goes from 0 to 5 to 10.
    for (MessageKey<bool> message : {key_UI_StoreClosed, key_UI_OnRewardCollect}) {
        Economy()->Wallet_AddStars(5);
        Post(message, true);
        play.Wait(1.5);
        EXPECT_EQ(Text("Stars/Count"), std::to_string(shown));
        play.Wait(0.5);
        EXPECT_EQ(Text("Stars/Count"), std::to_string(shown += 5));
    }
    // A spending has no flight to wait for, so 10 - 3 = 7 shows at once.
    Economy()->Wallet_ConsumeStars(3);
    play.RunText("expect Stars/Count _Text 7\nexpect Stars/Spent active\nwait 1.1\nexpect Stars/Star active");
}

TEST_F(HomepageTest, AGiftThatBecomesReadyWhileThePageShowsLeadsToTheStore) {
    Own({"DQ"});
    // Claiming before the visit starts the wait of 8 hours, so the page opens without a gift.
    DailyRewardTimer::Instance()->Claimed();
    Visit();
    play.RunText(R"(expect Hud/Gift inactive
                    clock by 90 seconds
                    wait 1.1)");
    // 90 seconds of the 8 hours are gone, which leaves 7:58:30 less the time the test has taken.
    // The seconds are therefore not compared.
    EXPECT_TRUE(Text("NextGift/Time").starts_with("07:58:"));
    play.RunText(R"(clock by 8 hours
                    until Hud/Gift active within 2
                    expect NextGift inactive
                    tap Hud/Gift
                    until Blank active within 2)");
}

} // namespace
