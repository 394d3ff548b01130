/*
 * Checks the bar from the player's side, with scripts that post messages, tap buttons and wait.
 * The chapter has a puzzle with prices and another without. The tests open one or both through
 * their story blocks, and look at what the bar shows, which stars are left and which messages went
 * out.
 */
#include "Chapter/MiniGames/MiniGameHUD.h"

#include "Chapter/HUD/GameHUD.h"
#include "Chapter/MiniGames/SwitchGameTest.h"
#include "Chapter/Scene/ChapterTest.h"
#include "Chapter/Scene/GameScene.h"

using namespace Quarrow;

namespace {

struct MiniGameHUDTest : ChapterTest {
    void Open(const std::string& block = "Play") {
        Run(block);
        play.RunText("settle\nexpect minigame open");
    }
    static Ref<MiniGameHUD> Bar() { return GameHUD::Instance()->Get<MiniGameHUD>(); }
    Ref<Trial::SwitchGame> Game() { return At<Trial::SwitchGame>("Switches"); }
};

TEST_F(MiniGameHUDTest, NothingThatAPuzzleLeavesBehindReachesTheNext) {
    Open();
    play.RunText("post 15011 true true\npost 15013 true 0\npost 15013 true 4\nwait 0.1");
    for (const auto& button : {Bar()->puzzleSettingsButton, Bar()->puzzleStoreButton})
        button->SetInteractable(false);
    Open("Play other");
    EXPECT_TRUE(Bar()->puzzleSettingsButton->IsInteractable() && Bar()->puzzleStoreButton->IsInteractable());
    // The wait outlasts the delay of 4 seconds that was asked for before the second puzzle opened.
    // Had it survived, Reset and Close couldn't be tapped.
    play.RunText("wait 4\ntap Reset Close\nuntil minigame closed within 2\nexpect Other mCalls \"Show Initialize started opened "
                 "Reset Back\"");
}

TEST_F(MiniGameHUDTest, ItCanBeClosedOnlyWhileItsButtonCanBeTapped) {
    EXPECT_FALSE(Bar()->CanCloseMiniGame());
    Open();
    // Each pair takes away the chance to close and gives it back. The second has a delay of 2: at
    // 1.9 seconds the button still works, at 2.1 it doesn't. The 0.1 after giving is needed
    // because even a delay of 0 goes through a routine.
    for (auto [take, give] :
         {std::pair{"post 15011 false true", "post 15011 true false"},
          {"post 15013 true 2\nwait 1.9\nexpect PuzzleBar/Close _Interactable true\nwait 0.2", "post 15013 false 0"},
          {"post 15009 false", "post 15009 true"},
          {"post 9000 true", "post 9000 false"}}) {
        play.RunText(take);
        EXPECT_FALSE(Bar()->CanCloseMiniGame()) << take;
        play.RunText(give + std::string("\nwait 0.1"));
        EXPECT_TRUE(Bar()->CanCloseMiniGame()) << give;
    }
    GameScene::Instance()->SetUserInput(false);
    EXPECT_FALSE(Bar()->CanCloseMiniGame());
}

TEST_F(MiniGameHUDTest, AHintThatThereIsNotIsNotSold) {
    Open();
    Game()->_HasHint = false;
    // 10 stars cover the price of 2, so this tap fails for want of a hint and not of stars.
    play.RunText("stars 10\ntap Hint\nsettle\nexpect stars 10");
    Game()->_HasHint = true;
    play.RunText("tap Hint\nexpect stars 8");
}

TEST_F(MiniGameHUDTest, AHelpThatTheGameDoesNotHaveStaysHidden) {
    Open("Play other"); // which has no prices
    play.RunText("tap Close\nwait 0.1");
    // The bar has already given back what it withheld, so this counts as the story's own setting,
    // which the next opening must keep.
    Bar()->walkThruButton->Owner()->SetActive(false); // a story may do so while a puzzle closes
    play.RunText("until minigame closed within 2");
    Open();
    play.RunText("expect PuzzleBar/Walkthrough inactive\nexpect PuzzleBar/Skip active");
}

TEST_F(MiniGameHUDTest, WithoutAVideoThereIsNoWalkthrough) {
    EconomyManager::Instance()->puzzleData->_ListedWalkthruUrls = {{"Standard", ""}};
    Open();
    play.RunText("expect PuzzleBar/Walkthrough inactive\nexpect PuzzleBar/Skip active");
}

TEST_F(MiniGameHUDTest, ItStaysHiddenFromACompletionToTheClose) {
    Open();
    // The bar has to be hidden again after each post, not just once.
    play.RunText("post 15012 Trial-Switch\nrepeat until minigame closed: post 15009 true; wait 0.1; expect PuzzleBar inactive");
}

TEST_F(MiniGameHUDTest, ASolvedBoardThatStaysOpenOffersOnlyTheWayBack) {
    Game()->_CompletesAtOnce = true;
    Open();
    play.RunText(R"(stars 20
                    tap Skip
                    settle
                    expect PuzzleBar/Skip inactive
                    expect PuzzleBar/Reset inactive
                    tap Close
                    until minigame closed within 2)");
    // The event must carry the puzzle's id, which the completion clears, so it has to be logged
    // before the skip is posted.
    EXPECT_GT(TimesSent("*PuzzleSkip*Trial-Switch*"), 0);
}

TEST_F(MiniGameHUDTest, ALateCompletionOfAnotherBoardLeavesIt) {
    Open("Play other");
    play.RunStep("expect PuzzleBar/Hint inactive"); // it has no card
    Open();
    play.RunText("post 15006 Trial-Other\nwait 0.1\nexpect PuzzleBar/Hint active");
}

TEST_F(MiniGameHUDTest, AGainHoldsTheHUDAndThenShowsWhatTheWalletHas) {
    Open();
    play.RunStep("stars 1");
    EconomyManager::Instance()->Wallet_AddStars(5);
    play.RunText("wait 3\ntap Reset\nexpect not message 15002\nexpect PuzzleBar/Stars/Count _Text 1");
    // The label must then show 4 and not 6, the count when the gain began. Spending doesn't
    // restart the wait: 3 and 1.1 seconds together pass its 4.
    EconomyManager::Instance()->Wallet_ConsumeStars(2);
    play.RunText("wait 1.1\nexpect PuzzleBar/Stars/Count _Text 4\ntap Reset\nexpect message 15002");
}

TEST_F(MiniGameHUDTest, AnEntryOfThePriceListGoesBeforeTheCard) {
    // Two entries with one id complete each other: the skip price comes from the first, the
    // address for "de" from the second.
    File("prices.json", R"({ "_ListedWalkthruUrls": { "Standard": "all" }, "_Data": [
        { "puzzleID": "Trial-Switch", "hintCost": 0, "SkipCost": 7 }, { "puzzleID": "Trial-Switch", "walkthruUrls": { "de": "second" } } ] })");
    auto prices = Assets::Current().Load<PuzzleData>("prices.json", "the test");
    EXPECT_EQ(prices->GetPuzzleUtilityData("Trial-Switch")->SkipCost, 7);
    EXPECT_EQ(prices->GetPuzzleUtilityData("Trial-Helps")->SkipCost, 5);
    EXPECT_FALSE(prices->GetPuzzleUtilityData("trial-helps"));
    EXPECT_EQ(prices->GetWalkthruUrlForPuzzle("Trial-Switch", "de"), "second");
    EXPECT_EQ(prices->GetWalkthruUrlForPuzzle("Trial-Helps", "Standard"), "all");
    EXPECT_FALSE(prices->GetWalkthruUrlForPuzzle("Trial-Other", "Standard"));
    // The card is written after the list was loaded and is still found, and its own address goes
    // before the one for all.
    File("games/KH/1/cards/Trial-Other.json", R"({ "id": "Trial-Other", "walkthruUrls": { "Standard": "own" } })");
    EXPECT_EQ(prices->GetPuzzleUtilityData("Trial-Other")->walkthruUrls.at("Standard"), "own");

    EconomyManager::Instance()->puzzleData = prices.get();
    Open();
    // At a price of 0, a player without stars gets the hint.
    play.RunText("tap Hint\nexpect message 15014 false\nexpect stars 0");
}

} // namespace
