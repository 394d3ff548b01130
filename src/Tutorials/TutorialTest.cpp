/*
 * Plays the tutorials of five games as their players would, and checks that each leads to its end
 * and gives back what it locked. Enter gets into a chapter, Obey follows the hand or, while there
 * is none, DoTheObvious, and ExpectNothingLocked looks at what is left. The tests that run for
 * each game differ in what they do at a step: tap, leave, stray or decline. The others take one
 * game into a single corner, and the last checks the bubble's place by numbers.
 */
#include "App/Economy/DailyRewardTimer.h"
#include "App/Screens/UISystem.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Chapter/HUD/Inventory/InventorySlotImage.h"
#include "Chapter/HUD/Inventory/InventoryUI.h"
#include "Chapter/MiniGames/MiniGameHUD.h"
#include "Chapter/Scene/GameScene.h"
#include "Engine/Data/Preferences.h"
#include "Flow/SceneObjects.h"
#include "Harness/App/AppTest.h"
#include "Harness/PlayFile.h"
#include "Tutorials/TutorialHandler.h"

using namespace Quarrow;

namespace {

// The name picks the play file and becomes part of the test's name, so it must be unique and hold
// just letters, digits and underscores.
struct Game {
    std::string name, code;
    std::string unguided; // the way through its first room for a player who needs no help
    // Has to agree with the option of the same name in the game's handler.
    bool decliningCompletes = false;
};
void PrintTo(const Game& game, std::ostream* out) { *out << game.name; }

// Must stand before cGames, which joins it into its routes while it is being set up.
const std::string cSolve = "until minigame open\npost 15010\nuntil minigame closed\nsettle\n";
// Ostrevel goes without cSolve, as its puzzle needs a tap on Stone4 between the post and its
// closing.
const Game cGames[] = {
    {"Ostrevel", "OZ",
     "tap stonePuzzle_trigger\nuntil minigame open\npost 15010\nsettle\ntap Puzzle/Stone4\nuntil minigame closed\nsettle\n"
     "select door_key\ntap doorKey_itemDrop moveToView03_trigger\nuntil view Hall"},
    {"Korvanth", "KH",
     "tap stickWithoutFire_inv dryLeaves_inv flintStones_inv\nsettle\n"
     "select dry_leaves\ntap Hearth@0,0\nselect flint_stone\ntap Hearth@0,0\nselect stick_without_fire\ntap Hearth@0,0\nsettle\n"
     "select stick_with_fire\ntap stickOnDoor_trigger\n" +
         cSolve + "tap Exit\nuntil view Hall"},
    {"Beltrava", "BX",
     "tap toolkit_popup_trigger toolKit_inv MoveToView_02\nsettle\nselect lockpicker\ntap lockpick_itemDrop Wires\n" + cSolve +
         "tap Exit\nuntil view Hall"},
    {"Tavrenne", "KH2", "tap Gate/Door\n" + cSolve + "tap Gate/Door\nuntil view Hall", true},
    {"Dunmarra", "DQ", "tap Lantern napkin_inv\nsettle\nselect napkin\ntap napkin_item_drop\nuntil Inscription/Card active",
     true},
};

class TutorialTest : public AppTest {
protected:
    void SetUp() override {}

    // A path that a game doesn't have counts as not up, so the shared steps can ask for things of
    // a single game.
    bool IsUp(const std::string& path) { return Play::TryFind(path) && Play::TryFind(path)->IsActive(); }
    // A handler that is gone counts as over too, which lets Obey use Instance() without a check of
    // its own.
    bool IsOver() { return !TutorialHandler::Instance() || play.Holds("Tutorial mIsCompleted true"); }

