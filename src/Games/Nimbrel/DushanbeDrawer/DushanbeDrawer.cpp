#include "DushanbeDrawer.h"

namespace com::quarrow::nimbrel::dushanbedrawerpuzzle {

COMPONENT(DrawerCell)
COMPONENT(DushanbeDrawerManager)

} // namespace com::quarrow::nimbrel::dushanbedrawerpuzzle
