/*
 * Plays short scripts in a test chapter and checks what the host of the mini-games does with its
 * boards. The fixture opens a board through the story, so the whole path from block to host to
 * puzzle is run. What comes out is read from three places: the host's state, the calls that the
 * puzzle lists in mCalls, and the story's counters behind Count. The tests from
 * AShortcutToNowhereTellsWhy on turn to the cards by which a script step or a hall opens a puzzle.
 */
#include "App/Base/GameMessageKeys.h"
#include "App/Economy/PuzzleCard.h"
#include "App/Sound/VelloSoundManager.h"
#include "Chapter/MiniGames/MiniGameHandler.h"
#include "Chapter/MiniGames/SwitchGameTest.h"
#include "Chapter/Scene/ChapterTest.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/Views/GameView.h"
#include "Chapter/Views/MiniGameView.h"
#include "Engine/Drawing/Screen.h"
#include "Flow/Flowchart.h"
#include "Harness/App/Halls.h"

using namespace Quarrow;

namespace {

using State = MiniGameHandler::State;

struct MiniGameHostTest : ChapterTest {
    void Open() { play.RunText("call Story/Play Run\nuntil minigame open\nwait 0.1"); }
    void UntilClosed() { play.RunText("until minigame closed\nwait 0.1"); }
    State Host() const { return MiniGameHandler::Instance()->GetState(); }
    // Looked up at each call, so it also finds the puzzle after a test has started the chapter
    // again.
    Ref<Trial::SwitchGame> Game() { return At<Trial::SwitchGame>("Switches"); }
    Ref<MiniGameView> Board() { return At<MiniGameView>("Switches"); }
    // A tap that gets through takes the Key away. So this fails if the host's block or the switch
    // for scene input is left on.
    void ExpectSceneTakesTaps() { play.RunText("tap Key\nexpect Key inactive"); }
};

// A picture goes only if the board loads dynamically and the board or the host asks for unloading.
// The first case asks for both, but isn't dynamic, and keeps its picture. The last is dynamic, but
// nobody asks.
TEST_F(MiniGameHostTest, ABoardThatLoadsItsOwnPicturesOpensWithThemAndLetsThemGo) {
    struct Case {
        bool dynamic, unloadsOnFocusLost, hostUnloads, isKept;
    };
    // The puzzle has changed its picture since the first load.
    Ref<Sprite> picture = At<SpriteRenderer>("Switches/Emblem")->_Sprite = At<SpriteRenderer>("Hall/Backdrop")->_Sprite;
    auto hasPicture = [&] { return At<SpriteRenderer>("Switches/Emblem")->_Sprite == picture; };
    auto enter = [this](const std::string& view) {
        GameScene::Instance()->SetView(At<GameView>(view));
        play.Settle();
    };
    play.RunStep("pictures take 2");
    for (Case board : {Case{false, true, true, true}, Case{true, false, true, false}, Case{true, true, false, false},
                       Case{true, false, false, true}}) {
        // The settings change while the board's view is left, so they hold from the moment the
        // Hall is entered.
        enter("Yard");
        EXPECT_FALSE(hasPicture());
        Board()->_DynamicLoading = board.dynamic;
        Board()->_UnloadOnFocusLost = board.unloadsOnFocusLost;
        MiniGameHandler::Instance()->_UnloadMiniGameAssetWhenClosed = board.hostUnloads;
        enter("Hall");
        // The second opening shows that a picture that was let go is loaded again.
        for (int opening = 0; opening < 2; opening++) {
            Open();
            EXPECT_TRUE(hasPicture());
            MiniGameHandler::Instance()->CloseMiniGame();
            UntilClosed();
            EXPECT_EQ(hasPicture(), board.isKept);
            play.RunStep("expect not Hall/MiniGames enabled BoxCollider");
        }
    }
    enter("Yard");
    EXPECT_FALSE(hasPicture());
}

// 1024 by 768 has an aspect of 1.333, below the limit of 1.58, so FinalScale gives 1.33 / 1.333 *
// 0.9 = 0.898. The duration of 0.02 is just above cAtOnce, or the scale would be 1.
TEST_F(MiniGameHostTest, ABoardIsSetUpAtItsFinalScaleAndStartedBeforeItOpens) {
    MiniGameHandler::Instance()->_ScaleWithResolution = true;
    Screen::Current().SetSize({1024, 768});
    Board()->_ScaleInDuration = 0.02f;
    Open();
    EXPECT_NEAR(Game()->mScaleInShow, 0.898f, 0.001f);
    EXPECT_EQ(Board()->Owner()->Scale().x, Game()->mScaleInShow);

    // A board that opens at once isn't scaled to the screen, hence the 1 on the same 4:3 screen.
    At<MiniGameView>("Other")->_ScaleInDuration = 0;
    Run("Play other");
    play.RunText(R"(until Other mCalls "Show Initialize started opened"
                    expect Other scale 1
                    expect Switches inactive)");

    // Exactly cAtOnce, which still counts. The host then enables the buttons before the transition
    // ends, so they must be white as soon as the board is active.
    Board()->_ScaleInDuration = 0.01f; // at once too
    Run("Play");
    play.RunText(R"(until Switches active
                    expect PuzzleBar/Settings mTint white          # a button that is dead for a moment doesn't look so)");
}

TEST_F(MiniGameHostTest, AnOpenBoardCoversTheViewAndQuietensIt) {
    auto ambience = VelloSoundManager::GetAmbienceMusicAudio(GameScene::Instance()->CurrentActiveGameView->_AmbientClip);
    Open();
    play.RunText("tap Gate@0,0\nwait 1\nexpect view Hall");
    EXPECT_FLOAT_EQ(ambience->Volume(), 0.2f);
    EXPECT_EQ(MiniGameHandler::Instance()->GetCurrentGameID(), "Trial-Switch");
    Post(key_MiniGame_Close_Button);
    UntilClosed();
    // Longer than the fade of 0.3 seconds that starts when the board has closed.
    play.Wait(0.5);
    EXPECT_FLOAT_EQ(ambience->Volume(), 1);
    EXPECT_EQ(MiniGameHandler::Instance()->GetCurrentGameID(), "");

    Open();
    play.Wait(0.3);
    Post(key_MiniGame_Close_Button);
    play.Wait(0.1);
    // The host fades the ambience back to full volume at the end of a close. That must not start a
    // clip again that was stopped in the meantime.
    VelloSoundManager::StopAllAmbientMusic(); // by the story, which begins another one
    UntilClosed();
    play.Wait(1.5);
    EXPECT_FALSE(ambience->IsPlaying());
}

// The view changes here while the board stays open. CoverView hides the shade when the camera
// jumps away, and shows it again on the way back.
TEST_F(MiniGameHostTest, AnOpenBoardDarkensNoOtherView) {
    Open();
    Run("To study");
    play.RunText("wait 1.1\nexpect Hall/MiniGames/Shade inactive");
    Run("To hall");
    play.RunText("wait 0.1\nexpect Hall/MiniGames/Shade active");
}

// FindBoard looks in the current view first, and then among the boards opened before. That is why
// the board is opened and closed once before the player goes through the Door.
TEST_F(MiniGameHostTest, ABoardThatWasOpenOnceAlsoOpensInOtherViews) {
    Open();
    MiniGameHandler::Instance()->CloseMiniGame();
    UntilClosed();
    play.RunText("tap Door\nsettle");
    Open();
    play.RunText("settle\nexpect Switches at 40,0\ntap Switches/Switch");
    EXPECT_EQ(Count("told"), 1);
}

TEST_F(MiniGameHostTest, TheHostsBlockHoldsWhateverThePuzzleSwitches) {
    Run("Play");
    // The board is still opening. If this switch alone decided, the tap on the next line would
    // reach the puzzle and show in mCalls.
    GameScene::Instance()->SetUserInput(true);
    play.RunText("wait 0.8\ntap Switches@0,0\nuntil minigame open");
    Game()->Completed();
    GameScene::Instance()->SetUserInput(true);
    play.RunText("tap Switches@0,0\npost 15002\npost 15010");
    // Left off by the puzzle, so the scene takes taps at the end only because Close switches them
    // on again.
    GameScene::Instance()->SetUserInput(false);
    UntilClosed();
    EXPECT_EQ(Game()->mCalls, "Show Initialize started opened Back");
    ExpectSceneTakesTaps();
}

// The close waits for the pointer to finish its events. So the puzzle gets the end of its press
// and its drag before OnBack, and can't be left holding a piece.
TEST_F(MiniGameHostTest, APressIsEndedBeforeTheBoardHearsOfTheClose) {
    Open();
    Game()->mCalls.clear();
    play.RunText("press Switches/Panel\nmove by -1,0\npost 15008");
    EXPECT_EQ(Game()->mCalls, "forced-up forced-end Back");
}

TEST_F(MiniGameHostTest, ACompletionCountsOnceAndABoardClosesOnce) {
    Open();
    // Nine rounds of 0.6 seconds make 5.4 in all. The requests to close begin with the seventh,
    // after 3.6 seconds.
    for (int i = 0; i < 9; i++) { // these go on through the wait and the close, and after it
        Game()->Completed();
        if (i >= 6)
            Post(key_MiniGame_Close_Button);
        play.Wait(0.6);
    }
    EXPECT_EQ(Game()->mCalls, "Show Initialize started opened Back");
    // The id stays in mCompleted until the puzzle is opened again, so even a completion after the
    // close tells the story nothing new.
    EXPECT_EQ(std::vector({Count("told"), Count("closing"), Count("closed")}), std::vector({1, 1, 1}));
    EXPECT_EQ(TimesSent("Flurry PuzzleComplete*"), 1);
    ExpectSceneTakesTaps();
}

// A block that is due is made up for on the next visit if the player left before it ran. Each pair
// has the seconds from completion to leaving, and the counts that the next visit must show. After
// 1 second the completion has been told, so {0, 1, 1} remains.
TEST_F(MiniGameHostTest, TheStoryHearsOfASolvedBoardsCloseOnceHoweverEarlyThePlayerLeaves) {
    // Left so long after the completion, the next visit tells what this one hasn't: completed, closing, closed.
    for (auto [seconds, rest] : {std::pair{0.0, std::vector{1, 1, 1}}, {1, {0, 1, 1}}, {3.5, {0, 0, 1}}, {5, {0, 0, 0}}}) {
        play.RunText("chapter KH/1\nchapter KH/0");
        Open();
        Game()->Completed();
        if (seconds > 0)
            play.Wait(seconds);
        // The second visit must count nothing, since a block that was made up for is no longer
        // due.
        for (const std::vector<int>& told : {rest, std::vector{0, 0, 0}}) {
            play.RunText("focus lost\nkill\nchapter KH/0");
            EXPECT_EQ(std::vector({Count("told"), Count("closing"), Count("closed")}), told) << seconds;
        }
    }
}

TEST_F(MiniGameHostTest, ALateCompletionIsToldAndLeavesTheNextBoardOpen) {
    Open();
    Run("Play other");
    // The first board may still count as open here, so the script waits for Other before it waits
    // for an open board.
    play.RunText("until Other active\nuntil minigame open");
    Game()->Completed();
    play.Wait(5);
    // TakeCompletion tells the story of any new id, but returns false for another board's. So no
    // close is scheduled, and Other is still open after 5 seconds.
    EXPECT_EQ(Count("told"), 1);
    EXPECT_TRUE(GameScene::Instance()->WasMiniGameCompleted("Trial-Switch"));
    EXPECT_EQ(Host(), State::Open);
}

// The completion arrives in State::Opening. CloseAfter waits until the board is open, so the
// puzzle still gets its started and opened calls before Back.
TEST_F(MiniGameHostTest, ABoardThatCompletesWhileItOpensStillOpensAndCloses) {
    Game()->_CompletesInShow = true;
    Run("Play");
    UntilClosed();
    EXPECT_EQ(Game()->mCalls, "Show Initialize started opened Back");
    EXPECT_EQ(Count("went_on"), 1);
    ExpectSceneTakesTaps();
}

TEST_F(MiniGameHostTest, ACompletionAtOnceClosesOnlyABoardThatSaysSo) {
    Game()->_CompletesAtOnce = true;
    Open();
    // Switched off first, so that the check below proves that the host has switched it on.
    GameScene::Instance()->SetUserInput(false);
    Game()->Completed();
    play.RunText("wait 5\nexpect minigame open\nexpect message 15009 true\nexpect message 15011 true false");
    EXPECT_TRUE(Pointer::Current().HasSceneInput());
    Board()->_CloseOnComplete = true;
    // The story already knows this id, but TakeCompletion still returns true for the open board.
    // So the new setting takes effect, and the state changes within the call.
    Game()->Completed();
    EXPECT_EQ(Host(), State::Closing);
}

TEST_F(MiniGameHostTest, TheSameBoardIsSkippedOnceUnlessTheChapterAllowsMore) {
    MiniGameHandler::Instance()->m_CanSkipAgain = false;
    // This keeps the board open after the first skip. Otherwise the second would be dropped
    // because no game is in play, and m_CanSkipAgain would not be tested.
    Game()->_CompletesAtOnce = true;
    Open();
    play.RunText("post 15010\npost 15010");
    EXPECT_EQ(Game()->mCalls, "Show Initialize started opened Skip");
}

TEST_F(MiniGameHostTest, AnUnknownOrOpenIdIsLoggedAndTheStoryGoesOn) {
    play.ExpectError("has the id \"trial-switch\". It has: Trial-Switch");
    play.ExpectError("is already active");
    // Ids count with their letter case, so this one is unknown.
    GameScene::Instance()->GetFlowChart()->Set<std::string>("game", "trial-switch");
    Run("Play");
    EXPECT_EQ(Count("went_on"), 1);
    play.RunStep("expect HUD/Safe/Bar active");
    ExpectSceneTakesTaps();

    GameScene::Instance()->GetFlowChart()->Set<std::string>("game", "Trial-Switch");
    Open();
    Run("Play");
    // One for the unknown id, one for the opening and one for the id that was already open. The
    // refused one must also leave the open board playable.
    EXPECT_EQ(Count("went_on"), 3);
    play.RunText("tap Switches/Switch\nexpect solved");
}

TEST_F(MiniGameHostTest, AShortcutToNowhereTellsWhy) {
    // Now two chapters have a card with this id, and a step that names neither must list both.
    File("games/KH/1/cards/Trial-Switch.json", R"({"id": "Trial-Switch", "board": "trial/helps.json"})");
    File("games/KH/1/cards/Misnamed.json", R"({"id": "Trial-Other"})");
    play.ExpectError("a card's file is named for its id: \"Trial-Other.json\"");
    for (auto [step, known] : {std::pair{"puzzle Nothing", "no card games/GAME/NUMBER/cards/Nothing.json"},
                               {"puzzle Misnamed", "no card"},
                               {"puzzle Trial-Helps in KH/0", "no card games/KH/0/cards/Trial-Helps.json"},
                               {"puzzle Trial-Switch", "in KH/0 (trial/switch.json) or in KH/1 (trial/helps.json)"},
                               {"puzzle Trial-Helps with _Code", "it is written"},
                               {"puzzle Trial-Helps in KH/1 _Code 3", "it is written"},
                               {"chapter KH/2", "KH/0 KH/1"}}) {
        try {
            play.RunStep(step);
            ADD_FAILURE() << step;
        } catch (const std::exception& error) {
            // Each message must contain the known part, which tells the writer of a script what
            // would have worked.
            EXPECT_NE(std::string(error.what()).find(known), std::string::npos) << error.what();
        }
    }
}

TEST_F(MiniGameHostTest, AHalfWrittenCardStopsNoOtherPuzzle) {
    File("games/KH/0/cards/Trial-Switch-2.json", R"({"id": "Trial-Switch-2", )");
    play.RunText("puzzle Trial-Switch\nexpect minigame open");
}

// The cards differ in board and SkipCost. So the check shows that Find, too, gives the card of the
// chapter that was named last.
TEST_F(MiniGameHostTest, APlaySaysWhichOfTwoBoardsWithOneIdItMeans) {
    File("twin.json", R"({"template": "trial/switch.json", "name": "Twin"})");
    File("games/KH/1/cards/Trial-Switch.json", R"({"id": "Trial-Switch", "board": "twin.json", "SkipCost": 3})");
    play.RunText("puzzle Trial-Switch in KH/1 \n expect Twin active \n expect Switches gone");
    EXPECT_EQ(PuzzleCard::Find("Trial-Switch")->SkipCost, 3);
    play.RunText("puzzle Trial-Switch in KH/0 \n expect Switches active");
    EXPECT_EQ(PuzzleCard::Find("Trial-Switch")->SkipCost, 10);
}

// B is solved as the first card of the list, and then A comes before it. If ticks were saved by
// position, A would now have the tick.
TEST_F(MiniGameHostTest, AnAddedCardShiftsNoTickOfASavedGame) {
    auto addCard = [&](const std::string& id) {
        File(id + ".json", fmt::format(R"({{"template": "trial/switch.json", "Trial.SwitchGame": "{}"}})", id));
        File("cards/" + id + ".json", fmt::format(R"({{"id": "{0}", "board": "{0}.json", "title": "{0}"}})", id));
        File("cards/" + id + ".jpg", Assets::Current().ReadFile("kit/pictures/map.jpg", "").value());
    };
    File("hall.json", R"({"template": "games/hall.json", "with": {"game": "KH", "title": 10001, "list": "cards/"}})");
    addCard("B");
    addCard("C");
    play.RunStep("puzzle Trial-Switch");
    Halls::Enter(play, "hall.json");
    Halls::SolveByCard(play, "B");
    addCard("A");
    play.RunText("scene hall.json \n until view Hall \n settle");
    play.RunText("expect Hall/A/Solved inactive \n expect Hall/B/Solved active \n expect Hall/C/Solved inactive");
}

} // namespace
