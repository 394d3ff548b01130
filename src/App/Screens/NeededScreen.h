#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// Shows a screen without which the player can't go on. One that can't be loaded gives a box, whose button tries again.
Task<> ShowNeededScreen(Ref<Component> owner, int id);

} // namespace Quarrow::Common
