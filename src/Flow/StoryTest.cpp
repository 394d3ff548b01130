/*
 * Plays small stories from start to end and checks what the player would see, hear or cause. The
 * tests build scenes from JSON text, start blocks by a tap, a drag or ExecuteBlock, let the
 * harness's time run and then compare variables, labels, positions and active objects. Time moves
 * on only through the play calls, so the waits are part of what is tested: they are chosen to end
 * just before or after a fade, a voice or a pause. A new scene replaces the last one within a
 * test, so objects have to be looked up again after it.
 */
#include "Engine/Data/Preferences.h"
#include "Flow/Block.h"
#include "Flow/Dialogue/MenuDialog.h"
#include "Flow/Dialogue/SayDialog.h"
#include "Flow/Dialogue/Stage.h"
#include "Flow/EventDispatcher.h"
#include "Flow/SceneObjects.h"
#include "Flow/Views/CameraManager.h"
#include "Harness/EngineTest.h"

#include <fmt/format.h>

using namespace Engine;
using namespace Flow;

namespace {

class StoryTest : public EngineTest {
protected:
    // Puts the pieces into one scene as plain text. The blocks become children of the object
    // "Story" and are given without brackets around them. The other objects follow after "Story"
    // is closed, so their text has to begin with a comma.
    void Story(const std::string& variables, const std::string& blocks, const std::string& objects = "") {
        Scene(R"({"objects": [{"name": "Story", "Flowchart": {"variables": )" + variables + R"(}, "children": [)" + blocks +
              "]}" + objects + "]}");
    }
    // Looks the flowchart up at each call, so it also finds the new one after a second Story() in
    // the same test.
    Ref<Flowchart> Chart() { return At<Flowchart>("Story"); }
    int Count(const std::string& name) { return Chart()->Get<int>(name); }
};

TEST_F(StoryTest, TapsStartBlocksUnlessEventsAreIgnored) {
    // A listens to the door alone, while the empty "ObjectClicked" of B takes a tap on either
    // thing. Door and Lamp together therefore give taps = 1 and any = 2.
    Story(R"({"taps": 0, "any": 0})",
          R"({"name": "A", "ObjectClicked": "Door", "Block": [{"SetVariable": "taps", "add": 1}]},
             {"name": "B", "ObjectClicked": {}, "Block": [{"SetVariable": "any", "add": 1}]})",
          R"(, {"name": "Door", "BoxCollider": {"_Size": [1, 1]}, "Clickable2D": {}},
              {"name": "Lamp", "at": [4, 0], "BoxCollider": {"_Size": [1, 1]}, "Clickable2D": {}})");
    play.Tap("Door");
    play.Tap("Lamp");
    EXPECT_EQ(Count("taps"), 1);
    EXPECT_EQ(Count("any"), 2);
    EventDispatcher::Current().IgnoreEvents(true);
    play.Tap("Door");
    EXPECT_EQ(Count("any"), 2);
    // The harness keeps the reason why a tap did nothing, so a play that fails can tell it.
    EXPECT_PRED_FORMAT2(testing::IsSubstring, "the press on Door came while the story ignored taps", play.LastTaps());
    // Events are let through again first, so that only the door's own switch can hold back the
    // next tap.
    EventDispatcher::Current().IgnoreEvents(false);
    At<Clickable2D>("Door")->ClickEnabled = false;
    play.Tap("Door");
    EXPECT_EQ(Count("any"), 2);
}

