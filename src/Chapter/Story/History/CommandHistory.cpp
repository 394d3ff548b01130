#include "Chapter/Story/History/CommandHistory.h"

#include <algorithm>

namespace Storyflow::Extension {

void BlockData::Add(const CommandData& command) {
    std::erase_if(commandList, [&](const CommandData& old) {
        return old.blockId == command.blockId && old.commandIndex == command.commandIndex;
    });
    commandList.push_back(command);
}

void BlockData::Finish(int index) {
    for (CommandData& command : commandList)
        command.executing &= command.blockId != blockId || command.commandIndex != index;
}

void BlockData::ResumeAt(int index) {
    Finish(ResumeIndex());
    Add({.blockId = blockId, .commandIndex = index, .executing = true});
}

int BlockData::ResumeIndex() const {
    int last = -1;
    for (const CommandData& command : commandList) {
        if (command.blockId != blockId)
            continue;
        if (command.executing)
            return command.commandIndex;
        last = command.commandIndex;
    }
    return last == std::numeric_limits<int>::max() ? last : last + 1; // a damaged file can contain any number
}

BlockData* CommandHistory::Find(int blockId) {
    if (!executingBlocks)
        return nullptr;
    auto found = std::ranges::find(*executingBlocks, blockId, &BlockData::blockId);
    return found == executingBlocks->end() ? nullptr : &*found;
}

void CommandHistory::Add(const BlockData& block) {
    if (!executingBlocks)
        executingBlocks.emplace();
    if (!Find(block.blockId))
        executingBlocks->push_back(block);
}

void CommandHistory::Remove(int blockId) {
    if (executingBlocks)
        std::erase_if(*executingBlocks, [&](const BlockData& block) { return block.blockId == blockId; });
}

} // namespace Storyflow::Extension
