/*
 * Checks that unlocks and the home page's selection survive failed requests, restarts, old formats
 * and changes made on another device. The tests unlock games through the player, change the files
 * or the backend's text behind his back, and fetch again. They then compare what the backend
 * holds, so they cover the merging of the records as well as the unlocking itself.
 */
#include "Harness/App/PlayerTest.h"

using namespace Quarrow;

namespace {

using enum GameMode;

class GameUnlocksTest : public PlayerTest {
protected:
    void FetchUnlocks() {
        Player()->FetchUnlockedGamesData([](bool) {});
        WaitForRequests();
    }
    // Gives the unlocked ids in the order of the record, each followed by a space, and leaves out
    // locked ones. The order shows how two records were joined.
    std::string UnlockedOnBackend() {
        std::string games;
        auto data = FromJson<UnlockedGamesData>(Secure::Decrypt(OnBackend("UnlockedGameData"), Secure::ProgressKey()));
        for (const UnlockedGameItem& game : data.value().unlockedGamesList)
            games += game.isUnlocked ? game.titleId + " " : "";
        return games;
    }
};

TEST_F(GameUnlocksTest, UnlockingEndsAtAGameThatIsUnlockedAndThenIsFree) {
    FetchUnlocks();
    EXPECT_TRUE(Player()->IsNewPlayer);
    Economy()->Wallet_AddStars(100);
    Player()->UnlockGameMode({BX}, 30, true);
    // BX is unlocked already, so this ends before NW. The next call gets as far as DQ. Only the
    // first call pays, which leaves 100 - 30 = 70 stars.
    Player()->UnlockGameMode({BX, NW}, 30, true);
    Player()->UnlockGameMode({DQ, BX, KH}, 30, true);
    Player()->UnlockGameMode({OZ}, 30, false);
    WaitForRequests();
    EXPECT_EQ(UnlockedOnBackend(), "BX DQ OZ ");
    EXPECT_EQ(Stars(), 70);
    EXPECT_FALSE(Player()->IsNewPlayer);
    EXPECT_EQ(OnDevice("unlocks.unsent"), "");
}

TEST_F(GameUnlocksTest, OldRecordsAreBroughtUpToDate) {
    const std::string list = R"("unlockedGamesList": [{"titleId": "KORVANTH", "isUnlocked": true},
        {"titleId": "NIMBREL", "isUnlocked": false}, {"titleId": "DUNMARRA", "isUnlocked": true}]})";
    // The record is put there as plain JSON, which the decoding has to accept beside encrypted
    // text.
    PutOnBackend("UnlockedGameData", R"({"version": 2, )" + list);
    FetchUnlocks();
    EXPECT_EQ(UnlockedOnBackend(), "KH DQ ");
    Player()->UnlockGameMode({NW}, 0, false); // listed as locked
    EXPECT_TRUE(Player()->IsGameModeUnlocked(NW));
    WaitForRequests();

    // Version 1 is from before the locks, so all games open, NIMBREL included. That must hold with
    // a copy on the device and without one.
    for (bool isNewDevice : {false, true}) {
        PutOnBackend("UnlockedGameData", R"({"version": 1, )" + list);
        if (isNewDevice)
            DataFolder::Current().Delete("unlocks.dat");
        Restart();
        FetchUnlocks();
        EXPECT_EQ(UnlockedOnBackend(), "OZ KH BX NW DQ KH2 ");
    }
}

TEST_F(GameUnlocksTest, AnUnlockMadeWithoutTheBackendJoinsItsRecordAfterARestart) {
    Player()->UnlockGameMode({DQ}, 0, false);
    WaitForRequests();
    Restart();
    // NW can't be joined with the backend's record now, so it has to wait on the device until a
    // fetch succeeds.
    Network().Fail("GetUserData");
    Player()->UnlockGameMode({NW}, 0, false);
    WaitForRequests();

    Restart();
    EXPECT_EQ(UnlockedOnBackend(), "DQ ");
    FetchUnlocks();
    EXPECT_EQ(UnlockedOnBackend(), "DQ NW ");
}

