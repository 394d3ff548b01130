#pragma once
// Every puzzle has a namespace of its own, so this header, and no other, makes names known to all: those of the engine, the app
// and the puzzles' base. A puzzle's own names come first in look-ups, so it may have a Board or a Level of its own.
#include "App/Base/Namespaces.h"

namespace Games {
using namespace Quarrow;
}

using namespace Games;
