#pragma once
#include "Engine/Core/Time/AtTheEnd.h"
#include "Engine/Core/Time/Called.h"
#include "Flow/Flowchart.h"

#include <set>

namespace Flow {

class Block;

// One step of a block. Its block goes on as soon as the step has ended. Writing one:
//
//     class SetActive : public Command {
//         Ref<Object> FIELD(target);
//         void Act() override { target->SetActive(true); }
//     };
//     COMPONENT(SetActive)
//
// One that takes time is a routine:
//
//     class Wait : public Command {
//         Holder<float> FIELD(duration, 1); // seconds
//         Routine Run() override { co_await Seconds(Value(duration)); }
//     };
//
// If the block is stopped, that stops the routine. What has to be done then too belongs in an AtTheEnd.
//
// In a flowchart it is { "Wait": 1.5 }: the first field follows the name, others stand beside it.
class Command : public Component {
public:
    int FIELD(id, 0); // names its text in translations. For 0, a number is made from its block's path and its index

    Ref<Block> ParentBlock() const;
    Ref<Flowchart> GetFlowchart() const;
    int CommandIndex() const;
    int ItemId() const;
    bool IsExecuting() const;
    // If the player leaves during the command, a resumed story runs it again. Return false if its work is done as soon as it
    // has begun: the story then resumes with the next command.
    virtual bool IsRepeatedOnResume() const { return true; }
    // Whether what it did ends with the visit. Before a block resumes behind such a step, Act is called again, but not Run.
    virtual bool EndsWithVisit() const { return false; }
    // For commands that begin or end a section of the block, as If, ElseIf, Else and End do.
    virtual bool OpensSection() const { return false; }
    virtual bool ClosesSection() const { return false; }
    virtual bool AsksPlayer() const { return false; } // and waits for his choice
    // The variables that it may set: those that its fields name, as { "GetOpenPopupName": "$popup" } does. Override it in a
    // command that names them in another way.
    virtual std::set<std::string> VariablesSet() const;
    virtual void Act() {}
    virtual std::vector<Ref<Block>> GetConnectedBlocks() const { return {}; }           // the blocks that it may run
    virtual std::string_view MainField() const { return Type().fields().front().name; } // the field that follows its name

protected:
    friend class Block;
    virtual Routine Run() {
        Act();
        co_return;
    }
    void GoOnAt(int index); // the command that follows this one, in place of the next
    void StopParentBlock();

    template <class T> T Value(const Holder<T>& holder) const;
    template <class T> void SetValue(Holder<T>& holder, T value);
    std::string Text(const Holder<std::string>& holder) const; // the text with the variables in it replaced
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
