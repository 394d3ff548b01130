/*
 * Plays the store, the popup for missing stars and the walkthrough offers through short scripts of
 * taps, waits and expectations. The fixture's helpers open a screen or watch a video to its end,
 * and the tests then compare the shown counts, the wallet and the posted messages. Lines that
 * start with "service" make the ads slow or let them fail. A video pays 2 stars in these tests,
 * from which most of the expected numbers follow.
 */
#include "App/Economy/EconomyManager.h"
#include "App/GameList/GlobalData.h"
#include "App/Loading/LoadingScreen.h"
#include "App/Localization/LocalizationTable.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/UISystem.h"
#include "Chapter/Scene/ChapterTest.h"
#include "Chapter/Scene/GameScene.h"
#include "UI/Store/SettingsWalkthrough.h"

using namespace Quarrow;

namespace {

struct StoreTest : ChapterTest {
    static Ref<EconomyManager> Economy() { return EconomyManager::Instance(); }
    void OpenStore() {
        Economy()->ShowStoreScreen();
        // The offers are spawned by a routine that waits for the catalogue, so they may not be
        // there when ShowStoreScreen returns.
        play.RunStep("until Body/Note active within 5");
    }
    void WatchVideo(const std::string& button) {
        // The 6 seconds are enough to earn the reward. A test below closes the video after 1
        // second and gets nothing for it.
        play.RunText("wait 3\ntap " + button + "\nwait 6\ntap AdVideo/Close\nwait 0.5");
    }
    void SetLanguage(const std::string& code) {
        LocalizationTable::Instance()->SetActiveLanguage(code);
        // Reads the chapters again, so that their names are made under the new language.
        GlobalData::Instance()->InitGameDetails(Assets::Current().ReadFile("games/KH/details.json", "the test").value());
    }
    void ShowWalkthroughOffer() {
        Scene(R"({ "template": "ui/screen.json", "children": [ { "template": "store/walkthrough.json" } ] })");
    }
};

// Two videos make 2 and then 4 stars. The back key must leave the panel open in between, and
// collecting must post its own message without the one for a closed store.
TEST_F(StoreTest, VideosAddUpUntilTheyAreCollected) {
    OpenStore();
    play.RunStep("expect First/Offer/Amount _Text \"2 stars\"");
    WatchVideo("Offer/Watch");
    play.RunText("back\nwait 0.1\nexpect Reward/Body/Count _Text 2");
    WatchVideo("Another");
    play.RunText(R"(expect Reward/Body/Count _Text 4
                    tap Reward/Body/Collect
                    expect message 1007 true
                    expect not message 1003
                    expect stars 4
                    expect HUD _Alpha 1)");
    EXPECT_GT(TimesSent("*AdRewardStarted AdUnitId=sample-rewarded RewardType=Store_Item*"), 0);
}

// Both taps come before the delayed video is up. A count of 2 proves a single reward, and the
// missing box proves that the second tap wasn't taken for a lack of videos.
TEST_F(StoreTest, ADoubleTapShowsAVideoOnceThoughItTakesAMomentToComeUp) {
    OpenStore();
    play.RunText("wait 3\nservice delay 0.5\ntap Offer/Watch@0,0\ntap Offer/Watch@0,0\nwait 6\ntap AdVideo/Close\nwait 0.5");
    play.RunText("expect Reward/Body/Count _Text 2\nexpect MessageBox gone");
}

// The wait lets the first video load before loading is made to fail. So the first tap still earns
// 2 stars, and "Another" is the one that finds nothing.
TEST_F(StoreTest, WithoutAVideoABoxSaysSoAndTheEarnedStarsStay) {
    OpenStore();
    play.RunText("wait 3\nservice fail \"ad load\"");
    WatchVideo("Offer/Watch");
    play.Tap("Another");
    EXPECT_EQ(AnswerBox(), "No video just now");
    play.RunText("expect Reward active\nexpect Reward/Body/Count _Text 2");
}

// Of three videos the first earns 2 stars, the second is closed after a second and the third fails
// to show. The panel stays up behind them all, so the 2 stars can still be collected.
TEST_F(StoreTest, WhatVideosHaveEarnedCanBeCollectedThoughTheNextOneFailsOrIsClosedTooEarly) {
    OpenStore();
    WatchVideo("Offer/Watch");
    play.RunText("wait 3\ntap Another\nwait 1\ntap AdVideo/Close\nwait 3\nservice fail \"ad show\"\ntap Another\nwait 0.1");
    EXPECT_EQ(AnswerBox(), "No video just now");
    play.RunText("tap Reward/Body/Collect\nexpect message 1007 true\nexpect stars 2");
}

// After the failure the same button must work again, which the count of 2 shows.
TEST_F(StoreTest, AVideoThatFailsToStartIsToldAtOnceAndTheNextOneIsLoaded) {
    OpenStore();
    play.RunText("wait 3\nservice fail \"ad show\"\ntap Offer/Watch\nwait 0.1");
    EXPECT_EQ(AnswerBox(), "No video just now");
    play.RunText("service mend");
    WatchVideo("Offer/Watch");
    play.RunText("expect Reward/Body/Count _Text 2");
}

// The store is hidden a second into the video, so there is no panel to collect from. The 2 stars
// must reach the bar's counter without a tap.
TEST_F(StoreTest, StarsThatAreEarnedAfterTheStoreHasClosedFlyToTheCounter) {
    OpenStore();
    play.RunText("wait 3\ntap Offer/Watch\nwait 1");
    UISystem::Instance()->HideScreen(true); // as when the story leads to another scene
    play.RunText("wait 5\ntap AdVideo/Close\nuntil Bar/Stars/Count _Text 2 within 5");
}

// With four empty entries in front, the offer's position is at least 4, which is the second row.
// Without an icon name it keeps the picture of its template. Once its entry is taken off the
// list's end, being in the catalogue is no longer enough to show it.
TEST_F(StoreTest, TheStoresListPlacesTheOffer) {
    play.Until([] { return Economy()->IsReady(); }, "the catalogue");
    auto& listed = Economy()->storeItems;
    listed.insert(listed.begin(), 4, {});
    Economy()->iapCatalogItems.front().IconName.clear();
    OpenStore();
    play.RunText("expect Rows/Second/Offer active\nexpect Offer/Picture _Sprite store/watchad.svg\nback\nwait 0.1");
    listed.pop_back();
    OpenStore();
    play.RunStep("expect Rows/Second/Offer gone");
}

// The limit is 8 stars: with 8 the pointer is just removed, with 7 it leads to the reward. The
// taps on Close and Watch change nothing there, as the blocker lies above both. The reward of 25
// then makes 7 into 32, and the pointer moves on to the close button.
TEST_F(StoreTest, ATutorialLeadsAPlayerWithFewStarsToTheDailyReward) {
    Ref<GameScene> scene = GameScene::Instance();
    scene->_TutorialMode = true;
    std::string told;
    scene->ShowStoreTutorialPointer.Listen(scene, [&](Ref<Object> target) { told += target->Name() + " "; });
    scene->RemoveStoreTutorialPointer.Listen(scene, [&] { told += "remove "; });
    scene->OnStoreObjectDisable.Listen(scene, [&] { told += "gone "; });

    play.RunStep("stars 8");
    OpenStore();
    play.RunText("tap Popup/Close\nexpect message 1003 false\nstars 7");
    EXPECT_EQ(std::exchange(told, ""), "remove gone ");
    OpenStore();
    play.RunText("wait 3\ntap Popup/Close@0,0 Offer/Watch@0,0 Daily/Collect\nexpect stars 32");
    EXPECT_EQ(told, "Collect remove Close gone ");
    scene->_TutorialMode = false;
}

// The price is 80 and the player has 3 stars, so 77 are missing. Closing the reward panel counts
// as collecting, which brings the bar to 3 + 2 = 5.
TEST_F(StoreTest, ThePopupCountsAgainstThePriceAskedAndOnlyVideosAsRewards) {
    play.RunStep("stars 3");
    Economy()->ShowNotEnoughStars(1005, EconomyManager::ConsumeStarOriginPoint::UnlockNimbrel, 80);
    play.RunStep("until Missing/Body/Text _Text \"Stars still needed: 77\"");
    EXPECT_GT(TimesSent("*Reason=Nimbrel_Unlock*"), 0);
    Economy()->SaveWallet();
    WatchVideo("Missing/Body/Watch");
    play.RunText("expect Reward/Body/Count _Text \" X 2\"\ntap Reward/Close\nsettle\nexpect Bar/Stars/Count _Text 5");
}

// The popup must go and the loading cover must be lifted again, even though the store is already
// on the screen.
TEST_F(StoreTest, ThePopupAlsoLeadsToAStoreThatIsOpenBelowIt) {
    OpenStore();
    Economy()->ShowNotEnoughStars(1005, EconomyManager::ConsumeStarOriginPoint::PuzzlSkip, 5);
    play.RunText("until Missing active\ntap ToStore\nexpect SpendStars gone\nexpect LoadingScreen inactive");
}

// Opening the store must not take away a cover that was there before it.
TEST_F(StoreTest, ItLeavesTheCoverOfALoadThatHasBegunMeanwhile) {
    LoadingScreen::Instance()->Show();
    OpenStore();
    play.RunStep("expect LoadingScreen active");
}

// The ids run from 1002 to 1005 in step with the list, so the order of the files matters. Each
// screen must live through a second and then be hidden.
TEST_F(StoreTest, AChaptersScreensDoWithoutTheirOptionalParts) {
    int id = 1002;
    for (const char* screen :
         {"chapter/end/screen.json", "store/store.json", "chapter/settings.json", "store/spend_stars.json"}) {
        LeaveOutOptionalParts(screen);
        UISystem::Instance()->ShowScreen(id++);
        play.RunText("wait 1");
        EXPECT_EQ(UISystem::Instance()->HideScreen(true), 0) << screen;
    }
}

// No puzzle is in play here, so the popup closes itself instead of asking.
TEST_F(StoreTest, AWalkthroughIsNoLongerOfferedOnceItsPuzzleHasClosed) {
    Economy()->consumeStarPopupState = EconomyManager::ConsumeStarPopupState::WalkthroughConfirmation;
    UISystem::Instance()->ShowScreen(1005);
    play.RunText("wait 0.5\nexpect SpendStars gone");
}

// An unlisted walkthrough logs an error and leaves the confirmation open. A broken file gets as
// far as the player and ends in a box. Both leave the 20 stars untouched, because paying is left
// to the callback for the start of the video.
TEST_F(StoreTest, AWalkthroughThatIsMissingOrFailsCostsNothing) {
    Run("Play");
    play.RunText("settle\nstars 20");
    PuzzleData::Urls& urls = Economy()->puzzleData->_ListedWalkthruUrls;
    urls.clear();
    play.RunText("tap Walkthrough Confirm/Body/Watch\nexpect error \"has no walkthrough\"\nexpect Confirm active");

    File("broken.webm", "no video");
    urls["Standard"] = "broken.webm";
    play.RunText("tap Confirm/Body/Watch\nuntil message 12 true 9999");
    AnswerBox();
    play.RunText("expect Cinema inactive\nexpect stars 20");
}

// The price is 10: with 9 stars 1 is missing, and 12 leave 2. After the switch to German the price
// is 0, so a second viewing leaves the 12 stars as they are.
TEST_F(StoreTest, AChaptersWalkthroughIsPaidOnceInAnyLanguage) {
    ShowWalkthroughOffer();
    play.RunText(R"(stars 9
                    expect Price/Count _Color[1] < 0.5
                    tap Watch
                    until Missing/Body/Text _Text "Stars still needed: 1"
                    back
                    stars 12
                    settle
                    tap Watch
                    until stars 2
                    back
                    settle)");
    const std::string name = GlobalData::Instance()->currentGameDetails.chapters[0].name;
    EXPECT_TRUE(UserGameData::Instance()->IsChapterWalkthroughUnlocked(name)); // by which other versions of the app know it
    SetLanguage("de");
    play.RunText("stars 12\nexpect Price/Count _Text 0\ntap Watch\nuntil Cinema active\nuntil Cinema inactive\nexpect stars 12");
}

// Covers an id in the table, a text with a link for each language, a plain link, an unknown id and
// an empty text. The last two give an empty link, by which the panel knows that there is nothing
// to play.
TEST_F(StoreTest, AChaptersWalkthroughIsNamedByATextOrByItself) {
    LocalizationTable::Instance()->SetActiveLanguage("de");
    for (auto [written, link] : {std::pair{"[10030]", "video/walkthrough.webm"},
                                 {"https://a.example/en |de| https://a.example/de", "https://a.example/de"},
                                 {"https://a.example", "https://a.example"},
                                 {"[-5]", ""},
                                 {"", ""}})
        EXPECT_EQ(Common::SettingsWalkthrough::GetLocalizedUrl(written), link);
}

// The link is cleared before the panel is made, since the button's state is set when the panel is
// enabled.
TEST_F(StoreTest, AChapterWithoutAWalkthroughOffersNone) {
    GlobalData::Instance()->currentGameDetails.chapters[0].walkthru.clear();
    ShowWalkthroughOffer();
    play.RunStep("expect Watch _Interactable false");
}

// Both price templates must fit the six digits without wrapping at the space.
TEST_F(StoreTest, APriceOfSixDigitsStaysOnOneLine) {
    for (std::string place : {"store/price.json", "chapter/price_tag.json"}) {
        Scene(R"({"template": "ui/screen.json", "children": [{"template": ")" + place + "\"}]}");
        Ref<Label> price = At<Label>("Price/Count");
        price->_Text = " 250000"; // the popup writes the space
        EXPECT_EQ(price->Layout().lines.size(), 1) << place;
    }
}

// Buys the chapter under its Russian name and looks at it in German, where the price must be 0 and
// not 9. This is done for a name from the table and for one that carries its own languages.
TEST_F(StoreTest, AChaptersNameStoredInAnotherLanguageStillCounts) {
    for (std::string name : {"[10001]", "Cellar |de| Keller |ru| Подвал"}) {
        File("games/KH/details.json",
             R"({"chapters": [{"name": ")" + name + R"(", "description": "[100]", "story": "[100]", "walkthruCost": 9}]})");
        SetLanguage("ru");
        UserGameData::Instance()->UnlockChapterWalkthroughFeature(GlobalData::Instance()->currentGameDetails.chapters[0].name, 0);
        SetLanguage("de");
        ShowWalkthroughOffer();
        play.RunStep("expect Price/Count _Text 0");
    }
}

} // namespace