TEST_F(StoryTest, AThingIsDroppedOnItsTargetOrFliesBack) {
    std::string handlers;
    // Each kind serves as the block's name, as its event and as the variable it counts in. The
    // variables aren't declared: the first "add" makes them, and one that was never set counts as
    // 0.
    for (const char* kind : {"DragStarted", "DragEntered", "DragExited", "DragCompleted", "DragCancelled"})
        handlers += fmt::format(R"({{"name": "{0}", "{0}": "Key", "Block": [{{"SetVariable": "{0}", "add": 1}}]}},)", kind);
    // Drops the comma after the last block, which JSON doesn't allow.
    handlers.pop_back();
    Story(
        "{}", handlers,
        R"(, {"name": "Key", "BoxCollider": {"_Size": [1, 1]}, "Draggable2D": {"returnDuration": 0.5, "returnOnCompleted": false}},
              {"name": "Lock", "at": [4, 0], "BoxCollider": {"_Size": [1, 1]}, "DropTarget": {}})");
    // One digit for each event, in the order started, entered, exited, completed, cancelled.
    auto told = [&] {
        return fmt::format("{}{}{}{}{}", Count("DragStarted"), Count("DragEntered"), Count("DragExited"), Count("DragCompleted"),
                           Count("DragCancelled"));
    };
    // The way leads over the lock at (4, 0) and ends three units above it, outside its box. So the
    // drag enters, exits and is cancelled, and the digit for completed stays 0.
    play.Drag({"Key", "Lock", Vec2{4, 3}});
    EXPECT_EQ(told(), "11101") << "over the lock and away from it";
    // The way back takes 0.5 seconds.
    play.Wait(0.6);
    EXPECT_EQ(play.Find("Key")->Position(), Vec2());
    // Released on the lock: started and entered go up to 2 and completed to 1, while exited and
    // cancelled keep the 1 of the first drag.
    play.Drag({"Key", "Lock"});
    EXPECT_EQ(told(), "22111") << "what is dropped there hasn't left";
    // With "returnOnCompleted" off the key stays where it was dropped. That is only near the
    // middle of the lock, hence the tolerance.
    EXPECT_NEAR(play.Find("Key")->Position().x, 4, 0.5);
}

TEST_F(StoryTest, AThingThatIsCaughtOnItsWayBackStillKnowsItsPlace) {
    Scene(R"({"objects": [{"name": "Key", "BoxCollider": {"_Size": [1, 1]}, "Draggable2D": {"returnDuration": 0.5}}]})");
    Ref<Object> key = play.Find("Key");
    play.Drag({"Key", Vec2{4, 3}});
    // Less than the 0.5 seconds of the return, so the key is still on its way when the next drag
    // takes hold of it.
    play.Wait(0.2);
    // Without this the test could pass for the wrong reason: a key that is home already isn't
    // caught on its way.
    ASSERT_GT(key->Position().Length(), 1);
    play.Drag({"Key", Vec2{-4, 3}});
    play.Wait(0.6);
    // The place to return to is the one before the first drag, not the point in the air where the
    // second one began.
    EXPECT_EQ(key->Position(), Vec2());
    key->Get<Draggable2D>()->DragEnabled = false;
    // No wait follows, so a key that had moved would still be seen away from its place.
    play.Drag({"Key", Vec2{4, 3}});
    EXPECT_EQ(key->Position(), Vec2());
}

TEST_F(StoryTest, SavedVariablesComeBackInALaterStory) {
    // The key of "open" contains the value of "count", so the order of the commands matters. It is
    // saved as "o_7", and loading finds it only because "count" has been loaded before; with the 0
    // of the new story it would look for "o_0".
    const char* blocks =
        R"({"name": "Save", "Block": [{"SaveVariable": "count", "key": "c"}, {"SaveVariable": "open", "key": "o_{$count}"},
                                                       {"SaveVariable": "word", "key": "w"}]},
                            {"name": "Load", "Block": [{"LoadVariable": "count", "key": "c"}, {"LoadVariable": "open", "key": "o_{$count}"},
                                                       {"LoadVariable": "word", "key": "w"},
                                                       {"LoadVariable": "name", "key": "never saved"}]})";
    Story(R"({"count": 7, "open": true, "word": "moor"})", blocks);
    Chart()->ExecuteBlock("Save");
    // The later story begins with other values, so what the checks find can't come from its own
    // defaults.
    Story(R"({"count": 0, "open": false, "word": "", "name": "Ana"})", blocks);
    Chart()->ExecuteBlock("Load");
    EXPECT_EQ(Count("count"), 7);
    EXPECT_TRUE(Chart()->Get<bool>("open"));
    EXPECT_EQ(Chart()->Get<std::string>("word"), "moor");
    // Loading a key that was never saved doesn't keep the old value: "Ana" gives way to an empty
    // text.
    EXPECT_EQ(Chart()->Get<std::string>("name"), "");
}

