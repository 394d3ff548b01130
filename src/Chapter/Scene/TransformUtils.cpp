/*
 * Puts an object at a place in the world, and moves or scales it from there. Both helpers measure
 * a place before they change the object for good, so the order of their lines matters.
 */
#include "Chapter/Scene/TransformUtils.h"

namespace Quarrow::Common {

void Placement::Put(Object& object, float scale) const {
    object.SetPosition(position);
    object.SetAngle(angle);
    object.SetScale(scale);
}

TweenTicket TransformUtils::ScaleAroundParent(Component* owner, Placement target, Placement start, Ref<Object> objToTransform,
                                              float startScale, float finalValue, float duration, float delayComplete,
                                              std::function<void()> oncomplete) {
    // Visits the target just to read that place in the parent's own terms, then goes to the start
    // before the tween begins.
    target.Put(*objToTransform, startScale);
    Vec2 goal = objToTransform->LocalPosition();
    float goalAngle = objToTransform->LocalAngle();
    start.Put(*objToTransform, startScale);
    if (finalValue > startScale)
        objToTransform->SetDepth(target.depth);
    return owner->Play(Sequence({.complete = std::move(oncomplete)})
                           .Append(LocalMoveTo(objToTransform, goal, duration))
                           .Join(ScaleTo(objToTransform, finalValue, duration))
                           .Join(LocalTurnTo(objToTransform, goalAngle, duration))
                           .Interval(delayComplete));
}

void TransformUtils::ScaleAround(Object& target, const Object& pivot, Vec2 scale) {
    Vec2 place = pivot.Position(), onTarget = target.ToLocal(place);
    target.SetScale(scale);
    // Without rotation, with the target at 4, the pivot at 10 and a scale going from 1 to 2, the
    // pivot's point would land at 16, so the target moves to -2.
    target.SetPosition(target.Position() + place - target.ToWorld(onTarget));
}

} // namespace Quarrow::Common
