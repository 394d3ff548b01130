#pragma once
#include "Engine/Core/Objects/Component.h"

namespace Engine {

// Marks the root of a group. Each board, each screen and the scene of a chapter is one. What a component starts belongs to its
// group: Tweens(), ScheduledWork(), tween ids, time scales and HoldGroup concern only the same group. Object::BoardPosition is
// measured from the root.
class Group : public Component {};

// The id of the nearest object with a Group, at the component's object or above it. 0 if there is none.
int64_t GroupOf(const Component* component);

// The speed of time in a group. It exists as long as the world.
struct GroupClock {
    static GroupClock& Of(int64_t group);
    bool held = false;
    float tweenScale = 1;
};

} // namespace Engine