TEST_F(GameUnlocksTest, AGameBoughtOnAnotherDeviceOutlastsAPurchaseOnThisOne) {
    Player()->UnlockGameMode({DQ}, 0, false);
    WaitForRequests();
    // This copy stands for the other device: the backend gets DQ and BX, while this one still
    // knows only DQ.
    UnlockedGamesData elsewhere = *Player()->unlockedGamesData();
    elsewhere.Unlock("BX");
    PutOnBackend("UnlockedGameData", Secure::Encrypt(ToJson(elsewhere), Secure::ProgressKey()));
    Player()->UnlockGameMode({NW}, 0, false);
    WaitForRequests();
    EXPECT_EQ(UnlockedOnBackend(), "DQ BX NW ");
}

TEST_F(GameUnlocksTest, TheDevicesCopyMakesGoodAWriteThatArrivedLate) {
    Player()->UnlockGameMode({DQ}, 0, false);
    WaitForRequests();
    std::string older = OnBackend("UnlockedGameData");
    Player()->UnlockGameMode({NW}, 0, false);
    WaitForRequests();
    // The backend falls back to DQ alone, so NW can only come from the device's copy.
    PutOnBackend("UnlockedGameData", older);
    Restart();
    FetchUnlocks();
    EXPECT_EQ(UnlockedOnBackend(), "DQ NW ");
}

TEST_F(GameUnlocksTest, AnOldFileThatThePlayerPutsBackLocksNoGame) {
    Player()->UnlockGameMode({DQ}, 0, false);
    WaitForRequests();
    std::string old = OnDevice("unlocks.dat");
    Player()->UnlockGameMode({NW}, 0, false);
    WaitForRequests();
    Network().LoseAnswers("UpdateUserData");
    Player()->UnlockGameMode({KH}, 0, false);
    WaitForRequests();
    // The file put back knows only DQ. NW has to come from the backend, and KH must outlast the
    // lost answer.
    DataFolder::Current().Write("unlocks.dat", old);
    Restart();
    FetchUnlocks();
    EXPECT_EQ(UnlockedOnBackend(), "DQ NW KH ");
}

TEST_F(GameUnlocksTest, TheNoteOfOwedUnlocksGoesWhenAllAreThere) {
    Preferences::Current().Set("CheckUnlockStatus", "KH, BX");
    for (GameMode mode : {KH, BX}) {
        Player()->UnlockGameMode({mode}, 0, false);
        FetchUnlocks();
        // BX is still locked after the first round, so the note stays; after the second it has to
        // be gone.
        EXPECT_EQ(Preferences::Current().Has("CheckUnlockStatus"), mode == KH);
    }
}

TEST_F(GameUnlocksTest, TheSelectionComesBackAndItsFetchEndsEitherWay) {
    Player()->UpdateHexmoorGameSelectionData({.continue_gameID = "KH"});
    WaitForRequests();
    Restart();
    // The first request, for the unlocks, has to pass, because the selection is fetched only after
    // it succeeds. The second one fails.
    Network().FailOnce("GetUserData", 1);
    FetchUnlocks();
    EXPECT_TRUE(Player()->hexmoorGameSelectionDataUpdated);
    EXPECT_FALSE(Player()->hexmoorGameSelectionData());
    Player()->UpdateHexmoorGameSelectionData({.recommended_gameID = "BX"}); // as the home page does then
    FetchUnlocks();
    EXPECT_EQ(Player()->hexmoorGameSelectionData().value().continue_gameID, "KH");

    // Fails the next request for user data, if there is one. Saving an unchanged selection must
    // not make one.
    Network().FailOnce("UserData", 0);
    Player()->UpdateHexmoorGameSelectionData(Player()->hexmoorGameSelectionData().value());
    WaitForRequests();
    EXPECT_FALSE(Network().HasFailedOnce()) << "the backend has it already";
}

} // namespace
