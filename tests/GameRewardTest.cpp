/*
 * Finishes games by calling the end of their last chapter, and checks that 25 stars arrive once,
 * whatever comes between: a second visit to the home page, the end of the app during its requests,
 * or a failing service. SetUp gives each test a player whose data is fetched before a game is
 * unlocked. Most tests compare the stars with a count taken before the chapter's end.
 */
#include "App/MainApp/MainApp.h"
#include "Chapter/Scene/GameScene.h"
#include "Harness/App/PlayerTest.h"

#include <fmt/format.h>

using namespace Quarrow;

// On the app's own home page and chapters.
struct GameRewardTest : PlayerTest {
    void SetUp() override {
        PlayerTest::SetUp();
        Preferences::Current().Set("isFirstTime", 1);
        Player()->FetchUnlockedGamesData([](bool) {});
        WaitForRequests();
        Player()->UnlockGameMode({GameMode::OZ}, 0, false);
    }
    // Returns only what was added after the chapter had opened. The chapter's end is called twice,
    // so a reward paid for each call would show up as 50.
    int StarsForFinishing(const std::string& lastChapter) {
        play.RunText("chapter " + lastChapter + "\nsettle");
        int before = Stars();
        play.RunText("repeat 2: call Chapter OnChapterComplete; wait 1 # as a story may do\n"
                     "until Panels/Unlock active\nsettle\ntap Lines/Home\nuntil message 1007 true");
        return Stars() - before;
    }
};

TEST_F(GameRewardTest, TheHomePagePaysOnce) {
    EXPECT_EQ(StarsForFinishing("BX/7"), 25);
    int stars = Stars();
    // Loads the home page again, and waits long enough for a second payment to show.
    MainApp::Instance()->LoadGameSelectionScreen();
    play.Wait(5);
    EXPECT_EQ(Stars(), stars);
}

TEST_F(GameRewardTest, ItThenPresentsAndStartsTheUnlockedGame) {
    EXPECT_EQ(StarsForFinishing("OZ/9"), 25);
    EXPECT_EQ(std::ranges::count(SentEvents(), "Firebase StarsAwarded GameName=Beltrava StarValue=25"), 1);
    play.Until([] { return bool(GameScene::Instance()); }, "the new game's first chapter");
    EXPECT_EQ(UserGameData::SelectedGameId(), "BX");
}

TEST_F(GameRewardTest, LeavingTheAppOverTheLastSpinnerLosesNothing) {
    using enum GameMode;
    // In each case the chapter ends a game, and the second value is the game that has to be
    // unlocked by it. They differ in whether the app is killed or quits, and how soon.
    for (auto [chapter, earned, leaving] :
         {std::tuple{"OZ/9", BX, "kill"}, {"NW/5", BX, "wait 1\nquit"}, {"KH/5", NW, "wait 1\nkill"}}) {
        SCOPED_TRACE(chapter);
        play.RunText(fmt::format("chapter {}\nsettle", chapter));
        int before = Stars();
        // The delay of 5 seconds keeps the requests under way while the app ends, as it waits at
        // most 1. The short delay then lets the next start answer quickly.
        play.RunText(fmt::format("service delay 5\ncall Chapter OnChapterComplete\n{}\nservice delay 0.1", leaving));
        play.RunText(fmt::format("scene boot.json\nuntil Hud/Stars/Count _Text {} within 15", before + 25));
        EXPECT_TRUE(Player()->IsGameModeUnlocked(earned));
        EXPECT_EQ(Player()->hexmoorGameSelectionData()->continue_gameID, GameIdOf(earned));
    }
    EXPECT_EQ(std::ranges::count(SentEvents(), "Firebase StarsAwarded GameName=NimbrelEdition StarValue=25"), 1);
}

TEST_F(GameRewardTest, TheHomePageDecidesARewardThatTheChaptersEndCouldNot) {
    play.ExpectError("FetchDataFromServer failed");
    // The service fails before the chapter ends and is mended only once the message box is open,
    // so the reward has to come from the retry behind OK.
    play.RunText("chapter BX/7\nsettle\nservice fail GetUserData\ncall Chapter OnChapterComplete");
    play.RunText("until Panels/Stage active\ncall MainApp LoadGameSelectionScreen\nuntil MessageBox active");
    play.RunText("service mend\ntap MessageBox/Popup/Body/Buttons/OK\nuntil stars 25 within 10");
}
