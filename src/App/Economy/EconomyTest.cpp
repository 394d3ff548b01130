/*
 * Plays the wallet, the daily gift, the store and the rewarded videos against a network that can
 * be told to fail or be slow, and a clock that can be moved. A case sets up what the device and
 * the backend hold, acts, and compares both copies. Restart() parts memory from storage: what is
 * still known after it came from a file, a preference or the backend. It also ends the failures
 * that were set before it, so a case that needs one later sets it again. Requests are answered
 * later, so results are looked at only after a wait.
 */
#include "App/Analytics/EventName.h"
#include "App/Backend/PlayfabService.h"
#include "App/Economy/AdsManager.h"
#include "App/Economy/DailyRewardTimer.h"
#include "App/GameList/GlobalData.h"
#include "App/Loading/WaitingScreen.h"
#include "App/Localization/LocalizationTable.h"
#include "App/Screens/UISystem.h"
#include "Harness/App/PlayerTest.h"

#include <fmt/format.h>

using namespace Quarrow;

namespace {

using namespace std::chrono_literals;

class EconomyTest : public PlayerTest {
protected:
    // The wallet as it is stored. The cases compare encrypted texts, which works because the same
    // stars and the same key give the same text. The field order and the 0 keys have to match what
    // the wallet writes.
    static std::string Stored(int stars) {
        return Secure::Encrypt(fmt::format(R"({{"stars":{},"keys":0}})", stars), WalletRecord::GetEncryptKey());
    }
    void LoadWallet() {
        Economy()->LoadWalletData();
        WaitForRequests();
    }
    void LoadStore() {
        PlayfabService::Instance().Authenticate(Authtypes::Silent);
        // IsReady() tells of the catalogue only. The wait after it is for the requests that are
        // still open.
        play.Until([] { return Economy()->IsReady(); }, "the store");
        WaitForRequests();
    }
};

TEST_F(EconomyTest, AReadableFileWinsAndElseTheBackendsCopy) {
    const struct {
        std::string device, backend;
        int stars, onBackend;
    } cases[] = {{"", "", 0, 0}, {"", Stored(9), 9, 9}, {Stored(4), Stored(9), 4, 9}, {"damaged", Stored(9), 9, 9}};
    // In the third case the device's 4 stars win over the backend's 9, and loading alone doesn't
    // upload them. A damaged file counts as a missing one. With neither copy, a wallet of 0 is
    // written to both places.
    for (const auto& [device, backend, stars, onBackend] : cases) {
        DataFolder::Current().Write("eco.dat", device);
        PutOnBackend("WLT", backend);
        Restart();
        LoadWallet();
        EXPECT_EQ(Stars(), stars);
        EXPECT_EQ(OnDevice("eco.dat"), Stored(stars));
        EXPECT_EQ(OnBackend("WLT"), Stored(onBackend));
    }
}

TEST_F(EconomyTest, WithoutEitherCopyTheDifferenceIsKeptApartAndAddedOnce) {
    PutOnBackend("WLT", Stored(40));
    Network().Fail("GetUserData");
    Economy()->Wallet_AddStars(10);
    Economy()->Wallet_ConsumeStars(3);
    play.ExpectMessage("5003");
    WaitForRequests();
    std::string difference = OnDevice("eco.unsent");

    Restart();
    // The 7 stars (10 - 3) may not go into eco.dat. There they would count as the whole wallet at
    // the next start and hide the 40 of the backend.
    EXPECT_EQ(OnDevice("eco.dat"), "");
    EXPECT_EQ(OnBackend("WLT"), Stored(40));
    LoadWallet();
    EXPECT_EQ(Stars(), 47);
    EXPECT_EQ(OnBackend("WLT"), Stored(47));

    DataFolder::Current().Write("eco.unsent", difference); // the app was killed between the two files
    Restart();
    LoadWallet();
    // The device held the total of 47 and also the 7 that are already in it. Adding them once more
    // would give 54.
    EXPECT_EQ(Stars(), 47);
}

TEST_F(EconomyTest, StarsThatWereNotUploadedFollowAtTheNextStartAndOnlyThen) {
    LoadWallet();
    Network().Fail("UpdateUserData");
    Economy()->Wallet_AddStars(25);
    WaitForRequests();
    Restart();
    LoadWallet();
    EXPECT_EQ(OnBackend("WLT"), Stored(25));

    PutOnBackend("WLT", Stored(9)); // by another device
    Restart();
    LoadWallet();
    // The 25 were uploaded at the start before, so nothing is pending and the device's copy must
    // not overwrite the 9.
    EXPECT_EQ(OnBackend("WLT"), Stored(9));
}

TEST_F(EconomyTest, AWriteThatArrivesAfterItsTimeoutIsMadeGoodAtTheNextStart) {
    LoadWallet();
    Network().FailOnce("UpdateUserData", 0);
    Economy()->Wallet_AddStars(30);
    WaitForRequests();
    Economy()->Wallet_AddStars(25);
    WaitForRequests();
    // The write of 30 was taken for failed, but lands after the one of 55 and replaces it. The
    // success of the later write is therefore no proof of what the backend holds, and the next
    // start has to send 55 again.
    PutOnBackend("WLT", Stored(30));
    Restart();
    LoadWallet();
    EXPECT_EQ(OnBackend("WLT"), Stored(55));
}

TEST_F(EconomyTest, StarsThatAreEarnedOnAFullDiskAreThereAtTheNextStart) {
    play.ExpectError("eco.dat can't be written");
    LoadWallet();
    Economy()->Wallet_AddStars(100);
    // A folder with this name keeps the new file from being written, so saving fails as on a full
    // disk while the old eco.dat stays readable.
    std::filesystem::path inTheWay = *DataFolder::Current().PathOf("eco.dat.new");
    for (bool isWrittenLater : {false, true}) {
        int before = Stars();
        std::filesystem::create_directory(inTheWay);
        Economy()->Wallet_AddStars(25);
        WaitForRequests();
        std::filesystem::remove(inTheWay);
        // Without the wait, eco.dat is still 25 stars behind at the restart and the backend has to
        // supply them. With it, the device has had time to write the file after all, which the
        // failing requests below then prove.
        if (isWrittenLater)
            play.Wait(11);
        Restart();
        if (isWrittenLater)
            Network().Fail("UserData"); // they have to come from the device
        LoadWallet();
        EXPECT_EQ(Stars(), before + 25);
    }
}

TEST_F(EconomyTest, OnAFullDiskTheFileStaysUntilTheBackendHasNewerStars) {
    play.ExpectError("eco.dat can't be written");
    LoadWallet();
    Network().SetDelay(2);
    Economy()->Wallet_AddStars(100);
    Economy()->Wallet_AddStars(25);
    std::filesystem::path inTheWay = *DataFolder::Current().PathOf("eco.dat.new");
    std::filesystem::create_directory(inTheWay);
    Economy()->Wallet_AddStars(5);
    play.Wait(3); // the backend has the first 100
    std::filesystem::remove(inTheWay);
    Network().SetDelay(0);
    Restart();
    LoadWallet();
    // The file has 100 + 25, the backend only the first 100, and the last 5 are in neither. Had
    // the failed write removed the outdated file at once, just 100 would be left.
    EXPECT_EQ(Stars(), 125);
}

TEST_F(EconomyTest, AGarbledAnswerIsNoEmptyWallet) {
    // The first text can't be decrypted. The second can, but holds JSON that breaks off.
    for (std::string garbled : {std::string("damaged"), Secure::Encrypt("[1, 2", WalletRecord::GetEncryptKey())}) {
        DataFolder::Current().Delete("eco.dat");
        Restart();
        PutOnBackend("WLT", garbled);
        LoadWallet();
        // Taken for an empty wallet, the answer would be overwritten with 0 stars. It has to stay
        // until a readable one comes, which the answer to the box then fetches.
        EXPECT_EQ(OnBackend("WLT"), garbled);
        PutOnBackend("WLT", Stored(40));
        EXPECT_NE(AnswerBox(), "");
        EXPECT_EQ(Stars(), 40);
    }
}

TEST_F(EconomyTest, ANewDeviceOffersNoGiftBeforeItKnowsWhetherTheFirstWasTaken) {
    PutOnBackend("dailyRwdClaimed", "1");
    Network().Fail("GetUserData");
    Economy()->ShowStoreScreen();
    WaitForRequests();
    // The device has no note of a claim and the backend's can't be read. Offering the gift now
    // could pay the 25 stars a second time.
    ASSERT_FALSE(play.TryFind("Daily/Collect"));
    Network().Mend();
    EXPECT_NE(AnswerBox(), "");
    EXPECT_EQ(Economy()->GetDailRewardCoins(), 5);
}

TEST_F(EconomyTest, OnlyTheFirstDailyRewardEverIsTheBigOne) {
    LoadWallet();
    Network().Fail("UpdateUserData");
    Economy()->CollectDailyReward();
    Economy()->CollectDailyReward();
    // 25 for the first claim and 5 for the second, though the backend has heard of neither.
    EXPECT_EQ(Stars(), 30);
    play.Wait(2);

    Restart();
    Network().Fail("GetUserData"); // the device knows of the first
    LoadStore();
    Restart();
    LoadStore(); // tells the backend after all
    Preferences::Current().Delete("dailyRwdClaimed");
    // Without its preference the device takes the first gift for unclaimed. So the 5 after the
    // next restart can only come from the backend's note.
    EXPECT_EQ(Economy()->GetDailRewardCoins(), 25);
    Restart();
    LoadStore();
    EXPECT_EQ(Economy()->GetDailRewardCoins(), 5);
}

TEST_F(EconomyTest, TheCataloguesVideosAreTheOffers) {
    File("backend.json", R"({"Stores": {"normal": [{"ItemId": "a"}, {"ItemId": "b"}]}, "Catalog": [
        {"ItemId": "a", "ItemClass": "AD", "VirtualCurrencyPrices": {"ST": 2}, "Bundle": {"BundledVirtualCurrencies": {"ST": 3}}},
        {"ItemId": "pack", "ItemClass": "IAP"}, {"ItemId": "b", "ItemClass": "AD"}]})");
    Restart();
    LoadStore();
    // The JSON names no position, so b has its place in the list, counted from 0.
    EXPECT_EQ(Economy()->storeItems.at(1).DisplayPosition, 1);
    // Only the class "AD" becomes an offer, which leaves "pack" out. The name of a comes from its
    // price of 2, its value from the 3 stars in its bundle. Without a bundle, b is worth 0.
    ASSERT_EQ(Economy()->iapCatalogItems.size(), 2u);
    EXPECT_EQ(Economy()->iapCatalogItems[0].DisplayName, "2 Stars");
    EXPECT_EQ(Economy()->iapCatalogItems[0].Value, 3u);
    EXPECT_EQ(Economy()->iapCatalogItems[1].Value, 0u);
}

