// The commands that every chapter takes for granted and that no other code refers to.
#include "Engine/Base/Log.h"
#include "Engine/Base/Random.h"
#include "Engine/Core/Assets/Reader.h"
#include "Flow/Block.h"
#include "Flow/Commands/Label.h"
#include "Flow/Commands/StoredVariables.h"
#include "Flow/VariableSetter.h"

namespace Flow {

// Here for its initialiser, which registers the namespace at program start; nothing reads the
// value.
[[maybe_unused]] static const bool sNamespace = Reader::AddCommonNamespace("Flow");

INTERFACE(Command)
COMPONENT(Label)

int Label::IndexIn(const Block& block, const std::string& name) {
    // The comparison is exact, and of several labels with the same name the first one wins.
    for (const Ref<Command>& command : block.Commands().mCommands)
        if (Ref<Label> label = command.As<Label>(); label && label->name == name)
            return label->CommandIndex();
    return -1;
}

// Being a Signpost, it can stand between two menus without splitting their question.
class Comment : public Signpost {
    std::string FIELD(text);
};
COMPONENT(Comment)

class Wait : public Command {
    Holder<float> FIELD(duration, 1); // seconds
    Routine Run() override { co_await Seconds(Value(duration)); }
};
COMPONENT(Wait)

// { "SetVariable": "name", "to": "Ana" } or { "SetVariable": "count", "add": 1 }
class SetVariable : public VariableCommand {
    Variable FIELD(to); // "$other" takes another variable's value
    Holder<float> FIELD(add, 0);

    void Act() override {
        // Both fields may be given. The assignment comes first, so "to": 5 with "add": 2 sets 5
        // and then adds 2 to it.
        if (to.IsSet())
            GetFlowchart()->Assign(variable, to);
        // Zero, the default, means that there is nothing to add, so a plain assignment ends here.
        if (float difference = Value(add); difference != 0)
            GetFlowchart()->Add(variable, difference);
    }
    bool EndsWithVisit() const override { return true; }
};
COMPONENT(SetVariable)

class SendStoryMessage : public Command {
    Holder<std::string> FIELD(message);

    void Act() override { Flowchart::BroadcastStoryMessage(Text(message), ParentBlock()); }
};
COMPONENT(SendStoryMessage)

class SetActive : public Command {
    Holder<Ref<Object>> FIELD(target);
    Holder<bool> FIELD(active, true);

    void Act() override {
        if (Ref<Object> object = Value(target))
            object->SetActive(Value(active));
        else
            LogError("{}: there is no target", Who());
    }
    bool EndsWithVisit() const override { return true; }
};
COMPONENT(SetActive)

// Any operation that a component offers to content: { "Invoke": "Board/Door -> Open" }
class Invoke : public Command {
    WiredCall FIELD(call);

    void Act() override { call.Run(*PayloadOf<>(), nullptr); }
    bool EndsWithVisit() const override { return static_cast<bool>(call.Target().As<VariableSetter>()); }
};
COMPONENT(Invoke)

enum class CallMode { Stop, Continue, WaitUntilFinished };

// Runs another block, of this flowchart or of another one.
class Call : public Command {
protected:
    Holder<std::string> FIELD(block);
    Ref<Flowchart> FIELD(flowchart); // this one when none is given
    std::string FIELD(startLabel);
    CallMode FIELD(mode, CallMode::WaitUntilFinished);

    // Not a coroutine itself: it works out the name at once and hands on the routine of CallBlock.
    Routine Run() override { return CallBlock(Text(block)); }
    std::vector<Ref<Block>> GetConnectedBlocks() const override { return {Find(Text(block))}; }

    Ref<Block> Find(const std::string& name) const { return (flowchart ? flowchart : GetFlowchart())->FindBlock(name); }

    // The name is taken by value because the routine can outlive the caller's temporary string.
    // RandomChoice comes through here too, so flowchart, startLabel and mode work the same for
    // both.
    Routine CallBlock(std::string name) {
        Ref<Block> target = Find(name);
        // 0 is the beginning of the block; a label that isn't found gives -1.
        int from = target && !startLabel.empty() ? Label::IndexIn(*target, startLabel) : 0;
        if (from < 0)
            LogError("{}: the block {} has no label {}", Who(), name, startLabel);
        // A block that calls itself jumps instead of starting a second run. The mode plays no part
        // then, and a missing label (-1) becomes 0, the beginning.
        if (target == ParentBlock()) { // a loop
            GoOnAt(std::max(from, 0));
            co_return;
        }
        if (!target)
            LogWarning("{}: the block {} doesn't exist", Who(), name);
        else if (!ParentBlock()->Call(target, from))
            LogWarning("{}: the block {} is running already", Who(), name);
        // The mode also counts when no block could be started: Stop ends this block even after one
        // of the warnings above.
        if (mode == CallMode::Stop)
            StopParentBlock();
        else if (mode == CallMode::WaitUntilFinished)
            co_await ParentBlock()->WaitForCalled();
    }
};
COMPONENT(Call)

// Runs one of several blocks.
class RandomChoice : public Call {
    std::vector<std::string> FIELD(blocks);

    // Names every block that could be picked, since the pick is made anew in each run. An entry is
    // null if Find knows no such block.
    std::vector<Ref<Block>> GetConnectedBlocks() const override {
        std::vector<Ref<Block>> found;
        for (const std::string& name : blocks)
            found.push_back(Find(name));
        return found;
    }

    Routine Run() override {
        // Pick needs something to pick from, so an empty list gives an empty name, which the check
        // at the end keeps from being called.
        std::string chosen = blocks.empty() ? "" : Random::Pick(blocks);
        // A block that is still under way from this one overrules the random pick. Otherwise a
        // resumed story could go on with a different block than the one it was saved in.
        for (const std::string& name : blocks)
            if (Ref<Block> called = ParentBlock()->Called(); called && called == Find(name)) // the story resumes with it
                chosen = name;
        if (!blocks.empty())
            co_await CallBlock(chosen);
    }
};
COMPONENT(RandomChoice)

} // namespace Flow
