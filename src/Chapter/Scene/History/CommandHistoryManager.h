#pragma once
#include "Chapter/Scene/History/CommandHistory.h"
#include "Flow/Block.h"

#include <set>

namespace Storyflow::Extension {

// Records where the blocks of one flowchart stand, adds that to every save of the chapter, and lets them go on from there at the
// next visit.
class CommandHistoryManager : public Component {
public:
    std::string FIELD(savekey);            // names it in the save; the flowchart's localization id, unless given
    Ref<Flow::Flowchart> FIELD(flowchart); // the one beside it, unless given

    bool Loaded = false; // the read has been tried

    // Call it before the first Load, also if it hasn't been active yet. No two of a scene may have the same key. The first keeps
    // its own, because players have saves with it.
    void UseFreeKey(std::set<std::string>& taken);
    void Load(); // loads it in the next frame
    bool LoadSavedGame(const std::string& key);
    bool HasSavedBlocks() const { return mSaved && !mSaved->executingBlocks->empty(); }
    // Resumes all of a scene together, since a block may wait for one of another flowchart.
    static void ResumefromSave(const std::vector<Ref<CommandHistoryManager>>& managers);
    void Save();

    std::string GetFullFilePath(const std::string& key) const; // the file in which older versions of the app kept it
    bool SaveDataExists(const std::string& key) const;
    void Delete(const std::string& key) const;
    void ClearHistory() { mHistory.executingBlocks.emplace(); }

private:
    using Places = std::vector<std::pair<Ref<Flow::Block>, Flow::Block::Place>>;

    void Created() override;
    void Enabled() override;
    void FindFlowchart();
    std::optional<std::string> Stored(const std::string& key) const;
    bool ReadSaveHistory(const std::string& key);
    void WriteSaveHistory(const std::string& key) const;
    template <class Handler> static void AddDueBlocks(const std::vector<Ref<Flow::Block>>& blocks, CommandHistory& history);
    Ref<Flow::Command> CommandOf(const CommandData& step) const;
    void RecordSavedVariable(const std::string& name);
    void KeepChanges(BlockData& entry) const;
    bool LoadsOldValue(const Flow::Block& block, const std::string& variable) const;
    void TakeOverSave(Places& talking, Places& others);
    std::set<std::string> RestoreVariables(const CommandHistory& saved);
    void SetUpAgain(const Ref<Flow::Block>& block, const BlockData& entry, const std::set<std::string>& restored) const;

    bool IsRecorded(const Flow::Block& block) const { return !block.doNotSaveInHistory && block.GetFlowchart() == flowchart; }
    BlockData* EntryOf(const Flow::Block& block) { return IsRecorded(block) ? mHistory.Find(block.ItemId()) : nullptr; }
    void OnBlockStart(Ref<Flow::Block> block);
    void OnBlockEnd(Ref<Flow::Block> block);
    void OnCommandExecute(Ref<Flow::Block> block, Ref<Flow::Command> command, int index, int count);
    void OnCommandExecuted(Ref<Flow::Block> block, Ref<Flow::Command> command, int index, int count);

    CommandHistory mHistory;              // of this visit
    std::optional<CommandHistory> mSaved; // what was read, until the story resumes
    std::optional<Flow::Variable> mNewer; // a variable's value, put back when a block has loaded an older one
    bool mHasResumed = false;             // before the resume, saving would put an empty record in the old one's place
    bool mResumesWhenEnabled = false;     // the story has resumed while its object was inactive
};

} // namespace Storyflow::Extension