TEST_F(EconomyTest, SeveralSignInsFetchTheStoreOnce) {
    // The 1 lets one request through and fails the next. As long as HasFailedOnce() is false, no
    // second one was sent.
    Network().FailOnce("GetStoreItems", 1);
    PlayfabService::Instance().Authenticate(Authtypes::Silent);
    LoadStore();
    EXPECT_FALSE(Network().HasFailedOnce());

    PlayfabService::Instance().Authenticate(Authtypes::Silent); // its answer comes when the player is in a game
    WaitForRequests();
    EXPECT_FALSE(Network().HasFailedOnce());

    Network().FailOnce("GetCatalogItems", 1);
    Economy()->RefreshCatalog();
    // The error arrives while the catalogue is being fetched, and must not start another fetch
    // beside it.
    PlayfabService::Instance().OnPlayFabError.Raise({}); // another sign-in has failed
    WaitForRequests();
    EXPECT_FALSE(Network().HasFailedOnce());
}

TEST_F(EconomyTest, OneBoxRetriesTheItemsAndTheCatalogueIfBothHaveFailed) {
    for (const char* part : {"GetCatalogItems", "GetStoreItems"}) {
        Network().Fail(part);
        PlayfabService::Instance().Authenticate(Authtypes::Silent);
        WaitForRequests();
    }
    Network().Mend();
    // Just one box is answered. If it repeated only one of the two fetches, one of the checks
    // below would fail.
    EXPECT_NE(AnswerBox(), "");
    WaitForRequests();
    EXPECT_TRUE(Economy()->mStoreFetchCheck->IsDone() && Economy()->IsReady()); // the start waits for both
}

