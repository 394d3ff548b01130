/*
 * Takes the selected inventory item when its clickable is tapped and the item is the expected one.
 * CompleteDrop sets the mark, closes the zone and starts what follows. Loading a dropped zone
 * closes it again, without the actions, the block or the sound.
 */
#include "Chapter/SceneObjects/ItemDropZone.h"

#include "App/Base/GameMessageKeys.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Sound/OptionalSound.h"
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Chapter/SceneObjects/CollectibleObject.h"
#include "Flow/SceneObjects.h"

namespace Quarrow::Common {

COMPONENT(ItemDropZone, AllowDrop, DoDropAction)
RECORD(ItemDropZone::ItemDropData)

bool ItemDropZone::Accepts(const std::string& itemId) const {
    // A zone with an empty _ExpectedItemId accepts nothing, since an empty selection is turned
    // down first.
    return !_WasDropped && _AllowDrop && !itemId.empty() && itemId == _ExpectedItemId && !CollectibleObject::InCollection();
}

void ItemDropZone::OnObjectClicked(Ref<Flow::Clickable2D> clicked) {
    if (clicked != OrOwn(clickable2D) || !Accepts(Inventory::Instance()->SelectedIds()))
        return;
    if (_ConsumeItemOnDrop)
        Inventory::Instance()->ConsumeSelectedItem();
    CompleteDrop();
    // Saving comes after both steps, so that the used item and the dropped zone are saved
    // together.
    UserGameData::Instance()->SaveSceneState();
}

void ItemDropZone::CompleteDrop() {
    _WasDropped = true;
    DoDropAction();
    DoAction(_ObjectActions);
    if (exeuteBlock)
        exeuteBlock->ExecuteInTurn();
    PlaySoundIfSet(_SoundClip);
    Post(key_GameSceneChange);
}

void ItemDropZone::DoDropAction() {
    if (_DisableOnDrop)
        ShowForGood(*Owner(), false);
    AllowDrop(false);
}

void ItemDropZone::AllowDrop(bool allow) {
    _AllowDrop = allow;
    // The collider follows the flag just for zones that ask for it. On the others it is left
    // alone, and Accepts turns the item down.
    if (Ref<Collider> collider = BoxColliderOf(*Owner()); collider && _DisableColliderIfNotAllowed)
        collider->SetEnabled(allow);
}

void ItemDropZone::OnSceneDataLoaded(bool dropped) {
    _WasDropped = dropped;
    if (dropped)
        DoDropAction();
}

std::shared_ptr<Record> ItemDropZone::GetState() const {
    auto data = std::make_shared<ItemDropData>();
    data->wasDropped = _WasDropped;
    return data;
}

void ItemDropZone::LoadState(const Record& state) {
    if (auto* data = dynamic_cast<const ItemDropData*>(&state))
        OnSceneDataLoaded(data->wasDropped);
}

} // namespace Quarrow::Common
