/*
 * Drives the main menu the way a player would: its chapter list, progress, language, links and
 * ways back. A test sets up progress with Played or replaces content with File, brings up the menu
 * with Open or Enter, then taps through it with scripts run by play. Results are read from the
 * menu, the saved player, Preferences, the phone's opened links and the reported events. Setup has
 * to come before Open, because the list is built from what it finds then.
 */
#include "App/Loading/WaitingScreen.h"
#include "App/Localization/LocalizationTable.h"
#include "App/MainApp/MainApp.h"
#include "Flow/Flowchart.h"
#include "Harness/App/MenuTest.h"
#include "UI/Menus/ChapterSelectItem.h"
#include "UI/Menus/GameMainMenuUI.h"

using namespace Quarrow;
using namespace Quarrow::Game::Common;

class MainMenuTest : public MenuTest {
protected:
    void SetUp() override {
        MenuTest::SetUp();
        ReadGameList();
        MainApp::Instance()->versionMatch = true;
        // With this key set the menu skips its Welcome page. OnlyTheFirstRunBeginsWithTapToPlay
        // deletes it to get that page back.
        Preferences::Current().Set("isFirstTime", 1);
    }
    // Gives the player this progress in one game and waits until the save has gone through, so
    // that a menu opened next finds it. Fields not named here, such as completedChaptersCount, are
    // left alone.
    void Played(GameMode game, int unlocked, std::vector<int> completed, int last = 0) {
        FetchProgress(GameIdOf(game));
        UserProgression& progress = Player()->pProgression();
        progress.lastUnlockedChapter = unlocked;
        progress.completedChapters = completed;
        progress.lastPlayedChapter = last;
        Player()->SaveProgression();
        WaitForRequests();
    }
    // Returns as soon as the new menu exists, which can be before its list is filled. The
    // reference to the old menu turns empty once that menu is destroyed, so the wait can't end on
    // the old one.
    void Enter(GameMode game = GameMode::KH) {
        Ref<GameMainMenuUI> before = Menu();
        MainApp::Instance()->SetSelectedGame(static_cast<int>(game));
        MainApp::Instance()->LoadMainMenu();
        play.Until([&] { return !before && Menu(); }, "the menu");
    }
    // Waits for the list as well, so that its entries can be read right afterwards. Tests that act
    // during the build use Enter instead.
    void Open(GameMode game = GameMode::KH) {
        Enter(game);
        play.RunText("until message 1008\nsettle");
    }
    Ref<GameMainMenuUI> Menu() { return world.FindComponent<GameMainMenuUI>(); }

    // For each entry what it shows: p to play, r to reset, c the mark of completion, l a lock.
    std::string Entries() {
        std::string shown;
        // A string built from a count and a letter has that letter once if the part is active and
        // not at all otherwise. A completed chapter gives "rc ", a locked one "l ".
        for (const auto& entry : Menu()->ContentParent->GetAllBelow<ChapterSelectItem>())
            shown += std::string(entry->playButton->IsActive(), 'p') + std::string(entry->resetButton->IsActive(), 'r') +
                     std::string(entry->completedIcon->IsActive(), 'c') + std::string(entry->lockIcon->IsActive(), 'l') + " ";
        return shown;
    }
};

