#pragma once
#include "App/Base/Namespaces.h"
#include "Flow/Commands/Conditions.h"

namespace Storyflow::Extension {

enum class Parameter {
    GAMEOBJECT_ACTIVE, // its own switch counts, not those of the objects above it
    INVENTORY_ITEM_COLLECTED,
    INVENTORY_ITEM_CONSUMED,
    INVENTORY_ITEM_SELECTED,
    ANY_INVENTORY_ITEM_SELECTED,
    MINIGAME_COMPLETED,
    IS_POPUP_OPEN,
    OPEN_POPUP_NAME,
};

struct ConditionExtExpression {
    Parameter FIELD(parameter, Parameter::GAMEOBJECT_ACTIVE);
    Ref<Object> FIELD(gameObject);
    std::string FIELD(itemId); // an item's id, a mini-game's id or a close-up's name
    bool FIELD(conditionCompare, true);

    bool Holds() const;
    bool Fact() const;
};

// A condition on the scene, the inventory, mini-games and close-ups.
class ConditionExt : public Flow::Condition {
public:
    std::vector<ConditionExtExpression> FIELD(m_Conditions); // all must hold

protected:
    explicit ConditionExt(bool elseIf) : Condition(elseIf) {}

private:
    bool EvaluateCondition() const override;
};

} // namespace Storyflow::Extension