// The amounts stand both in the code and in the sample's data: the catalogue, text 1922 in each
// language, and the screen at the end of a game. Whoever changes a constant has to change these
// too.
TEST_F(EconomyTest, TheSampleTellsWhatTheAppPays) {
    LoadStore();
    EXPECT_EQ(Economy()->iapCatalogItems.at(0).Value, AdsManager::cReward);
    for (const std::string& text : LocalizationTable::Instance()->GetInAllLanguages(1922))
        EXPECT_NE(text.find(std::to_string(AdsManager::cReward)), std::string::npos) << text;
    std::string endOfAGame = Assets::Current().ReadFile("chapter/end/screen.json", "the test").value();
    EXPECT_NE(endOfAGame.find(fmt::format("\"+{}\"", UserGameData::cGameReward)), std::string::npos);
}

TEST_F(EconomyTest, TheStoreOpensOnlyWithItsItemsAndFetchesThemOnce) {
    File("shop.json", R"({"template": "ui/screen.json", "name": "Shop", "UIScreen": {}})");
    for (Ref<CheckProgressState> step : {Economy()->mStoreFetchCheck, Economy()->mCatalogFetchCheck})
        step->Owner()->Destroy(); // as it may end with the boot scene
    Economy()->_StoreScreenId = 77;
    UISystem::Instance()->RegisterScreenMappings({{._ScreenId = 77, ._TemplateReference = "shop.json"}});
    Economy()->storeItems.clear();
    Network().Fail("GetStoreItems");
    Economy()->ShowStoreScreen();
    WaitForRequests();
    EXPECT_FALSE(play.TryFind("Shop"));

    Network().Mend();
    play.Tap("MessageBox/Popup/Body/Buttons/OK");
    WaitForRequests();
    // The items have arrived by now, so opening the store needs no request. If it sent one, that
    // would fail and the screen would stay away.
    Network().Fail("GetStoreItems");
    Economy()->ShowStoreScreen();
    WaitForRequests();
    EXPECT_TRUE(play.TryFind("Shop"));
}