// The cases run in order on one player, so each starts from what the one before left. The last
// repeats the first, to show that a list with everything open can also go back to one open
// chapter.
TEST_F(MainMenuTest, TheListFollowsTheProgress) {
    struct Case {
        int unlocked;
        std::vector<int> completed;
        int last;
        std::string entries;
        // The index of the first entry with a lock, or -1 if there is none: "rc p p l l l l l "
        // gives 3. The menu keeps it in lastUnlockedChapter.
        int firstLocked, count;
        float scrolled;
    };
    // Eight entries of 230 with seven gaps of 16 are 1952 high, so an entry takes 244 on average,
    // the averagePitch of LevelSelectScrollHandler. The list scrolls no further than 1952 - 880 =
    // 1072.
    float pitch = (16 * 7 + 230 * 8) / 8.f, end = 16 * 7 + 230 * 8 - 880;
    // The handler aims at 244 * chapter - 246, taking the last played chapter, or the last
    // unlocked one if that is completed. Chapter 2 gives 242 and chapter 3 gives 486. Chapter 1
    // gives -2, which is held at 0, and chapter 7 gives 1462, which is held at 1072.
    for (const Case& c : std::vector<Case>{{0, {}, 0, "p l l l l l l l ", 1, 0, 0},
                                           {2, {0, 5}, 0, "rc p p l l l l l ", 3, 2, 2 * pitch - 246},
                                           {5, {0, 1, 2, 4}, 3, "rc rc rc p rc p l l ", 6, 5, 3 * pitch - 246},
                                           {1, {0}, 0, "rc p l l l l l l ", 2, 5, 0},
                                           {1, {0, 1}, 1, "rc rc p l l l l l ", 3, 5, 0}, // it once had two chapters
                                           {7, {7}, 7, "p p p p p p p rc ", -1, 8, end},
                                           {0, {}, 0, "p l l l l l l l ", 1, 0, 0}}) {
        SCOPED_TRACE(c.entries);
        Played(GameMode::BX, c.unlocked, c.completed, c.last);
        Open(GameMode::BX);
        EXPECT_EQ(Entries(), c.entries);
        EXPECT_EQ(Menu()->lastUnlockedChapter, c.firstLocked);
        EXPECT_EQ(Preferences::Current().Int("BXCompletedChapterCount", -1), c.count);
        EXPECT_NEAR(Menu()->ContentParent->Get<UIRect>()->AnchoredPosition().y, c.scrolled, 0.1);
    }
}

// Here the count says 2 while the list of completed chapters holds just chapter 0, as after a
// reset of chapter 1. The third entry must stay open although lastUnlockedChapter is 1.
TEST_F(MainMenuTest, WhoResetsTheOldEndOfAGrownGameKeepsItsNewChapter) {
    Played(GameMode::BX, 1, {0});
    Player()->pProgression().completedChaptersCount = 2;
    Player()->SaveProgression();
    Open(GameMode::BX);
    EXPECT_EQ(Entries(), "rc p p l l l l l ");
}

TEST_F(MainMenuTest, EveryGameHasItsMenuAndItsChapters) {
    for (GameMode game : cGameModes) {
        Open(game);
        EXPECT_EQ(GlobalData::Instance()->currentGameDetails.id, GameIdOf(game));
        EXPECT_EQ(Preferences::Current().Text("mainmenu_game_id"), GameIdOf(game));
        // A preview may turn up later than its entry, so it is waited for and not checked at once.
        for (const auto& entry : Menu()->ContentParent->GetAllBelow<ChapterSelectItem>())
            play.Until([&] { return entry->previewImage->IsActive(); }, "the preview");
    }
}

TEST_F(MainMenuTest, ItDoesWithoutItsOptionalParts) {
    // The menu is written out with its entry template named, so that optional parts can be taken
    // from both files before the menu opens.
    File("games/KH/menu_screen.json", R"({ "template": "menus/main_menu.json", "with": { "game": "KH" },
        "GameMainMenuUI": { "ChapterListItem": "menus/chapter.json" } })");
    LeaveOutOptionalParts("games/KH/menu_screen.json");
    LeaveOutOptionalParts("menus/chapter.json");
    Open();
    play.RunText("tap Tabs/Contact\nback\ntap Chapter0/Window/Pages/Entry/Buttons/Play\nuntil MainMenu gone");
}

TEST_F(MainMenuTest, AChapterNeedsNoPreviewAndOneWithoutASceneLocksNobodyIn) {
    // This chapter has neither a preview address nor a scene. Play must end in an error, and the
    // back key must still lead out of the menu.
    File("games/KH/details.json", R"({"chapters": [{"name": "[10001]", "description": "[10001]", "story": "[10001]"}]})");
    Open();
    EXPECT_FALSE(Menu()->ContentParent->GetBelow<ChapterSelectItem>()->previewImage->IsActive());
    play.RunText("tap Buttons/Play\nwait 0.5\nexpect error \"has no scene 0\"\nback\nuntil MainMenu gone within 5");
}