TEST_F(StoryTest, ALineWaitsForTheTapAndTheVoice) {
    // The first line waits for a tap. The second one is added to it, waits for no tap and lasts as
    // long as its voice. The two custom tags turn *key* and [lock] into bold and slanted text.
    Story(
        "{}",
        R"({"name": "A", "Block": [{"Say": "Look, a *key*!", "character": "Ana"}, {"Say": " And a [lock].", "extendPrevious": true, "waitForClick": false, "voiceOverClip": "kit/sounds/solved.ogg", "waitForVO": true}]})",
        R"(, {"name": "Ana", "Character": "Ana"},
              {"name": "Bold", "CustomTag": {"tagStartSymbol": "*", "tagEndSymbol": "*", "replaceTagStartWith": "<b>", "replaceTagEndWith": "</b>"}},
              {"name": "Slanted", "CustomTag": {"tagStartSymbol": "[", "tagEndSymbol": "]", "replaceTagStartWith": "<i>", "replaceTagEndWith": "</i>"}},
              {"name": "Dialog", "active": false, "SayDialog": {"nameText": "./Name", "storyText": "./Text", "lettersPerSecond": 10, "fadeDuration": 0},
               "children": [{"name": "Name", "Label": {}}, {"name": "Text", "Label": {}}]})");
    Ref<Block> block = Chart()->FindBlock("A");
    block->Execute();
    Ref<SayDialog> dialog = SayDialog::GetSayDialog();
    play.Wait(0.5);
    EXPECT_EQ(dialog->nameText->_Text, "Ana");
    EXPECT_EQ(dialog->storyText->_Text, "Look, a <b>key</b>!");
    // Ten letters a second for 0.5 seconds make about 5; the tolerance of 1 allows for the frame
    // in which the writing began.
    EXPECT_NEAR(dialog->storyText->_VisibleCharacters, 5, 1);
    PointerEvent tap;
    dialog->OnPointerClick(tap); // shows the rest of the line at once
    play.Wait(0.2);
    // -1 means that no letter is held back.
    EXPECT_EQ(dialog->storyText->_VisibleCharacters, -1);
    dialog->OnPointerClick(tap); // a double tap does no more
    // A long wait shows that the second tap wasn't just slow to work: 0.2 seconds after the first
    // it is dropped, and the block is still at its first command.
    play.Wait(5);
    EXPECT_EQ(block->ActiveCommand()->CommandIndex(), 0) << "it waits for the player";
    dialog->OnPointerClick(tap);
    play.RunText("wait 0.2\ntap 4,4\nwait 0.1"); // the next line needs no tap, but one shows the rest of it, too
    EXPECT_TRUE(block->IsExecuting()) << "it lasts as long as its voice";
    play.Wait(3);
    EXPECT_FALSE(block->IsExecuting());
    // The second line was appended to the first one, and both went through the tags.
    EXPECT_EQ(dialog->storyText->_Text, "Look, a <b>key</b>! And a <i>lock</i>.");
    EXPECT_FALSE(dialog->Owner()->IsActive());
}

