/*
 * Plays a chapter as a player would and checks what its story does: dialogues, resuming after a
 * break, conditions and calls, texts, sounds and figures. Before a test, the fixture enters the
 * chapter and waits until it is done. The test then runs blocks by name, reads on with Next, and
 * often leaves and comes back through Restart or Update. The variable steps is the usual witness:
 * blocks add to it, so its value tells which commands have run and how often. Blocks that a test
 * doesn't write itself come from the chapter's own file.
 */
#include "App/Localization/LocalizationTable.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Sound/VelloSoundManager.h"
#include "Chapter/Story/Dialogue/ChatLog.h"
#include "Chapter/Story/Dialogue/DialogCharacterDisplay.h"
#include "Chapter/Story/Dialogue/DialogSystem.h"
#include "Chapter/Story/Texts/AddressedLocalization.h"
#include "Engine/Data/DataFolder.h"
#include "Flow/Commands/Menu.h"
#include "Flow/Dialogue/SayDialog.h"
#include "Flow/EventDispatcher.h"
#include "Harness/App/AppTest.h"

#include <fmt/format.h>

using namespace Quarrow;

using Storyflow::AddressedLocalization;
using Storyflow::Extension::DialogSystem;

// The chapter of content/tale/tale.json has started.
class ChapterStoryTest : public AppTest {
protected:
    void SetUp() override { Enter(); }
    // The wait for IsDone matters: before it, the story may not have resumed, and a test would
    // look at a half restored scene.
    void Enter() { play.RunText("chapter KH/0\nuntil Chapter IsDone true"); }
    // Losing the focus comes first because it saves the story. After a bare kill there is only
    // what was saved earlier, and some tests kill that way on purpose.
    void Restart() {
        play.RunText("focus lost\nkill");
        Enter();
    }
    // The player leaves, and comes back to a chapter with these.
    void Update(const std::string& blocks, const std::string& view = "{}") {
        // The blocks become children of the flowchart. Several are parted by commas in the
        // argument itself, and an empty string gives a chart without blocks. The view's JSON is
        // the GameView of Hall. As steps begins at 0 and busy at false, other values after a visit
        // were set or restored.
        File("tale/tale.json", R"({ "template": "chapter/chapter.json", "children": [{ "template": "chapter/story.json",
            "Flowchart": { "variables": { "steps": 0, "busy": false } }, "children": [)" +
                                   blocks + R"(] }, { "name": "House", "SubScene": {}, "children": [
            { "template": "chapter/view.json", "name": "Hall", "GameView": )" +
                                   view + "}] }] }");
        Restart();
    }

    Ref<Flow::Flowchart> Chart(const std::string& name = "Story") { return play.Find("Chapter/" + name)->Get<Flow::Flowchart>(); }
    // A failed ASSERT leaves this helper but not the test that called it, so the expectations
    // after it still run and may fail as well.
    void Run(const std::string& block) { ASSERT_TRUE(Chart()->ExecuteBlock(block)); }
    bool IsRunning(const std::string& block) { return Chart()->FindBlock(block)->IsExecuting(); }
    int Steps(const std::string& chart = "Story") { return Chart(chart)->Get<int>("steps"); }
    static bool IsIgnoring() { return Flow::EventDispatcher::Current().pIsIgnored(); }
    static Ref<AddressedLocalization> Texts() { return World::Current().FindComponent<AddressedLocalization>(); }

    static std::string Line() { // empty when none is shown
        Ref<Flow::SayDialog> dialog = Flow::SayDialog::GetSayDialog();
        return dialog->IsActive() ? dialog->storyText->_Text : "";
    }
    // The button has to be active before it can be tapped, and the short wait lets the next line
    // appear, so that Line() can be read right after this.
    void Next() { play.RunText("until Box/*/Continue active\ntap Box/*/Continue\nwait 0.1"); }
};

// ---- Dialogue ----

TEST_F(ChapterStoryTest, TheSceneIsDeafFromTheFirstLineToTheLastHoweverItEnds) {
    Run("Talk");
    // Talk takes four taps. The scene has to be deaf before each of them and must hear again right
    // after the last.
    for (int line = 0; line < 4; line++) {
        EXPECT_TRUE(IsIgnoring()) << line;
        Next();
    }
    EXPECT_FALSE(IsIgnoring());
    // The second run is ended from outside in the middle of a line. That path has to give the
    // scene its hearing back too, and has to take the line away.
    Run("Talk");
    Chart()->FindBlock("Talk")->Stop();
    EXPECT_FALSE(IsIgnoring());
    EXPECT_EQ(Line(), "");
}

TEST_F(ChapterStoryTest, APortraitStandsOnItsSideAndIsMirroredToFaceItsWay) {
    Run("Talk");
    play.RunText("expect LeftPortrait active\nexpect LeftPortrait scale 1\nexpect RightPortrait inactive");
    Next();
    // The second line's speaker stands on the right. The x scale of -1 mirrors the picture, and
    // the left portrait has to go when the right one comes.
    play.RunText("expect RightPortrait active\nexpect RightPortrait scale -1,1\nexpect LeftPortrait inactive");
    Chart()->FindBlock("Talk")->Stop();
    Run("Loop"); // a line without one
    play.RunText("expect LeftPortrait inactive\nexpect RightPortrait inactive");
}

