#include "Flow/Commands/Conditions.h"

#include <algorithm>

namespace Flow {

INTERFACE(Condition)
COMPONENT(If)
COMPONENT(ElseIf)
COMPONENT(Else)
COMPONENT(End)

// Tries this condition and those of the ElseIfs after it, and goes on behind the first that holds. An ElseIf that is
// reached from above ends the section before it, which has run: there the way leads to the end of the whole.
void Condition::OnEnter() {
    int index = CommandIndex();
    if (mElseIf)
        return Continue(ParentBlock()->EndOfSections(index) + 1);
    const Condition* condition = this;
    while (condition && !condition->EvaluateCondition()) {
        index = ParentBlock()->NextSection(index);
        condition = ParentBlock()->CommandAt(index).As<Condition>();
    }
    Continue(index + 1);
}

void Else::OnEnter() { Continue(ParentBlock()->EndOfSections(CommandIndex()) + 1); }

bool If::EvaluateCondition() const {
    return std::ranges::all_of(conditions, [this](const std::string& condition) { return GetFlowchart()->Holds(condition); });
}

} // namespace Flow