TEST_F(StoryTest, BlocksThatTalkAtOnceTakeTurns) {
    // All four blocks want the same box. A has two lines in a row, B is stopped while it waits, C
    // waits behind A, and D comes last.
    Story("{}", R"({"name": "A", "Block": [{"Say": "one", "character": "Ana"}, {"Say": "two", "character": "Ana"}]},
                   {"name": "B", "Block": [{"Say": "never"}]}, {"name": "C", "Block": [{"Say": "three", "character": "Ben"}]},
                   {"name": "D", "Block": [{"Say": "four"}]})",
          R"(, {"name": "Ana", "Character": "Ana"}, {"name": "Ben", "Character": "Ben"},
              {"name": "Dialog", "CanvasGroup": {}, "SayDialog": {"nameText": "./Name", "storyText": "./Text", "lettersPerSecond": 0},
               "children": [{"name": "Name", "Label": {}}, {"name": "Text", "Label": {}}]})");
    // Nothing in the scene switches the box off, so it has to hide itself until somebody speaks.
    play.RunStep("expect Dialog inactive");
    for (const char* block : {"A", "B", "C"})
        Chart()->ExecuteBlock(block);
    Ref<SayDialog> dialog = SayDialog::GetSayDialog();
    // Gives the speaker and the line, or an empty text when the box is hidden. Each call also lets
    // 0.4 seconds pass, in which the box can change hands.
    auto shown = [&] {
        play.Wait(0.4);
        return dialog->Owner()->IsActive() ? dialog->nameText->_Text + ": " + dialog->storyText->_Text : "";
    };
    PointerEvent tap;
    // A block that is stopped in the queue has to leave it; otherwise its "never" would turn up or
    // hold back C.
    Chart()->FindBlock("B")->Stop();
    EXPECT_EQ(shown(), "Ana: one");
    dialog->OnPointerClick(tap);
    // The second line of A comes before C, although C has been waiting since the start: a block
    // keeps the box for lines that follow each other.
    EXPECT_EQ(shown(), "Ana: two");
    Chart()->ExecuteBlock("D");
    // Ends the line of A without a tap. C comes next, since it asked before D.
    dialog->Stop();
    EXPECT_EQ(shown(), "Ben: three");
    Chart()->FindBlock("C")->Stop();
    // This line has no character, so the name of the last speaker must be gone.
    EXPECT_EQ(shown(), ": four");
    // D is still waiting for a tap. When its box is destroyed it has to end, not wait forever.
    dialog->Owner()->Destroy();
    play.Frame();
    for (const Ref<Block>& block : Chart()->Blocks())
        EXPECT_FALSE(block->IsExecuting()) << block->Name();
}

TEST_F(StoryTest, ARowOfChoicesIsShownWholeAndInItsTurn) {
    // The conditions between the choices are worked out before the row is shown: "late" is false,
    // so Right takes the place of Home, and "went" is still empty, so Back is left out. The last
    // condition has no choice in it and is only reached after the answer.
    Story(R"({"went": "", "late": false})", R"({"name": "A", "Block": [
                       {"Menu": "Left", "target": "Left"}, {"If": "late"}, {"Menu": "Home"}, "Else", {"Menu": "Right"}, "End",
                       {"If": "went == left"}, {"Menu": "Back"}, "End",
                       {"If": "went == left"}, {"SetVariable": "late", "to": true}, "End"]},
                   {"name": "B", "Block": [{"Menu": "Up"}]}, {"name": "C", "Block": [{"Menu": "Nobody can", "interactable": false}]},
                   {"name": "Left", "Block": [{"SetVariable": "went", "to": "left"}]})",
          R"(, {"name": "Dialog", "MenuDialog": ["./1", "./2"],
               "children": [{"name": "1", "Button": {}, "Label": {}}, {"name": "2", "Button": {}, "Label": {}}]})");
    play.RunStep("expect Dialog inactive");
    auto shown = [&] {
        play.Wait(0.2);
        At<Button>("Dialog/1")->_Clicked.Raise(); // too soon: nobody has read the choices yet
        play.Wait(0.6);
        std::string texts;
        // Only labels in view are found. That is why the row of B is just "Up ", though the second
        // button still exists.
        for (const Ref<Label>& label : world.FindComponents<Label>())
            texts += label->_Text + " ";
        return texts;
    };
    // C comes first on purpose: its only choice can't be taken, so it mustn't be shown or keep the
    // others waiting.
    for (const char* block : {"C", "A", "B"})
        Chart()->ExecuteBlock(block);
    for (const char* row : {"Left Right ", "Up "}) {
        EXPECT_EQ(shown(), row);
        // By now 0.8 seconds have passed since the row appeared, so this press counts. In the
        // first row it starts the block Left, which sets "went".
        At<Button>("Dialog/1")->_Clicked.Raise();
    }
    play.Frame();
    EXPECT_TRUE(Chart()->Get<bool>("late")) << "what follows the choices depends on the answer";

    // With no buttons left the choice can't be shown. The block has to report it and end, or the
    // story would hang.
    At<MenuDialog>("Dialog")->buttons.clear();
    play.ExpectError("no button for the choice \"Up\"");
    Chart()->ExecuteBlock("B");
    play.Frame();
    for (const Ref<Block>& block : Chart()->Blocks())
        EXPECT_FALSE(block->IsExecuting()) << block->Name();
}