TEST_F(ChapterStoryTest, ASkipGoesOnAtTheDialoguesEndAndItsCallerWaitsForThat) {
    Run("Call talk");
    Next();
    play.RunText("tap Box/Skip");
    // A Talk that is read to its end leaves 111 in steps, as the first test of resuming shows.
    // Here the 10 is missing, for the part that was skipped, and 1000 has come on top: 1 + 100 +
    // 1000.
    EXPECT_EQ(Steps(), 1101);
    EXPECT_EQ(Line(), "");
    EXPECT_FALSE(IsIgnoring());
    play.RunText("call Intro ShowCharacterInfoPanel\nexpect Bubble inactive");

    // The dialogue that was skipped is over: a later line doesn't lead back into it.
    Run("Chatter");
    play.RunText("wait 0.1\nexpect Box/Skip inactive");
    // Nothing can be skipped now, so neither the count nor the shown line may change.
    DialogSystem::Instance()->DoSkip();
    EXPECT_EQ(Steps(), 1101);
    EXPECT_EQ(Line(), "And so on.");
}

TEST_F(ChapterStoryTest, ALineThatWaitsForItsTurnLeavesTheShownOneItsSpeaker) {
    Run("Talk");
    // Chatter wants to speak while Talk's line is still shown. It has to wait, and until then it
    // may neither change the portraits nor raise DialogCount.
    Run("Chatter");
    play.RunText("expect LeftPortrait active\nexpect RightPortrait inactive");
    EXPECT_EQ(DialogSystem::Instance()->DialogCount(), 1);
    Chart()->FindBlock("Talk")->Stop();
    play.RunText("wait 0.1\nexpect LeftPortrait inactive\nexpect RightPortrait active");
    // Chatter has taken over by now, so the end of Talk must not have made the scene hear again.
    EXPECT_TRUE(IsIgnoring());
}

TEST_F(ChapterStoryTest, TheLogHoldsALongDialogueAndShowsItsEnd) {
    auto log = At<Storyflow::Extension::ChatLog>("Dialogue/Say");
    // With the template among the entries, the log has to cope with a child that is no entry. That
    // is also why only active children are counted below.
    log->itemTemplate = log->itemTemplate->Copy(log->contentParent); // in the list itself, and inactive
    log->itemTemplate->SetActive(false);
    Run("Chatter");
    play.RunText("repeat 40: until Box/*/Continue active; tap Line@0,0; wait 0.05\ntap OpenLeft");
    std::vector<Ref<Object>> entries = play.Find("Entries")->Children();
    ASSERT_EQ(std::ranges::count_if(entries, &Object::IsActive), 40);
    // The lower edge of the last entry lies on that of the window, so the log has opened scrolled
    // to its end.
    EXPECT_NEAR(entries.back()->Get<UIRect>()->WorldBounds().min.y, play.Find("Log/Window")->Get<UIRect>()->WorldBounds().min.y,
                0.05);
    play.Find("Dialogue/Say")->Add<CanvasGroup>(); // a box that can fade stays between two lines
    Next();
    play.RunText("tap OpenLeft\ntap Line@0,0\nexpect Log inactive");
}

TEST_F(ChapterStoryTest, ADialogueMayHaveOnePlateForAllNames) {
    auto log = At<Storyflow::Extension::ChatLog>("Dialogue/Say");
    // Both sides now share one plate. Code that shows the speaker's plate and then hides the other
    // side's would hide the very same object.
    log->namePanelRight = log->namePanelLeft;
    log->nameTextRightPos = nullptr;
    log->tapToContinueVisual = nullptr;
    Run("Talk");
    Next();
    EXPECT_TRUE(log->namePanelLeft->IsActive());
    // The second speaker belongs to the right, but there is no position for a name there. So the
    // name stays at the left one.
    EXPECT_TRUE(log->nameText->Owner()->IsBelow(log->nameTextLeftPos));
}

TEST_F(ChapterStoryTest, ADialogueThatIsClearInItsFileIsSeenWhenSomebodyTalks) {
    Ref<CanvasGroup> group = play.Find("Dialogue/Say")->Add<CanvasGroup>();
    group->_Alpha = 0;
    Run("Talk");
    EXPECT_EQ(group->_Alpha, 1);
}

TEST_F(ChapterStoryTest, ACharacterIsLiftedOutAndIntroducedInTheAppsLanguage) {
    // Doll normally has order 2, below the 3 of Dark. At 4 it stands in front of the darkness, and
    // hiding the panel has to bring back both its order and its scale.
    play.RunText("call Intro ShowCharacterInfoPanel\nexpect Dark active\nexpect Dark _Order 3\nexpect Doll _Order 4\n"
                 "expect Doll scale 1.1\nexpect Bubble at Beside\nexpect Words _Text Skip");
    // The language changes while the bubble is open, so a text that is already shown has to
    // follow.
    LocalizationTable::Instance()->SetActiveLanguage("de");
    play.RunText("expect Words _Text Überspringen\ncall Intro HideCharacterInfoPanel\nexpect Dark inactive\n"
                 "expect Doll _Order 2\nexpect Doll scale 1\nexpect Intro/Bubble inactive");
}

TEST_F(ChapterStoryTest, SpeakersOnAStageComeBackWithTheirLineAndAreLoggedToo) {
    Run("On stage");
    Next();
    Restart();
    EXPECT_EQ(Line(), "Second.");
    play.RunText("expect Stage/Left/Figure active\nexpect Stage/Right/Figure active");
    Next();
    // The log begins anew with the visit: its first entry is the line that was resumed, not the
    // one read before it.
    play.RunText("tap OpenLeft\nexpect Entries/*[0]/Text _Text Second.");
}

