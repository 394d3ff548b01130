#pragma once
#include "Flow/Command.h"

namespace Flow {

uint32_t HashOf(const std::string& text, uint32_t hash = 2166136261); // the same on every machine and in every version

// The commands of a block, written as a list: [{ "Say": "It's locked.", "character": "Ana" }, { "Wait": 1 }, "End"].
// Each is a component of the block's object.
class CommandList {
public:
    std::vector<Ref<Command>> mCommands;
    // One for each command, by which a saved story finds it in another version of the chapter: its id, or for one without an id
    // a number made from how it is written.
    std::vector<int> mMarks;

    Ref<Command> At(int index) const; // none outside the list
    // For the If, ElseIf or Else at this index: the index of the ElseIf, Else or End that ends its section, and the index of
    // the End that ends them all. Both are the number of commands when that End is missing. For another command, NextSection is
    // the end of the section in which it stands.
    int NextSection(int index) const;
    int EndOfSections(int index) const;
};

} // namespace Flow

namespace Engine {
template <> struct Codec<Flow::CommandList> {
    static void Read(Flow::CommandList& value, const Json& json, Reader& reader);
    static void Write(const Flow::CommandList& value, Json& json);
    static void Relink(Flow::CommandList& value, const Relinker& relinker);
};
} // namespace Engine