TEST_F(StoryTest, TheQuestionOfOneBlockAndTheLineOfAnotherTakeTurns) {
    // The repeats make two talks, A and B, each with a question, an answer in a block of its own
    // and a last line. C has only a question.
    Story("{}", R"({"repeat": ["A", "B"], "name": "{value}",
                    "Block": [{"Say": "?", "character": "Voice {value}", "waitForClick": false, "fadeWhenDone": false},
                              {"Menu": "one", "target": "Answer {value}"}, {"Say": ".", "character": "Voice {value}"}]},
                   {"repeat": ["A", "B"], "name": "Answer {value}",
                    "Block": [{"Menu": "two"}, {"Say": "!", "character": "Voice {value}"}]},
                   {"name": "C", "Block": [{"Menu": "three"}]})",
          R"(, {"repeat": ["A", "B"], "name": "Voice {value}", "Character": "{value}"},
              {"name": "Say", "Label": {}, "SayDialog": {"storyText": ".", "nameText": "./Name"},
               "children": [{"name": "Name", "Label": {}}]},
              {"name": "Menu", "MenuDialog": "./1", "children": [{"name": "1", "Button": {}, "Label": {}}]})");
    std::string seen;
    Chart()->ExecuteBlock("A");
    // The first line of A is on the screen before B and C ask for their turn.
    play.Wait(0.6);
    Chart()->ExecuteBlock("B");
    Chart()->ExecuteBlock("C");
    // Nine rounds for eleven texts: "A? one" and "B? one" are each seen in a single round, because
    // the line stays beside its question.
    for (int i = 0; i < 9; i++) {
        play.Wait(0.6);
        Ref<Object> line = play.Find("Say"), question = play.Find("Menu");
        if (line->IsActive())
            seen += At<Label>("Say/Name")->_Text + line->Get<Label>()->_Text + " ";
        if (question->IsActive())
            seen += At<Label>("Menu/1")->_Text + " ";
        PointerEvent tap;
        // The question goes first when both are shown, since the line beside it waits for no tap.
        if (question->IsActive())
            At<Button>("Menu/1")->_Clicked.Raise();
        else
            At<SayDialog>("Say")->OnPointerClick(tap);
    }
    // A keeps its turn through the answer, which runs in another block, and through the line after
    // it. Only then does B begin, and C, which asked last, is last.
    EXPECT_EQ(seen, "A? one two A! A. B? one two B! B. three ");
}

