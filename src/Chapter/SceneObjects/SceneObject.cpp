/*
 * Holds what scene objects have in common: clicks reach them through the event dispatcher while
 * they are enabled, and their actions go out to the UpdateState of the targets. ShowForGood
 * switches an object on or off and tells the listeners in the current world.
 */
#include "Chapter/SceneObjects/SceneObject.h"

#include "Chapter/SceneObjects/CollectibleObject.h"
#include "Chapter/SceneObjects/UUID.h"
#include "Flow/EventDispatcher.h"
#include "Flow/SceneObjects.h"

namespace Quarrow::Common {

INTERFACE(SceneObject)

Ref<Collider> BoxColliderOf(const Object& object) {
    Ref<BoxCollider> box = object.Get<BoxCollider>();
    return box ? box : object.Get<Collider>();
}

void ShowForGood(Object& object, bool shown) {
    // Listeners are told afterwards, so they find the object already switched.
    object.SetActive(shown);
    ShownForGood().Raise(&object, shown);
}

Event<Ref<Object>, bool>& ShownForGood() {
    struct Signal {
        Event<Ref<Object>, bool> event;
    };
    // The event is a part of the world, so listeners in one world don't hear of objects in
    // another.
    return World::Current().Part<Signal>().event;
}

const std::string& SceneObject::pUID() const { return UUID::Of(*this); }

void SceneObject::DoAction(const std::vector<ObjectAction>& actions) {
    for (const ObjectAction& action : actions)
        if (action.target)
            action.target->UpdateState(action.op, action.mode);
}

void SceneObject::Enabled() {
    Flow::EventDispatcher::Current().AddListener<Flow::ObjectClickedEvent>(
        this, [this](const Flow::ObjectClickedEvent& event) { OnObjectClicked(event.clickable); });
}

// The listener holds a bare pointer to this object, so it must not outlive it.
void SceneObject::Disabled() { Flow::EventDispatcher::Current().RemoveListener<Flow::ObjectClickedEvent>(this); }

Ref<Flow::Clickable2D> SceneObject::OrOwn(Ref<Flow::Clickable2D> given) const { return given ? given : Get<Flow::Clickable2D>(); }

bool SceneObject::RefusesInteraction() const {
    if (CollectibleObject::InCollection())
        LogError("Calling DoInteraction while collection is in progress {}", Owner()->Name());
    return CollectibleObject::InCollection();
}

} // namespace Quarrow::Common
