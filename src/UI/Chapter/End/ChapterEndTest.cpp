/*
 * Plays chapters to their end in a simulated app and checks what follows: the panels, the rating
 * question, the character's picture, the unlocked games and the reward. The fixture enters a
 * chapter and completes it; each test then taps through the screen with small scripts. Results are
 * read from the preferences, the player's data, the events sent and an encrypted record on the
 * backend. Several tests loop over cases in one app, so state left by one round matters to the
 * next.
 */
#include "App/Screens/UISystem.h"
#include "UI/Chapter/StageTest.h"

#include <fmt/format.h>

using namespace Quarrow;

struct ChapterEndTest : StageTest {
    // The text names a game and a zero-based chapter index: KH/7 is the last of eight chapters,
    // KH/6 the one before it.
    void Finish(const std::string& chapter) {
        Enter(chapter);
        End();
    }
    void End() { play.RunText("call Chapter OnChapterComplete\nuntil Panels/Stage active\nwait 1"); }
    void StoreRewards(const std::string& json) { PutOnBackend(cKey, Secure::Encrypt(json, Secure::ProgressKey())); }
    std::string StoredRewards() { return Secure::Decrypt(OnBackend(cKey), Secure::ProgressKey()); }
    static std::string Preference(const std::string& key) { return Preferences::Current().Text(key); }
    static int Reward() { return Preferences::Current().Int("gameCompletedReward"); }

    const std::string cKey = "GameRewardCollected";
};

// An empty answer means that Continue must lead to the menu with no question. KH/2 asks because 2
// is a rating chapter in KH, whereas DQ/2 doesn't: there, 3 and 5 are.
TEST_F(ChapterEndTest, SomeChaptersAskForARatingOnTheWayToTheMenu) {
    for (auto [chapter, answer] : {std::pair{"KH/4", ""},
                                   {"KH/2", "Later"},
                                   {"DQ/2", ""},
                                   {"BX/3", "Now"},
                                   {"NW/5", ""},
                                   {"OZ/5", "Later"},
                                   {"DQ/1", ""}}) {
        SCOPED_TRACE(chapter);
        // Checked at the start of each round, so none of the chapters before DQ/1 may have
        // requested a review. DQ/1 has to stay last, as it is the one that does.
        EXPECT_FALSE(WasSent("RequestReview"));
        Finish(chapter);
        play.Tap("Complete/Body/Continue");
        if (*answer)
            play.RunText(fmt::format("wait 0.5\ntap Rate/Body/{}", answer));
        play.RunText("until MainMenu active within 3\nwait 0.1");
        EXPECT_TRUE(IsGameHeard());
    }
    EXPECT_TRUE(WasSent("RequestReview"));
    // Exactly one link: "Now" opens the store, and "Later" doesn't.
    EXPECT_EQ(phone.links, Texts{"https://store.example.com/hexmoor"});
}

TEST_F(ChapterEndTest, ASecondTapAtContinueDoesNotAnswerTheRating) {
    Finish("KH/2");
    play.RunText("tap Complete/Body/Continue\nwait 0.2\ntap Complete/Body/Continue@80,0\nsettle"); // a sloppy one
    // Both rating buttons send this event, differing just in its value, so a count of zero shows
    // that neither was hit.
    EXPECT_EQ(TimesSent("* RateusPopupYes*"), 0);
    play.RunText("tap Rate/Body/Later\nuntil MainMenu active");
}

