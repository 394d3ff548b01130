/*
 * Plays the settings inside a chapter through scripted taps and checks the sound, a store above
 * them and the ways out. Two kinds of volume matter here. IsGameHeard reads the "Game" group,
 * which is silent while the settings are open, and VelloSoundManager holds the global volume,
 * which the mute toggle changes.
 */
#include "App/GameList/GlobalData.h"
#include "App/Sound/VelloSoundManager.h"
#include "Chapter/Scene/GameScene.h"
#include "UI/Chapter/StageTest.h"

#include <fmt/format.h>

using namespace Quarrow;

struct ChapterSettingsTest : StageTest {
    void Open() { play.RunText("tap Bar/Settings\nuntil ChapterSettings active\nsettle"); }
};

TEST_F(ChapterSettingsTest, TheSoundStaysMutedAndEachOpeningBeginsWithTheLanguages) {
    Enter("KH/0");
    Open();
    EXPECT_FALSE(IsGameHeard());
    play.RunText("tap Tabs/Options Mute\nexpect Pages/Language inactive\ntap ChapterSettings/Popup/Close\nsettle");
    // Closing ends the silence of the game's group but not the mute, so the group is up while the
    // global volume is still 0.
    EXPECT_TRUE(IsGameHeard());
    EXPECT_EQ(VelloSoundManager::GlobalVolume(), 0);
    EXPECT_TRUE(WasSent("SoundStateChanged State=On"));

    Open();
    play.RunText(
        "expect Pages/Language active\nexpect Pages/Options inactive\ntap Tabs/Options\nexpect Mute _IsOn true\ntap Mute");
    // The product covers two volumes at once: if either had stayed at 0, it would be 0 too.
    EXPECT_EQ(VelloSoundManager::GlobalVolume() * VelloSoundManager::GlobalSoundsVolume(), 1);
    // The stored value has to follow as well, not just the one in memory.
    EXPECT_EQ(Preferences::Current().Float("GlobalVolume"), 1);
}

TEST_F(ChapterSettingsTest, TheGameStaysSilentWhenAStoreOverThemCloses) {
    Enter("KH/0");
    Open();
    Economy()->ShowStoreScreen();
    // This back closes the store on top, and the settings below it must keep their silence. The
    // second back closes the settings themselves and ends it.
    play.RunText("until Store/Popup active\nback\nsettle\nexpect Store/Popup gone");
    EXPECT_FALSE(IsGameHeard());
    play.RunText("back\nsettle");
    EXPECT_TRUE(IsGameHeard());
}

TEST_F(ChapterSettingsTest, TheyDoNotOpenWhileTheStoreIsOnItsWay) {
    Enter("KH/0");
    // With no items at hand and a delayed service the store takes a while to appear, and the taps
    // on back and on the settings fall into that wait.
    Economy()->storeItems.clear();
    play.RunText(
        "service delay 1\ntap Bar/Stars/Plus\nback\ntap Bar/Settings\nuntil Store/Popup active\nexpect ChapterSettings gone");
}

TEST_F(ChapterSettingsTest, LeavingKeepsWhatWasSolvedAndRestartingDoesNot) {
    for (auto [tab, scene, isKept] :
         {std::tuple{"Home", "HomePage", true}, {"Chapters", "MainMenu", true}, {"Restart", "MainMenu", false}}) {
        SCOPED_TRACE(tab);
        Enter("KH/1");
        // The tab's name doubles as the name of a solved mini game, so each pass looks for an
        // entry of its own.
        Player()->CurrentChapterData()->completedMiniGames = {tab};
        VelloSoundManager::GlobalVolume() = 0.5f; // the story has turned it down
        Open();
        play.RunText(fmt::format("tap Tabs/{0} Pages/{0}/Confirm\nuntil {1} active\nwait 0.1", tab, scene));
        EXPECT_TRUE(IsGameHeard());
        EXPECT_EQ(VelloSoundManager::GlobalVolume(), 1);
        // Reads the flag and clears it, so that the next pass can't succeed on an old value.
        EXPECT_TRUE(std::exchange(Player()->isAfterRestOrCompletedChapter, false));
        Restart();
        Enter("KH/1");
        EXPECT_EQ(GameScene::Instance()->WasMiniGameCompleted(tab), isKept);
    }
    EXPECT_TRUE(play.TakeMessage("9 1"));
}

TEST_F(ChapterSettingsTest, TheStoryDoesNotGoOnWhileTheMenuLoads) {
    Enter("KH/1");
    Open();
    GlobalData::Instance()->GameListReady = false; // the menu lets the player wait
    Run("Onwards");                                // its next scene doesn't exist, which would be an error
    // No EXPECT follows. The four seconds give the block time to reach its missing scene, should
    // leaving the chapter not have stopped it.
    play.RunText("tap Tabs/Restart Pages/Restart/Confirm\nwait 4");
}
