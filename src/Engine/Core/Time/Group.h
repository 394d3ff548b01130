#pragma once
#include "Engine/Core/Objects/Component.h"

namespace Engine {

// Marks the root of a group: each mini-game's board, each screen, the chapter scene. Tween ids, time scales and
// "pause, resume, kill all" reach what was started by components of the same group, and nothing else. So does a hold.
// The root's frame is the one in which Object::BoardPosition counts.
class Group : public Component {};

// The id of the nearest group root at or above a component; 0 where there is none.
int64_t GroupOf(const Component* component);

// How time passes in a group. It lives as long as the world.
struct GroupClock {
    static GroupClock& Of(int64_t group);
    bool held = false;
    float tweenScale = 1;
};

} // namespace Engine