TEST_F(EconomyTest, InAGameTheBackKeyLeavesTheBoxOfAStoreThatCannotBeFetched) {
    // Set by hand, in place of loading a game's details.
    GlobalData::Instance()->GameDetailListReady = true;
    Network().Fail("GetStoreItems");
    Economy()->ShowStoreScreen();
    WaitForRequests();
    play.RunText("expect MessageBox active\nback\nwait 1\nexpect MessageBox gone");
}

TEST_F(EconomyTest, TheDailyCountdownOutlivesTheAppAndFollowsTheClock) {
    EXPECT_TRUE(DailyRewardTimer::Instance()->pIsRewardReady());
    DailyRewardTimer::Instance()->Claimed();
    WallClock::Current().Move(7h + 58min + 30s);

    Restart();
    Ref<DailyRewardTimer> timer = DailyRewardTimer::Instance();
    EXPECT_FALSE(timer->pIsRewardReady());
    // The wait is 8 hours, so 7:58:30 leaves 90 seconds. The last digit is left open because the
    // clock runs on during the restart.
    EXPECT_TRUE(timer->RunnerTimerString.starts_with("00:01:2")) << timer->RunnerTimerString;
    int raised = 0;
    timer->RewardReady.Listen(timer, [&] { raised++; });
    WallClock::Current().Move(90s);
    play.Wait(3);
    EXPECT_EQ(raised, 1);
    EXPECT_TRUE(timer->pIsRewardReady());

    Restart();
    EXPECT_TRUE(DailyRewardTimer::Instance()->pIsRewardReady());
}

TEST_F(EconomyTest, AClockThatIsSetBackNeverMakesTheWaitLonger) {
    WallClock::Current().Move(30 * 24h);
    DailyRewardTimer::Instance()->Claimed();
    WallClock::Current().Move(-30 * 24h);
    // Lets the running timer see that the clock was set back. The claim would otherwise lie 30
    // days ahead, and the wait would last that much longer. From here it is 8 hours again: 7
    // aren't enough, 7 + 1 are.
    play.Wait(2);
    WallClock::Current().Move(7h);
    Restart();
    EXPECT_FALSE(DailyRewardTimer::Instance()->pIsRewardReady());
    WallClock::Current().Move(1h);
    play.Wait(2);
    EXPECT_TRUE(DailyRewardTimer::Instance()->pIsRewardReady());
}