TEST_F(StoryTest, ALineWithADialogOfItsOwnIsShownAtOnce) {
    // "Ask" speaks in Talk and leaves its line there beside the question. "Remark" names Note as
    // its box, so it has nobody to wait for.
    Story("{}", R"({"name": "Ask", "Block": [{"Say": "Well?", "waitForClick": false, "fadeWhenDone": false}, {"Menu": "No"}]},
                   {"name": "Remark", "Block": [{"Say": "Hm.", "setSayDialog": "Note", "fadeWhenDone": false}]})",
          R"(, {"repeat": ["Talk", "Note"], "name": "{value}", "Label": {}, "Button": {},
                "SayDialog": {"storyText": ".", "continueButton": "."}},
              {"name": "Menu", "MenuDialog": "./1", "children": [{"name": "1", "Button": {}, "Label": {}}]})");
    Chart()->ExecuteBlock("Ask");
    play.RunStep("until Menu active within 5");
    At<Button>("Talk")->_Clicked.Raise();
    play.RunStep("expect Talk active"); // the player can read the question while he chooses
    Chart()->ExecuteBlock("Remark");
    play.RunText("wait 0.6\nexpect Note active");
    At<Button>("Menu/1")->_Clicked.Raise();
    // The answer takes away the line that belonged to the question, but not the one in the other
    // box.
    play.RunText("wait 0.1\nexpect Talk inactive\nexpect Note active");
    for (const char* state : {"active", "inactive"}) { // the first tap ends the line, which stays, and the next one puts it away
        At<Button>("Note")->_Clicked.Raise();
        play.RunText(fmt::format("wait 0.1\nexpect Note {}", state));
    }
}

// A HUD may have dialogue boxes for each game. What switches them are the panels in which they lie, or the boxes themselves.
TEST_F(StoryTest, OfTheBoxesForSeveralGamesTheShownOneSpeaks) {
    // In the first way the boxes are active and the panels are switched; in the second the boxes
    // start inactive and the two of New are switched on themselves.
    const std::pair<bool, std::vector<const char*>> ways[] = {{true, {"Old", "New"}}, {false, {"New/Say", "New/Menu"}}};
    for (const auto& [byPanels, switched] : ways) {
        Story("{}",
              R"({"name": "Talk", "Block": [{"Say": "Well?", "waitForClick": false, "fadeWhenDone": false}, {"Menu": "No"}]})",
              fmt::format(R"(, {{"repeat": ["Old", "New"], "name": "{{value}}", "children": [
                  {{"name": "Say", "active": {0}, "Label": {{}}, "SayDialog": {{"storyText": "."}}}},
                  {{"name": "Menu", "active": {0}, "MenuDialog": "./1", "children": [{{"name": "1", "Button": {{}}, "Label": {{}}}}]}}]}})",
                          byPanels));
        // Only "Old" is switched off; the other names are switched on.
        for (const char* object : switched)
            play.Find(object)->SetActive(object != std::string("Old"));
        Chart()->ExecuteBlock("Talk");
        play.RunText("until New/Menu active within 5\nexpect New/Say active");
        Chart()->FindBlock("Talk")->Stop(); // the player was too slow
        // The line was left there for the question, so it has to go when the block is stopped,
        // although nobody answered.
        play.RunStep("expect New/Say inactive");
    }
}

