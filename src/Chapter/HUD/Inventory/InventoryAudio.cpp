#include "App/Sound/OptionalSound.h"
#include "Chapter/HUD/Inventory/Inventory.h"

namespace Quarrow::Common {

// The sounds of picking an item up, of its landing and of selecting it.
class InventoryAudio : public Component {
    Ref<Inventory> REQUIRED(inventory);
    Ref<SoundClip> FIELD(defaultInventorySettle); // heard as it is picked up. It lands with a sound of its own
    Ref<SoundClip> FIELD(defaultItemSelected);
    Ref<SoundClip> FIELD(defaultInspectableSelected);
    float FIELD(volume, 1);

    void Enabled() override {
        inventory->ItemCollectClickedEvent.Listen(this,
                                                  [this](std::string, bool) { PlaySoundIfSet(defaultInventorySettle, volume); });
        inventory->ItemSettledInSlotEvent.Listen(this, [](Ref<SoundClip> clip) { PlaySoundIfSet(clip); });
        inventory->ItemSelectedEvent.Listen(this, [this](std::string, bool, bool inspectable) {
            PlaySoundIfSet(inspectable ? defaultInspectableSelected : defaultItemSelected, volume);
        });
    }

    void Disabled() override {
        if (!inventory)
            return;
        inventory->ItemCollectClickedEvent.Forget(this);
        inventory->ItemSettledInSlotEvent.Forget(this);
        inventory->ItemSelectedEvent.Forget(this);
    }
};
COMPONENT(InventoryAudio)

} // namespace Quarrow::Common