TEST_F(ChapterStoryTest, ALineIsReadToItsEndThoughItsPortraitCannotBeShown) {
    At<Common::DialogCharacterDisplay>("Dialogue/Say")->imageRight = nullptr;
    // The error is announced before the block runs, as it comes up while the second line looks for
    // its portrait.
    play.ExpectError("imageRight: it has to be set");
    Run("Talk");
    EXPECT_FALSE(Line().empty());
    Next();
    EXPECT_EQ(Line(), "Second.");
    // Both lines count, though the second has no picture. In the test with Chatter the count stays
    // at 1 while a line is only waiting.
    EXPECT_EQ(DialogSystem::Instance()->DialogCount(), 2);
}

// ---- Resuming ----

TEST_F(ChapterStoryTest, ADialogueResumesAtItsLineAndOnlyOnce) {
    Run("Talk");
    Next();
    Next();
    Restart();
    Restart(); // the record of a resumed block is as good as the first
    EXPECT_EQ(Line(), "Third.");
    EXPECT_TRUE(IsIgnoring());
    Next();
    Next();
    // Two restarts lie in between, and still each digit is 1. A part that was run again would have
    // left a 2 somewhere.
    EXPECT_EQ(Steps(), 111);

    // After the save is loaded from the main menu, neither a line of Talk nor its 111 may turn up.
    UserGameData::Instance()->OnMainMenuLoadSaveState();
    Enter();
    EXPECT_EQ(Line(), "");
    EXPECT_EQ(Steps(), 0);
}

TEST_F(ChapterStoryTest, AWaitBeginsAnew) {
    Run("Pause");
    // These five seconds must not be credited to the wait after the return. If they were, 5 + 3 =
    // 8 would have ended it by the first check below, which still finds 1. It ends between 3 and 6
    // seconds after the return.
    play.RunText("wait 5\nquit");
    Enter();
    play.Wait(3);
    EXPECT_EQ(Steps(), 1);
    play.Wait(3);
    EXPECT_EQ(Steps(), 11);
}

TEST_F(ChapterStoryTest, ACallerWaitsAgainForABlockOfAnotherFlowchart) {
    Run("Ask");
    Restart();
    EXPECT_EQ(Line(), "Aside.");
    // The caller has added its 1 and stands at the call. Its 10 follows only when the block in
    // Side has ended, which takes another Next.
    EXPECT_EQ(Steps(), 1);
    Next();
    EXPECT_EQ(Steps("Side"), 11);
    EXPECT_EQ(Steps(), 11);
}

TEST_F(ChapterStoryTest, ABlockThatEndsAsThePlayerLeavesIsNotCalledAgain) {
    Run("Ask");
    // The called block ends, and the player leaves right away. The next visit has to take the call
    // as done and go on behind it to 11, without the line.
    Chart("Side")->FindBlock("Aside")->Stop();
    Restart();
    EXPECT_EQ(Line(), "");
    EXPECT_EQ(Steps(), 11);
}

TEST_F(ChapterStoryTest, ABannerIsNotShownAgainAndTheBlockThatEndsWithItIsNotStartedAgain) {
    Run("Tell");
    Restart();
    // A second start of the called block would make this 2. The caller still gets behind the call
    // and adds its 10.
    EXPECT_EQ(Steps("Side"), 1);
    EXPECT_EQ(Steps(), 10);
    play.RunText("expect Feedback inactive");
}

TEST_F(ChapterStoryTest, AFlightThatWasCutOffCountsItsItemOnceAndTheBlockGoesOnBehindIt) {
    // Six rounds: two commands, each left in three ways. The last way kills the app after 0.02
    // seconds without losing the focus first, so the item has to be in a save almost from the
    // start of the flight.
    for (const char* command : {"CollectItem", "AddToInventory"})
        for (const char* leaving : {"wait 0.5\nfocus lost\nkill", "wait 0.5\nquit", "wait 0.02\nkill"}) {
            SCOPED_TRACE(fmt::format("{}, {}", command, leaving));
            Run(command);
            // The block counts behind the flight, so a 1 here would mean that it didn't wait.
            EXPECT_EQ(Steps(), 0);
            play.RunText(leaving);
            Enter();
            play.RunText("expect holds coin");
            EXPECT_EQ(Steps(), 1);
            EXPECT_EQ(Line(), "Mine.");
            // Without the reset, the coin and the story of this round would still be there in the
            // next, which would then prove nothing.
            UserGameData::Instance()->ResetChapter(0);
            Enter();
        }
}

TEST_F(ChapterStoryTest, ALoopResumesInItsPresentRound) {
    Run("Loop");
    Next();
    Next();
    Restart();
    EXPECT_EQ(Line(), "Again.");
    play.RunText("expect LeftName inactive"); // nobody says it
    EXPECT_EQ(Steps(), 2);                    // what the earlier rounds have counted is still there
}

TEST_F(ChapterStoryTest, AFadeThatWasCutOffStillLeadsToItsView) {
    Run("Walk");
    play.Wait(0.5);
    Restart();
    // The player left half a second into the fade. The new visit has to arrive where the fade was
    // leading: in Attic, with the camera at 40,0 and the line that follows.
    play.RunText("until Box/Line _Text \"Up here.\"\nexpect view Attic\nexpect Camera at 40,0");
    play.RunText("kill"); // only the fade's own save tells of it
    Enter();
    EXPECT_EQ(Line(), "Up here.");
}

TEST_F(ChapterStoryTest, ACommandThatSavesTheChapterIsNotRunAgain) {
    Run("Jump");
    // There is no loss of focus before this kill, so the next visit finds what the command itself
    // has saved.
    play.RunText("wait 0.1\nkill");
    Enter();
    EXPECT_EQ(Steps(), 0);
}

