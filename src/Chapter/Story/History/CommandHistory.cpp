/*
 * Records how far blocks have run, so that they can be resumed even after their commands were
 * moved, added or removed. Add, Finish and ResumeAt keep the record of a block, ResumeIndex reads
 * from it where to go on, and Update carries its indices over to a new list of command ids.
 */
#include "Chapter/Story/History/CommandHistory.h"

#include <algorithm>

namespace Storyflow::Extension {

// A command that runs again moves to the end, which keeps the list in the order of the latest
// runs. ResumeIndex relies on it: after 0, 1, 2 and a jump back to 1, all finished, the list is 0,
// 2, 1 and the block resumes at 2.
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
    // ResumeIndex takes the first executing command it meets, so the old one must be cleared, or
    // it would win over the one added behind it.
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

// Where a command is now, or -1 if it is gone. One without an id is counted from the last one before it that has an id.
static int PlaceNow(int index, const std::vector<int>& before, const std::vector<int>& now) {
    auto find = [](const std::vector<int>& ids, int id) {
        auto found = std::ranges::find(ids, id);
        return id == 0 || found == ids.end() ? -1 : static_cast<int>(found - ids.begin());
    };
    if (index < 0 || index >= std::ssize(before))
        return -1;
    if (before[index] != 0)
        return find(now, before[index]);
    // With before {7, 0, 0, 9} and index 2, this stops at the 7 with without = 2. In now {7, 5, 0,
    // 0, 9} the second 0 behind it is at 3. In {7, 0, 9} the 9, which stood later, ends the search
    // with -1.
    int from = index, without = 0;
    for (; from >= 0 && find(now, before[from]) < 0; from--)
        without += before[from] == 0;
    int place = from < 0 ? 0 : find(now, before[from]) + 1;
    for (; place < std::ssize(now) && find(before, now[place]) <= index; place++)
        if (now[place] == 0 && --without == 0)
            return place;
    return -1;
}

void BlockData::Update(int block, const std::vector<int>& ids) {
    const std::vector<int> before = std::exchange(commandIds[block], ids);
    if (before == ids)
        return;
    for (CommandData& command : commandList)
        if (command.blockId == block)
            command.commandIndex = PlaceNow(command.commandIndex, before, ids);
    std::erase_if(commandList, [](const CommandData& command) { return command.commandIndex < 0; });
    if (block != blockId)
        return;
    previousSayCommand = std::max(PlaceNow(previousSayCommand, before, ids), 0);
    // Steps back over commands that are gone. From {4, 5, 6} with next = 2 to {4, 8, 6}: 5 is gone
    // and 4 is at 0, so next becomes 1, the new 8.
    next = std::min(next, static_cast<int>(before.size()));
    while (next > 0 && PlaceNow(next - 1, before, ids) < 0)
        next--;
    next = PlaceNow(next - 1, before, ids) + 1; // with what is new behind the command before it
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
    // A block that is already recorded keeps its data, and the one given is ignored.
    if (!Find(block.blockId))
        executingBlocks->push_back(block);
}

void CommandHistory::Remove(int blockId) {
    if (executingBlocks)
        std::erase_if(*executingBlocks, [&](const BlockData& block) { return block.blockId == blockId; });
}

} // namespace Storyflow::Extension