    // Past the opening of a story, or of the game, if there is one.
    void Enter(const std::string& code) {
        play.RunText("chapter " + code + "/0\nuntil Chapter IsDone true\nwait 0.5");
        if (IsUp("Opening"))
            play.RunText("wait 3\ntap Front/Continue\nuntil Dialogue/Say active");
        if (IsUp("Intro"))
            play.RunText("tap Intro/Continue\nwait 0.5");
        while (IsUp("Dialogue/Say"))
            play.RunText("tap Line@0,0\nwait 0.6");
    }
    void Answer(const std::string& button) { play.RunText("wait 0.5\ntap Invitation/Popup/Body/" + button + "\nwait 0.2"); }
    // Matches by the beginning, so "Tutorial" alone counts TutorialPopup, TutorialStart and
    // TutorialComplete together.
    int Count(const std::string& event) {
        return std::ranges::count_if(SentEvents(), [&](const std::string& line) { return line.starts_with("Flurry " + event); });
    }

    void ExpectNothingLocked() {
        Ref<GameHUD> hud = GameHUD::Instance();
        Ref<MiniGameHUD> bar = hud->Get<MiniGameHUD>();
        EXPECT_FALSE(GameScene::Instance()->_TutorialMode);
        EXPECT_FALSE(IsUp("Invitation") || IsUp("Pointing/Hand") || IsUp("Pointing/Bubble"));
        for (const auto& button : {hud->hintButton, hud->addStarButton, hud->settingsButton, hud->backButton,
                                   bar->puzzleSettingsButton, bar->puzzleStoreButton})
            EXPECT_TRUE(button->_Interactable) << button->Owner()->Path();
        EXPECT_TRUE(std::ranges::all_of(Inventory::Instance()->mInventorySlots, [](const Inventory::InventorySlot& slot) {
            return slot.slotImage->Get<Button>()->_Interactable;
        }));
        EXPECT_TRUE(hud->_InventoryUIRef->scrollRect->IsEnabled());
    }

    // What a player does while no hand is seen.
    void DoTheObvious() {
        // The order matters: what lies on top is answered or closed before anything below is
        // tapped. In Tavrenne's state 5, FreePlay, a player without stars takes the door, while
        // one with 40 goes on to the hint button.
        if (IsUp("Invitation"))
            Answer("Yes");
        else if (IsUp("HintPanel/Window") || UISystem::Instance()->GetActiveScreenCount() > 0)
            play.Back();
        else if (IsUp("Hints/Pointer"))
            TapAt("Hints/Pointer");
        else if (IsUp("Tutorial_MultiStateObject") && play.Holds("Tutorial_MultiStateObject _CurrentState 5") &&
                 play.Holds("stars 0"))
            play.Tap("Gate/Door@0,0"); // he was told so at the poster
        else if (GameHUD::Instance()->hintButton->IsInteractable())
            play.Tap("Bar/Hint");
    }
    void TapAt(const std::string& pointer, int times = 1) {
        // Worked out once for all taps, so the second of two lands where the hand was, even if the
        // first has moved it on.
        Vec2 place = Camera::UI()->WorldToScreen(play.Find(pointer)->Position());
        while (times-- > 0)
            play.Tap(fmt::format("{},{}px", place.x, place.y));
    }

    // Does what he is shown until the tutorial is over. The call stands in for each tap at the hand, and is told the step.
    void Obey(const std::function<void(const std::string& step)>& atTheHand) {
        for (int round = 0, idle = 0; !IsOver(); round++) {
            // The idle count is of rounds since a target was last seen, each with a wait of half a
            // second. At 50, after some 25 seconds, an open puzzle is solved for a player without
            // stars, and beyond 60 the test gives up. The 1500 stops a tutorial that keeps showing
            // a hand but never ends.
            if (round > 1500 || idle > 60)
                FailPlay("the tutorial leads nowhere" + play.LastTaps());
            idle++;
            if (Ref<Object> target = TutorialHandler::Instance()->Target()) {
                // Path and text together name the step, so Bar/Hint with Tap_GameHintButton_01 and
                // with Tap_GameHintButton_02 are two.
                atTheHand(target->Path() + " " + play.FieldText("Pointing/Bubble", "Says"));
                idle = 0;
            } else if (idle == 50 && play.Holds("minigame open") && play.Holds("stars 0")) {
                play.RunStep("post 15010"); // he has left the store without its gift, and solves it himself
                idle = 0;
            } else
                DoTheObvious();
            play.Wait(0.5);
        }
    }
};

class EachTutorialTest : public TutorialTest, public testing::WithParamInterface<Game> {
protected:
    void PlayOn(const std::string& screen) {
        play.RunStep("screen " + screen);
        for (const PlayFile::Line& line : PlayFile("src/Tutorials/" + GetParam().name + ".play").Steps())
            play.RunText(line.text, line.number);
    }