TEST_F(ChapterStoryTest, LeavingBeforeTheResumeLosesNothing) {
    Run("Talk");
    Next();
    Run("Choose"); // its question waits for the end of the line, and so does the line of another flowchart
    Chart("Side")->ExecuteBlock("Aside");
    // Unlike Enter, this doesn't wait for IsDone.
    play.RunText("quit\nchapter KH/0");

    // The view is there but the chapter isn't done, so the story hasn't resumed yet. Leaving now
    // must not replace the good record with one of a story that seems to do nothing.
    play.RunText("scene tale/tale.json\nuntil view Hall\nexpect Chapter IsDone false");
    Restart();
    EXPECT_EQ(Line(), "Second.");
}

TEST_F(ChapterStoryTest, HoweverLongThePicturesTakeThePlayerWaitsUntilTheStoryHasResumed) {
    for (std::string seconds : {"2.9", "3.1", "5"}) {
        play.RunText("quit\npictures take " + seconds + "\nchapter KH/0");
        // No step waits for IsDone here: it has to be true as soon as the chapter step has
        // returned, however slow the pictures are.
        play.RunStep("expect Chapter IsDone true");
    }
}

TEST_F(ChapterStoryTest, AnOldStoryDoesNotResumeInAFreshChapterOrScene) {
    Run("Talk");
    // Talk was running in chapter 0. Chapter 1 has to begin without its line.
    play.RunText("quit\nchapter KH/1\nuntil Chapter IsDone true");
    EXPECT_EQ(Line(), "");

    Enter();
    Run("Talk");
    // Losing the focus writes a record while Talk is running, and the app goes on. Onwards then
    // leads to another scene, where that record must no longer count.
    play.RunText("focus lost\nfocus gained");
    Run("Onwards");
    Restart();
    EXPECT_EQ(Line(), "");
}

TEST_F(ChapterStoryTest, AfterAVisitToAVersionWithoutABlockItGoesOnAndItsChoicesStayMade) {
    auto choices = [] {
        return std::ranges::count_if(World::Current().FindComponents<Flow::Menu>(true), &Flow::Menu::WasChosen);
    };
    Run("Choose");
    play.RunText("wait 0.6\ntap Choices/2\nwait 0.1");
    Next();
    play.RunText("focus lost\nkill");
    // In this version the story has no blocks at all, so the record finds nothing to resume. It
    // must survive the visit nevertheless, even when the app saves again on leaving.
    File("tale/tale.json", R"({ "template": "chapter/chapter.json", "children": [{ "template": "chapter/story.json" },
        { "name": "House", "SubScene": {}, "children": [{ "template": "chapter/view.json", "name": "Hall" }] }] })");
    Restart();
    EXPECT_EQ(choices(), 0);
    play.RunText("focus lost\nkill");
    // With the written file gone, the chapter's own one is read again. The line and the choice
    // made two visits ago have to be back.
    std::filesystem::remove(Folder() / "tale/tale.json");
    Restart();
    EXPECT_EQ(Line(), "Second.");
    EXPECT_EQ(choices(), 1);
}

TEST_F(ChapterStoryTest, WhatAHalfToldBlockHasSetCountsOnceAndOnlyWhereTheBlockIs) {
    // The block sets busy, counts, saves the count and then waits, so the player leaves it half
    // told with everything already set.
    std::string count = R"({ "name": "Count", "Block": [{ "SetVariable": "busy", "to": true },
        { "SetVariable": "steps", "add": 1 }, { "SaveVariableEx": "steps", "key": "s" }, { "Wait": 9 }] })";
    Update(count);
    Run("Count");
    Update("");
    // The block that set busy is missing from this version. Nothing would ever set it back, so it
    // has its first value again.
    EXPECT_FALSE(Chart()->Get<bool>("busy"));
    Update(count);
    EXPECT_TRUE(IsRunning("Count"));
    EXPECT_TRUE(Chart()->Get<bool>("busy"));
    // The count is restored as 0 + 1. Running the command again on top of the saved 1 would give
    // 2.
    EXPECT_EQ(Steps(), 1);
}

TEST_F(ChapterStoryTest, WhatWasSavedAnewDuringABlockIsLoadedAtTheNextVisit) {
    // Three ways in which the waiting block may have dealt with the key before: it loaded it,
    // saved it itself, or called another block that did.
    for (const char* before : {R"({ "LoadVariableEx": "steps", "key": "s" })",
                               R"({ "SetVariable": "steps", "to": 1 }, { "SaveVariableEx": "steps", "key": "s" })",
                               R"({ "SetVariable": "steps", "to": 1 }, { "Call": "Keep" })"}) {
        Update(fmt::format(R"({{ "name": "Arrive", "LevelReady": {{}}, "Block": [{{ "LoadVariableEx": "steps", "key": "s" }}] }},
            {{ "name": "Keep", "Block": [{{ "SaveVariableEx": "steps", "key": "s" }}] }},
            {{ "name": "Wait", "Block": [{}, {{ "Wait": 9 }}] }})",
                           before));
        Run("Wait");
        // The key s of a command is _s in the save. At the next visit Arrive loads this 5, and the
        // value that Wait had when the player left must not be put over it.
        UserGameData::SetInt("_s", 5); // as a cutscene does
        Restart();
        EXPECT_EQ(Steps(), 5) << before;
        // Otherwise the restart in the next round's Update would find Wait still running and
        // resume it.
        Chart()->FindBlock("Wait")->Stop();
    }
}

