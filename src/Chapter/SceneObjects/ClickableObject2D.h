#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// A tappable thing that code listens to, whatever the story's ignore switch says. It needs a collider. A thing whose tap starts a
// block of the story has a Flow::Clickable2D instead.
class ClickableObject2D : public Component, public PointerClickHandler {
public:
    bool FIELD(clickEnabled, true);
    Event<Vec2> OnClicked; // raised with the place on the screen

    void ClickEnabled(bool enabled) { clickEnabled = enabled; }
    void OnPointerClick(PointerEvent& event) override { DoPointerClick(event.screen); }

protected:
    virtual void DoPointerClick(Vec2 position);
};

} // namespace Quarrow::Common
