#pragma once
#include "App/Base/Namespaces.h"
#include "Flow/Variable.h"

namespace Storyflow::Extension {

// Where a flowchart stands, as a text in the chapter's save. The members' names and order are those of that text.

struct CommandData {
    int FIELD(blockId);
    int FIELD(commandIndex);
    int FIELD(executionOrder); // always 0
    bool FIELD(executing);
};

struct BlockData {
    int FIELD(blockId);
    int FIELD(portraitCommand);                   // the index of the last Portrait command
    int FIELD(previousSayCommand);                // the index of the last line of dialogue
    int FIELD(previousDialogTriggerStartCommand); // always 0
    std::vector<CommandData> FIELD(commandList);  // also those of blocks that it has called and that have ended
    int FIELD(called);                            // the id of the block for which it waits, 0 for none
    int FIELD(next);                              // where it goes on when that has ended
    bool FIELD(talks);                            // its line or question was shown
    std::map<int, std::vector<int>> FIELD(marks); // the mMarks of each block in the list
    // What it has set and not saved yet, as it is now.
    std::map<std::string, Flow::Variable> FIELD(changed);

    void Add(const CommandData& command); // each is listed once, in the order of their last runs
    void Finish(int index);
    void ResumeAt(int index);
    int ResumeIndex() const; // the command that is executing, else the one behind the last that has run
    void Update(int block, const std::vector<int>& now); // follows the commands of a block to where a new version has them
};

struct CommandHistory {
    std::map<std::string, int> FIELD(ints);
    std::map<std::string, float> FIELD(floats);
    std::map<std::string, bool> FIELD(bools);
    std::map<std::string, std::string> FIELD(strs);
    std::string FIELD(flowchartName);
    std::optional<std::vector<BlockData>> FIELD(executingBlocks); // the blocks in the order of their start
    std::vector<int> FIELD(chosen);                               // the ids of the choices that the player has made

    BlockData* Find(int blockId);
    void Add(const BlockData& block); // unless it is there
    void Remove(int blockId);
};

} // namespace Storyflow::Extension
