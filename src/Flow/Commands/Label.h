#pragma once
#include "Flow/Commands/Conditions.h"

namespace Flow {

// A place in a block at which calls can begin.
class Label : public Signpost {
public:
    std::string FIELD(name);
};

} // namespace Flow
