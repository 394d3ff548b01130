/*
 * Registers the manager here, while the cell stays Ostrevel's own class.
 */
#include "DushanbeDrawer.h"

namespace com::quarrow::nimbrel::dushanbedrawerpuzzle {

COMPONENT_AS(DrawerCell, ozc::dushanbedrawerpuzzle::DrawerCell)
COMPONENT(DushanbeDrawerManager)

} // namespace com::quarrow::nimbrel::dushanbedrawerpuzzle
