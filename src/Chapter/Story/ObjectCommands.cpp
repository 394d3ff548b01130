// The story's commands that drive and read scene objects. One that lacks its object says so, and the block goes on.
#include "Chapter/SceneObjects/CollectibleObject.h"
#include "Chapter/SceneObjects/InteractiveObject.h"
#include "Chapter/SceneObjects/ItemDropZone.h"
#include "Chapter/SceneObjects/MultiStateObject.h"
#include "Flow/Block.h"

namespace Storyflow::Extension {

using Flow::Holder;

class ObjectCommand : public Flow::Command {
protected:
    // True if the object is there. Otherwise it logs the complaint with the parent block's name
    // right behind it, so a complaint should end in a space.
    template <class T> bool Has(const Ref<T>& object, std::string_view complaint = "target is null block = ") const {
        if (!object)
            LogError("{}{}", complaint, ParentBlock()->Name());
        return object;
    }
};

// While an item flies to the inventory, no object changes its state. So these wait until it has landed.
class StateCommand : public ObjectCommand {
    // It is final, so that no command derived from it can leave out the wait. They put their work
    // into Act.
    Routine Run() final {
        if (CollectibleObject::InCollection())
            co_await Until([] { return !CollectibleObject::InCollection(); });
        // Target and state are looked up in here, after the wait. If a variable goes from 1 to 2
        // while the item flies, the object gets state 2.
        Act();
    }
};

class SetObjectState : public StateCommand {
    Ref<MultiStateObject> FIELD(target);
    // If true, state isn't read, and which state comes next is left to the target.
    bool FIELD(nextState, false);
    Holder<int> FIELD(state);

    void Act() override {
        if (Has(target)) {
            if (nextState)
                target->ToNextState();
            else
                target->SetState(Value(state));
        }
    }
};
COMPONENT(SetObjectState)

class SetInteractiveState : public StateCommand {
    Ref<InteractiveObject> FIELD(target);
    Holder<int> FIELD(state);

    void Act() override {
        if (Has(target))
            target->SetState(Value(state));
    }
};
COMPONENT(SetInteractiveState)

class DoInteraction : public StateCommand {
    enum class ActionType { UpdateAndShow, UpdateState, ShowState };

    Ref<InteractiveObject> FIELD(target);
    ActionType FIELD(action, ActionType::UpdateAndShow);

    void Act() override {
        if (!Has(target))
            return;
        switch (action) {
        case ActionType::UpdateAndShow: return target->DoInteraction();
        case ActionType::UpdateState: return target->UpdateState();
        case ActionType::ShowState: return target->ShowState();
        }
    }
};
COMPONENT(DoInteraction)

class SerializableObjectAction : public ObjectCommand {
    Ref<SerializedSceneObject> FIELD(target);
    SerializedSceneObject::Operation FIELD(op);
    ExecutionMode FIELD(exeMode, ExecutionMode::Execute);

    // This derives straight from ObjectCommand, so unlike the state commands it doesn't wait for
    // an item in flight.
    void Act() override {
        if (Has(target))
            target->UpdateState(op, exeMode);
    }
    // It is saved. But a SetActive before it is done again, and would win.
    bool EndsWithVisit() const override { return target && target->IsStill(op); }
};
COMPONENT(SerializableObjectAction)

class MultiStateObjectGetState : public ObjectCommand {
    Ref<MultiStateObject> FIELD(source);
    Holder<int> FIELD(returnValue);

    // Without a source, returnValue isn't written and keeps what it held, so a later condition may
    // see an old state.
    void Act() override {
        if (Has(source, "MultiStateObject ref isActiveAndEnabled null in block "))
            SetValue(returnValue, source->CurrentState());
    }
    // Done again, it reads the state that the object has by then, not that of the first time.
    bool EndsWithVisit() const override { return true; }
};
COMPONENT(MultiStateObjectGetState)

class ItemDropGetState : public ObjectCommand {
    Ref<ItemDropZone> FIELD(source);
    Holder<bool> FIELD(returnValue);

    void Act() override {
        // The flag is read but not cleared here, so a later command can ask for it again.
        if (Has(source, "ItemDropZone ref isActiveAndEnabled null in block "))
            SetValue(returnValue, source->_WasDropped);
    }
    bool EndsWithVisit() const override { return true; }
};
COMPONENT(ItemDropGetState)

class EnableSpriteRenderer : public ObjectCommand {
    Ref<SpriteRenderer> FIELD(spriteRenderer);
    Holder<bool> FIELD(Show);

    // Only the renderer is switched, not the object it belongs to. Show is looked up on each run,
    // so if it is a variable, its value at that moment counts.
    void Act() override {
        if (Has(spriteRenderer))
            spriteRenderer->SetEnabled(Value(Show));
    }
    bool EndsWithVisit() const override { return true; }
};
COMPONENT(EnableSpriteRenderer)

} // namespace Storyflow::Extension
