/*
 * Runs small stories, written as JSON, and checks what their blocks do: order of commands, waits,
 * calls, resuming, ids, conditions and variables. The test commands leave their traces in a Diary:
 * Note adds a text, and Hold adds a callback that the test calls to let the block go on. A test
 * builds its flowchart with Story, starts blocks and compares the text that Notes hands out.
 * Errors that a step should raise have to be announced with ExpectError before that step.
 */
#include "Flow/Block.h"
#include "Harness/EngineTest.h"

#include <fmt/format.h>
#include <set>

using namespace Engine;
using namespace Flow;

namespace {

// Writes down what happens, and what the test lets it wait for.
struct Diary {
    std::string text;
    // Entries stay after they have been called, so the first is that of the earliest Hold and
    // back() that of the latest.
    std::vector<std::function<void()>> waiting;
    static Diary& Current() { return World::Current().Part<Diary>(); }
};

// Adds its text, with the variables filled in, and one space. Expected texts therefore end in a
// space: the notes 1 and 2 give "1 2 ".
class Note : public Command {
    Holder<std::string> FIELD(text);
    void Act() override { Diary::Current().text += Text(text) + " "; }
};
COMPONENT(Note)

// Waits for a call of the test, which may come as often as the test likes.
class Hold : public Command {
    Routine Run() override {
        Called called;
        // The copies in the diary and in the note below share one state with the routine: a call
        // of the diary's copy ends the wait, and HasCome then tells it apart from a stop.
        Diary::Current().waiting.push_back(called);
        // Has to stand before the wait, as a stopped routine gets no further than that. It writes
        // "continued " or "stopped " in either case.
        AtTheEnd note([called] { Diary::Current().text += called.HasCome() ? "continued " : "stopped "; });
        co_await called;
    }
};
COMPONENT(Hold)

class Failing : public Command {
    // Calls through an empty reference, which raises an error that names the command and its
    // block.
    void Act() override { Ref<Object>()->SetActive(true); }
};
COMPONENT(Failing)

class FlowTest : public EngineTest {
protected:
    void Story(const std::string& variables, const std::string& blocks) {
        // The blocks are pasted in as the children of the Story object, so they are JSON objects
        // with commas between them and no brackets around them. After another call, flowchart
        // refers to the new scene's.
        Scene(R"({ "objects": [{ "name": "Story", "Flowchart": {"variables": )" + variables + R"(}, "children": [)" + blocks +
              "] }] }");
        flowchart = At<Flowchart>("Story");
    }
    std::string Notes() {
        // The frame lets a block go on whose wait has just ended. The text is then emptied, so
        // each call returns only what came since the last one.
        play.Frame();
        return std::exchange(Diary::Current().text, "");
    }
    Ref<Flowchart> flowchart;
};

TEST_F(FlowTest, CommandsRunUpToTheFirstWaitInsideTheCall) {
    Story("{}", R"({"name": "A", "Block": [{"Note": "1"}, {"Note": "2"}, {"Wait": 1}, {"Note": "3"}]})");
    EXPECT_TRUE(flowchart->ExecuteBlock("A"));
    EXPECT_EQ(Notes(), "1 2 ");
    EXPECT_FALSE(flowchart->ExecuteBlock("A")) << "it is running already";
    // The frames that Notes plays take time as well. Together with them 0.9 seconds must stay
    // below the Wait of 1, and 0.2 more must pass it.
    play.Wait(0.9);
    EXPECT_EQ(Notes(), "");
    play.Wait(0.2);
    EXPECT_EQ(Notes(), "3 ");
    EXPECT_FALSE(flowchart->FindBlock("A")->IsExecuting());
}

TEST_F(FlowTest, AWrongCommandKeepsItsPlace) {
    for (const char* wrong : {"Juggle", "DropTarget"}) { // DropTarget is a component, but no command
        play.ExpectError(fmt::format("there is no command {}", wrong));
        Story("{}", fmt::format(R"({{"name": "A", "Block": ["{}", {{"Note": "1"}}, {{"Note": "2"}}]}})", wrong));
        // The list puts a Comment in the place of an entry that is no command, so index 2 is still
        // the second Note. Without it the list would have two entries, and index 2 would lie
        // behind them.
        flowchart->FindBlock("A")->Execute(2);
        EXPECT_EQ(Notes(), "2 ");
    }
}

TEST_F(FlowTest, ACommandsNameMayStandBehindItsFields) {
    // The reader has to pass over id, startLabel and mode until it finds Call. The fields count
    // too: startLabel skips the note 1 in B, and the mode Stop ends A before its own Note.
    Story("{}", R"({"name": "A", "Block": [{"id": 3, "startLabel": "here", "mode": "Stop", "Call": "B"}, {"Note": "never"}]},
                   {"name": "B", "Block": [{"Note": "1"}, {"Label": "here"}, {"Note": "2"}]})");
    flowchart->ExecuteBlock("A");
    EXPECT_EQ(Notes(), "2 ");
}

TEST_F(FlowTest, ABlockThatCallsItselfIsALoop) {
    for (auto [call, expected] : {std::pair{R"({"Call": "A"})", "start round start round start round end "},
                                  {R"({"Call": "A", "startLabel": "again"})", "start round round round end "}}) {
        // The count is 1, 2 and 3 when the If is reached, so A calls itself twice and the third
        // round skips to the End. The note "end" comes once, because the call goes back within the
        // block: nested runs would each write it. With startLabel, "start" isn't repeated either.
        Story(R"({"count": 0})",
              fmt::format(R"({{"name": "A", "Block": [{{"Note": "start"}}, {{"Label": "again"}}, {{"Note": "round"}},
                   {{"SetVariable": "count", "add": 1}}, {{"If": "count < 3"}}, {}, "End", {{"Note": "end"}}]}})",
                          call));
        flowchart->ExecuteBlock("A");
        EXPECT_EQ(Notes(), expected);
    }
}