// Two speakers may have one talk. Who taps the second one during an answer doesn't hear the question again.
TEST_F(StoryTest, OnlyItsAnswerLeadsBackToAQuestion) {
    // The number is how often Talk asks in all. The first time always counts; a second one comes
    // only if the answer leads back to Talk, directly, through the block Back or by a message.
    const std::pair<const char*, int> answers[] = {
        {R"({"Wait": 1})", 1}, {R"({"Call": "Talk"})", 2}, {R"({"Call": "Back"})", 2}, {R"({"SendStoryMessage": "back"})", 2}};
    for (auto [answer, asked] : answers) {
        Story(R"({"asked": 0})",
              fmt::format(R"({{"name": "Talk", "Block": [{{"SetVariable": "asked", "add": 1}},
                                                   {{"Menu": "Yes", "target": "Answer"}}]}},
                                                {{"name": "Answer", "Block": [{}]}}, {{"name": "Back", "MessageReceived": "back", "Block": [{{"Call": "Talk"}}]}},
                                                {{"name": "Bell", "Block": [{{"Call": "Talk"}}]}})",
                          answer),
              R"(, {"name": "Dialog", "MenuDialog": ["./1"], "children": [{"name": "1", "Button": {}, "Label": {}}]})");
        Chart()->ExecuteBlock("Talk");
        play.Wait(0.6);
        At<Button>("Dialog/1")->_Clicked.Raise();
        // Lets the answer begin, so that Bell rings in the middle of it.
        play.Frame();
        Chart()->ExecuteBlock("Bell");
        // Long enough for the answer that waits a second. The call from Bell mustn't have added to
        // the count in any of the four cases.
        play.Wait(1.5);
        EXPECT_EQ(Count("asked"), asked) << answer;
    }
}

TEST_F(StoryTest, TheCameraTravelsOrJumpsInTheDark) {
    Scene(R"({"objects": [{"name": "Camera", "Camera": 5}, {"name": "Attic", "at": [10, 6], "turn": 20, "View": 3}]})");
    Ref<Camera> camera = Camera::Main();
    Ref<CameraManager> manager = CameraManager::Current();
    // A second in all: half of it to go dark and half to come back, with the jump between them at
    // 0.5.
    RoutineTicket jump = manager->FadeToView(camera, At<View>("Attic"), 1, true);
    // Just before the jump the camera must not have moved yet.
    play.Wait(0.45);
    EXPECT_EQ(camera->Owner()->Position(), Vec2());
    // At 0.55 seconds the camera has jumped with its place and size, while the screen is still
    // coming back, so the move goes on.
    play.Wait(0.1);
    EXPECT_EQ(camera->Owner()->Position(), Vec2(10, 6));
    EXPECT_EQ(camera->_Size, 3);
    EXPECT_TRUE(jump.IsRunning());
    // A move ends when another one takes its place.
    RoutineTicket pan = manager->PanToPosition(camera, {0, 0}, 0, 5, 1);
    EXPECT_FALSE(jump.IsRunning());
    play.Wait(0.5);
    EXPECT_GT(camera->Owner()->Position().x, 1);
    play.Wait(0.6);
    EXPECT_EQ(camera->Owner()->Position(), Vec2());
    EXPECT_FALSE(pan.IsRunning());
    // The pan took over while the screen was partly dark, so it had to clear the fade as well.
    EXPECT_EQ(manager->Get<Drawable>()->_Color.a, 0);
    // A fade also ends when another one begins.
    manager->Fade(1, 1);
    manager->Fade(0, 0);
    // Longer than the first fade would have lasted. If it had gone on, the alpha would be 1 by
    // now.
    play.Wait(1.1);
    EXPECT_EQ(manager->Get<Drawable>()->_Color.a, 0);
}

TEST_F(StoryTest, AMirroredRoomIsSeenMirroredAndNotTurned) {
    // Mirrored across, mirrored upside down, and both at once.
    for (const char* scale : {"[-1, 1]", "[1, -1]", "-1"}) {
        Scene(fmt::format(R"({{"objects": [{{"name": "Camera", "Camera": 5}},
                              {{"name": "Room", "turn": 30, "scale": {}, "children": [{{"name": "Eye", "View": 3}}]}}]}})",
                          scale));
        // With no duration the camera jumps even without a fade. The angle is read without a wait,
        // so the jump has to happen within the call.
        CameraManager::Current()->FadeToView(Camera::Main(), At<View>("Eye"), 0, false);
        EXPECT_EQ(Camera::Main()->Owner()->Angle(), 30) << scale;
    }
}

