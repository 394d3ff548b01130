/*
 * Lets a command find its surroundings: the block on its own object, the flowchart above, and its
 * place in the block's list. These are looked up at each call, so they follow a command that is
 * copied or moved.
 */
#include "Flow/Block.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace Flow {

Ref<Block> Command::ParentBlock() const { return Get<Block>(); }
Ref<Flowchart> Command::GetFlowchart() const { return Owner()->GetAbove<Flowchart>(); }

int Command::CommandIndex() const {
    const std::vector<Ref<Command>>& commands = ParentBlock()->Commands().mCommands;
    // For a command that isn't in the list, this is the number of commands.
    return static_cast<int>(std::ranges::find(commands, this, &Ref<Command>::Get) - commands.begin());
}

int Command::ItemId() const { return id ? id : ParentBlock()->IdFor("/" + std::to_string(CommandIndex())); }

std::set<std::string> Command::VariablesSet() const {
    std::set<std::string> names;
    for (const FieldInfo& field : Type().fields()) {
        Json json;
        // Fields are searched in their JSON form, so one that names a variable is found whatever
        // its type.
        field.type->write(field.In(this), json);
        if (std::string name; ReadVariableName(json, name))
            names.insert(name);
    }
    return names;
}

std::string Command::Text(const Holder<std::string>& holder) const { return GetFlowchart()->SubstituteVariables(Value(holder)); }

bool Command::IsExecuting() const { return ParentBlock()->ActiveCommand() == this; }
void Command::GoOnAt(int index) { ParentBlock()->mNext = index; }
void Command::StopParentBlock() { ParentBlock()->Stop(); }

} // namespace Flow
