#pragma once
#include "Flow/Command.h"

namespace Flow {

// The commands of a block, written as a list: [{ "Say": "It's locked.", "character": "Ana" }, { "Wait": 1 }, "End"].
// Each is a component of the block's object.
class CommandList {
public:
    std::vector<Ref<Command>> mCommands;
};

// A named piece of story: commands that run one after another. Each block runs by itself, many at once. It is a component
// of an object below its flowchart, with the event handlers that start it beside it:
//
//     { "name": "Door tapped", "ObjectClicked": "Door", "Block": [{ "Say": "It's locked." }] }
class Block : public Component {
public:
    CommandList FIELD(commands);
    int FIELD(itemId, 0); // names it in saved stories; without one it is made from its place in the flowchart
    bool FIELD(doNotSaveInHistory, false);

    int ItemId() const;
    const std::string& Name() const { return Owner()->Name(); }
    Ref<Flowchart> GetFlowchart() const;
    const std::vector<Ref<Command>>& Commands() const { return commands.mCommands; }
    Ref<Command> CommandAt(int index) const; // none outside the list
    // Where the section that a command begins ends: at the next ElseIf, Else or End of its depth, and where the last of
    // them does. The number of commands when an End is missing.
    int NextSection(int index) const;
    int EndOfSections(int index) const;
    int LabelIndex(const std::string& label) const; // -1 when there is none

    // Runs its commands up to the first wait inside the call. Refused, with false, while it is running. The completion
    // comes when it ends in whatever way.
    bool Execute(int fromIndex = 0, std::function<void()> completion = {});
    // Goes on with a saved story: each block at its command, in this order. One that was waiting for another of them, in a
    // call or after a choice, waits for it again.
    static void Resume(const std::vector<std::pair<Ref<Block>, int>>& blocks);
    bool IsAboutToResume() const { return mResumeAt.has_value(); }
    void Run() { Execute(); }
    void Stop();
    bool IsExecuting() const { return mExecuting; }
    bool IsGoingOn() const { return mGoingOn; } // inside a command's OnEnter: whether that will wait isn't known yet
    Ref<Command> ActiveCommand() const { return mActive; }

private:
    friend class Command;
    void Disabled() override { Stop(); }
    std::string PathInChart() const;
    void GoOn();
    void End();

    Ref<Command> mActive;
    int mNext = 0;
    std::optional<int> mResumeAt;
    bool mExecuting = false, mGoingOn = false;
    std::function<void()> mCompletion;
};

// What the running of blocks tells, in this order: a block has started; a command is about to execute (and already marked
// as executing); it has been executed (and the mark is cleared); the block has ended. Saved stories rest on it,
// so a block whose scene is left tells nothing more: it hasn't ended.
struct BlockSignals {
    Event<Ref<Block>> started, ended;
    Event<Ref<Block>, Ref<Command>, int, int> aboutToExecute, executed; // with the command's index and how many there are
    static BlockSignals& Current();
};

} // namespace Flow

namespace Engine {
template <> struct Codec<Flow::CommandList> {
    static void Read(Flow::CommandList& value, const Json& json, Reader& reader);
    static void Write(const Flow::CommandList& value, Json& json);
    static void Relink(Flow::CommandList& value, const Relinker& relinker);
};
} // namespace Engine