TEST_F(ChapterStoryTest, ABlockThatIsGoneKeepsNoVariableFromBeingLoaded) {
    const std::string arrive = R"({ "name": "Arrive", "LevelReady": {}, "Block": [{ "LoadVariableEx": "steps", "key": "s" }] })";
    Update(arrive + R"(, { "name": "Wait", "Block": [{ "SetVariable": "steps", "to": 1 }, { "Wait": 9 }] })");
    Run("Wait");
    UserGameData::SetInt("_s", 5); // as a cutscene does
    // Wait had set steps to 1 when the player left, but it no longer exists in this version. So
    // its 1 has no claim, and the 5 that Arrive loads stands.
    Update(arrive);
    EXPECT_EQ(Steps(), 5);
}

TEST_F(ChapterStoryTest, WhatWasLoadedStaysThoughItsKeyMeansAnotherValueNow) {
    // While busy is false the key reads s_false, and the 5 is found. Turn makes it s_true, under
    // which nothing is saved. Loading once more on resuming would lose the 5, so the loaded value
    // itself has to be kept.
    Update(R"({ "name": "Wait", "Block": [{ "LoadVariableEx": "steps", "key": "s_{$busy}" }, { "Wait": 9 }] },
        { "name": "Turn", "Block": [{ "SetVariable": "busy", "to": true }, { "SaveVariableEx": "busy", "key": "b" }] })");
    UserGameData::SetInt("_s_false", 5);
    Run("Wait");
    Run("Turn");
    Restart();
    EXPECT_EQ(Steps(), 5);
}

TEST_F(ChapterStoryTest, ABlockGoesOnWhereItWasThoughAnUpdateHasAddedAndRemovedCommands) {
    // The words from which the versions of a block are put together. As busy stays false, an if
    // leads to its else.
    const std::map<std::string, std::string> commands{{"if", R"({ "If": "busy" })"},
                                                      {"else", R"("Else")"},
                                                      {"end", R"("End")"},
                                                      {"call", R"({ "Call": "Other" })"},
                                                      {"yes", R"({ "Menu": "Yes", "id": 11, "target": "Other" })"},
                                                      {"no", R"({ "Menu": "No", "id": 12 })"},
                                                      {"show", R"({ "SetActive": "Chapter/Story/Lamp" })"},
                                                      {"count", R"({ "SetVariable": "steps", "add": 1 })"}};
    auto version = [&](const std::string& words) {
        std::string block;
        std::istringstream in(words);
        for (std::string word; in >> word;) { // a number is a line
            block += block.empty() ? "" : ", ";
            block += commands.contains(word) ? commands.at(word) : fmt::format(R"({{ "SayEx": "{0}", "id": {0} }})", word);
        }
        Update(R"({ "name": "Lamp", "active": false }, { "name": "Other", "Block": [{ "SayEx": "9", "id": 9 }] },
            { "name": "Talk", "Block": [)" +
               block + "] }");
    };
    struct Case {
        const char *before, *left, *after, *rest; // the line at which the player leaves, and those that he reads later
        int count;
    };
    for (const Case& one : {Case{"if 1 else 2 count end", "2", "3 if 1 else 2 count end", "2", 1},
                            {"1 2 count", "2", "2 count", "2", 1},
                            {"1 2 3", "2", "1 4 3", "4 3", 0},
                            {"1 show 2", "2", "4 5 6 1 show 2", "2", 0},
                            {"1 2 call count 3", "9", "call count 3", "9 3", 1},
                            {"1 call count", "9", "count 4 1 call 5 count", "9 5", 1},
                            {"yes count", "9", "1 yes no count", "9", 1},
                            {"if 1 else 2 count end 3", "2", "if 1 else count end 3", "3", 1},
                            {"1 call count 3", "9", "1 show call count 3", "9 3", 1},
                            {"1 count call 3", "9", "1 call 3", "9 3", 1},
                            {"1 call call 3", "9", "1 call 3", "9 3", 0},
                            {"1 call count", "9", "1 2 count", "2 9", 1},
                            {"1 count 2 3", "3", "3 1 count 2", "", 1},
                            {"1 2 count", "2", "1 count 2", "2", 1},
                            {"1 2", "2", "1 3 count 4", "3 4", 1}}) {
        SCOPED_TRACE(one.after);
        version(one.before);
        Run("Talk");
        if (one.before == std::string("yes count"))
            play.RunText("wait 0.6\ntap Choices/1\nwait 0.1");
        while (Line() != one.left)
            Next();
        version(one.after);
        // Lamp is inactive in the file, so a show that had run has to take effect again. A show
        // that the update put in front of the player's place has not run, and Lamp stays dark.
        EXPECT_EQ(play.Holds("Lamp active"), std::string(one.before).find("show") != std::string::npos);
        std::string rest;
        for (; !Line().empty(); Next())
            rest += (rest.empty() ? "" : " ") + Line();
        EXPECT_EQ(rest, one.rest);
        EXPECT_EQ(Steps(), one.count);
        EXPECT_FALSE(IsRunning("Talk"));
    }
}

TEST_F(ChapterStoryTest, ATextGoesOnAsAndWhereItWasWhateverOthersHaveSaid) {
    // Read writes into Letter, not into the common box, and its second line is added to its first.
    // Wonder has spoken in between and is still waiting when the player leaves.
    Update(R"({ "name": "Letter", "active": false, "Label": {}, "SayDialog": { "storyText": "." } },
        { "name": "Wonder", "Block": [{ "SayEx": "Hm.", "id": 1 }, { "Wait": 9 }] },
        { "name": "Read", "Block": [{ "SetVariable": "steps", "add": 1 },
            { "SayEx": "{$steps} door", "id": 2, "waitForClick": false, "setSayDialog": "Chapter/Story/Letter" },
            { "SayEx": ", locked.", "id": 3, "extendPrevious": true }] })");
    Run("Wonder");
    Next();
    Run("Read");
    play.RunText("wait 1");
    Restart();
    // The 1 is the value of steps, counted once. The addition has to join the text in Letter and
    // not the "Hm." of Wonder.
    play.RunText("expect Letter _Text \"1 door, locked.\"");
}

// Older versions of the app kept the histories in files of their own.
TEST_F(ChapterStoryTest, ADamagedHistoryOrAnUnknownBlockResumesNothing) {
    // Each text comes with the steps expected after it. In the third, the variables can be read
    // but the blocks can't, and then the 7 isn't taken either. In the fourth, the index is the
    // largest int, so that adding one to it would overflow. The last is sound and has its
    // variables restored, though no block was running.
    const std::pair<const char*, int> files[] = {
        {"", 0},
        {"{\"ints\": {", 0},
        {R"({"ints": {"steps": 7}, "executingBlocks": null})", 0},
        {R"({"executingBlocks": [{"blockId": 5, "commandList": [{"commandIndex": 2147483647}]}]})", 0},
        {R"({"ints": {"steps": 7}, "executingBlocks": []})", 7}};
    for (auto [text, steps] : files) {
        // The app is ended before the file is written, so that the next visit starts from this
        // text.
        play.RunText("kill");
        DataFolder::Current().Write("KH/flow/Story.json", text);
        Enter();
        EXPECT_EQ(Steps(), steps) << text;
    }
}

// They kept the last choice of a question as the command that is running.
TEST_F(ChapterStoryTest, AnOldHistoryResumesWithAllChoices) {
    play.RunText("kill");
    // Command 1 is marked as running and command 0 isn't. Going on from 1 alone would offer a
    // single choice, so the test looks for the second button and then takes the first.
    DataFolder::Current().Write("KH/flow/Story.json", R"({"executingBlocks": [{"blockId": 7, "commandList": [
        {"blockId": 7, "commandIndex": 0}, {"blockId": 7, "commandIndex": 1, "executing": true}]}]})");
    Enter();
    play.RunText("wait 0.6\nexpect Choices/2 active\ntap Choices/1\nwait 0.1");
    EXPECT_EQ(Line(), "Aside.");
}

