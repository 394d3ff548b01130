// The story's commands that call other blocks, that save the chapter, and that keep variables in its save.
#include "App/PlayerData/UserGameData.h"
#include "Flow/Commands/Label.h"
#include "Flow/Commands/StoredVariables.h"

namespace Storyflow::Extension {

using Flow::Block;
using Flow::Holder;

enum class CallMode { Stop, Continue, WaitUntilFinished, StopThenCall }; // what the calling block does

class CallEx : public Flow::Command {
    Holder<std::string> FIELD(blockName);
    Ref<Flow::Flowchart> FIELD(flowchartReference); // its own, unless given
    Holder<std::string> FIELD(startLabel);          // used in place of startIndex, if the block has this label
    int FIELD(startIndex, 0);
    CallMode FIELD(callMode, CallMode::Stop);

    Ref<Block> TargetBlock() const {
        return (flowchartReference ? flowchartReference : GetFlowchart())->FindBlock(Value(blockName));
    }
    std::vector<Ref<Block>> GetConnectedBlocks() const override { return {TargetBlock()}; }

    Routine Run() override {
        Ref<Block> target = TargetBlock();
        if (target == ParentBlock()) {
            if (StartIndexIn(*target) != 0)
                LogWarning("{}: a block that calls itself always starts again from its first command", Who());
            GoOnAt(0);
            co_return;
        }
        if (!target) {
            LogWarning("{}: there is no block \"{}\"", Who(), Value(blockName));
        } else if (callMode == CallMode::StopThenCall && !target->IsExecuting()) {
            StopParentBlock();
            target->Execute(StartIndexIn(*target), ParentBlock());
            co_return;
        } else if (!ParentBlock()->Call(target, StartIndexIn(*target))) {
            LogWarning("{} cannot be called/executed, it is already running.", target->Name());
            co_return;
        }
        if (callMode == CallMode::Stop || callMode == CallMode::StopThenCall)
            StopParentBlock();
        else if (callMode == CallMode::WaitUntilFinished)
            co_await ParentBlock()->WaitForCalled();
    }

    int StartIndexIn(const Block& target) const {
        int label = Value(startLabel).empty() ? -1 : Flow::Label::IndexIn(target, Value(startLabel));
        return label < 0 ? startIndex : label;
    }
};
COMPONENT(CallEx)

// Saves a frame later: when a puzzle is solved, the story is told of it before the player's data is.
class SaveChapter : public Flow::Command {
    void Act() override {
        After(0, [] { UserGameData::Instance()->SaveSceneState(); });
    }
};
COMPONENT(SaveChapter)

class SaveVariableEx : public Flow::SaveVariable {
    void SetInt(const std::string& fullKey, int value) override { UserGameData::SetInt(fullKey, value); }
    void SetFloat(const std::string& fullKey, float value) override { UserGameData::SetFloat(fullKey, value); }
    void SetString(const std::string& fullKey, const std::string& value) override { UserGameData::SetString(fullKey, value); }
};
COMPONENT(SaveVariableEx)

class LoadVariableEx : public Flow::LoadVariable {
    int GetInt(const std::string& fullKey) const override { return UserGameData::GetInt(fullKey); }
    float GetFloat(const std::string& fullKey) const override { return UserGameData::GetFloat(fullKey); }
    std::string GetString(const std::string& fullKey) const override { return UserGameData::GetString(fullKey); }
};
COMPONENT(LoadVariableEx)

} // namespace Storyflow::Extension
