#pragma once
#include "Flow/Flowchart.h"

namespace Flow {

class Block;

// One step of a block. A command does its work in OnEnter and says with Continue that its block may go on, at once or
// later. Writing one:
//
//     class Wait : public Command {
//         Holder<float> FIELD(duration, 1); // seconds
//         void OnEnter() override { After(Value(duration), Completion()); }
//     };
//     COMPONENT(Wait)
//
// In a flowchart it is { "Wait": 1.5 }: the first field follows the name, others stand beside it.
class Command : public Component {
public:
    int FIELD(id, 0); // names its text in translations. For 0, a number is made from its block's path and its index

    Ref<Block> ParentBlock() const;
    Ref<Flowchart> GetFlowchart() const;
    int CommandIndex() const;
    int ItemId() const;
    bool IsExecuting() const { return mExecuting; }
    // If the player leaves during the command, a resumed story runs it again. Return false if its work is done as soon as it
    // has begun: the story then resumes with the next command.
    virtual bool IsRepeatedOnResume() const { return true; }
    virtual std::vector<Ref<Block>> GetConnectedBlocks() const { return {}; }           // the blocks that it may run
    virtual std::string_view MainField() const { return Type().fields().front().name; } // the field that follows its name

    // Ends the command. The block goes on with the next one, or with the one at this index. Further calls do nothing until
    // the command runs again.
    void Continue(int nextIndex = -1);
    // Returns a callback that calls Continue. It does nothing if the command has been stopped and started again meanwhile.
    std::function<void()> Completion();
    void StopParentBlock();

protected:
    virtual void OnEnter() = 0;
    virtual void OnContinue() {}      // more to do when it ends, before the next command begins
    virtual void OnStopExecuting() {} // its block was stopped while it was waiting

    // For commands that begin or end a section of the block, as If, ElseIf, Else and End do.
    friend class Block;
    virtual bool OpensSection() const { return false; }
    virtual bool ClosesSection() const { return false; }

    template <class T> T Value(const Holder<T>& holder) const;
    template <class T> void SetValue(Holder<T>& holder, T value);
    std::string Text(const Holder<std::string>& holder) const; // the text with the variables in it replaced

private:
    int mRun = 0;
    bool mExecuting = false;
};

template <class T> T Command::Value(const Holder<T>& holder) const {
    return holder.variable.empty() ? holder.value : GetFlowchart()->Get<T>(holder.variable);
}

template <class T> void Command::SetValue(Holder<T>& holder, T value) {
    if (holder.variable.empty())
        holder.value = std::move(value);
    else
        GetFlowchart()->Set(holder.variable, std::move(value));
}

} // namespace Flow
