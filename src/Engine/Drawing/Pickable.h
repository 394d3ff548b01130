#pragma once
#include "Engine/Drawing/Drawable.h"

namespace Engine {

// Something the pointer can hit: a collider, or a picture of the UI. What is hit blocks what lies behind it, whether it
// handles anything or not.
class Pickable {
public:
    virtual bool IsHit(Vec2 world) const = 0; // in the world of the camera that shows its object
    virtual Box HitBounds() const = 0;        // the part of that world outside of which it is never hit
    virtual DrawOrder HitOrder() const = 0;
    virtual bool IsUI() const = 0;

protected:
    // For when the component is enabled and disabled.
    void StartPicking(Component* self);
    void StopPicking();
};

// All that can be hit at present.
struct Pickables {
    static Pickables& Current();
    struct Target {
        Pickable* pickable;
        Component* component;
    };
    std::vector<Target> all;
};

} // namespace Engine
