// The story's conditions on the scene, the inventory, mini-games and close-ups.
#include "Chapter/Inventory/Inventory.h"
#include "Chapter/Scene/GameScene.h"
#include "Flow/Commands/Conditions.h"

#include <algorithm>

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

    bool Holds() const { return (gameObject || parameter != Parameter::GAMEOBJECT_ACTIVE) && Fact() == conditionCompare; }

    bool Fact() const {
        switch (parameter) {
        case Parameter::GAMEOBJECT_ACTIVE: return gameObject->IsActiveSelf();
        case Parameter::INVENTORY_ITEM_COLLECTED: return Inventory::Instance()->WasCollected(itemId);
        case Parameter::INVENTORY_ITEM_CONSUMED: return Inventory::Instance()->WasConsumed(itemId);
        case Parameter::INVENTORY_ITEM_SELECTED: return Selected() && Selected() == Inventory::Instance()->GetItem(itemId);
        case Parameter::ANY_INVENTORY_ITEM_SELECTED: return Selected();
        case Parameter::MINIGAME_COMPLETED: return GameScene::Instance()->WasMiniGameCompleted(itemId);
        case Parameter::IS_POPUP_OPEN: return GameScene::Instance()->IsPopupOpen();
        case Parameter::OPEN_POPUP_NAME: return GameScene::Instance()->GetOpenPopupName() == itemId;
        }
        return false;
    }

    static Ref<InventoryItem> Selected() { return Inventory::Instance()->GetSelectedSlotItem(); }
};

class ConditionExt : public Flow::Condition {
protected:
    explicit ConditionExt(bool elseIf) : Condition(elseIf) {}

private:
    std::vector<ConditionExtExpression> FIELD(m_Conditions); // all must hold

    bool EvaluateCondition() const override { return std::ranges::all_of(m_Conditions, &ConditionExtExpression::Holds); }
};

class IfExt : public ConditionExt {
public:
    IfExt() : ConditionExt(false) {}
};
COMPONENT(IfExt)

class ElseIfExt : public ConditionExt {
public:
    ElseIfExt() : ConditionExt(true) {}
};
COMPONENT(ElseIfExt)

} // namespace Storyflow::Extension
