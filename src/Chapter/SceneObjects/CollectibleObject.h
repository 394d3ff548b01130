#pragma once
#include "Chapter/SceneObjects/SceneObject.h"

namespace Quarrow::Common {

// An item that lies in a view until a tap takes it.
class CollectibleObject : public SceneObject {
public:
    struct CollectibleData : Record {
        bool FIELD(collected);
    };

    std::string FIELD(itemId);
    std::vector<ObjectAction> FIELD(_ObjectActions);
    Ref<Flow::Block> FIELD(exeuteBlock);
    bool FIELD(clickableOnStart, true);
    bool FIELD(disableClickOnCollection, true);
    bool FIELD(disableObjectOnCollection, true);
    Ref<Object> FIELD(collectStartTransform); // where its flight begins; its own place when none is given
    float FIELD(collectionDuration, 1);       // seconds
    Ref<Flow::Clickable2D> FIELD(clickableObject);
    bool FIELD(_Collected, false);

    // While an item that was tapped is flying to the inventory, other scene objects refuse to change.
    static bool InCollection();

    bool HasRoom() const; // in the inventory. A thing that is only put away has no item, and needs none
    void CollectItem();
    void ExecuteCollectItemCommand(); // takes it out of the scene, without a flight or a place in the inventory
    void SetCollection(bool possible);
    void OnSceneDataLoaded(bool collected);

    std::shared_ptr<Record> GetState() const override;
    void LoadState(const Record& state) override;
    void PutAwayIfUsed() override { OnSceneDataLoaded(_Collected); }

private:
    void Started() override;
    void OnObjectClicked(Ref<Flow::Clickable2D> clicked) override;
    void MarkCollected();
    void LeaveScene();
};

} // namespace Quarrow::Common
