#pragma once
#include "Engine/Engine.h"

namespace Flow {
using namespace Engine;

// A list of objects that a story and the code beside it share.
class ObjectCollection : public Component {
public:
    std::vector<Ref<Object>> FIELD(items);
};

} // namespace Flow