TEST_F(EconomyTest, AVideoThatIsLoadingWhileThePlayerDeclinesPersonalAdsIsReplaced) {
    AdsManager::Instance()->Initialize();
    // Stops as soon as the first request is sent, so that the choice changes while that video is
    // still loading.
    play.Until([&] { return TimesSent("Ads Load * npa=0 *") == 1; }, "the first request", 5);
    Preferences::Current().Set("AdMobGdpr", 1);
    AdsManager::Instance()->UpdateNpaValue();
    WaitForRequests();
    EXPECT_EQ(TimesSent("Ads Load * npa=1 *"), 1);
}

TEST_F(EconomyTest, AVideoThatThePlayerHasAskedForEarlyStaysLoaded) {
    Ref<AdsManager> ads = AdsManager::Instance();
    ads->Initialize();
    play.Wait(0.5);
    // Nothing is loaded after half a second, so the answer is false. The ask must not start a
    // second load beside the first.
    EXPECT_FALSE(ads->ShowRewardedAd());
    play.Wait(3);
    EXPECT_EQ(TimesSent("Ads Load *"), 1);
}

TEST_F(EconomyTest, OnlyAVideoThatWasWatchedToItsEndPays) {
    LoadWallet();
    Preferences::Current().Set("AdMobGdpr", 1);
    Ref<AdsManager> ads = AdsManager::Instance();
    ads->Initialize();
    ads->Initialize();
    EXPECT_FALSE(ads->ShowRewardedAd());
    play.Wait(3);
    play.ExpectMessage("103");
    Preferences::Current().Set("AdMobGdpr", 0);
    ads->UpdateNpaValue();
    WaitForRequests();

    // Seconds watched, and the stars in the wallet afterwards. The first video is closed early,
    // which Back can't do, so its own button is tapped. Message 101 comes both times, 102 only
    // with the payment.
    for (auto [seconds, stars] : {std::pair{1, 0}, {6, 2}}) {
        ads->LogRewardedAdsEvents(EventName::AdRewardStarted, "Store", 2);
        ASSERT_TRUE(ads->ShowRewardedAd());
        play.Wait(seconds);
        play.Back(); // closes it only after its end
        if (stars == 0)
            play.Tap("AdVideo/Close");
        WaitForRequests();
        play.ExpectMessage("101");
        EXPECT_EQ(play.TakeMessage("102"), stars > 0);
        EXPECT_EQ(Stars(), stars);
    }
    EXPECT_EQ(TimesSent("Ads Load unit=sample-rewarded npa=1 color_bg=9B30FF"), 1);
    // One load for the changed choice and one after each of the two videos. The second
    // Initialize() adds none.
    EXPECT_EQ(TimesSent("Ads Load unit=sample-rewarded npa=0 color_bg=9B30FF"), 3);
    EXPECT_EQ(TimesSent("Flurry AdRewardClosed AdUnitId=sample-rewarded RewardType=Store RewardValue=2"), 2);
}

TEST_F(EconomyTest, AfterAFailedLoadTheNextAskLoadsOneVideo) {
    Ref<AdsManager> ads = AdsManager::Instance();
    Network().Fail("ad load");
    WaitingScreen::Instance()->Show(); // for something else, such as a menu that loads
    ads->Initialize();
    play.Wait(3);
    play.ExpectMessage("104");
    // The failed load must not hide a waiting screen that was shown for something else.
    EXPECT_TRUE(WaitingScreen::Instance()->IsActive());
    Network().Mend();
    EXPECT_FALSE(ads->ShowRewardedAd());
    EXPECT_FALSE(ads->ShowRewardedAd());
    WaitForRequests();
    // The failed load, and a single one for the two asks.
    EXPECT_EQ(TimesSent("Ads Load unit=sample-rewarded npa=0 color_bg=9B30FF"), 2);
    EXPECT_TRUE(ads->ShowRewardedAd());
}

} // namespace