TEST_F(FlowTest, ACommandContinuesOncePerRun) {
    Story("{}", R"({"name": "A", "Block": ["Hold", {"Note": "next"}, "Hold", {"Note": "end"}]})");
    flowchart->ExecuteBlock("A");
    // A copy, since the vector may move its entries when a later Hold adds its own.
    auto first = Diary::Current().waiting[0];
    first();
    EXPECT_EQ(Notes(), "continued next ");
    first();
    EXPECT_EQ(Notes(), "") << "a second completion must not end the next command";
    flowchart->FindBlock("A")->Stop();
    EXPECT_EQ(Notes(), "stopped ");
    flowchart->ExecuteBlock("A");
    first();
    EXPECT_EQ(Notes(), "") << "one that comes late must not end the same command's next run";
    // The third callback: the first run has left one for each of its two Holds, and the second run
    // has just begun the first Hold again.
    Diary::Current().waiting.back()();
    EXPECT_EQ(Notes(), "continued next ");
}

TEST_F(FlowTest, SectionsRunByTheirConditions) {
    struct Case {
        const char *variables, *expected;
    };
    // With open true and count 2, the If at index 0 fails. The search for its next section passes
    // over the inner If, Else and End and stops at the ElseIf at 7, which fails too. The one at 9
    // holds, "open" is noted, and the Else at 11 leads behind the last End. An If needs all its
    // conditions, so a count of 10 without open ends in the Else.
    const char* block = R"({"name": "A", "Block": [
        {"If": ["open", "count >= 3"]}, {"Note": "both"}, {"If": "not open"}, {"Note": "never"}, "Else", {"Note": "inner"}, "End",
        {"ElseIf": "name == Ana Lee"}, {"Note": "Ana"},
        {"ElseIf": "open"}, {"Note": "open"},
        "Else", {"Note": "else"},
        "End", {"Note": "after"}]})";
    for (const Case& c : {
             Case{R"({"open": true, "count": 3})", "both inner after "},
             Case{R"({"open": true, "count": 2})", "open after "},
             Case{R"({"open": true, "name": "Ana Lee"})", "Ana after "},
             Case{R"({"count": 10})", "else after "},
         }) {
        Story(c.variables, block);
        flowchart->ExecuteBlock("A");
        EXPECT_EQ(Notes(), c.expected) << c.variables;
    }
}