TEST_F(MainMenuTest, AChaptersLongNameStaysAboveItsDescription) {
    Open();
    Ref<Label> name = Menu()->ContentParent->GetBelow<ChapterSelectItem>()->nameText;
    // The text is laid out anew with the long name, and its height must fit the label's own
    // rectangle.
    name->_Text = "Die Nacht in der alten Mühle am großen Fluss";
    EXPECT_LE(name->Layout().bounds.Size().y, name->Get<UIRect>()->_Size.y);
}

// The first Yes is tapped while the question is still sliding in and must not count, which the
// absence of message 9 shows. The Yes after settling does the reset and starts the chapter.
TEST_F(MainMenuTest, ACompletedChapterIsResetOnlyAfterYes) {
    Played(GameMode::KH, 2, {0, 1});
    Open();
    play.RunText(R"(
        tap Chapter1/Window/Pages/Entry/Buttons/Reset Chapter1/Window/Pages/Question/No
        settle
        tap Chapter1/Window/Pages/Entry/Buttons/Reset
        wait 0.2
        tap Chapter1/Window/Pages/Question/Yes # it slides past
        settle
        expect not message 9
        tap Chapter1/Window/Pages/Question/Yes
        back
        until view Room)");
    // The reset takes chapter 1 out of {0, 1}, but lastUnlockedChapter keeps its 2, so the reset
    // locks no chapter again.
    EXPECT_EQ(Player()->pProgression().completedChapters, std::vector{0});
    EXPECT_EQ(Player()->pProgression().lastUnlockedChapter, 2);
    EXPECT_EQ(Player()->mSelectedChapterIndex, 1);
    EXPECT_FALSE(Preferences::Current().Has("mainmenu_game_id"));
    EXPECT_EQ(Reported("FTUEChapterStart").size(), 1u);
    // Chapters are counted from 0 here, so the second one is reported as 1.
    EXPECT_EQ(Reported("ChapterReset"), Texts{"ChapterReset GameName=Korvanth ChapterNumber=1 Source=ChapterSelection"});
    EXPECT_EQ(Reported("LoadingQueryStart"), Texts{}) << "the back key must not turn a chapter's load round";
}

// Both taps hit the same spot of the entry, where the question comes in after the first. Whether
// the second falls during the slide or after it, it must not work as a Yes, and No must still be
// there to tap.
TEST_F(MainMenuTest, ASecondTapAtPlayAgainDoesNotAnswerItsQuestion) {
    Played(GameMode::KH, 2, {0, 1});
    Open();
    for (double pause : {0.1, 0.15, 0.2, 0.3, 0.4, 1.0}) {
        SCOPED_TRACE(pause);
        play.RunText(fmt::format("tap Chapter1@385,0\nwait {}\ntap Chapter1@385,0\nsettle", pause));
        play.RunText("expect not message 9\ntap Chapter1/Window/Pages/Question/No\nsettle");
    }
}

// Two taps on More bring the story and its arrow back to where they began. The mostly vertical
// drag starts on an entry, yet the list has to follow it, while a sideways swipe must not move the
// entry's own pages.
TEST_F(MainMenuTest, ADragOnAnEntryScrollsTheListAndItsStoryUnfolds) {
    Open();
    play.RunText(R"(
        tap Chapter0/Window/Pages/Entry/More
        settle
        expect Chapter0/Window/Pages/Entry/Details active
        expect Chapter0/Window/Pages/Entry/More/Icon angle 180
        tap Chapter0/Window/Pages/Entry/More
        settle
        expect Chapter0/Window/Pages/Entry/Details inactive
        expect Chapter0/Window/Pages/Entry/More/Icon angle 0
        drag Chapter2 by -1,3)");
    EXPECT_GT(Menu()->ContentParent->Get<UIRect>()->AnchoredPosition().y, 250);
    play.RunText("swipe Chapter2/Window left 9");
    EXPECT_EQ(At<ChapterSelectItem>("Chapter2")->scrollRect->Position().x, 0); // the question stays out of sight
}

