#include "Flow/Commands/Conditions.h"

#include <algorithm>

namespace Flow {

INTERFACE(Condition)
COMPONENT(If)
COMPONENT(ElseIf)
COMPONENT(Else)
COMPONENT(End)

// An If tests its own condition and then those of its ElseIfs, and goes on after the first that holds. The block itself only
// arrives at an ElseIf when the section before that has run. It then goes on after the End.
void Condition::Act() {
    int index = CommandIndex();
    if (mElseIf)
        return GoOnAt(ParentBlock()->EndOfSections(index) + 1);
    const Condition* condition = this;
    while (condition && !condition->EvaluateCondition()) {
        index = ParentBlock()->NextSection(index);
        condition = ParentBlock()->CommandAt(index).As<Condition>();
    }
    GoOnAt(index + 1);
}

void Else::Act() { GoOnAt(ParentBlock()->EndOfSections(CommandIndex()) + 1); }

bool If::EvaluateCondition() const {
    return std::ranges::all_of(conditions, [this](const std::string& condition) { return GetFlowchart()->Holds(condition); });
}

} // namespace Flow
