#pragma once
// Slabs with a tunnel through each. The player swaps them until the light of a fire finds its way through.
// "Augusta-Tunnellightpuzzle"
#include "Games/Mechanics/LightSearch.h"

namespace Quarrow::Puzzles::AugustaTunnelLightPuzzle {

class AugustaTunnelLightPuzzleManager : public LightSearch::LightPuzzle {
public:
    AugustaTunnelLightPuzzleManager() : LightPuzzle({.id = "Augusta-Tunnellightpuzzle"}) {}
};

} // namespace Quarrow::Puzzles::AugustaTunnelLightPuzzle
