#pragma once
#include "Engine/Core/Objects/Object.h"

#include <concepts>

namespace Engine {

// An active copy of a template, at the template's own place or at another one in its parent. The template may be inactive. Null
// if there is none.
Ref<Object> Spawn(Ref<Object> original, Ref<Object> parent);
Ref<Object> Spawn(Ref<Object> original, Ref<Object> parent, Vec2 place);
template <std::derived_from<Component> T> Ref<T> Spawn(Ref<T> original, Ref<Object> parent) {
    return original ? Spawn(original->Owner(), parent)->template Get<T>() : nullptr;
}
template <std::derived_from<Component> T> Ref<T> Spawn(Ref<T> original, Ref<Object> parent, Vec2 place) {
    return original ? Spawn(original->Owner(), parent, place)->template Get<T>() : nullptr;
}

} // namespace Engine