TEST_F(StoryTest, TheFadeCoversEveryLayerAndEndsWithItsScene) {
    Scene(R"({"name": "Board", "SpriteRenderer": {"_SortingLayer": "minigame"}})");
    CameraManager::Current()->Fade(1, 0);
    // The board lies on a sorting layer of its own, and the fade still has to come after it.
    EXPECT_TRUE(DrawOrderOf(CameraManager::Current()->Owner()) > DrawOrderOf(play.Find("Board")));
    Scene("{}");
    // The new scene gets a new manager, which starts out clear, so darkness can't leak into it.
    EXPECT_EQ(CameraManager::Current()->Get<Drawable>()->_Color.a, 0);
}

// Translations name the texts of commands by these, whether their block has run or not.
TEST_F(StoryTest, CommandsKeepTheirIdsAsleepAndInCopies) {
    // The block is inactive, so its commands never run. The second line has no id in its content
    // and must still get one of its own.
    Story("{}", R"({"name": "A", "active": false, "Block": [{"Say": "One", "id": 12}, {"Say": "Two"}]})");
    Ref<Object> copy = play.Find("Story")->Copy();
    for (const Ref<Object>& story : {play.Find("Story"), copy}) {
        // "true" includes what lies below inactive objects, such as these commands.
        auto lines = story->GetAllBelow<Localizable>(true);
        ASSERT_EQ(lines.size(), 2u);
        EXPECT_EQ(lines[0]->GetStringId(), "SAY.Story.12.");
        EXPECT_NE(lines[1]->GetStringId(), lines[0]->GetStringId());
        // The place in the block is known before it has run.
        EXPECT_EQ(lines[1].As<Command>()->CommandIndex(), 1);
    }
}

TEST_F(StoryTest, CharactersStandOnTheStageAndFaceEachOther) {
    File("ana.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><rect width="9" height="9"/></svg>)");
    // Both use the same picture, and only "portraitsFace" says which way it looks. Ana is to look
    // right but is drawn looking left, so she is flipped; Ben already looks right. She names no
    // position and gets the left one.
    Story(
        "{}",
        R"({"name": "Enter", "Block": [{"Portrait": "Ana", "facing": "Right"}, {"Portrait": "Ben", "position": "Right", "facing": "Right"}]},
                   {"name": "Leave", "Block": [{"Portrait": "Ana", "display": "Hide"}, {"Portrait": null}]})",
        R"(, {"name": "Ana", "Character": {"nameText": "Ana", "portraits": "ana.svg", "portraitsFace": "Left"}},
              {"name": "Ben", "Character": {"nameText": "Ben", "portraits": "ana.svg", "portraitsFace": "Right"}},
              {"name": "Stage", "Stage": {"positions": ["Stage/Left", "Stage/Right"], "portraitTemplate": "Stage/Portrait", "fadeDuration": 0.5},
               "children": [{"name": "Left"}, {"name": "Right"}, {"name": "Portrait", "active": false, "Image": {}}]})");
    Chart()->ExecuteBlock("Enter");
    play.Wait(0.6);
    Ref<Image> ana = At<Image>("Stage/Left/Portrait"), ben = At<Image>("Stage/Right/Portrait");
    EXPECT_TRUE(ana->_FlipX) << "she is drawn looking left";
    EXPECT_FALSE(ben->_FlipX);
    EXPECT_EQ(ana->_Color.a, 1);
    EXPECT_EQ(Stage::GetActiveStage()->CharactersOnStage().size(), 2u);
    // "Leave" ends with a portrait of nobody. The error is announced beforehand, because the
    // harness would otherwise take it for a failure.
    play.ExpectError("there is no character");
    Chart()->ExecuteBlock("Leave");
    play.Wait(0.6);
    // The hidden portrait is destroyed after its fade of 0.5 seconds, so the reference to it has
    // become empty. Ben alone is left.
    EXPECT_FALSE(ana);
    EXPECT_EQ(Stage::GetActiveStage()->CharactersOnStage().size(), 1u);
}

} // namespace
