#pragma once
#include "Engine/Core/Objects/Component.h"

namespace Flow {

// The base of components whose operations only set variables of a story. When a block resumes, what it has invoked of them is
// invoked again.
class VariableSetter : public Engine::Component {};

} // namespace Flow