TEST_F(MainMenuTest, TheBackKeyClosesOneThingAtATime) {
    // The delay leaves time for a back key before the list has come.
    Network().SetDelay(2);
    Enter();
    play.RunText(R"(
        back
        until message 1008
        tap Tabs/Contact Links/Credits Safe/Language Items/de
        back
        expect LanguageQuestion inactive
        expect Items/de _IsOn false
        expect Items/en _IsOn true
        tap Safe/Language
        back
        expect Dropdown inactive
        expect Makers active
        back
        expect Makers inactive
        expect Pages/Links inactive
        expect Pages/List active
        expect LoadingScreen inactive
        back
        back
        expect LoadingScreen active)");
    // The back key during loading and the two at the end make a single start between them.
    EXPECT_EQ(Reported("LoadingQueryStart").size(), 1u);
    // Back at the language question amounts to No, so the language stays as it was.
    EXPECT_EQ(LocalizationTable::Instance()->ActivelanguageCode, "en");
}

TEST_F(MainMenuTest, SwitchesOfLanguageDuringABuildLeaveOneList) {
    // The small flowchart copies its language variable into "heard", which shows at the end that
    // the menu ran this block with the new code.
    File("games/KH/menu_screen.json", R"({ "template": "menus/main_menu.json", "with": { "game": "KH" },
        "GameMainMenuUI": { "setLanguageBlock": "Story/Language" }, "children": [
        { "name": "Story", "Flowchart": { "variables": { "language": "", "heard": "" } }, "children": [
            { "name": "Language", "Block": [{ "SetVariable": "heard", "to": "$language" }] } ] } ] })");
    Enter();
    // Chapter2 is there but message 1008 isn't, so the next switch falls in the middle of a build.
    play.RunText("until Chapter2 active");
    Menu()->SetLanguage(2);
    play.RunText(R"(
        until message 1008
        tap Safe/Language Items/de LanguageQuestion/Popup/Body/Yes
        until message 1008
        wait 1
        expect not message 1008
        expect WaitingScreen inactive
        expect Chapter5/Window/Pages/Entry/Name _Text "Kapitel 6"
        expect Safe/Language/Caption/Text _Text Deutsch
        expect Items/en _Interactable true
        expect Items/de _Interactable false)");
    // Six entries and no more: an abandoned build has left none of its own behind.
    EXPECT_EQ(Entries(), "p l l l l l ");
    EXPECT_EQ(world.FindComponent<Flow::Flowchart>()->Get<std::string>("heard"), "de");
}

TEST_F(MainMenuTest, WithoutTheBackendTheDevicesProgressServes) {
    Played(GameMode::KH, 1, {0});
    // Progress was saved while requests still worked. From here GetUserData fails, so the entries
    // must come from what the device kept.
    Network().Fail("GetUserData", 0);
    Open();
    EXPECT_EQ(Entries(), "rc p l l l l ");
}

TEST_F(MainMenuTest, BrokenDetailsOfferARetryOrTheWayHomeAndListNoOtherGame) {
    // Another game's chapters are loaded first. When this game's details can't be parsed, the list
    // has to stay empty and not show those.
    Open(GameMode::OZ);
    File("games/KH/details.json", "{ \"chapters\": [");
    Enter();
    play.RunText("until MessageBox active\nback");
    play.Until([&] { return world.SceneName() == "GameSelection"; }, "the home page");
    Enter();
    play.RunText("until MessageBox active\nexpect WaitingScreen inactive");
    EXPECT_EQ(Entries(), "");
    // The file is mended before the box is answered, so the retry reads it and lists its one
    // chapter.
    File("games/KH/details.json",
         R"({ "id": "KH", "chapters": [ { "name": "[10001]", "description": "[10110]", "story": "[10021]",
        "previewImageAddress": "kit/boards/KH.jpg", "spriteName": "0 of 5x2" } ] })");
    EXPECT_EQ(AnswerBox(), "Download failed");
    play.RunText("until message 1008");
    EXPECT_EQ(Entries(), "p ");
}

