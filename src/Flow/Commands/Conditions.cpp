#include "Flow/Commands/Conditions.h"

#include <algorithm>

namespace Flow {

INTERFACE(Condition)
COMPONENT(If)
COMPONENT(ElseIf)
COMPONENT(Else)
COMPONENT(End)

int Signpost::Follow(const Block& block, int index) {
    while (Ref<Signpost> sign = block.Commands().At(index).As<Signpost>())
        index = sign->LeadsTo();
    return index;
}

// An If tests its own condition and then those of its ElseIfs, and goes on after the first that holds. The block itself only
// arrives at an ElseIf when the section before that has run. It then goes on after the End.
int Condition::LeadsTo() const {
    int index = CommandIndex();
    if (mElseIf)
        return ParentBlock()->Commands().EndOfSections(index) + 1;
    const Condition* condition = this;
    while (condition && !condition->EvaluateCondition()) {
        index = ParentBlock()->Commands().NextSection(index);
        condition = ParentBlock()->Commands().At(index).As<Condition>();
    }
    return index + 1;
}

bool If::EvaluateCondition() const {
    return std::ranges::all_of(conditions, [this](const std::string& condition) { return GetFlowchart()->Holds(condition); });
}

} // namespace Flow
