#pragma once
#include "Flow/Commands/Conditions.h"

namespace Flow {

// A place in a block at which calls can begin.
class Label : public Signpost {
public:
    std::string FIELD(name);

    static int IndexIn(const Block& block, const std::string& name); // -1 when there is none
};

} // namespace Flow
