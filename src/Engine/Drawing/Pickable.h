#pragma once
#include "Engine/Drawing/Drawable.h"

namespace Engine {

// Something that the pointer can hit: a collider or a part of the UI. It blocks what is behind it, also if it handles no
// events.
class Pickable {
public:
    virtual bool IsHit(Vec2 world) const = 0; // a point in the world, seen through the camera that shows the object
    virtual Box HitBounds() const = 0;        // outside of this box it is never hit
    virtual DrawOrder HitOrder() const = 0;
    virtual bool IsUI() const = 0;

protected:
    // Call these when the component is enabled and disabled.
    void StartPicking(Component* self);
    void StopPicking();
};

// Everything that can be hit at present.
struct Pickables {
    static Pickables& Current();
    struct Target {
        Pickable* pickable;
        Component* component;
    };
    std::vector<Target> all;
};

} // namespace Engine
