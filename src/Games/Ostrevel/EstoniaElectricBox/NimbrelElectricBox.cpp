/*
 * Registers the Nimbrel electric box, with Ostrevel's own block class under the Nimbrel name.
 */
#include "NimbrelElectricBox.h"

namespace com::quarrow::nimbrel::ElectricBoxPuzzle {

DATA_ASSET(ElectricBoxPuzzleData)
COMPONENT_AS(ElectricBlockItem, ozc::ElectricBoxPuzzle::ElectricBlockItem)
COMPONENT(ElectricBoxPuzzleManager)

} // namespace com::quarrow::nimbrel::ElectricBoxPuzzle
