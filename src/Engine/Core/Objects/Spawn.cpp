/*
 * Copies a template into a parent and activates the copy.
 */
#include "Engine/Core/Objects/Spawn.h"

namespace Engine {

Ref<Object> Spawn(Ref<Object> original, Ref<Object> parent) {
    if (!original)
        return nullptr;
    Ref<Object> copy = original->Copy(parent);
    copy->SetActive(true);
    return copy;
}

Ref<Object> Spawn(Ref<Object> original, Ref<Object> parent, Vec2 place) {
    if (!original)
        return nullptr;
    Ref<Object> copy = original->Copy(parent);
    // With an inactive template, the copy is in place before it becomes active.
    copy->SetLocalPosition(place);
    copy->SetActive(true);
    return copy;
}

} // namespace Engine
