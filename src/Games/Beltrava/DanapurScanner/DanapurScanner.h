#pragma once
// For the scene of the fingerprint, and no mini-game: its story asks whether the thermal scanner is in hand, and has the
// scanner's picture put behind the other parts in its slot.
#include "Games/Base/Prelude.h"

class DanapurInventorySelected : public Component {
public:
    Ref<Sprite> FIELD(thermalScannerSP);

    bool FindInventoryItem() const;
    void UpdateInventoryImagesSiblingIndex();
};
