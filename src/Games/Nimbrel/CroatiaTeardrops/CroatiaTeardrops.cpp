#include "CroatiaTeardrops.h"

namespace com::quarrow::nimbrel::croatiajewelsboxpuzzle {

DATA_ASSET(CroatiaPuzzleDatabase)
COMPONENT(CroatiaEntityInfo)
COMPONENT(CroatiaPuzzleManager, RotateParticularPart, SwapEntities)

} // namespace com::quarrow::nimbrel::croatiajewelsboxpuzzle
