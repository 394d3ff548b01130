#include "NimbrelElectricBox.h"

namespace com::quarrow::nimbrel::ElectricBoxPuzzle {

DATA_ASSET(ElectricBoxPuzzleData)
COMPONENT(ElectricBlockItem)
COMPONENT(ElectricBoxPuzzleManager)

} // namespace com::quarrow::nimbrel::ElectricBoxPuzzle
