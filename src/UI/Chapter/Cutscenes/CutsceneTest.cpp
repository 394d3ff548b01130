/*
 * Plays cutscenes on the test stage and checks when cards, pages and videos come and go, and what
 * remains afterwards. Some tests run blocks of the stage's story and count its ends, while others
 * build a small scene from text to reach arrangements of cards that the story's cutscenes don't
 * have. Several leave and enter the chapter again, because what is saved decides whether a
 * cutscene returns.
 */
#include "App/Localization/LocalizationTable.h"
#include "Chapter/Scene/GameScene.h"
#include "Flow/Flowchart.h"
#include "UI/Chapter/Cutscenes/CutsceneManager.h"
#include "UI/Chapter/StageTest.h"

using namespace Quarrow;

// Ends reads a number that the story keeps, so it shows how often the story has heard of an end,
// not just that the cutscene has vanished.
struct CutsceneTest : StageTest {
    static int Ends() { return GameScene::Instance()->GetFlowChart()->Get<int>("ended"); }
};

TEST_F(CutsceneTest, CardsComeOneForEachTapAndPagesTurnByThemselves) {
    Enter("DQ/0");
    Run("Intro");
    Run("Talk");                                // the line can be read afterwards
    GameScene::Instance()->SetUserInput(false); // it takes taps all the same
    // The panel comes one second after the start, so it is inactive at 0.9 s and active at 1.2 s.
    // The tap right after that must be lost, which is why B is still inactive three seconds later.
    // The last Continue falls into the wait after the page, where it makes no sound.
    play.RunText(R"(wait 0.9
        expect First inactive
        wait 0.3
        expect First/A active
        tap Front/Continue              # too early: it is fading in
        wait 3
        expect First/B inactive
        expect Prompt scale 1
        wait 1.3
        expect not Prompt scale 1
        tap Front/Continue
        expect sound click
        wait 1
        expect Prompt scale 1
        expect First/B active
        expect First/C inactive
        tap Front/Continue
        wait 2
        expect Prompt inactive
        tap Front/Continue
        expect not sound click
        until Overlay active within 5
        expect Overlay _Color[0] 0      # black
        until Second/D active within 3
        expect First inactive
        expect Prompt active
        repeat 2: wait 1.2; tap Front/Continue
        wait 1
        expect Second/D active
        expect Second/E inactive        # the next has replaced it
        expect Second/F active)");
    // The last card is there but the wait after the page is still running, so the game is silent
    // and the story has heard nothing.
    EXPECT_FALSE(IsGameHeard());
    EXPECT_EQ(Ends(), 0);
    play.RunText("until Chapter/Intro inactive within 5\nwait 0.1\ntap Line@0,0\nuntil Dialogue/Say inactive within 1");
    EXPECT_TRUE(IsGameHeard());
    EXPECT_EQ(Ends(), 1);

    // The cutscene was seen to its end, so after a restart the same block must not show it again.
    play.Quit();
    Enter("DQ/0");
    Run("Intro");
    play.RunText("wait 0.1\nexpect Chapter/Intro inactive");
}

TEST_F(CutsceneTest, ItsFieldsMayListCardsThatAreBarePictures) {
    // The empty first entry is a spare one that has to be dropped. The cards have no frame, so
    // their pictures are switched one by one, and the missing text and overlay must do no harm.
    // The fourth card lacks the flag and shares Card2 with the third, so Card2 has to stay, at
    // full alpha, while Card3 and Card4 fade in.
    Scene(R"({ "template": "cutscene/cutscene.json", "active": true,
        "CutsceneManager": { "continueText": null, "_OverlayImage": null, "_CutScenesPagesCollections": [{}, { "_PanelHolder": "./Page",
            "_ObjectHoldersCollection": [
                { "repeat": 3, "_DisplayCards": { "_DisplayImage": "./Page/Card{i}", "_DisablePreviousCard": true } },
                { "_DisplayCards": { "_DisplayImage": "./Page/Card2", "_HasMultipleDialogs": true,
                    "_DisplayImageList": ["./Page/Card3", "./Page/Card4"] } }] }] },
        "children": [{ "name": "Page", "Canvas": {}, "children": [
            { "repeat": 5, "name": "Card{i}", "UIRect": [400, 300], "Image": "ui/art/fill.svg" }] }] })");
    // Switches off the picture and not its object. Showing the card must bring back the object and
    // leave the picture off.
    At<Image>("Card1")->SetEnabled(false); // so that only what lies on it is seen
    play.RunText(R"(wait 1.8
        expect Card0 active
        expect Card1 inactive
        tap Front/Continue
        wait 0.8
        expect Card0 inactive
        expect Card1 active
        expect not Card1 enabled Image
        tap Front/Continue
        wait 0.8
        tap Front/Continue
        wait 0.1
        expect Card2 _Color[3] 1        # the picture of both cards stays, and the second adds two bubbles
        until Card3 _Color[3] 1 within 3
        expect Card4 _Color[3] 1
        until Page inactive within 6)");
}

