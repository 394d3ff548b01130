#pragma once
#include "Flow/CommandList.h"

namespace Flow {

// A named piece of story: commands that run one after another. Each block runs by itself, many at once. It is a component
// of an object below its flowchart, with the event handlers that start it beside it:
//
//     { "name": "Door tapped", "ObjectClicked": "Door", "Block": [{ "Say": "It's locked." }] }
class Block : public Component {
public:
    CommandList FIELD(commands);
    int FIELD(itemId, 0); // names it in saved stories. For 0, a number is made from its path in the flowchart
    bool FIELD(doNotSaveInHistory, false);

    int ItemId() const { return itemId ? itemId : IdFor(""); }
    int IdFor(const std::string& part) const; // the same on every machine and in every version, as saved stories need it
    const std::string& Name() const { return Owner()->Name(); }
    Ref<Flowchart> GetFlowchart() const;
    const CommandList& Commands() const { return commands; }

    // Starts the block. Before this returns, the commands up to the first that waits have run. Returns false, and does
    // nothing, if the block is already running or isn't active.
    bool Execute(int fromIndex = 0, const Ref<Block>& caller = nullptr);
    // For commands of this block that run another one. An answer can lead back to the block that has asked the question, or to
    // one that has called it: that one then goes on at this index when the answer has ended. Returns false, and does nothing,
    // if the other block is running for another reason.
    bool Call(const Ref<Block>& other, int fromIndex = 0);
    Routine WaitForCalled();                      // until the block that this command has started has ended or is stopped
    Ref<Block> Called() const { return mCalled; } // by the command that is running, also before the story was resumed
    Ref<Block> Origin() const { return mOrigin; } // the first of the blocks whose calls have led to this run, or itself
    void ExecuteInTurn();                         // if it is running, it runs once more when it has ended
    int TurnsLeft() const { return mTurns; }      // how often it still will
    void SkipTo(int index);                       // cuts off the command that is running. The block goes on at this one
    // Continues a saved story. If a block was waiting for another one, in a call or after a choice, it waits for that one
    // again. A block that is listed again runs once more afterwards.
    struct Place {
        int index = 0;
        int called = 0; // the ItemId of the block for which this command was waiting, 0 for none
        int next = 0;   // where the block went on after that
    };
    static void Resume(const std::vector<std::pair<Ref<Block>, Place>>& blocks);
    void Run() { Execute(); }
    void Stop();
    bool IsExecuting() const { return mExecuting; }
    Ref<Command> ActiveCommand() const { return mActive; }
    int Next() const { return mNext; } // where it goes on after the present command

private:
    friend class Command;
    void Disabled() override { Stop(); }
    std::string PathInChart() const;
    Routine Play(int run, Place from);
    bool IsOver(int run) const { return !mExecuting || run != mRun; }
    bool GoBackTo(int index, const Block& answer);
    void EndStep();
    void End();

    // What the ids begin with. It takes long in a large story, and is kept, also if the block is moved later.
    mutable std::optional<uint32_t> mPathHash;
    Ref<Command> mActive;
    Ref<Block> mCalled, mOrigin;
    int mNext = 0;
    std::optional<Place> mResumeAt;
    bool mExecuting = false;
    int mRun = 0; // the number of the present run, or of the last
    int mTurns = 0;
    int mStarts = 0;     // how many of its runs are about to begin, one within the other
    RoutineTicket mStep; // the command that is running
};

inline void RunBlock(const Ref<Block>& block) { // does nothing if there is none
    if (block)
        block->Run();
}

// Raised when a block starts, before and after each of its commands, and when the block ends. While "aboutToExecute" is raised,
// the command's IsExecuting is already true; during "executed" it is false again. Saved stories are recorded from these events.
// So a block whose scene is closed doesn't raise "ended": it has to go on at the next visit.
struct BlockSignals {
    Event<Ref<Block>> started, ended;
    // Raised with the index of the command, and with the number of commands.
    Event<Ref<Block>, Ref<Command>, int, int> aboutToExecute, executed;
    static BlockSignals& Current();
};

} // namespace Flow