    // At each step: once before its tap, and once in the middle of what that starts.
    void LeaveAtEachStep(const std::string& how) {
        std::map<std::string, int> visits;
        Enter(GetParam().code);
        Obey([&](const std::string& step) {
            // On visit 1 he leaves without a tap, on visit 2 he leaves 0.3 seconds after it, and
            // from visit 3 he taps and stays.
            int visit = ++visits[step];
            if (visit > 1)
                TapAt("Pointing/Hand");
            if (visit > 2)
                return;
            play.RunText("wait 0.3\n" + how);
            Enter(GetParam().code);
            EXPECT_FALSE(IsUp("Invitation"));
        });
        // Without this, a tutorial that ends early would pass with hardly a step tried.
        EXPECT_GE(visits.size(), 8u);
        play.Wait(4);
        ExpectNothingLocked();
        // Dunmarra's tutorial ends with a close-up in its own room, so there is no Hall to arrive
        // at.
        EXPECT_TRUE(play.Holds(GetParam().code == "DQ" ? "Court/Shield inactive" : "view Hall"));
    }
};

TEST_P(EachTutorialTest, HandAndBubbleFitAPhone) { PlayOn("2400 1080"); }
TEST_P(EachTutorialTest, HandAndBubbleFitATablet) { PlayOn("1024 768"); }
TEST_P(EachTutorialTest, ItGoesOnAfterAQuitAtEachStep) { LeaveAtEachStep("quit"); }
TEST_P(EachTutorialTest, ItGoesOnAfterAKillAtEachStep) { LeaveAtEachStep("kill"); }

TEST_P(EachTutorialTest, ItsEndFreesEverythingAndCountsOnce) {
    Enter(GetParam().code);
    play.RunStep("stars 40"); // with so many, the store leads nowhere
    Obey([&](const std::string&) { TapAt("Pointing/Hand"); });
    play.Until([&] { return Count("TutorialComplete") > 0; }, "its end", 3);
    ExpectNothingLocked();
    for (const char* event : {"TutorialPopup", "TutorialStart", "TutorialComplete"})
        EXPECT_EQ(Count(event), 1) << event;
    // Completion has to outlast a kill: on the second visit no event that begins with "Tutorial"
    // may be sent.
    play.Kill();
    Enter(GetParam().code);
    play.Wait(3);
    EXPECT_EQ(Count("Tutorial"), 0);
}

TEST_P(EachTutorialTest, StrayTapsAndTheBackKeyLeadNobodyAstray) {
    std::set<std::string> seen;
    Enter(GetParam().code);
    play.RunStep("tap 5,540px");
    Obey([&](const std::string& step) {
        // A new step first gets four taps beside the hand and the back key. When it shows again,
        // the hand is tapped twice, so the second tap falls into what the first has started.
        if (seen.insert(step).second)
            return play.RunText("tap 300,950px\ntap 700,60px\ntap 1820,300px\ntap 1500,900px\nwait 0.3\nback");
        TapAt("Pointing/Hand", 2);
        play.RunText("tap 300,950px\nback");
    });
    play.Until([&] { return Count("TutorialComplete") == 1; }, "its end", 4);
}

TEST_P(EachTutorialTest, WhoDeclinesPlaysFreelyAndIsNotAskedAgain) {
    Enter(GetParam().code);
    Answer("No");
    ExpectNothingLocked();
    // The bool is compared as a number: one event for Tavrenne and Dunmarra, none for the other
    // three.
    EXPECT_EQ(Count("TutorialComplete"), GetParam().decliningCompletes);
    play.Kill();
    Enter(GetParam().code);
    ExpectNothingLocked();
    play.RunText(GetParam().unguided);
}

// Makes 35 tests, 7 for each of the 5 games, with names such as
// Games/EachTutorialTest.HandAndBubbleFitAPhone/Ostrevel.
INSTANTIATE_TEST_SUITE_P(Games, EachTutorialTest, testing::ValuesIn(cGames), testing::PrintToStringParamName());

TEST_F(TutorialTest, TheSwitchInTheSettingsKeepsItAway) {
    Preferences::Current().Set("IsTutorialEnabled", 0);
    Enter("KH2");
    ExpectNothingLocked();
    EXPECT_EQ(Count("TutorialPopup"), 0);
}

TEST_F(TutorialTest, AForcedEndFreesEverythingAtOnceAndCountsOnce) {
    Enter("KH");
    Answer("Yes");
    // The flint is taken at the hand, the stick by a free tap after the end. Holding both shows
    // that the scene answers again.
    play.RunText("follow flintStones_inv\ncall Tutorial ForceCompleteTutorial\ncall Tutorial ForceCompleteTutorial");
    play.RunText("settle\ntap stickWithoutFire_inv\nsettle\nexpect holds flint_stone stick_without_fire");
    ExpectNothingLocked();
    EXPECT_EQ(Count("TutorialComplete"), 1);
}

TEST_F(TutorialTest, AnEndThatTheStoryHasNotedBeforeFreesEverything) {
    Enter("OZ");
    Answer("Yes");
    play.RunStep("until hand on stonePuzzle_trigger");
    // The flag is true before the tutorial itself ends. That must not keep the end from freeing
    // things or from sending its event.
    GameScene::Instance()->GetFlowChart()->Set("isTutorialComplete", true);
    play.RunText("call Tutorial UpdateCompletionBool\ncall Tutorial OnTutorialComplete\nwait 3");
    ExpectNothingLocked();
    EXPECT_EQ(Count("TutorialComplete"), 1);
}

TEST_F(TutorialTest, TheHandOutlivesAStoreThatIsLeftByTheBackKey) {
    Enter("KH2");
    play.RunStep("call Tutorial AddHintButtonListener");          // a second listener would open two stores, and skip a step
    At<UIRect>("Bar/Hint")->SetAnchors({{1, 0}, {1, 0}}, {1, 0}); // its pivot may lie in its corner
    Answer("Yes");
    // Leaving the store without the gift still reaches OnStoreUIClosed, which moves on from
    // ToStore to ToHint, so the bubble has the second text.
    play.RunText("follow Bar/Hint\nuntil hand on Daily/Collect\nback\nuntil hand on Bar/Hint within 1");
    play.RunText("expect Pointing/Bubble Says Tap_GameHintButton_02\nfollow Bar/Hint\nuntil hand on Gate/Door within 1");
}

TEST_F(TutorialTest, AStoreThatFailsToLoadCanBeTriedAgain) {
    auto storeIs = [](const char* file) { UISystem::Instance()->UpdateTemplateReference({{1003, file}}); };
    Enter("KH2");
    Answer("Yes");
    storeIs("nowhere.json");
    for (const char* error : {"no content nowhere.json", "Screen 1003 can't be loaded"})
        play.ExpectError(error);
    play.RunText("follow Bar/Hint\nuntil MessageBox active");
    // The file is put right before the tap on OK, which tries the store again.
    storeIs("store/store.json");
    play.RunText("tap MessageBox/Popup/Body/Buttons/OK\nuntil hand on Daily/Collect");
}

TEST_F(TutorialTest, AStoreWithoutAGiftIsExplainedAndTheHandShowsTheWayOut) {
    Enter("KH2");
    // The gift is claimed beforehand, so the hand has no Daily/Collect to go to and points at the
    // store's Close instead.
    DailyRewardTimer::Instance()->Claimed();
    Answer("Yes");
    play.RunText(R"(follow Bar/Hint
        until hand on Store/Popup/Close within 2
        expect Pointing/Bubble active
        post 102                          # a video's reward covers the store
        wait 0.1
        expect hand away
        tap Reward/Body/Collect
        until hand on Bar/Hint within 6)");
}

TEST_F(TutorialTest, WhoCannotPayForTheHintGetsTheBoardBack) {
    Enter("OZ");
    Answer("Yes");
    // He leaves the store without its gift, so he has 0 stars for the hint. Stones 0 to 3 are then
    // each tapped with the one five higher, from 0 with 5 to 3 with 8, which leaves Stone4 to the
    // hand.
    play.RunText(R"(follow stonePuzzle_trigger
        follow PuzzleBar/Stars/Plus
        until hand on Daily/Collect
        back
        follow PuzzleBar/Hint
        wait 1
        expect stars 0
        back
        wait 1
        tap Puzzle/Stone0 Puzzle/Stone5 Puzzle/Stone1 Puzzle/Stone6 Puzzle/Stone2 Puzzle/Stone7 Puzzle/Stone3 Puzzle/Stone8
        follow Puzzle/Stone4
        until hand on Slots/Slot0)");
}

TEST_F(TutorialTest, TheHandWaitsForTheEndOfAWalkthrough) {
    Enter("OZ");
    Answer("Yes");
    play.RunText(R"(follow stonePuzzle_trigger
        follow PuzzleBar/Stars/Plus
        follow Daily/Collect
        wait 6
        tap PuzzleBar/Walkthrough Confirm/Body/Watch
        until WalkthroughPlayer/Cinema active
        wait 2
        expect hand away
        back
        until hand on PuzzleBar/Hint within 2)");
}

TEST_F(TutorialTest, TheSkipIsShownOnlyToAPlayerWithThreeStars) {
    Enter("OZ");
    Answer("Yes");
    play.RunText("follow stonePuzzle_trigger\nuntil minigame open\nstars 2");
    // Called directly at 2 and at 3 stars, to try both sides of the limit.
    TutorialHandler::Instance()->ShowPuzleSkipTutorial();
    EXPECT_FALSE(GameHUD::Instance()->Get<MiniGameHUD>()->skipMiniGameButton->_Interactable);
    play.RunStep("stars 3");
    TutorialHandler::Instance()->ShowPuzleSkipTutorial();
    EXPECT_TRUE(GameHUD::Instance()->Get<MiniGameHUD>()->skipMiniGameButton->_Interactable);
}

TEST_F(TutorialTest, APresetPutsTheBubbleAMarginAwayFromTheEdge) {
    using enum AnchorPreset;
    struct Case {
        AnchorPreset preset;
        bool isWider;
        Vec2 pivot, place;
    };
    Scene(R"({"name": "Bubble", "UIRect": [300, 100]})");
    Ref<UIRect> bubble = At<UIRect>("Bubble");
    // In the first case the factor is 1.67 and the anchor (0, 1): x is -500 + 1.67 * 300 * 0.5 =
    // -250, and y is 300 - 1.67 * 100 * 0.5 = 216.67. The wider one has a factor of 2, which gives
    // -200 and 200. MiddleRight takes the factor less 1 for y: 0 - 0.67 * 100 * 0.5 = -33.33.
    for (const Case& c :
         {Case{UpperLeft, false, {0.5f, 0.5f}, {-250, 216.67f}}, Case{UpperLeft, true, {0.5f, 0.5f}, {-200, 200}},
          Case{LowerCenter, true, {0.5f, 0.5f}, {0, -200}}, Case{MiddleRight, false, {0.5f, 0}, {250, -33.33f}}}) {
        bubble->_Pivot = c.pivot;
        Vec2 place =
            RectTransformPresetApplyUtils::PositionRelativeToParent(*bubble, {{-500, -300}, {500, 300}}, c.preset, c.isWider);
        EXPECT_LT(Distance(place, c.place), 0.01f) << EnumName(c.preset);
    }
}

} // namespace
