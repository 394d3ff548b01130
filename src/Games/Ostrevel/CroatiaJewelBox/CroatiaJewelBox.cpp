#include "CroatiaJewelBox.h"

namespace com::quarrow::ozc::croatiajewelsboxpuzzle {

DATA_ASSET(CroatiaPuzzleDatabase)
COMPONENT(CroatiaEntityInfo)
COMPONENT(CroatiaPuzzleManager, RotateParticularPart, SwapEntities)

} // namespace com::quarrow::ozc::croatiajewelsboxpuzzle
