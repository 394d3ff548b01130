// The story's commands that put items into the inventory and take them out.
#include "App/Base/GameMessageKeys.h"
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Chapter/SceneObjects/CollectibleObject.h"
#include "Chapter/Story/ConditionExt.h"
#include "Flow/Block.h"
#include "Flow/SceneObjects.h"

namespace Storyflow::Extension {

using Flow::Holder;

// The block goes on when the item has landed. If there is no free slot, the item stays where it lies.
template <class Target> class FlightCommand : public Flow::Command {
protected:
    Ref<Target> FIELD(TargetObject);
    float FIELD(_MoveDuration, 1);  // seconds, of each leg
    bool FIELD(_ItemInScene, true); // if false, it is a reward, and starts where rewards do

    Routine Fly(Ref<CollectibleObject> item, bool runsActions) {
        if (!item)
            LogError("To add an item to inventory is must have CollectibleObject script attached");
        if (!item || !item->HasRoom())
            co_return;
        if (Ref<SpriteRenderer> picture = item->template Get<SpriteRenderer>())
            picture->SetEnabled(false);
        if (Ref<Flow::Clickable2D> clickable = item->template Get<Flow::Clickable2D>())
            clickable->ClickEnabled = false;
        if (runsActions)
            item->ExecuteCollectItemCommand();
        else
            item->OnSceneDataLoaded(true);
        if (item->itemId.empty())
            co_return;
        Called landed;
        Inventory::Instance()->AddToInventory(item->itemId, _ItemInScene, item->Owner(), _MoveDuration, landed, true);
        co_await landed;
    }

    bool IsRepeatedOnResume() const override { return false; } // the item is saved as its flight begins
};

// Unlike CollectItem, it runs neither the block nor the actions of the object.
class AddToInventory : public FlightCommand<Object> {
    Routine Run() override { return Fly(TargetObject ? TargetObject->Get<CollectibleObject>() : nullptr, false); }
};
COMPONENT(AddToInventory)

class CollectItem : public FlightCommand<CollectibleObject> {
    Routine Run() override { return Fly(TargetObject, true); }
};
COMPONENT(CollectItem)

class AddToInventoryInstant : public Flow::Command {
    std::string FIELD(_ItemId); // never that of a variable

    void Act() override { Inventory::Instance()->AddToInventoryInstant(_ItemId); }
    bool IsRepeatedOnResume() const override { return false; } // the chapter is saved while it runs
};
COMPONENT(AddToInventoryInstant)

class ConsumeInventoryItem : public Flow::Command {
    Holder<std::string> FIELD(inventoryItemId); // if it is empty, the item that the IfExt around it asks for, or the selected one

    void Act() override {
        std::string id = Value(inventoryItemId);
        if (id.empty())
            id = ItemAskedFor();
        Inventory::Instance()->ConsumeItem(id.empty() ? GetFlowchart()->Get<std::string>("inv_selected") : id);
        Post(key_inventory_refresh);
    }

    // Since the question, the player may have selected another item. The question can also be whether the item isn't selected.
    // Then this command is in the Else.
    std::string ItemAskedFor() const {
        Ref<Flow::Block> block = ParentBlock();
        for (int index = CommandIndex(), i = index; i-- > 0;)
            if (auto question = block->Commands().At(i).As<ConditionExt>();
                question && block->Commands().EndOfSections(i) > index)
                for (const ConditionExtExpression& expression : question->m_Conditions)
                    if (expression.parameter == Parameter::INVENTORY_ITEM_SELECTED &&
                        expression.conditionCompare == (block->Commands().NextSection(i) > index))
                        return expression.itemId;
        return "";
    }

    bool IsRepeatedOnResume() const override { return false; } // the chapter is saved while it runs
};
COMPONENT(ConsumeInventoryItem)

class SetInventoryRewardItemTransform : public Flow::Command {
    Ref<Object> FIELD(StartingTransform);

    void Act() override { Inventory::Instance()->SetRewardItemTransform(StartingTransform); }
};
COMPONENT(SetInventoryRewardItemTransform)

} // namespace Storyflow::Extension