TEST_F(ChapterEndTest, ItShowsTheChaptersCharacterAndSharesTheApp) {
    File("chapter/end/characters.json", R"({ "chapterEndItemDatas": [
        { "chapterIndex": 1, "canMovePos": true, "imageAddress": "ui/icons/key.svg" }, { "chapterIndex": 1, "imageAddress": "ui/icons/lock.svg" } ] })");
    Finish("KH/0");
    play.RunText("expect Stage/Character inactive");
    // Chapter 1 has two entries, and the first must win. It also asks to move, which sets x to -30
    // and leaves y at 0.
    Finish("KH/1");
    play.RunText("expect Stage/Character active");
    EXPECT_EQ(play.FieldText("Stage/Character", "_Sprite"), "ui/icons/key.svg");
    EXPECT_EQ(At<UIRect>("Stage/Character")->AnchoredPosition(), Vec2(-30, 0));
    play.Tap("Share");
    EXPECT_TRUE(WasSent("Share text=Hey please check out this awesome game! link=https://store.example.com/hexmoor"));
}

TEST_F(ChapterEndTest, ItNeedsNoPanelsOfUnlocksAndRating) {
    File("plain.json", R"({ "template": "chapter/end/screen.json",
        "UIChapterComplete": { "gameUnlockManager": null, "ratePanel": null } })");
    // The plain template replaces screen 1002 after the chapter is entered but before it ends.
    // KH/2 would normally ask for a rating; without a rate panel, Continue goes straight to the
    // menu.
    Enter("KH/2");
    UISystem::Instance()->UpdateTemplateReference({{1002, "plain.json"}});
    play.RunText("call Chapter OnChapterComplete\nuntil Complete/Body/Continue active\nwait 1\ntap Complete/Body/Continue\n"
                 "until MainMenu active");
}

// Which games are unlocked depends on the finished game, on the one chosen first and on what the
// player already owns. DQ after DQ gives KH2 and OZ, but only KH2 if OZ is owned.
TEST_F(ChapterEndTest, FinishingAGameUnlocksThoseThatFollowIt) {
    struct Case {
        std::string game, first, ids, name;
        bool ownsOstrevel = false;
    };
    Preferences::Current().Set("CompletedGames", "NW"); // which doesn't count
    for (const Case& each : std::vector<Case>{{"OZ", "", "BX", "Beltrava"},
                                              {"KH", "DQ", "NW", "NimbrelEdition"},
                                              {"DQ", "DQ", "KH2,OZ", "Tavrenne_Ostrevel"},
                                              {"DQ", "DQ", "KH2", "Tavrenne", true},
                                              {"KH2", "KH2", "DQ,OZ", "Dunmarra_Ostrevel"},
                                              {"KH2", "DQ", "KH", "Korvanth"},
                                              {"DQ", "", "", ""},
                                              {"BX", "DQ", "", ""}}) {
        SCOPED_TRACE(each.game + " after " + each.first);
        Player()->unlockedGamesData() = {.gameSelectedFromExpPopup = each.first,
                                         .unlockedGamesList = {{"OZ", each.ownsOstrevel}}};
        // Cleared so that the ids of the round before can't pass for this one's. The name needs no
        // clearing, because finishing a last chapter rewrites it even when no game was earned.
        Preferences::Current().Delete("CheckUnlockStatus");
        Finish(each.game + "/7");
        EXPECT_EQ(Preference("CheckUnlockStatus"), each.ids);
        EXPECT_EQ(Preference("gameUnlockName"), each.name);
        if (each.ids.empty())
            continue;
        // With several ids the first one counts, so "KH2,OZ" gives KH2. Without a comma, find()
        // returns npos and substr() takes the whole text.
        std::string next = each.ids.substr(0, each.ids.find(','));
        EXPECT_TRUE(Player()->IsGameModeUnlocked(*GameModeOf(next)));
        EXPECT_EQ(Player()->hexmoorGameSelectionData()->continue_gameID, next);
        play.RunText("tap Lines/Home\nuntil HomePage active");
        EXPECT_EQ(Preferences::Current().Int("current_game_index"), static_cast<int>(*GameModeOf(next)));
        EXPECT_FALSE(WasSent("AllGamesComplete DaySinceInstall=1"));
    }
    // DQ and KH2 are finished more than once but are listed once, in the order of their first
    // completion.
    EXPECT_EQ(Preference("CompletedGames"), "NW,OZ,KH,DQ,KH2,BX");
    EXPECT_TRUE(WasSent("AllGamesComplete DaySinceInstall=1"));
}

