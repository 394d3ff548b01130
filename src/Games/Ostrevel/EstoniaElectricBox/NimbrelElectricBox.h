#pragma once
// The Nimbrel collection's electric box: the player taps the empty blocks until each row and column adds up to the total. It
// differs from Ostrevel's only in its id.
// "Estonia-ElectricBoxPuzzle_NW"; in other games "Estonia-ElectricBoxPuzzle"
#include "Games/Ostrevel/EstoniaElectricBox/EstoniaElectricBox.h"

namespace com::quarrow::nimbrel::ElectricBoxPuzzle {

class ElectricBoxPuzzleData : public ozc::ElectricBoxPuzzle::ElectricBoxPuzzleData {};

class ElectricBoxPuzzleManager : public ozc::ElectricBoxPuzzle::ElectricBoxPuzzleManager {
public:
    ElectricBoxPuzzleManager() { mRules.nimbrelId = "Estonia-ElectricBoxPuzzle_NW"; }
};

} // namespace com::quarrow::nimbrel::ElectricBoxPuzzle
