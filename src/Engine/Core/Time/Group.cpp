#include "Engine/Core/Time/Group.h"

namespace Engine {

COMPONENT(Group)

int64_t GroupOf(const Component* component) {
    Ref<Group> root = component->Owner()->GetAbove<Group>();
    return root ? root->Owner()->Id() : 0;
}

} // namespace Engine
