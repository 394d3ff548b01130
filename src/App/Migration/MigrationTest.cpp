/*
 * Follows an older save from its file to the player's stars and chapters. A test writes the file
 * or the staged preferences, opens a game's menu and looks at the progress, the message box and
 * what is left on the device. The "migrate" flag and the staged values lie in the preferences and
 * outlast Restart, which is how the tests tell that the work is done once and isn't lost halfway.
 */
#include "App/MainApp/MainApp.h"
#include "Harness/App/PlayerTest.h"

using namespace Quarrow;

namespace {

const std::string cFile = "saves/esd1.ud";

class MigrationTest : public PlayerTest {
protected:
    void OpenMenu(const std::string& game = "KH") {
        ReadGameList();
        Ref<MainApp> app = MainApp::Instance();
        app->versionMatch = true;
        app->SelectedGameMode = *GameModeOf(game);
        Preferences::Current().Set("isFirstTime", 1);
        play.RunText("scene games/" + game + "/menu.json\nuntil message 1008");
    }
    static std::vector<int> Completed() { return Player()->pProgression().completedChapters; }
    static int Migrated() { return Preferences::Current().Int("migrate"); }
};

TEST_F(MigrationTest, StarsAndChaptersComeOverOnce) {
    DataFolder::Current().Write(cFile, R"({"Language": "de", "StarsCollected": 120, "LevelUnlock": 3})");
    OpenMenu("DQ"); // so the first fetch is another game's
    // The stars and chapters stay staged here, since they are handed over only while KH is the
    // selected game.
    EXPECT_EQ(Completed(), std::vector<int>{});
    OpenMenu();
    // The file's 120 and the 50 that old players get on top.
    EXPECT_EQ(Stars(), 170);
    // Level 3 is the next chapter to play, so the three before it count as completed.
    EXPECT_EQ(Completed(), (std::vector{0, 1, 2}));
    EXPECT_EQ(Player()->pProgression().lastUnlockedChapter, 3);
    play.RunText("expect Chapter2/Window/Pages/Entry/Done active");
    EXPECT_FALSE(DataFolder::Current().Read(cFile));
    EXPECT_EQ(AnswerBox(), "Welcome back!");
    // The effect waits half a second before it plays. It is destroyed 9 seconds later, within the
    // 10 allowed below.
    play.Wait(0.5);
    EXPECT_TRUE(At<Particles>("StarShower/Middle/Sparks")->IsEmitting());
    play.RunText("until StarShower gone within 10");

    Restart();
    OpenMenu();
    EXPECT_EQ(AnswerBox(), "");
    EXPECT_EQ(Migrated(), 1);
    EXPECT_FALSE(Preferences::Current().Has("old_stars"));
}

TEST_F(MigrationTest, ThePlayerStandsWhereHeHasComeFurthest) {
    // With old level 1, the player stays in chapter 2, scene 1, where he already is. Level 5 is
    // further, so he moves to chapter 5 and begins at scene 0.
    for (auto [oldLevel, chapter, scene] : {std::array{1, 2, 1}, {5, 5, 0}}) {
        FetchProgress("KH");
        UserProgression& played = Player()->pProgression();
        played.lastPlayedChapter = played.lastUnlockedChapter = played.completedChaptersCount = 2;
        played.lastChapterScene = 1;
        Player()->SaveProgression();
        // Staged by hand. As there is no file, the staging step only sets its flag and leaves this
        // value alone.
        Preferences::Current().Set("old_levelUnlock", oldLevel);
        OpenMenu();
        const UserProgression& after = Player()->pProgression();
        EXPECT_EQ(after.lastPlayedChapter, chapter);
        EXPECT_EQ(after.completedChaptersCount, chapter);
        EXPECT_EQ(after.lastChapterScene, scene);
    }
}

TEST_F(MigrationTest, AnEmptyFileCountsAsANewRecord) {
    DataFolder::Current().Write(cFile, "");
    OpenMenu();
    // The default record has 1000 stars, and 50 are added. Its level is 0, so no chapter is
    // completed.
    EXPECT_EQ(Stars(), 1050);
    EXPECT_EQ(Completed(), std::vector<int>{});
}

TEST_F(MigrationTest, AFileThatCannotBeReadIsKept) {
    DataFolder::Current().Write(cFile, "x9#kQ2");
    OpenMenu();
    EXPECT_EQ(OnDevice(cFile), "x9#kQ2");
    // The flag stays unset, so the next start tries the file again.
    EXPECT_EQ(Migrated(), 0);
    EXPECT_EQ(Stars(), 0);
    EXPECT_EQ(AnswerBox(), "");
}

TEST_F(MigrationTest, WithoutAFileItIsNeverLookedForAgain) {
    OpenMenu();
    // If this file were read, the player would have 1050 stars.
    DataFolder::Current().Write(cFile, "");
    OpenMenu();
    EXPECT_EQ(Stars(), 0);
}

TEST_F(MigrationTest, WhatWasStagedOutlastsAKill) {
    DataFolder::Current().Write(cFile, R"({"StarsCollected": 1, "LevelUnlock": 1})");
    // The slow service holds the progress back, so the app is stopped after staging and before the
    // handover.
    play.RunText("service delay 5\nscene games/KH/menu.json\nwait 0.1");
    ASSERT_FALSE(DataFolder::Current().Read(cFile));
    play.RunStep("service delay 0.1");
    Restart();
    OpenMenu();
    EXPECT_EQ(Completed(), std::vector{0});
}

} // namespace
