/*
 * Switches objects and components on or off, and does nothing for null.
 */
#include "Engine/Core/Objects/Showing.h"

namespace Engine {

void SetShown(Ref<Object> object, bool shown) {
    if (object)
        object->SetActive(shown);
}

void SetShown(Ref<Component> component, bool shown) {
    if (!component)
        return;
    Ref<Object> object = component->Owner();
    // Hiding leaves the component's own switch alone and works through its object.
    if (shown)
        component->SetEnabled(true);
    object->SetActive(shown);
}

void SetDrawn(Ref<Component> renderer, bool drawn) {
    if (drawn)
        SetShown(renderer, true);
    else if (renderer)
        renderer->SetEnabled(false);
}

} // namespace Engine