// Saved stories are written from these.
TEST_F(FlowTest, SignalsComeInTheirOrder) {
    Story("{}", R"({"name": "A", "Block": [{"Note": "x"}, "Hold"]})");
    Ref<Flowchart> listener = flowchart;
    std::string log;
    BlockSignals& signals = BlockSignals::Current();
    signals.started.Listen(listener, [&](Ref<Block> block) { log += "start:" + block->Name(); });
    signals.aboutToExecute.Listen(listener, [&](Ref<Block>, Ref<Command> command, int index, int count) {
        log += fmt::format(" about {}/{} {}", index, count, command->IsExecuting());
    });
    signals.executed.Listen(listener, [&](Ref<Block>, Ref<Command> command, int index, int) {
        log += fmt::format(" done {} {}", index, command->IsExecuting());
    });
    signals.ended.Listen(listener, [&](Ref<Block>) { log += " end"; });
    flowchart->ExecuteBlock("A");
    // Until this call the block stands in its Hold, with "about 1/2" as the last entry. Index 1 is
    // done, and the block ended, only after it.
    Diary::Current().waiting[0]();
    play.Frame();
    EXPECT_EQ(log, "start:A about 0/2 true done 0 false about 1/2 true done 1 false end");
}

TEST_F(FlowTest, AStoryNeverWaitsForGood) {
    Story("{}", R"(
        {"name": "Caller", "Block": [{"Call": "Callee"}, {"Note": "back"}]},
        {"name": "Callee", "Block": ["Hold"]},
        {"name": "Broken", "Block": ["Failing", {"SetActive": null}, {"Say": "Hm."}, {"Call": "Nowhere"}, {"Note": "on"}]})");
    flowchart->ExecuteBlock("Caller");
    // Disabling the object stops its block. The caller must take that as the end of its wait, or
    // it would never reach "back".
    play.Find("Story/Callee")->SetActive(false);
    EXPECT_EQ(Notes(), "stopped back ") << "the called block ended with its object";
    play.ExpectError("Failing on Story/Broken: a call on something that was never set");
    play.ExpectError("there is no target");
    play.ExpectError("the scene has no SayDialog for \"Hm.\"");
    // None of the first four commands can do its work, yet each of them ends and the block reaches
    // its last Note.
    flowchart->ExecuteBlock("Broken");
    EXPECT_EQ(Notes(), "on ");
}

TEST_F(FlowTest, AStoryThatIsLeftGoesNoFurther) {
    // One called block stands before its caller and one behind, as objects are left one after
    // another. A caller whose called block stops first must not take this for a normal end and
    // write "on".
    const char* blocks = R"({"name": "Before", "Block": ["Hold"]},
        {"name": "A", "Block": [{"Call": "Before"}, {"Note": "on"}]}, {"name": "B", "Block": [{"Call": "After"}, {"Note": "on"}]},
        {"name": "After", "Block": ["Hold"]})";
    for (bool leavesScene : {false, true}) {
        Story("{}", blocks);
        flowchart->ExecuteBlock("A");
        flowchart->ExecuteBlock("B");
        if (leavesScene)
            Scene("{}");
        else
            flowchart->Owner()->SetActive(false);
        play.Frame();
        EXPECT_EQ(Notes(), "stopped stopped ");
    }

    // The called block's flowchart goes first. A caller that is kept goes on in the next scene.
    Scene(R"({"objects": [
        {"name": "First", "Flowchart": {}, "children": [{"name": "X", "Block": ["Hold"]}, {"name": "Y", "Block": ["Hold"]}]},
        {"name": "Goes", "Flowchart": {}, "Block": [{"Call": "X", "flowchart": "First"}, {"Note": "gone"}]},
        {"name": "Stays", "Flowchart": {}, "Block": [{"Call": "Y", "flowchart": "First"}, {"Note": "kept"}]}]})");
    // Y goes with First while its caller stays, so this caller does go on. The caller in Goes
    // leaves with the scene and never writes "gone".
    play.Find("Stays")->KeepAcrossScenes();
    At<Block>("Goes")->Execute();
    At<Block>("Stays")->Execute();
    // Writes names without a space. Only Stays appears in the result, since the blocks that left
    // with the scene raise no "ended".
    BlockSignals::Current().ended.Listen(At<Block>("Stays"), [](Ref<Block> block) { Diary::Current().text += block->Name(); });
    Scene("{}");
    play.Frame();
    EXPECT_EQ(Notes(), "stopped stopped kept Stays");
}

