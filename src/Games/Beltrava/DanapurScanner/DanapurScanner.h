#pragma once
// Two things that the story needs before the fingerprint puzzle: whether the player has selected the thermal scanner, and a way
// to make the scanner's picture the second from the back in its inventory slot.
#include "Games/Base/Prelude.h"

class DanapurInventorySelected : public Component {
public:
    Ref<Sprite> FIELD(thermalScannerSP);

    bool FindInventoryItem() const;
    void UpdateInventoryImagesSiblingIndex();
};
