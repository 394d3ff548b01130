#pragma once
// Floor tiles with a piece of a garland of lamps on each. The player swaps them until the light reaches the lantern.
// Games/Mechanics/LightSearch.h tells the rest. "Karaikudi-LightCircuitPuzzle"
#include "Games/Mechanics/LightSearch.h"

namespace com::Quarrow::bx::KaraikudiLightCircuitPuzzle {

class ConnectionNodeController_BX : public LightSearch::ConnectionNodeController {
public:
    Ref<SoundClip> FIELD(sndSwapDone);

private:
    void OnSwapDone() override;
};

class PuzzleStateController_BX : public LightSearch::LightPuzzle {
public:
    PuzzleStateController_BX() : LightPuzzle({.id = "Karaikudi-LightCircuitPuzzle"}) {}
};

} // namespace com::Quarrow::bx::KaraikudiLightCircuitPuzzle