TEST_F(FlowTest, BlocksOfOneNameHaveIdsOfTheirOwn) {
    play.ExpectError("Story/B and Story/C have one itemId");
    Story("{}", R"({"name": "A", "Block": ["Hold"]}, {"name": "A", "Block": ["Hold"]},
        {"name": "Attic", "children": [{"name": "A", "Block": ["Hold"]}]},
        {"name": "B", "Block": {"itemId": 4}}, {"name": "C", "Block": {"itemId": 4}})");
    // The three Holds all have index 0 in their blocks, so their ids differ only if those of the
    // blocks named A do, two side by side and one below Attic.
    std::set<int> commands;
    for (const Ref<Block>& block : flowchart->Blocks())
        if (block->Name() == "A") {
            EXPECT_EQ(flowchart->GetBlock(block->ItemId()), block);
            EXPECT_TRUE(commands.insert(block->Commands().At(0)->ItemId()).second);
        }
}

TEST_F(FlowTest, BlocksKeepTheirIdsAndAreFoundWhereTheyAreByNow) {
    Scene(R"({ "objects": [
        { "name": "Story", "Flowchart": {}, "children": [{"name": "A", "Block": []}, {"name": "A", "Block": []}] },
        { "name": "Asleep", "active": false, "Flowchart": {}, "children": [{"name": "B", "Block": []}] } ] })");
    Ref<Flowchart> story = At<Flowchart>("Story"), asleep = At<Flowchart>("Asleep");
    Ref<Block> first = story->Blocks()[0], second = story->Blocks()[1], sleeping = asleep->Blocks()[0];
    // Has to be asked before the first A is destroyed. The block keeps the hash of its path from
    // now on, and would otherwise work it out later as the only A.
    int id = second->ItemId();
    EXPECT_EQ(id, 1450435997) << "players' saves have it";
    first->Owner()->Destroy();
    EXPECT_EQ(second->ItemId(), id) << "a save of this visit may have it";
    EXPECT_EQ(story->GetBlock(id), second);
    EXPECT_EQ(asleep->GetBlock(sleeping->ItemId()), sleeping);

    // The flowchart has already been searched by id here, so a block that is added afterwards must
    // still be found.
    Ref<Block> later = sleeping->Owner()->Copy(story->Owner())->Get<Block>();
    EXPECT_EQ(story->GetBlock(later->ItemId()), later);
    // The id stays as it was, but the search goes by where the block is now: its old flowchart no
    // longer finds it.
    second->Owner()->SetParent(asleep->Owner());
    EXPECT_EQ(story->GetBlock(id), nullptr);
    EXPECT_EQ(asleep->GetBlock(id), second);
}

TEST_F(FlowTest, AResumedCallerWaitsForTheBlockWhereItStood) {
    for (const char* call :
         {R"({"Call": "B"})", R"({"RandomChoice": ["None", "None", "None", "B"]})", R"({"Menu": "Go", "target": "B"})"}) {
        Story("{}", fmt::format(R"({{"name": "A", "Block": [{{"Note": "a"}}, {}, {{"Note": "back"}}]}},
                                   {{"name": "B", "Block": [{{"Note": "b"}}, "Hold"]}})",
                                call));
        // B resumes in its Hold at index 1. A stands at index 1 too, waits for B and then goes on
        // at 2. Nothing is noted yet, as neither block repeats its first Note. A RandomChoice that
        // chose anew could take a None and write "back" too early.
        Block::Resume(
            {{flowchart->FindBlock("B"), {1}}, {flowchart->FindBlock("A"), {1, flowchart->FindBlock("B")->ItemId(), 2}}});
        EXPECT_EQ(Notes(), "") << call;
        Diary::Current().waiting.back()();
        EXPECT_EQ(Notes(), "continued back ") << call;
    }
}

TEST_F(FlowTest, ABlockThatCannotResumeLaterBeginsLikeAnyOther) {
    Story("{}", R"({"name": "A", "Block": [{"Note": "a"}, {"Call": "B"}]}, {"name": "B", "Block": [{"Note": "b"}]})");
    Ref<Block> caller = flowchart->FindBlock("A");
    caller->Owner()->SetActive(false);
    // The caller is inactive and can't resume. Its place must not be kept, or the later Execute
    // would begin at index 1 and leave out "a".
    Block::Resume({{caller, {1, flowchart->FindBlock("B")->ItemId(), 2}}});
    caller->Owner()->SetActive(true);
    caller->Execute();
    EXPECT_EQ(Notes(), "a b ");
}