TEST_F(MainMenuTest, OnlyTheFirstRunBeginsWithTapToPlay) {
    Open();
    play.RunText("expect Welcome inactive");
    // A run that isn't the first reports nothing on opening.
    EXPECT_EQ(Reported(), Texts{});
    Preferences::Current().Delete("isFirstTime");
    Open();
    // The back key must not get round Welcome: the tabs stay hidden until it is tapped.
    play.RunText("back\nexpect Tabs inactive\ntap Welcome\nexpect Tabs active");
    EXPECT_EQ(Reported(), (Texts{"LoadingQueryComplete Loading=Complete",
                                 "FirstOpen Stars=0 Language=" + EnumName(DeviceLanguage()), "GameLaunch Stars=0"}));
}

// Five completed chapters out of six, without the last, earn nothing. The last one alone, chapter
// 5, is enough, because UnlockBeltravaIfEarned accepts either a full count or the final index. The
// stars stay at 20, as the unlocking costs none.
TEST_F(MainMenuTest, FinishingNimbrelGivesBeltrava) {
    Economy()->Wallet_AddStars(20);
    Played(GameMode::NW, 5, {0, 1, 2, 3, 4});
    Network().SetDelay(3); // nothing is judged before the chapters are known
    Open(GameMode::NW);
    EXPECT_FALSE(Player()->IsGameModeUnlocked(GameMode::BX));
    Network().SetDelay(0.1);
    Played(GameMode::NW, 5, {5});
    Open(GameMode::NW);
    EXPECT_TRUE(Player()->IsGameModeUnlocked(GameMode::BX));
    EXPECT_EQ(Stars(), 20);
}

TEST_F(MainMenuTest, TheLinksLeadOutOfTheApp) {
    Open();
    play.RunText("tap Tabs/Contact Links/Credits Credits/Back Links/Subscribe Links/Store Links/Feedback Links/Share");
    // Subscribe, Store and Feedback open a link, in the order of the taps. Share goes another way
    // and adds none.
    ASSERT_EQ(phone.links.size(), 3u);
    EXPECT_EQ(phone.links[0], "https://www.example.com/news");
    EXPECT_EQ(phone.links[1], "https://store.example.com/maker");
    // The mail's body arrives encoded, with %20 for a space and %3A for the colon.
    EXPECT_NE(phone.links[2].find("Game%20Mode%20%3A%20Korvanth%20%20Version"), std::string::npos);
    EXPECT_EQ(Reported(), (Texts{"Feedback Tap=Tap", "FbShare Share=Tap"}));
    play.RunText("tap Tabs/Home\nexpect LoadingScreen active\nuntil MainMenu gone");
}

TEST_F(MainMenuTest, APromotedGameIsOpenedOnlyWhenItHasAPage) {
    // Offer0 has an empty address and Offer1 a real one, so two calls for a download open one
    // link.
    Scene(R"({ "name": "Offers", "children": [ { "repeat": ["", "https://store.example.com/other"], "name": "Offer{i}",
        "Quarrow.OZC.MainMenuMoreGames": { "android_url": "{value}", "moreButtonImage": ".", "morePanelObject": "./Text" },
        "children": [ { "name": "Text", "active": false } ] } ] })");
    play.RunText(R"(
        call Offer0 OnDownloadButtonClick
        call Offer1 OnDownloadButtonClick
        call Offer1 OnMoreButtonClick
        expect Offer1/Text active)");
    EXPECT_EQ(phone.links, Texts{"https://store.example.com/other"});
}
