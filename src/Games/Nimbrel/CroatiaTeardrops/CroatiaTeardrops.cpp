/*
 * Registers the jewel box's database, jewel and manager under the names of this game.
 */
#include "CroatiaTeardrops.h"

namespace com::quarrow::nimbrel::croatiajewelsboxpuzzle {

DATA_ASSET(CroatiaPuzzleDatabase)
COMPONENT_AS(CroatiaEntityInfo, Jewel)
COMPONENT(CroatiaPuzzleManager, RotateParticularPart, SwapEntities)

} // namespace com::quarrow::nimbrel::croatiajewelsboxpuzzle