TEST_F(FlowTest, AConditionComparesAnyTexts) {
    // A text of this length would overflow the stack of a parser that calls itself for each
    // letter.
    std::string text(200'000, 'x');
    Story(fmt::format(R"({{"{0}": "{0}"}})", text), fmt::format(R"({{"Block": [{{"Note": "${}"}}]}})", text));
    EXPECT_TRUE(flowchart->Holds(text + " == " + text));
    // The variable's value begins with x, which isn't less than a, so the comparison fails and
    // "not" makes it true. The extra spaces don't matter.
    EXPECT_TRUE(flowchart->Holds(" not  " + text + "<a "));
    flowchart->Set("answer", std::string("7"));
    EXPECT_FALSE(flowchart->Holds("answer == Nan"));
    for (const char* wrong : {"a = 1", "a b", "", "!a"}) {
        play.ExpectError(fmt::format("\"{}\" is no condition", wrong));
        EXPECT_FALSE(flowchart->Holds(wrong));
    }
    flowchart->Set("count", 3);
    // Without a $, limit on the right side is a plain text, while count is the number 3.
    play.ExpectError("\"count > limit\" compares a number with a text");
    flowchart->Holds("count > limit");
}

TEST_F(FlowTest, AConditionWarnsOfAVariableThatNothingSets) {
    std::string warnings;
    LogListener log([&](LogLevel, const std::string& text) { warnings += text + "\n"; });
    // Nothing has run yet, but a command of the story names "later" as a variable that it sets.
    // That is enough to keep the first two conditions free of warnings.
    Story(R"({"count": 1})", R"({"Block": [{"SetVariable": "later", "to": true}]})");
    for (const char* condition : {"later == Ana", "not later", "cuont > 1", "count > $cuont"})
        flowchart->Holds(condition);
    EXPECT_EQ(warnings, "Story: \"cuont > 1\" asks for a variable that doesn't exist\n"
                        "Story: \"count > $cuont\" asks for a variable that doesn't exist\n");
}

TEST_F(FlowTest, VariablesKeepTheirTypesAndFillTexts) {
    Story(R"({"count": 1, "rate": 0.5, "name": "Ana", "lamp": {"object": "Story/A"}})", R"({"name": "A", "Block": [
        {"SetVariable": "count", "to": null, "add": 2}, {"SetVariable": "rate", "to": 2}, {"SetVariable": "rate", "add": "$count"},
        {"SetVariable": "copy", "to": "$name"}, {"SetVariable": "copy", "to": "{$copy} Lee"},
        {"Note": "{$copy} {$count} {$rate} {$unknown}"}, {"SetActive": "$lamp", "active": false}]}, {"Block": null})");
    // A null "to" leaves count at 1, and adding 2 gives 3. The rate becomes 2 and then 5, as
    // $count is read when its command runs. An unknown variable stays in the text as written. The
    // last command switches off the object of the very block that runs it.
    flowchart->ExecuteBlock("A");
    EXPECT_EQ(Notes(), "Ana Lee 3 5 {$unknown} ");
    EXPECT_FALSE(play.Find("Story/A")->IsActive());
    play.ExpectError("The variable count of Story is no float");
    // The count was written as a whole number and stays one, so adding a float is an error.
    flowchart->Add("count", 0.5f);
}

TEST_F(FlowTest, MessagesStartBlocksInEveryFlowchart) {
    Story("{}", R"({"name": "A", "MessageReceived": "door", "Block": [{"Note": "a"}]},
                   {"name": "B", "MessageReceived": "window", "Block": [{"Note": "b"}]},
                   {"name": "C", "MessageReceived": "door", "Block": [{"Note": "c"}]},
                   {"name": "Begin", "GameStarted": 0, "Block": [{"SendStoryMessage": "door"}]})");
    // Begin starts by itself as the game starts, and its message runs A and C in their order. B
    // listens for another one.
    play.Frame();
    EXPECT_EQ(Notes(), "a c ");
}

TEST_F(FlowTest, ACopiedFlowchartRunsItsOwnCommands) {
    Story(R"({"count": 0})", R"({"name": "A", "Block": [{"SetVariable": "count", "add": 1}]})");
    // The copied list must refer to the copied commands. If it still held the old ones, they would
    // find the old flowchart above them, and its count would become 1.
    Ref<Flowchart> copy = flowchart->Owner()->Copy()->Get<Flowchart>();
    copy->ExecuteBlock("A");
    EXPECT_EQ(copy->Get<int>("count"), 1);
    EXPECT_EQ(flowchart->Get<int>("count"), 0);
}

} // namespace
