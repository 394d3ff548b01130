#pragma once
// The shell, the chapter framework and the screens are one app, and know each other's names.
#include "Engine/Engine.h"

namespace Quarrow::App {}
namespace Quarrow::Common {}

using namespace Quarrow::App;
using namespace Quarrow::Common;
