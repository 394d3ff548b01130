#pragma once
#include "Chapter/SceneObjects/SceneObject.h"

namespace Quarrow::Common {

// A place that takes one item of the inventory, once.
class ItemDropZone : public SceneObject {
public:
    struct ItemDropData : Record {
        bool FIELD(wasDropped);
    };

    std::string FIELD(_ExpectedItemId);
    std::vector<ObjectAction> FIELD(_ObjectActions);
    Ref<Flow::Block> FIELD(exeuteBlock);
    bool FIELD(_AllowDrop, true);
    Ref<SoundClip> FIELD(_SoundClip);
    bool FIELD(_WasDropped, false);
    bool FIELD(_ConsumeItemOnDrop, true);
    bool FIELD(_DisableOnDrop, true);
    bool FIELD(_DisableColliderIfNotAllowed, false);
    Ref<Flow::Clickable2D> FIELD(clickable2D);

    bool Accepts(const std::string& itemId) const;
    void CompleteDrop(); // all that follows in the scene and the story. Takes nothing from the inventory
    void AllowDrop(bool allow);
    void DoDropAction(); // closes the zone. The _ObjectActions are another thing
    void OnSceneDataLoaded(bool dropped);

    std::shared_ptr<Record> GetState() const override;
    void LoadState(const Record& state) override;
    void PutAwayIfUsed() override { OnSceneDataLoaded(_WasDropped); }

private:
    void OnObjectClicked(Ref<Flow::Clickable2D> clicked) override;
    void Started() override { AllowDrop(_AllowDrop); }
};

} // namespace Quarrow::Common
