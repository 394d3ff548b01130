// The commands that every chapter takes for granted and that no other code refers to.
#include "Engine/Base/Log.h"
#include "Engine/Base/Random.h"
#include "Engine/Core/Assets/Reader.h"
#include "Flow/Block.h"
#include "Flow/Commands/Label.h"

namespace Flow {

[[maybe_unused]] static const bool sNamespace = Reader::AddCommonNamespace("Flow");

INTERFACE(Command)
COMPONENT(Label)

class Comment : public Command {
    std::string FIELD(text);
    void OnEnter() override { Continue(); }
};
COMPONENT(Comment)

class Wait : public Command {
    Holder<float> FIELD(duration, 1); // seconds
    void OnEnter() override { After(Value(duration), Completion()); }
};
COMPONENT(Wait)

// { "SetVariable": "name", "to": "Ana" } or { "SetVariable": "count", "add": 1 }
class SetVariable : public Command {
    std::string FIELD(variable);
    Variable FIELD(to); // "$other" takes another variable's value
    Holder<float> FIELD(add, 0);

    void OnEnter() override {
        if (to.IsSet())
            GetFlowchart()->Assign(variable, to);
        if (float difference = Value(add); difference != 0)
            GetFlowchart()->Add(variable, difference);
        Continue();
    }
};
COMPONENT(SetVariable)

class SendStoryMessage : public Command {
    Holder<std::string> FIELD(message);

    void OnEnter() override {
        Flowchart::BroadcastStoryMessage(Text(message));
        Continue();
    }
};
COMPONENT(SendStoryMessage)

class SetActive : public Command {
    Holder<Ref<Object>> FIELD(target);
    Holder<bool> FIELD(active, true);

    void OnEnter() override {
        if (Ref<Object> object = Value(target))
            object->SetActive(Value(active));
        else
            LogError("{}: there is no target", Who());
        Continue();
    }
};
COMPONENT(SetActive)

// Any operation that a component offers to content: { "Invoke": "Board/Door -> Open" }
class Invoke : public Command {
    WiredCall FIELD(call);

    void OnEnter() override {
        call.Run(*PayloadOf<>(), nullptr);
        Continue();
    }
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

    void OnEnter() override { Run(Text(block)); }
    std::vector<Ref<Block>> GetConnectedBlocks() const override { return {Find(Text(block))}; }

    Ref<Block> Find(const std::string& name) const { return (flowchart ? flowchart : GetFlowchart())->FindBlock(name); }

    void Run(const std::string& name) {
        Ref<Block> target = Find(name);
        int from = target && !startLabel.empty() ? target->LabelIndex(startLabel) : 0;
        if (from < 0)
            LogError("{}: the block {} has no label {}", Who(), name, startLabel);
        bool waits = mode == CallMode::WaitUntilFinished;
        bool runs = target && target->Execute(from, waits ? Completion() : std::function<void()>());
        if (!runs)
            LogWarning("{}: the block {} {}", Who(), name, target ? "is running already" : "doesn't exist");
        if (mode == CallMode::Stop)
            StopParentBlock();
        else if (!waits || !runs)
            Continue();
    }
};
COMPONENT(Call)

// Runs one of several blocks.
class RandomChoice : public Call {
    std::vector<std::string> FIELD(blocks);

    std::vector<Ref<Block>> GetConnectedBlocks() const override {
        std::vector<Ref<Block>> found;
        for (const std::string& name : blocks)
            found.push_back(Find(name));
        return found;
    }

    void OnEnter() override {
        for (const std::string& name : blocks)
            if (Ref<Block> chosen = Find(name); chosen && chosen->IsAboutToResume())
                return Run(name);
        if (blocks.empty())
            Continue();
        else
            Run(Random::Pick(blocks));
    }
};
COMPONENT(RandomChoice)

} // namespace Flow