// The card lies right below the cutscene's object, which thus becomes the panel of the page.
// Turning the page can't hide it, so only the end does.
TEST_F(CutsceneTest, ASinglePageNeedsNoPanelOfItsOwn) {
    Scene(R"({ "template": "cutscene/cutscene.json", "active": true, "children": [
        { "template": "cutscene/picture.json", "name": "Card", "with": { "picture": "ui/art/fill.svg" } } ] })");
    play.RunText("until Card active within 2\nuntil Cutscene inactive within 8");
    At<Game::Common::CutsceneManager>("Cutscene")->Show();
    // The first run has faded this panel to 0. It has to be back at 1 before the first second's
    // wait is over, or the scene would show through.
    play.RunText("wait 0.1\nexpect Cutscene _Alpha 1"); // it covers the scene at once
}

TEST_F(CutsceneTest, SkipEndsItOnceAndItCanBeShownAgainFromItsStart) {
    Enter("KH/0");
    Run("Intro");
    play.RunText("wait 2.5\ntap Front/Continue\nwait 0.2");
    EXPECT_TRUE(IsGameHeard());
    // Being taken away by the story is no end, so it isn't counted. The next run has to begin with
    // card A alone, although B was reached before.
    Run("Take away");
    play.Wait(0.1);
    Run("Intro");
    // The ten seconds would bring out a routine that went on after Skip and ended a second time.
    play.RunText("wait 2.5\nexpect First/A active\nexpect First/B inactive\ntap Intro/Front/Safe/Skip\nwait 10");
    EXPECT_EQ(Ends(), 1);
    // The back key opens the settings only if the cutscene has enabled its handler again.
    play.RunText("expect Chapter/Intro inactive\nback\nuntil ChapterSettings active within 1");
}

TEST_F(CutsceneTest, OneThatWasOpenWhenThePlayerLeftComesAgainUntilItHasEndedOrIsTakenAway) {
    auto comeBack = [this] {
        play.Quit();
        Enter("KH/0");
    };
    Enter("KH/0");
    Run("Intro");
    Run("Take away");
    comeBack();
    play.RunStep("expect Chapter/Intro inactive");

    Run("Intro");
    comeBack();
    // Leaving twice shows that a cutscene which came back by itself is noted as open once more.
    comeBack();
    play.RunText("expect Chapter/Intro active\nwait 1.5\ntap Intro/Front/Safe/Skip");
    EXPECT_EQ(Ends(), 1);
    // Skipping counts as having seen it, just like watching it to the end.
    EXPECT_EQ(UserGameData::GetInt("_intro"), 1);
    comeBack();
    play.RunStep("expect Chapter/Intro inactive");
}

TEST_F(CutsceneTest, OneThatFollowsASavedChangeOfTheInventoryComesAgainAfterACrash) {
    Enter("KH/0");
    Run("Gift and intro");
    // The play is killed here instead of quitting. The gift and the open cutscene must both be in
    // the save by then, or the player would have the cane but miss the cutscene that follows it.
    play.RunText("wait 0.1\nkill");
    Enter("KH/0");
    play.RunText("expect holds cane\nexpect Chapter/Intro active");
}

TEST_F(CutsceneTest, TheBackKeySkipsABrokenVideo) {
    Enter("KH/0");
    LocalizationTable::Instance()->SetActiveLanguage("de");
    Run("Film");
    // The back key answers the error box, and that has to act as Skip: no box is left, and the
    // story hears one end.
    play.RunText("until MessageBox active within 20\nwait 0.5\nback\nwait 3");
    EXPECT_EQ(AnswerBox(), "");
    EXPECT_EQ(Ends(), 1);
}

TEST_F(CutsceneTest, AVideoEndsItsPageAndABrokenOneIsSkippedAfterItsBox) {
    Enter("KH/0");
    Run("Film");
    play.RunText("until Film/Video active\nuntil Movie/Front inactive\nwait 0.1");
    EXPECT_EQ(Ends(), 1);
    EXPECT_EQ(UserGameData::GetInt("_film"), 0); // it has no variable

    // The end has hidden only the canvas, so it is shown again by hand before another object above
    // the cutscene takes its place.
    play.Find("Movie/Front")->SetActive(true);
    At<Game::Common::CutsceneManager>("Movie")->_CanvasObject = play.Find("Cinema"); // the canvas may also lie above it
    LocalizationTable::Instance()->SetActiveLanguage("de");
    Run("Film");
    play.Until([this] { return !AnswerBox().empty(); }, "the error box");
    EXPECT_EQ(Ends(), 2);

    LocalizationTable::Instance()->SetActiveLanguage("ru"); // which has none
    Run("Film");
    // Continue looks for a video again and finds none, so the cutscene is still there for Skip
    // after ten seconds.
    play.RunText("wait 2\ntap Movie/Front/Continue\nwait 10\ntap Movie/Front/Safe/Skip\nwait 0.1");
    EXPECT_EQ(Ends(), 3);
}
