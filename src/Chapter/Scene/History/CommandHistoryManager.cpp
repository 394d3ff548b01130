#include "Chapter/Scene/History/CommandHistoryManager.h"

#include "App/PlayerData/UserGameData.h"
#include "Chapter/Events/EventHandlers.h"
#include "Chapter/SceneObjects/SceneObject.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Data/Record.h"
#include "Flow/Commands/Conditions.h"
#include "Flow/Commands/Menu.h"
#include "Flow/Commands/Portrait.h"
#include "Flow/Commands/Say.h"
#include "Flow/Commands/StoredVariables.h"
#include "Flow/Dialogue/Turn.h"

#include <algorithm>
#include <fmt/format.h>

namespace Storyflow::Extension {

using Flow::Block;
using Flow::BlockSignals;
using Flow::Command;

COMPONENT(CommandHistoryManager, Load, Save, ClearHistory)

void CommandHistoryManager::FindFlowchart() {
    if (!flowchart)
        flowchart = Get<Flow::Flowchart>();
    if (!flowchart)
        return LogError("{} has no flowchart", Who());
    if (savekey.empty())
        savekey = flowchart->LocalizationId();
    mHistory.flowchartName = savekey;
}

void CommandHistoryManager::UseFreeKey(std::set<std::string>& taken) {
    FindFlowchart();
    std::string wanted = savekey;
    for (int number = 2; !taken.insert(savekey).second; number++)
        savekey = fmt::format("{}-{}", wanted, number);
    mHistory.flowchartName = savekey;
}

// It also listens while it is inactive: a story may switch off a room with the flowchart that is in it, which ends the blocks.
void CommandHistoryManager::Created() {
    FindFlowchart();
    BlockSignals& signals = BlockSignals::Current();
    signals.started.Listen(this, &CommandHistoryManager::OnBlockStart);
    signals.ended.Listen(this, &CommandHistoryManager::OnBlockEnd);
    signals.aboutToExecute.Listen(this, &CommandHistoryManager::OnCommandExecute);
    signals.executed.Listen(this, &CommandHistoryManager::OnCommandExecuted);
    UserGameData::Instance()->SceneStateSaved.Listen(this, &CommandHistoryManager::Save);
}

void CommandHistoryManager::Enabled() {
    if (std::exchange(mResumesWhenEnabled, false))
        After(0, [this] { ResumefromSave({this}); });
}

// ---- The save ----

std::string CommandHistoryManager::GetFullFilePath(const std::string& key) const {
    return UserGameData::Instance()->FlowFolder() + "/" + key + ".json";
}

std::optional<std::string> CommandHistoryManager::Stored(const std::string& key) const {
    const SaveData* save = UserGameData::Instance()->pSceneData();
    if (save && save->storyHistories.contains(key))
        return save->storyHistories.at(key);
    return DataFolder::Current().Read(GetFullFilePath(key));
}

bool CommandHistoryManager::SaveDataExists(const std::string& key) const { return Stored(key).has_value(); }

void CommandHistoryManager::Delete(const std::string& key) const {
    if (SaveData* save = UserGameData::Instance()->pSceneData())
        save->storyHistories.erase(key);
    DataFolder::Current().Delete(GetFullFilePath(key));
}

void CommandHistoryManager::Load() {
    After(0, [this] { LoadSavedGame(savekey); });
}

bool CommandHistoryManager::LoadSavedGame(const std::string& key) {
    Loaded = true;
    return ReadSaveHistory(key);
}

bool CommandHistoryManager::ReadSaveHistory(const std::string& key) {
    std::optional<std::string> text = Stored(key);
    std::optional<CommandHistory> read = text ? FromJson<CommandHistory>(*text) : std::nullopt;
    if (!read || !read->executingBlocks)
        return false;
    mSaved = std::move(read);
    return true;
}

void CommandHistoryManager::Save() {
    if (mHasResumed)
        WriteSaveHistory(savekey);
}

static bool IsAsking(const Block& block) { return block.ActiveCommand().As<Flow::Menu>() && !block.Called(); }

// Its line or question is shown, or that of a block for which it waits.
static bool IsTalking(const Block& block) {
    return Flow::Turn::IsOf(block.ActiveCommand()) || (block.Called() && IsTalking(*block.Called()));
}

// A block isn't always repeated from its present command on. It doesn't call again what has ended already. And who leaves at a
// question has to read its line again, and not only the choices.
static void CorrectPlace(BlockData& entry, const Block& block) {
    Ref<Block> called = block.Called();
    int line = entry.previousSayCommand;
    entry.called = called && called->IsExecuting() ? called->ItemId() : 0;
    entry.next = block.Next();
    if (called && !entry.called)
        entry.ResumeAt(entry.next);
    else if (IsAsking(block) && block.Commands().At(line).As<Flow::Say>() &&
             Flow::Signpost::Follow(block, line + 1) == block.ActiveCommand()->CommandIndex())
        entry.ResumeAt(line);
    for (const CommandData& step : entry.commandList)
        if (Ref<Block> its = block.GetFlowchart()->GetBlock(step.blockId))
            entry.marks[step.blockId] = its->Commands().mMarks;
}

void CommandHistoryManager::WriteSaveHistory(const std::string& key) const {
    SaveData* save = UserGameData::Instance()->pSceneData();
    if (!save)
        return;
    CommandHistory history = mHistory;
    std::vector<Ref<Block>> blocks = flowchart->Blocks();
    std::erase_if(blocks, [this](const Ref<Block>& block) { return !IsRecorded(*block); });
    // Asked first, because seldom is any due, and each of the searches below takes long in a large story.
    if (std::ranges::any_of(flowchart->Owner()->GetAllBelow<NotifiedHandler>(true), &NotifiedHandler::IsDue)) {
        // In the order of the events, because the blocks resume in this order.
        AddDueBlocks<MiniGameCompletedHandler>(blocks, history);
        AddDueBlocks<MiniGameStartClosingHandler>(blocks, history);
        AddDueBlocks<MiniGameClosedHandler>(blocks, history);
        AddDueBlocks<NotifiedHandler>(blocks, history); // all others
    }
    for (const Ref<Block>& block : blocks)
        if (BlockData* entry = history.Find(block->ItemId())) {
            CorrectPlace(*entry, *block);
            KeepChanges(*entry);
            entry->talks = IsTalking(*block);
            history.executingBlocks->insert(history.executingBlocks->end(), block->TurnsLeft(), {.blockId = block->ItemId()});
        }
    for (const Ref<Flow::Menu>& menu : flowchart->Owner()->GetAllBelow<Flow::Menu>(true))
        if (menu->WasChosen)
            history.chosen.push_back(menu->ItemId());
    save->storyHistories[key] = ToJson(history);
}

template <class Handler>
void CommandHistoryManager::AddDueBlocks(const std::vector<Ref<Block>>& blocks, CommandHistory& history) {
    for (const Ref<Block>& block : blocks)
        if (std::ranges::any_of(block->Owner()->GetAll<Handler>(), &Handler::IsDue))
            history.Add({.blockId = block->ItemId()});
}

Ref<Command> CommandHistoryManager::CommandOf(const CommandData& step) const {
    Ref<Block> block = flowchart->GetBlock(step.blockId);
    return block ? block->Commands().At(step.commandIndex) : nullptr;
}

// ---- Variables ----
//
// At the next visit, a variable has the value that was saved last. What a block has set and not saved yet is kept while it runs.

void CommandHistoryManager::RecordSavedVariable(const std::string& name) {
    auto variable = flowchart->variables.find(name);
    if (variable == flowchart->variables.end())
        return;
    auto keepIn = [&]<class T>(std::map<std::string, T>& values) {
        if (const T* value = variable->second.template As<T>())
            values[name] = *value;
    };
    keepIn(mHistory.bools);
    keepIn(mHistory.ints);
    keepIn(mHistory.floats);
    keepIn(mHistory.strs);
}

// What the block has loaded is loaded again, because another value may have been saved since. But if there is a variable in the
// key, that may mean something else by now.
static std::set<std::string> VariablesChanged(const Command& command) {
    auto load = dynamic_cast<const Flow::LoadVariable*>(&command);
    return load && load->key.find("{$") == std::string::npos ? std::set<std::string>() : command.VariablesSet();
}

static bool IsPlain(const Flow::Variable& value) {
    return value.As<bool>() || value.As<int>() || value.As<float>() || value.As<std::string>();
}

// The block goes on from the present values of the variables that it has set. For others than these types, it repeats what it
// has done.
void CommandHistoryManager::KeepChanges(BlockData& entry) const {
    for (auto& [name, value] : entry.changed)
        if (auto variable = flowchart->variables.find(name); variable != flowchart->variables.end())
            value = variable->second;
    std::erase_if(entry.changed, [](const auto& change) { return !IsPlain(change.second); });
}

// When the player comes back, a block with LevelReady, or one that it calls, may load a variable that a resumed block has set,
// but not saved yet. Then the loaded value is the older one.
bool CommandHistoryManager::LoadsOldValue(const Block& block, const std::string& variable) const {
    auto hadSet = [&](const BlockData& entry) { // what it sets during this visit has no value there yet
        auto change = entry.changed.find(variable);
        return entry.blockId != block.ItemId() && change != entry.changed.end() && change->second.IsSet() &&
               flowchart->GetBlock(entry.blockId);
    };
    return block.GetFlowchart() == flowchart && block.Origin() && block.Origin()->Get<LevelReady>() && mHistory.executingBlocks &&
           std::ranges::any_of(*mHistory.executingBlocks, hadSet);
}

// ---- Resuming ----

void CommandHistoryManager::ResumefromSave(const std::vector<Ref<CommandHistoryManager>>& managers) {
    Places talking, others; // what the player was reading comes first again, before the lines that waited for its end
    for (const Ref<CommandHistoryManager>& manager : managers) {
        LogInfo("Resume flow from save {}", manager->Owner()->Name());
        manager->TakeOverSave(talking, others);
    }
    // A step that was done again may have brought back an item that the player has taken since.
    for (const Ref<Quarrow::Common::SceneObject>& object : World::Current().FindComponents<Quarrow::Common::SceneObject>(true))
        object->PutAwayIfUsed();
    talking.insert(talking.end(), others.begin(), others.end());
    Block::Resume(talking);
}

// An update may have added and removed commands.
static void FollowCommands(BlockData& entry, const Block& block) {
    for (const auto& [id, marks] : entry.marks)
        if (Ref<Block> its = block.GetFlowchart()->GetBlock(id))
            entry.Update(id, its->Commands().mMarks);
    if (int question = entry.ResumeIndex(); block.Commands().At(question).As<Flow::Menu>())
        while (entry.next > question && block.Commands().At(entry.next).As<Flow::Menu>())
            entry.next++; // a choice that is new in the question
}

// Whether the next line extends those before it.
static bool IsWithinText(const Block& block, int index) {
    for (; Ref<Command> command = block.Commands().At(index); index++)
        if (Ref<Flow::Say> line = command.As<Flow::Say>())
            return line->extendPrevious;
    return false;
}

// Returns their names.
std::set<std::string> CommandHistoryManager::RestoreVariables(const CommandHistory& saved) {
    std::set<std::string> restored;
    auto setBack = [&](const auto& values) {
        for (const auto& [name, value] : values) {
            flowchart->Set(name, value);
            RecordSavedVariable(name);
            restored.insert(name);
        }
    };
    setBack(saved.bools);
    setBack(saved.ints);
    setBack(saved.floats);
    setBack(saved.strs);
    return restored;
}

// What the block had set up has ended with the last visit. But a step doesn't count twice: afterwards, the variables have the
// values that they had.
void CommandHistoryManager::SetUpAgain(const Ref<Block>& block, const BlockData& entry,
                                       const std::set<std::string>& restored) const {
    std::map<std::string, Flow::Variable> values = entry.changed;
    for (const CommandData& step : entry.commandList)
        if (Ref<Command> command = CommandOf(step); command && !step.executing && command->EndsWithVisit()) {
            for (const std::string& name : VariablesChanged(*command))
                if (restored.contains(name))
                    values.try_emplace(name, flowchart->variables[name]);
            Guard(command, [&] { command->Act(); });
        }
    for (const auto& [name, value] : values)
        flowchart->variables[name] = value;
    if (IsWithinText(*block, entry.ResumeIndex()))
        for (const CommandData& step : entry.commandList)
            if (Ref<Flow::Say> line = CommandOf(step).As<Flow::Say>(); line && !step.executing)
                line->WriteAgain();
}

// The saved blocks enter the record before any of them runs, so that a save by the first doesn't lose the others.
void CommandHistoryManager::TakeOverSave(Places& talking, Places& others) {
    if (!IsActive()) {
        mResumesWhenEnabled = true;
        return;
    }
    mHasResumed = true;
    std::optional<CommandHistory> saved = std::exchange(mSaved, std::nullopt);
    if (!saved)
        return;
    if (!mHistory.executingBlocks)
        ClearHistory(); // a record without this list would be ignored at the next visit, with its variables
    const std::set<std::string> restored = RestoreVariables(*saved);
    for (BlockData& entry : *saved->executingBlocks) {
        Ref<Block> block = flowchart->GetBlock(entry.blockId);
        if (!block) { // only another version of the chapter has it. There it goes on
            LogWarning("{}: the player was in a block that isn't there any more", Who());
            mHistory.Add(entry);
            continue;
        }
        if (!block->IsActive() || !IsRecorded(*block))
            continue;
        FollowCommands(entry, *block);
        mHistory.Add(entry);
        (entry.talks ? talking : others).emplace_back(block, Block::Place{entry.ResumeIndex(), entry.called, entry.next});
        SetUpAgain(block, entry, restored);
    }
    mHistory.chosen = saved->chosen;
    for (const Ref<Flow::Menu>& menu : flowchart->Owner()->GetAllBelow<Flow::Menu>(true))
        menu->WasChosen = std::erase(mHistory.chosen, menu->ItemId()); // others are those of another version
}

// ---- Recording ----

void CommandHistoryManager::OnBlockStart(Ref<Block> block) {
    if (IsRecorded(*block))
        mHistory.Add({.blockId = block->ItemId()});
}

void CommandHistoryManager::OnBlockEnd(Ref<Block> block) {
    const BlockData* ended = EntryOf(*block);
    if (!ended)
        return;
    // What it has set up is now up to the block that has called it.
    for (const Ref<Block>& caller : flowchart->Blocks())
        if (BlockData* entry = caller->Called() == block ? EntryOf(*caller) : nullptr) {
            std::ranges::for_each(ended->commandList, [&](const CommandData& step) { entry->Add(step); });
            entry->changed.insert(ended->changed.begin(), ended->changed.end());
        }
    mHistory.Remove(block->ItemId());
}

void CommandHistoryManager::OnCommandExecute(Ref<Block> block, Ref<Command> command, int index, int) {
    if (Ref<Flow::LoadVariable> load = command.As<Flow::LoadVariable>(); load && LoadsOldValue(*block, load->variable))
        mNewer = flowchart->variables[load->variable];
    BlockData* entry = EntryOf(*block);
    if (!entry)
        return;
    if (Ref<Flow::SaveVariable> save = command.As<Flow::SaveVariable>()) {
        for (BlockData& running : *mHistory.executingBlocks) // one that has set it may call another to save it
            running.changed.erase(save->variable);
        return RecordSavedVariable(save->variable);
    }
    if (command.As<Flow::Say>())
        entry->previousSayCommand = index;
    if (command.As<Flow::Portrait>())
        entry->portraitCommand = index;
    entry->Add({.blockId = entry->blockId, .commandIndex = index, .executing = command->IsRepeatedOnResume()});
    for (const std::string& name : VariablesChanged(*command))
        entry->changed[name];
}

void CommandHistoryManager::OnCommandExecuted(Ref<Block> block, Ref<Command> command, int index, int) {
    if (std::optional<Flow::Variable> newer = std::exchange(mNewer, std::nullopt))
        flowchart->variables[command.As<Flow::LoadVariable>()->variable] = *newer;
    if (BlockData* entry = EntryOf(*block))
        entry->Finish(index);
}

} // namespace Storyflow::Extension
