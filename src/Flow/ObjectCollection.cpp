#include "Flow/ObjectCollection.h"

namespace Flow {

COMPONENT(ObjectCollection)

} // namespace Flow
