/*
 * Checks that a game's progress survives failed requests, restarts and a second device, by setting
 * up both copies and comparing what comes out. A test puts texts into the device's folder and onto
 * the backend, tells the network which requests fail, and then fetches or saves through the
 * player. A restart drops what is in memory, so only the files can carry changes over it. The
 * results are read from the player, the device's file and the backend, and a failure has to be set
 * before the call that it should hit.
 */
#include "App/Base/GameMessageKeys.h"
#include "App/MainApp/MainApp.h"
#include "App/Sound/VelloSoundManager.h"
#include "Harness/App/PlayerTest.h"

using namespace Quarrow;

namespace {

class PlayerProgressTest : public PlayerTest {
protected:
    // The hint tells which copy it is.
    static std::string Stored(int version, int hint) {
        // Encrypting has to give the same text for the same record, because the tests compare
        // whole stored texts with what this returns.
        UserProgression progress{.dataVersion = version, .titleId = "KH", .completedGameHints = {hint}};
        return Secure::Encrypt(ToJson(progress, TypeNames::Embedded), Secure::ProgressKey());
    }
    // value() throws if the text holds no record, so a missing copy ends the test here instead of
    // passing as an empty progress.
    static UserProgression Read(const std::string& text) { return FromJson<UserProgression>(DecodeProgress(text)).value(); }
    // Raises the version by one and goes straight to the backend, past the player's own queue of
    // requests. To this device it looks like a newer save that it has never seen.
    void SaveElsewhere(UserProgression progress) {
        progress.dataVersion++;
        PutOnBackend("KH", Secure::Encrypt(ToJson(progress, TypeNames::Embedded), Secure::ProgressKey()));
    }
};

TEST_F(PlayerProgressTest, TheHigherVersionWinsAndTheBackendAtATie) {
    const struct {
        std::string device, backend, winner, seen = {}; // what the backend had when the device had changes last
    } cases[] = {
        {Stored(5, 1), Stored(3, 2), Stored(5, 1)},
        {Stored(3, 1), Stored(5, 2), Stored(5, 2)},
        {Stored(4, 1), Stored(4, 2), Stored(4, 2)},
        {Stored(0, 1), "", Stored(0, 1)},
        {"damaged", Stored(0, 2), Stored(0, 2)},
        // The player has put back an old file.
        {Stored(3, 1), Stored(5, 2), Stored(5, 2), Stored(5, 2)},
        {Stored(3, 1), "", Stored(5, 2), Stored(5, 2)},
    };
    for (const auto& [device, backend, winner, seen] : cases) {
        DataFolder::Current().Write("KH/game.qrd", device);
        // The first line of this file is base. Without the file, the device's copy itself counts
        // as base, which means that all was sent.
        if (!seen.empty())
            DataFolder::Current().Write("KH/game.qrd.changed", seen);
        PutOnBackend("KH", backend);
        // Comes after the files are in place, because the device's copy is read when a record is
        // opened, not at each fetch.
        Restart();
        FetchProgress("KH");
        EXPECT_EQ(ToJson(Player()->pProgression()), ToJson(Read(winner)));
        EXPECT_EQ(OnDevice("KH/game.qrd"), winner);
        EXPECT_EQ(OnBackend("KH"), winner);
    }
}

TEST_F(PlayerProgressTest, AnUnreadableCopyOnTheBackendIsLeftAloneAndTheDevicesServes) {
    DataFolder::Current().Write("KH/game.qrd", Stored(0, 1));
    PutOnBackend("KH", "damaged");
    FetchProgress("KH");
    EXPECT_TRUE(Player()->IsGameHintUnlocked(1));
    // A save fetches before it sends. As the answer can't be read, the sending is never reached,
    // and the new version stays on the device alone.
    Player()->UpdateServerData();
    WaitForRequests();
    EXPECT_EQ(OnBackend("KH"), "damaged");
}

TEST_F(PlayerProgressTest, ANewGameIsStoredOnlyByItsFirstSave) {
    MainApp::Instance()->SelectedGameMode = GameMode::KH;
    // The draft starts at -1, so that the first save, which raises it by one, stores version 0.
    EXPECT_EQ(Player()->pProgression().dataVersion, -1);
    FetchProgress("KH");
    // The sum is empty only if both copies are: fetching a new game must not write a draft
    // anywhere.
    EXPECT_EQ(OnDevice("KH/game.qrd") + OnBackend("KH"), "");

    Player()->UpdateServerData();
    EXPECT_TRUE(Player()->IsBusy());
    WaitForRequests();
    EXPECT_FALSE(Player()->IsBusy());
    EXPECT_EQ(Read(OnBackend("KH")).dataVersion, 0);
    EXPECT_EQ(Read(OnBackend("KH")).titleId, "KH");
    EXPECT_EQ(OnDevice("KH/game.qrd"), OnBackend("KH"));
}

TEST_F(PlayerProgressTest, WhatIsPlayedWithoutEitherCopyJoinsTheBackendsWhateverTheVersions) {
    PutOnBackend("KH", Stored(1, 7));
    Network().Fail("GetUserData");
    FetchProgress("KH");
    // Three saves bring the version from -1 to 2, above the backend's 1. If versions decided here,
    // hint 7 would be lost.
    for (int hint : {1, 2, 3})
        Player()->UnlockGameHintsFeature(hint, 0);
    WaitForRequests();
    EXPECT_FALSE(Player()->IsBusy());

    Restart();
    EXPECT_EQ(OnBackend("KH"), Stored(1, 7));
    MainApp::Instance()->SelectedGameMode = GameMode::KH;
    Player()->UnlockPuzzleFeature("Lock", 0, PuzzleHelpFeature::Skip); // a save fetches first
    WaitForRequests();
    // The backend's list comes first and the changes are added at its end, hence 7 before 1, 2, 3.
    EXPECT_EQ(Read(OnBackend("KH")).completedGameHints, (std::vector{7, 1, 2, 3}));
    EXPECT_TRUE(Read(OnBackend("KH")).HasHelp("Lock", PuzzleHelpFeature::Skip));
    EXPECT_EQ(OnDevice("KH/game.qrd"), OnBackend("KH"));
}

TEST_F(PlayerProgressTest, WhatIsBoughtOnAnOutdatedCopyJoinsTheBackends) {
    DataFolder::Current().Write("KH/game.qrd", Stored(1, 7));
    PutOnBackend("KH", Stored(9, 8));
    Network().FailOnce("GetUserData", 0);
    FetchProgress("KH");
    Player()->UnlockGameHintsFeature(1, 2);
    WaitForRequests();
    // Version 9 would simply replace version 1 if nothing were unsent. Since hint 1 was bought,
    // the two are united: 8 from the backend, then 7 and 1 from here.
    EXPECT_EQ(Read(OnBackend("KH")).completedGameHints, (std::vector{8, 7, 1}));
    EXPECT_EQ(OnDevice("KH/game.qrd"), OnBackend("KH"));
}

TEST_F(PlayerProgressTest, WhatWasNotUploadedJoinsAnotherDevicesSaveAfterARestart) {
    PutOnBackend("KH", Stored(1, 7));
    FetchProgress("KH");
    Network().Fail("UpdateUserData");
    // The upload fails, so the file of base stays on the disk. After the restart it shows that
    // hint 1 is still unsent, and version 2 is united with ours instead of replacing it.
    Player()->UnlockGameHintsFeature(1, 0);
    WaitForRequests();
    Restart();
    PutOnBackend("KH", Stored(2, 8));
    FetchProgress("KH");
    EXPECT_EQ(Read(OnBackend("KH")).completedGameHints, (std::vector{8, 7, 1}));

    Restart(); // all is sent: a newer copy stands as it is
    PutOnBackend("KH", Stored(9, 5));
    FetchProgress("KH");
    EXPECT_EQ(OnDevice("KH/game.qrd"), Stored(9, 5));
}

TEST_F(PlayerProgressTest, TwoDevicesKeepWhatEitherBoughtAndAChapterCanBePlayedAgain) {
    FetchProgress("KH");
    Player()->UpadateSave(3);
    WaitForRequests();
    UserProgression elsewhere = Read(OnBackend("KH"));
    elsewhere.AddHelp("Lock", PuzzleHelpFeature::Skip);
    elsewhere.lastCompletedChapter = 5;
    SaveElsewhere(elsewhere);
    // The number of chapters limits what can be unlocked: with 8 of them, completing chapter 4
    // unlocks chapter 5.
    GlobalData::Instance()->currentGameDetails.chapters.resize(8);
    Player()->ChapterSelected(4);
    Post(key_ChapterCompleted);
    Player()->UnlockPuzzleFeature("Lock", 0, PuzzleHelpFeature::Hint);
    Player()->UnlockChapterWalkthroughFeature("One", 0);
    WaitForRequests();

    elsewhere = Read(OnBackend("KH"));
    std::erase(elsewhere.completedChapters, 2);
    SaveElsewhere(elsewhere);
    // Only uploads fail, so the merge still takes place before the restart. Base has chapters 0,
    // 1, 2, 4, ours lacks 1 and theirs lacks 2. Each side's removal counts, which leaves 0 and 4.
    Network().Fail("UpdateUserData");
    Player()->ResetChapter(1);
    WaitForRequests();
    Restart(); // what the device saw last has to outlive it
    FetchProgress("KH");
    for (const UserProgression& progress : {Player()->pProgression(), Read(OnBackend("KH"))}) {
        EXPECT_TRUE(progress.HasHelp("Lock", PuzzleHelpFeature::Skip) && progress.HasHelp("Lock", PuzzleHelpFeature::Hint));
        EXPECT_EQ(progress.chapterWaklkthroughData.size(), 1u);
        EXPECT_EQ(progress.completedChapters, (std::vector{0, 4}));
        EXPECT_EQ(progress.lastUnlockedChapter, 5);
        EXPECT_EQ(progress.lastPlayedChapter, 1); // he goes on with it
        // Both sides changed this one, and the chapter completed here stands over the 5 from
        // elsewhere.
        EXPECT_EQ(progress.lastCompletedChapter, 4);
    }
}

TEST_F(PlayerProgressTest, WhatIsBoughtOutlastsALateWriteThatAnotherDeviceWentOnWith) {
    for (bool restarts : {false, true}) {
        PutOnBackend("KH", "");
        // This is enough for a fresh start: without the file, a file of base left by the round
        // before isn't read.
        DataFolder::Current().Delete("KH/game.qrd");
        Restart();
        FetchProgress("KH");
        Network().FailOnce("UpdateUserData", 0);
        Player()->UnlockGameHintsFeature(1, 0);
        WaitForRequests();
        UserProgression late = Player()->pProgression();
        Player()->UnlockGameHintsFeature(2, 0);
        WaitForRequests();
        // The late write has version 0, so the other device saves version 1, the same as this
        // device's save of hint 2. At a tie the backend's copy would win and drop hint 2, if the
        // failed write weren't remembered, in memory or in the file of base.
        late.completedGameHints.push_back(3);
        SaveElsewhere(late);
        if (restarts)
            Restart();
        FetchProgress("KH");
        EXPECT_EQ(Read(OnBackend("KH")).completedGameHints, (std::vector{1, 3, 2})) << restarts;
    }
}

TEST_F(PlayerProgressTest, AfterAFailedWriteAChapterThatAnotherDeviceResetsStaysReset) {
    FetchProgress("KH");
    Network().FailOnce("UpdateUserData", 0);
    Player()->UnlockGameHintsFeature(1, 0);
    WaitForRequests();
    Player()->UpadateSave(3);
    WaitForRequests();
    UserProgression elsewhere = Read(OnBackend("KH"));
    std::erase(elsewhere.completedChapters, 2);
    SaveElsewhere(elsewhere);
    Restart();
    FetchProgress("KH");
    // The failed write makes the copies unite, but chapter 2 is in base too. So it is no change of
    // ours, and isn't added again.
    EXPECT_EQ(Player()->pProgression().completedChapters, (std::vector{0, 1}));
}

TEST_F(PlayerProgressTest, AChapterStaysAsItWasLeftThoughTheAnswerToAnEarlierSaveWasLost) {
    FetchProgress("KH");
    auto afterOfflineRestart = [this] {
        Restart();
        FetchProgress("KH");
        return Player()->pProgression().completedChapters;
    };
    // The save arrives, but seems to have failed. The backend then has chapters 0, 1, 2 while base
    // is still empty.
    Network().LoseAnswers("UpdateUserData");
    Player()->UpadateSave(3);
    WaitForRequests();
    Network().Fail("UserData");
    Player()->ResetChapter(1);
    // The backend's copy is known as one that was sent from here, so ours stands. Taken for
    // another device's, it would bring chapter 1 back, as an empty base can't show that it was
    // removed.
    EXPECT_EQ(afterOfflineRestart(), (std::vector{0, 2}));

    Network().LoseAnswers("UpdateUserData");
    Player()->ResetChapter(2);
    WaitForRequests();
    Network().Fail("UserData");
    Player()->UpadateSave(3);
    // The other way round: the backend has only chapter 0, and base has 0 and 2. Taken for another
    // device's, that copy would remove chapter 2 again.
    EXPECT_EQ(afterOfflineRestart(), (std::vector{0, 1, 2}));

    Network().FailOnce("UpdateUserData", 0);
    Player()->UnlockGameHintsFeature(1, 0);
    // Has to be taken before the next save and written with the type names, since a late copy is
    // recognized by comparing its whole text with those that were sent.
    std::string text = ToJson(Player()->pProgression(), TypeNames::Embedded);
    WaitForRequests();
    Player()->ResetChapter(0);
    WaitForRequests();
    PutOnBackend("KH", Secure::Encrypt(text, Secure::ProgressKey())); // it arrives after all
    FetchProgress("KH");
    EXPECT_EQ(Player()->pProgression().completedChapters, (std::vector{1, 2}));
}

TEST_F(PlayerProgressTest, AUnitedCopyThatDoesNotReachTheDiskLosesNothing) {
    PutOnBackend("KH", Stored(1, 7));
    FetchProgress("KH");
    Network().Fail("UserData");
    Player()->UnlockGameHintsFeature(1, 0);
    WaitForRequests();
    Network().Mend();
    PutOnBackend("KH", Stored(2, 8));
    Network().Fail("UpdateUserData");
    // A directory under this name makes the writing of game.qrd fail, so the united copy exists in
    // memory while the file still holds the older one with 7 and 1.
    std::filesystem::path inTheWay = *DataFolder::Current().PathOf("KH/game.qrd.new");
    std::filesystem::create_directory(inTheWay);
    FetchProgress("KH");
    play.ExpectError("game.qrd can't be written");

    std::filesystem::remove(inTheWay);
    Restart();
    FetchProgress("KH");
    // After the failed write, base is stored as empty. Had it been stored as the backend's copy,
    // the old file would seem to have been made from that one, and hint 8 would look as if it had
    // been taken away here.
    EXPECT_EQ(Read(OnBackend("KH")).completedGameHints, (std::vector{8, 7, 1}));
}

TEST_F(PlayerProgressTest, OnlyTheSixGamesHaveProgress) {
    // The id becomes part of a path, as in KH/game.qrd, so one like "../KH" has to be refused and
    // not just found missing.
    for (const char* id : {"OZC", "", "../KH", "WLT"})
        EXPECT_THROW(Player()->GetProgressionForGame(id), std::invalid_argument) << id;
}

TEST_F(PlayerProgressTest, ALateAnswerStaysWithItsGame) {
    PutOnBackend("KH", Stored(3, 7));
    Network().SetDelay(2);
    Player()->GetProgressionForGame("KH");
    play.Wait(1);
    Player()->GetProgressionForGame("DQ");
    // At 2.5 seconds the answer for KH, due at 2, has come, but the one for DQ, asked for at 1, is
    // due at 3. The first must not make the player ready.
    play.Wait(1.5);
    EXPECT_FALSE(Player()->pUserDataReady());
    play.Wait(1);
    EXPECT_TRUE(Player()->pUserDataReady());
    EXPECT_FALSE(Player()->IsGameHintUnlocked(7));
    EXPECT_EQ(OnDevice("DQ/game.qrd"), "");
}

TEST_F(PlayerProgressTest, ASlowSaveIsNotOvertaken) {
    FetchProgress("KH");
    Network().SetDelay(3);
    Player()->UpdateServerData();
    // Were both requests under way at once, the quick one would arrive first and the slow one
    // would then put version 0 over version 1.
    Network().SetDelay(0.1);
    Player()->UpdateServerData();
    play.Wait(4);
    EXPECT_EQ(Read(OnBackend("KH")).dataVersion, 1);
}

TEST_F(PlayerProgressTest, WhatIsSavedDuringAFailingRequestIsSentAfterIt) {
    FetchProgress("KH");
    Network().FailOnce("GetUserData", 0);
    // The second hint is saved while the request for the first is still under way. When that
    // fails, the text differs from the one it began with, and this alone starts another try.
    for (int hint : {1, 2})
        Player()->UnlockGameHintsFeature(hint, 0);
    WaitForRequests();
    EXPECT_EQ(Read(OnBackend("KH")).completedGameHints, (std::vector{1, 2}));
}

TEST_F(PlayerProgressTest, EachHelpIsPaidOnce) {
    FetchProgress("KH");
    Economy()->Wallet_AddStars(100);
    for (bool first : {true, false}) {
        EXPECT_EQ(Player()->IsPuzzleHelpUnlocked("Lock", PuzzleHelpFeature::Hint), !first);
        EXPECT_EQ(Player()->UnlockPuzzleFeature("Lock", 1, PuzzleHelpFeature::Hint), first);
        EXPECT_EQ(Player()->UnlockPuzzleFeature("Lock", 2, PuzzleHelpFeature::Skip), first);
        EXPECT_TRUE(Player()->UnlockChapterWalkthroughFeature("One", 4));
        EXPECT_TRUE(Player()->UnlockGameHintsFeature(258, 8));
        // 100 - 1 - 2 - 4 - 8 = 85, in both rounds. As each price is a different power of two, a
        // wrong sum tells which help was charged twice or not at all.
        EXPECT_EQ(Stars(), 85);
    }
    EXPECT_FALSE(Player()->IsPuzzleHelpUnlocked("Lock", PuzzleHelpFeature::Walkthru));
    EXPECT_TRUE(Player()->IsChapterWalkthroughUnlocked("One"));
    WaitForRequests();
    // One for each round's question about the hint, whether it was unlocked or not. The chapter is
    // -1 because none was selected.
    EXPECT_EQ(TimesSent("PlayFab puzzle_hint chapter_number=-1 puzzle_name=Lock"), 2);
}

TEST_F(PlayerProgressTest, CompletedChaptersUnlockTheNextAndAreReported) {
    ReadGameList();
    MainApp::Instance()->SetSelectedGame(static_cast<int>(GameMode::KH2));
    GlobalData::Instance()->currentGameDetails.chapters.resize(3);
    FetchProgress("KH2");
    // With three chapters, index 2 is the last, so completing it unlocks nothing more. Playing
    // chapter 0 again changes neither the count nor what is unlocked, only which chapter was
    // completed last.
    const struct {
        int chapter, unlocked, count;
    } steps[] = {{0, 1, 1}, {1, 2, 2}, {2, 2, 3}, {0, 2, 3}};
    for (const auto& [chapter, unlocked, count] : steps) {
        Player()->ChapterSelected(chapter);
        Post(key_ChapterCompleted);
        WaitForRequests();
        UserProgression saved = Read(OnBackend("KH2"));
        EXPECT_EQ(saved.lastCompletedChapter, chapter);
        EXPECT_EQ(saved.lastUnlockedChapter, unlocked);
        EXPECT_EQ(saved.completedChaptersCount, count);
        EXPECT_EQ(std::ssize(saved.completedChapters), count);
        EXPECT_EQ(Preferences::Current().Int("TQCompletedChapterCount"), count);
    }
    EXPECT_EQ(TimesSent("PlayFab chapter_complete chapter_number=2"), 1);
    EXPECT_EQ(TimesSent("Flurry ChapterComplete GameName_ChapterNumber=Tavrenne_0"), 2);
    // The last chapter is reported to Flurry as the completed game instead, while PlayFab gets it
    // as a chapter like the others.
    EXPECT_EQ(TimesSent("Flurry ChapterComplete GameName_ChapterNumber=Tavrenne_2"), 0);
    EXPECT_EQ(TimesSent("Flurry GameComplete GameName=Tavrenne"), 1);

    Player()->ResetChapter(1);
    // Read without waiting for requests: a save writes the device's file before it sends anything.
    EXPECT_EQ(Read(OnDevice("KH2/game.qrd")).completedChapters, (std::vector{0, 2}));

    GlobalData::Instance()->currentGameDetails.chapters.resize(2); // until the studio notices that one is missing
    Post(key_ChapterCompleted);
    // With two chapters the highest index is 1, but what is already unlocked must not be lowered
    // to it.
    EXPECT_EQ(Player()->pProgression().lastUnlockedChapter, 2);
}

TEST_F(PlayerProgressTest, EffectsFollowTheMainVolumeUntilTheyHaveTheirOwn) {
    using Sounds = Brackmoor::Sound::VelloSoundManager;
    Preferences::Current().Set("GlobalVolume", 0.5f);
    for (float effects : {0.5f, 0.25f}) {
        play.Quit();
        StartApp();
        EXPECT_EQ(Sounds::GlobalMusicVolume(), 0.5f);
        EXPECT_EQ(Sounds::GlobalUISoundsVolume(), effects);
        // Set at the end of the first round, so that only the second start finds it: effects are
        // first 0.5 like the main volume, then 0.25, while the music stays at 0.5.
        Preferences::Current().Set("GlobalSFXVolume", 0.25f);
    }
}

} // namespace
