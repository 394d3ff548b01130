#include "Flow/Block.h"

#include <algorithm>

namespace Flow {

Ref<Block> Command::ParentBlock() const { return Get<Block>(); }
Ref<Flowchart> Command::GetFlowchart() const { return Owner()->GetAbove<Flowchart>(); }

int Command::CommandIndex() const {
    const std::vector<Ref<Command>>& commands = ParentBlock()->Commands().mCommands;
    return static_cast<int>(std::ranges::find(commands, this, &Ref<Command>::Get) - commands.begin());
}

int Command::ItemId() const { return id ? id : ParentBlock()->IdFor("/" + std::to_string(CommandIndex())); }

std::string Command::Text(const Holder<std::string>& holder) const { return GetFlowchart()->SubstituteVariables(Value(holder)); }

bool Command::IsExecuting() const { return ParentBlock()->ActiveCommand() == this; }
void Command::GoOnAt(int index) { ParentBlock()->mNext = index; }
void Command::StopParentBlock() { ParentBlock()->Stop(); }

} // namespace Flow
