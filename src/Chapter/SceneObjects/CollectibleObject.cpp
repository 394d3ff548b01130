/*
 * Takes an object out of a view when it is tapped, and sends its item to the inventory.
 * CollectItem checks for room, runs the command that marks and hides the object, and then keeps
 * Flying set until the item has landed, which is what InCollection reads. Loading a save goes
 * through the same marking and hiding, without the actions and the block.
 */
#include "Chapter/SceneObjects/CollectibleObject.h"

#include "Chapter/HUD/Inventory/Inventory.h"
#include "Flow/SceneObjects.h"

namespace Quarrow::Common {

COMPONENT(CollectibleObject, CollectItem, ExecuteCollectItemCommand, SetCollection)
RECORD(CollectibleObject::CollectibleData)

// The one whose item is flying. There is none anymore once its scene has been left.
static Ref<CollectibleObject>& Flying() { return World::Current().Part<Ref<CollectibleObject>>(); }

bool CollectibleObject::InCollection() { return Flying(); }

void CollectibleObject::Started() {
    // One that is already collected isn't opened to taps again, unless it may be taken more than
    // once.
    if (clickableOnStart && !(_Collected && disableClickOnCollection))
        SetCollection(true);
}

void CollectibleObject::OnObjectClicked(Ref<Flow::Clickable2D> clicked) {
    if (clicked == OrOwn(clickableObject))
        CollectItem();
}

bool CollectibleObject::HasRoom() const { return itemId.empty() || Inventory::Instance()->HasRoomFor(itemId); }

// It stays where it lies while there is no room for it.
void CollectibleObject::CollectItem() {
    Ref<Inventory> inventory = Inventory::Instance();
    if (inventory->IsBusy() || !HasRoom())
        return;
    ExecuteCollectItemCommand();
    // Set after the command, as a SetState that its block calls would be refused while an item is
    // flying, and before landed can run, which clears it.
    Flying() = this;
    // The object may be gone when the flight ends, hence the check of self.
    auto landed = [self = Ref<CollectibleObject>(this)] {
        Flying() = nullptr;
        if (self)
            self->LeaveScene(); // again, because an action may have shown it
    };
    if (itemId.empty())
        return landed();
    inventory->AddToInventory(itemId, true, collectStartTransform ? collectStartTransform : Owner(), collectionDuration, landed,
                              true);
}

void CollectibleObject::ExecuteCollectItemCommand() {
    MarkCollected();
    if (exeuteBlock)
        exeuteBlock->ExecuteInTurn();
    LeaveScene();
    DoAction(_ObjectActions);
}

void CollectibleObject::MarkCollected() {
    _Collected = true;
    // Without this flag it stays tappable, and just remembers that it was taken.
    if (!disableClickOnCollection)
        return;
    SetTouchable(BoxColliderOf(*Owner()), false);
    SetCollection(false);
}

void CollectibleObject::LeaveScene() {
    if (disableObjectOnCollection)
        ShowForGood(*Owner(), false);
}

void CollectibleObject::SetCollection(bool possible) {
    if (Ref<Flow::Clickable2D> clickable = OrOwn(clickableObject))
        clickable->ClickEnabled = possible;
}

void CollectibleObject::OnSceneDataLoaded(bool collected) {
    _Collected = collected;
    if (collected) {
        MarkCollected();
        LeaveScene();
    }
}

std::shared_ptr<Record> CollectibleObject::GetState() const {
    auto state = std::make_shared<CollectibleData>();
    state->collected = _Collected;
    return state;
}

void CollectibleObject::LoadState(const Record& state) {
    if (auto* data = dynamic_cast<const CollectibleData*>(&state))
        OnSceneDataLoaded(data->collected);
}

} // namespace Quarrow::Common
