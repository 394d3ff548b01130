#pragma once
// Two things that the story needs before the fingerprint puzzle: whether the player has selected the thermal scanner, and a way
// to put the scanner's picture behind the other parts in its inventory slot.
#include "Games/Base/Prelude.h"

class DanapurInventorySelected : public Component {
public:
    Ref<Sprite> FIELD(thermalScannerSP);

    bool FindInventoryItem() const;
    void UpdateInventoryImagesSiblingIndex();
};
