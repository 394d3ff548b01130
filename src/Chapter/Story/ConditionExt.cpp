/*
 * Answers the story's conditions by comparing facts of the scene and the inventory with what each
 * expression expects. EvaluateCondition asks Holds, which guards Fact against a missing object.
 * IfExt and ElseIfExt differ only in the flag they pass on.
 */
#include "Chapter/Story/ConditionExt.h"

#include "Chapter/HUD/Inventory/Inventory.h"
#include "Chapter/Scene/GameScene.h"

#include <algorithm>

namespace Storyflow::Extension {

static Ref<InventoryItem> Selected() { return Inventory::Instance()->GetSelectedSlotItem(); }

// A missing object fails the expression even if conditionCompare is false, so "not active" doesn't
// hold for it either.
bool ConditionExtExpression::Holds() const {
    return (gameObject || parameter != Parameter::GAMEOBJECT_ACTIVE) && Fact() == conditionCompare;
}

bool ConditionExtExpression::Fact() const {
    switch (parameter) {
    case Parameter::GAMEOBJECT_ACTIVE: return gameObject->IsActiveSelf();
    case Parameter::INVENTORY_ITEM_COLLECTED: return Inventory::Instance()->WasCollected(itemId);
    case Parameter::INVENTORY_ITEM_CONSUMED: return Inventory::Instance()->WasConsumed(itemId);
    // Nothing selected has to be ruled out first, or it would equal an itemId for which no item is
    // found.
    case Parameter::INVENTORY_ITEM_SELECTED: return Selected() && Selected() == Inventory::Instance()->GetItem(itemId);
    case Parameter::ANY_INVENTORY_ITEM_SELECTED: return Selected();
    case Parameter::MINIGAME_COMPLETED: return GameScene::Instance()->WasMiniGameCompleted(itemId);
    case Parameter::IS_POPUP_OPEN: return GameScene::Instance()->IsPopupOpen();
    case Parameter::OPEN_POPUP_NAME: return GameScene::Instance()->GetOpenPopupName() == itemId;
    }
    return false;
}

// Stops at the first expression that fails. An empty list holds.
bool ConditionExt::EvaluateCondition() const { return std::ranges::all_of(m_Conditions, &ConditionExtExpression::Holds); }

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
