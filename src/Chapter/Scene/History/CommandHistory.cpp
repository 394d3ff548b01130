#include "Chapter/Scene/History/CommandHistory.h"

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

// Where each command is now, or -1 if it is gone. The versions are compared as two texts are: by the fewest changes that lead
// from one to the other. To rewrite a command costs more than to add or to remove one, and less than both. Of ways that cost the
// same, the one with the earlier places is taken, so that the player misses nothing.
static std::vector<int> PlacesNow(const std::vector<int>& before, const std::vector<int>& now) {
    const size_t oldEnd = before.size(), newEnd = now.size();
    std::vector<std::vector<int>> changes(oldEnd + 1, std::vector<int>(newEnd + 1)); // from here to the end
    auto kept = [&](size_t old, size_t place) { return changes[old + 1][place + 1] + (before[old] == now[place] ? 0 : 3); };
    for (size_t old = oldEnd + 1; old-- > 0;)
        for (size_t place = newEnd + 1; place-- > 0;)
            if (old == oldEnd || place == newEnd)
                changes[old][place] = 2 * static_cast<int>(oldEnd - old + newEnd - place);
            else
                changes[old][place] = std::min({changes[old + 1][place] + 2, changes[old][place + 1] + 2, kept(old, place)});
    std::vector<int> places(oldEnd, -1);
    for (size_t old = 0, place = 0; old < oldEnd && place < newEnd;)
        if (changes[old][place] == changes[old + 1][place] + 2)
            old++;
        else if (changes[old][place] == kept(old, place))
            places[old++] = static_cast<int>(place++);
        else
            place++;
    return places;
}

void BlockData::Update(int block, const std::vector<int>& now) {
    const std::vector<int> before = std::exchange(marks[block], now);
    if (before == now)
        return;
    const std::vector<int> places = PlacesNow(before, now);
    const int count = static_cast<int>(places.size());
    auto placeOf = [&](int index) { return index >= 0 && index < count ? places[index] : -1; };
    auto behindLastBefore = [&](int index) {
        for (index = std::clamp(index, 0, count); index > 0 && places[index - 1] < 0;)
            index--;
        return placeOf(index - 1) + 1;
    };
    const int at = ResumeIndex();
    for (CommandData& command : commandList)
        if (command.blockId == block)
            command.commandIndex = placeOf(command.commandIndex);
    std::erase_if(commandList, [](const CommandData& command) { return command.commandIndex < 0; });
    if (block != blockId)
        return;
    if (std::ranges::none_of(commandList,
                             [&](const CommandData& command) { return command.blockId == block && command.executing; }))
        ResumeAt(behindLastBefore(at));
    previousSayCommand = std::max(placeOf(previousSayCommand), 0);
    const int least = next > at ? ResumeIndex() + 1 : 0; // only an answer can lead back
    next = std::max(behindLastBefore(next), least);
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