TEST_F(ChapterStoryTest, WhatAnOldHistoryHasCountedIsNotCountedAgain) {
    // The id has to be read while the chapter is still there.
    int talk = Chart()->FindBlock("Talk")->ItemId();
    play.RunText("kill");
    // The 7 already contains what the command before the running one has counted. Going through
    // that command again must not make it 8.
    DataFolder::Current().Write("KH/flow/Story.json", fmt::format(R"({{"ints": {{"steps": 7}}, "executingBlocks": [
        {{"blockId": {0}, "commandList": [{{"blockId": {0}}}, {{"blockId": {0}, "commandIndex": 1, "executing": true}}]}}]}})",
                                                                  talk));
    Enter();
    EXPECT_EQ(Steps(), 7);
}

TEST_F(ChapterStoryTest, SavedVariablesComeBackByThemselvesAndByTheirKeys) {
    Run("Remember");
    Run("Remember");
    Restart();
    // The second restart shows that restored variables are written again, and not lost after one
    // visit.
    Restart();
    EXPECT_EQ(Chart()->SubstituteVariables("{$rounds} {$mood} {$luck} {$met}"), "2 wary 0.25 true");
    EXPECT_EQ(UserGameData::GetInt("_b"), 1);
    Run("Recall");
    EXPECT_EQ(Chart()->SubstituteVariables("{$steps} {$mood} {$luck}"), "2 wary 0"); // "l" lies in the preferences
}

// ---- Conditions and calls ----

TEST_F(ChapterStoryTest, ConditionsFollowTheSceneAndTheInventory) {
    auto facts = [this] { // the blocks "Fact N" whose conditions hold
        std::string holding;
        // A fact whose condition holds sets steps to 1, and append(1, digit) adds its digit once.
        // With 0 nothing is added. So "014" means that facts 0, 1 and 4 hold, and the others
        // don't.
        for (char digit : std::string("01234567")) {
            Chart()->Set("steps", 0);
            Run(std::string("Fact ") + digit);
            holding.append(Steps(), digit);
        }
        Chart()->Set("steps", 0);
        return holding;
    };
    EXPECT_EQ(facts(), "0");
    Run("Branch");
    EXPECT_EQ(Steps(), 100);

    Run("Equip");
    play.RunText("settle\nselect coin");
    EXPECT_EQ(facts(), "014");
    play.RunText("settle\nselect key");
    EXPECT_EQ(facts(), "0134");
    // facts() has set steps back to 0, so the 1000 comes from Branch alone. With no item in hand
    // it took another way and gave 100.
    Run("Branch");
    EXPECT_EQ(Steps(), 1000);

    Run("Use");
    UserGameData::Instance()->CurrentChapterData()->completedMiniGames.push_back("Broome-Lockpuzzle");
    EXPECT_EQ(facts(), "12567");
}

