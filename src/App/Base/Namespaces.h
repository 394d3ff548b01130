#pragma once
// The shell, the chapter framework, the screens and the story's commands are one app. Inside their namespaces they know each
// other's names and the engine's.
#include "Engine/Engine.h"

namespace Brackmoor::Sound {}

namespace Quarrow {
namespace App {}
namespace Common {}
using namespace Engine;
using namespace App;
using namespace Common;
using namespace Brackmoor::Sound;
} // namespace Quarrow

namespace Brackmoor {
using namespace Quarrow;
}

namespace Storyflow {
using namespace Quarrow;
}
