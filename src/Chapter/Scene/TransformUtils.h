#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// What boards, close-ups and clue cards grow from and shrink to.
constexpr float cTinyScale = 0.01f;

// A place in the world, with its depth and an angle: usually those of an object.
struct Placement {
    Vec2 position;
    float angle = 0, depth = 0;

    Placement(const Ref<Object>& object) : position(object->Position()), angle(object->Angle()), depth(object->Depth()) {}
    void Put(Object& object, float scale) const;
};

namespace TransformUtils {

// Puts an object at "start" with one scale, and brings it to "target" with another, in a tween of the owner's. The way is
// counted within the object's parent, so it stays right on a board that grows or shrinks meanwhile. An object that grows gets the
// depth of its target at once, and keeps it while it shrinks.
TweenTicket ScaleAroundParent(Component* owner, Placement target, Placement start, Ref<Object> objToTransform, float startScale,
                              float finalValue, float duration, float delayComplete = 0, std::function<void()> oncomplete = {});

// Gives an object a scale, and moves it so that the point on which the pivot stands stays where it is.
void ScaleAround(Object& target, const Object& pivot, Vec2 scale);

} // namespace TransformUtils
} // namespace Quarrow::Common
