/*
 * Registers the jewel box's asset and components, while JewelLoops turns and exchanges the jewels.
 */
#include "CroatiaJewelBox.h"

namespace com::quarrow::ozc::croatiajewelsboxpuzzle {

DATA_ASSET(CroatiaPuzzleDatabase)
COMPONENT_AS(CroatiaEntityInfo, Jewel)
COMPONENT(CroatiaPuzzleManager, RotateParticularPart, SwapEntities)

} // namespace com::quarrow::ozc::croatiajewelsboxpuzzle
