#pragma once
#include "Flow/Block.h"

namespace Flow {

// A place in a block at which calls can begin.
class Label : public Command {
public:
    std::string FIELD(name);
};

} // namespace Flow