TEST_F(ChapterStoryTest, TheModeOfACallTellsWhatTheCallerDoes) {
    struct Case {
        std::string mode;
        // What the caller has counted while the called line is shown, and once it has been read.
        // Continue counts at once, WaitUntilFinished only afterwards, and the other two not at
        // all.
        int during, after;
    };
    for (const Case& one : {Case{"Stop", 0, 0}, {"Continue", 1, 1}, {"WaitUntilFinished", 0, 1}, {"StopThenCall", 0, 0}}) {
        SCOPED_TRACE(one.mode);
        Chart()->Set("steps", 0);
        Run("Mode " + one.mode);
        EXPECT_EQ(Line(), "Aside.");
        EXPECT_EQ(Steps(), one.during);
        Next();
        EXPECT_EQ(Steps(), one.after);
        EXPECT_FALSE(IsRunning("Mode " + one.mode));
    }
}

TEST_F(ChapterStoryTest, ACallBeginsAtItsLabelAndNeverWaitsInVain) {
    Run("To label");
    EXPECT_EQ(Steps("Side"), 10);
    Run("To nowhere");
    Run("Mode Stop");
    Run("Mode WaitUntilFinished"); // it is running already
    // By the table of the test above, Stop adds nothing and WaitUntilFinished adds 1. The other 1
    // comes from the calls before them. The caller thus went on although the called block was
    // already running.
    EXPECT_EQ(Steps(), 2);
    Next();
    std::string log;
    // The restart of a loop that can't go on in its round shows in the log, so the text is
    // gathered here.
    LogListener listener([&](LogLevel, const std::string& text) { log += text; });
    Run("Loop");
    Next();
    EXPECT_EQ(Line(), "Again.");
    EXPECT_PRED_FORMAT2(testing::IsSubstring, "starts again from its first command", log);
}

TEST_F(ChapterStoryTest, BlocksThatStopAndCallEachOtherWithoutAWaitEndWithAnError) {
    // The error comes up inside Run, so it has to be announced first. Without a limit, the two
    // blocks would call each other forever and Run would not return.
    play.ExpectError("To goes round in circles without a wait");
    Run("To");
    EXPECT_FALSE(IsRunning("To") || IsRunning("Fro"));
}

// ---- Texts ----

TEST_F(ChapterStoryTest, TheLineAfterASwitchIsInTheNewLanguage) {
    Run("Languages");
    EXPECT_EQ(Line(), "Good morning.");
    Next();
    // The German row itself refers to weather, whose German text is kalt. So the line is
    // translated first, and then its reference is replaced.
    EXPECT_EQ(Line(), "Es ist, nun ja, \"kalt\".");
    play.RunText("expect Speaker _Text Anna");
    Next();
    // The line is Russian already while the banner is still in German.
    play.RunText(
        "expect Feedback/Text _Text Verschlossen.\nuntil Box/Line _Text \"Доброе утро.\"\nexpect Feedback/Text _Text Schlüssel");
}

TEST_F(ChapterStoryTest, WhatALanguageLacksIsShownAsItIsWritten) {
    // The third command of the block, asked for its own text before references are replaced.
    auto second = [this] { return Chart()->FindBlock("Languages")->Commands().At(2).As<Flow::Localizable>()->GetStandardText(); };
    for (auto [code, weather] : {std::pair{"ru", "холодно"}, {"fr", "cold"}}) {
        // German goes first so that its translation stands in the scene. Russian has no text for
        // this line and French has no column at all. In both cases the written text has to return,
        // not stay German.
        Texts()->SetActiveLanguage("de", true);
        Texts()->SetActiveLanguage(code, true);
        EXPECT_EQ(second(), "It is {$weather}.");
        // Russian knows weather, and French falls back to the standard text cold. No row has wind,
        // so that reference stays as it is. The doubled braces are for fmt and come out as single
        // ones.
        EXPECT_EQ(Chart()->SubstituteVariables("{$weather}{$weather} {$wind}"), fmt::format("{0}{0} {{$wind}}", weather));
    }
}

TEST_F(ChapterStoryTest, AChapterStartsInTheAppsLanguageAndExportsItsOwnTexts) {
    // The language is changed before the chapter is entered, so its table has to take over the
    // app's language when it loads.
    LocalizationTable::Instance()->SetActiveLanguage("de");
    Restart();
    Run("Languages");
    EXPECT_EQ(Line(), "Guten Morgen.");

    std::string table = Texts()->GetCSVData();
    EXPECT_TRUE(table.starts_with("Key,Description,Standard,de,ru\n"));
    // The first row has no Russian text and ends in an empty cell. Its German text contains commas
    // and quotes, so it is quoted and its quotes are doubled. The row weather belongs to no object
    // and is kept.
    for (const char* row : {"\nSAYEx.Story.2.Ana,,It is {$weather}.,\"Es ist, nun ja, \"\"{$weather}\"\".\",\n",
                            "\nweather,A key that lines refer to,cold,kalt,холодно\n", "\nCHARACTER.Ben,,Benedikta,,\n"})
        EXPECT_NE(table.find(row), std::string::npos) << row;
    EXPECT_EQ(table.find("Gone"), std::string::npos);

    // The carriage return and the spaces around the text are trimmed, while the line break inside
    // stays. No object has the id nothing, so one item is updated and not two.
    Texts()->SetStandardText("#ITEMNAME.Story.4\r\n Old\nkey \n\n#nothing\nAt all");
    EXPECT_EQ(Texts()->NotificationText, "Updated 1 standard text items.");
    EXPECT_NE(Texts()->GetStandardText().find("#ITEMNAME.Story.4\nOld\nkey\n\n"), std::string::npos);
}

// ---- Sound and figures ----