TEST_F(ChapterEndTest, TheChapterBeforeTheLastOnlyAnnouncesThem) {
    Finish("KH/6");
    play.RunText(R"(expect Lines/Text _Text "Only one chapter to go! Finish it to unlock <b>Nimbrel Edition</b> for free."
        expect Reward/Stars inactive
        expect Lines/Home inactive
        tap Lines/Continue
        until MainMenu active)");
    EXPECT_FALSE(Player()->IsGameModeUnlocked(GameMode::NW));
    EXPECT_EQ(Reward(), 0);

    // Once NW is owned, KH has nothing left to announce, so the same chapter shows the ordinary
    // panel.
    Player()->UnlockGameMode({GameMode::NW}, 0, false);
    Finish("KH/6");
    play.RunText("expect Panels/Complete active\nexpect Panels/Unlock inactive");
}

TEST_F(ChapterEndTest, TheRewardIsGrantedOnce) {
    PutOnBackend(cKey, ""); // every new player begins like this
    // The second round finishes the same game again. It must add no stars and no second BX to the
    // record, and it gets the ordinary panel with Continue instead of Home.
    for (bool isFirstTime : {true, false}) {
        Finish("BX/7");
        EXPECT_EQ(Reward(), isFirstTime ? 25 : 0);
        play.RunText(isFirstTime ? "expect Reward/Stars active\ntap Lines/Home\nuntil HomePage active"
                                 : "tap Complete/Body/Continue\nuntil MainMenu active");
        EXPECT_EQ(StoredRewards(), R"({"gameTitleIDs":["BX"]})");
        // Removes the first round's 25, so that whatever the second round finds there would be a
        // new grant.
        Preferences::Current().Delete("gameCompletedReward");
    }
}

// The unlock panel still appears, because finishing KH earns a game whatever becomes of the
// reward. The record must stay as it was, not be overwritten with a new list.
TEST_F(ChapterEndTest, AnUnreadableRecordGrantsNothingAndNoStarsArePromised) {
    PutOnBackend(cKey, "garbled");
    play.ExpectError("FetchDataFromServer failed");
    Finish("KH/7");
    play.RunText("expect Panels/Unlock active\nexpect Reward/Stars inactive");
    EXPECT_EQ(Reward(), 0);
    EXPECT_EQ(OnBackend(cKey), "garbled");
}

TEST_F(ChapterEndTest, WithoutTheBackendTheRewardWaitsUntilItsRecordHasBeenSeen) {
    StoreRewards(R"({"gameTitleIDs":["NW"]})");
    // NW is already in the record and must get nothing even later; BX isn't, so its 25 come after
    // the restart.
    for (auto [chapter, reward] : {std::pair{"NW/7", 0}, {"BX/7", 25}}) {
        Enter(chapter);
        play.ExpectError("FetchDataFromServer failed");
        Network().Fail("GetUserData");
        End();
        // While the record can't be read, nothing is granted, not even to BX, which is owed a
        // reward.
        EXPECT_EQ(Reward(), 0);
        play.RunText("expect Panels/Complete active");

        Restart();
        Player()->FetchRewardedGames([](bool) {}); // the start-up does the same
        WaitForRequests();
        EXPECT_EQ(Reward(), reward);
    }
    EXPECT_EQ(StoredRewards(), R"({"gameTitleIDs":["NW","BX"]})");
}

TEST_F(ChapterEndTest, TheNoticeOfANewGameClosesWithItsOK) {
    Enter("KH/0");
    // Opened directly by its number, since this test finishes no chapter.
    UISystem::Instance()->ShowScreen(1006);
    play.RunText("until GameUnlocked active\ntap Body/OK\nuntil GameUnlocked gone within 1");
}