TEST_F(ChapterStoryTest, WhoComesBackDuringATalkHearsItsMusic) {
    std::string talk = R"({ "name": "Talk", "LevelReady": {}, "Block": [
        { "PlayVelloMusic": "kit/sounds/right.ogg" }, { "PlayVelloAmbient": "kit/sounds/wrong.ogg" },
        { "PlayVelloUIMusic": "kit/sounds/turn.ogg", "loop": false }, { "SayEx": "Who is there?", "id": 1 }] })";
    Update(talk);
    play.RunText("expect sound right\nexpect sound wrong\nexpect sound turn");
    Restart();
    EXPECT_EQ(Line(), "Who is there?");
    // The music and the ambient sound go on after the return. The third sound doesn't loop, so it
    // isn't played a second time.
    play.RunText("expect sound right\nexpect sound wrong\nexpect not sound turn");
    // The view now brings music of its own, which has to win over what the talk had started.
    Update(talk, R"({ "_MusicClip": "kit/sounds/solved.ogg" })");
    play.RunText("expect sound solved\nexpect not sound right");
}

TEST_F(ChapterStoryTest, SoundsAreWaitedForKeptByIdAndStopped) {
    auto clip = [](const std::string& name) {
        return Ref(Assets::Current().Load<SoundClip>("kit/sounds/" + name + ".ogg", "the test").get());
    };
    Run("Sounds");
    // Just before the end of the clip the block must still be waiting for it. The next wait leaves
    // time for the rest of the block.
    play.Wait(clip("solved")->Length() - 0.1);
    EXPECT_EQ(Steps(), 0);
    play.Wait(2);
    EXPECT_FALSE(IsRunning("Sounds"));
    // The block keeps the sound's id in a variable. Both sounds are held here so that they can
    // still be asked after Hush whether they play.
    std::shared_ptr<Audio> loop = VelloSoundManager::GetSoundAudio(Chart()->Get<int>("sound")),
                           ambience = VelloSoundManager::GetAmbienceMusicAudio(clip("wrong"));
    ASSERT_TRUE(loop && ambience);
    EXPECT_EQ(loop->Volume(), 0.5f);
    EXPECT_EQ(loop->Min3DDistance(), 9);
    EXPECT_TRUE(loop->IsPlaying() && ambience->IsPlaying());
    EXPECT_FALSE(VelloSoundManager::GetAmbienceMusicAudio(clip("tap"))->IsPlaying());
    EXPECT_EQ(VelloSoundManager::GetMusicAudio(clip("right"))->Volume(), 0.25f);
    EXPECT_TRUE(VelloSoundManager::GetUIMusicAudio(clip("move"))->IsPlaying());

    Run("Hush");
    play.Wait(2);
    EXPECT_FALSE(loop->IsPlaying() || ambience->IsPlaying());
    EXPECT_EQ(VelloSoundManager::GlobalVolume(), 0.5f);
}

TEST_F(ChapterStoryTest, AFigureIsWaitedForUntilItsFirstRoundEndsOrItIsStopped) {
    Run("Dance");
    // The round ends between 0.9 and 1.1 seconds, and the caller counts then and not before.
    play.Wait(0.9);
    EXPECT_EQ(Steps(), 0);
    play.RunText("wait 0.2\nexpect not Hat enabled SpriteRenderer");
    EXPECT_EQ(Steps(), 1);
    Run("Stand");
    play.Wait(0.1);
    // Stand stops the figure long before another round could end. That has to release the waiting
    // block as well.
    EXPECT_EQ(Steps(), 2);
}

TEST_F(ChapterStoryTest, AFigureIsAsItWasWhenThePlayerComesBackDuringATalk) {
    // The sway turns Hat to 30 in two seconds and loops. The bow turns it to 90 in one second, and
    // a completed animation runs Bowed, which counts.
    Update(R"({ "name": "Doll", "id": "doll", "Skeleton": {
            "_Animations": { "sway": { "tracks": { "Hat": { "turn": [[0, 0], [2, 30]] } } }, "bow": { "tracks": { "Hat": { "turn": [[0, 0], [1, 90]] } } } },
            "_Completed": "Story/Bowed -> Run" },
        "children": [{ "name": "Hat", "SpriteRenderer": {} }, { "name": "Wig", "SpriteRenderer": {} }] },
        { "name": "Bowed", "Block": [{ "SetVariable": "steps", "add": 1 }] },
        { "name": "Talk", "LevelReady": {}, "Block": [
        { "PlaySkeletonAnim": "#doll", "animationName": "sway", "loop": true, "waitUntilFinished": false },
        { "ShowAttachmentSkeletonAnim": "#doll", "slotName": "Wig", "show": false }, { "SayEx": "Look!", "id": 1 },
        { "PlaySkeletonAnim": "#doll", "animationName": "bow" }, { "SayEx": "Thanks!", "id": 2 }] })");
    // Update has already started the talk through LevelReady, so this visit resumes it instead of
    // beginning it.
    Restart();
    EXPECT_EQ(Line(), "Look!");
    EXPECT_EQ(At<Skeleton>("Doll")->Current(), "sway");
    play.RunText("expect not Wig enabled SpriteRenderer");
    Next();
    // The bow takes one second, so it is over and the second line is shown when the player leaves.
    play.Wait(1.5);
    Restart();
    EXPECT_EQ(Line(), "Thanks!");
    play.RunText("expect Hat angle 90");
    // On the return, the figure is put into the last pose of the bow. That must not pass for
    // completing it, or Bowed would run and make this 1.
    EXPECT_EQ(Steps(), 0);
}
