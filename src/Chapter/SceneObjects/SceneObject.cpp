#include "Chapter/SceneObjects/SceneObject.h"

#include "Chapter/SceneObjects/CollectibleObject.h"
#include "Chapter/SceneObjects/InteractiveObject.h"
#include "Chapter/SceneObjects/UUID.h"
#include "Flow/EventDispatcher.h"
#include "Flow/SceneObjects.h"

namespace Quarrow::Common {

INTERFACE(SceneObject)

Ref<Collider> BoxColliderOf(const Object& object) {
    Ref<BoxCollider> box = object.Get<BoxCollider>();
    return box ? box : object.Get<Collider>();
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

void SceneObject::Disabled() { Flow::EventDispatcher::Current().RemoveListener<Flow::ObjectClickedEvent>(this); }

Ref<Flow::Clickable2D> SceneObject::OrOwn(Ref<Flow::Clickable2D> given) const { return given ? given : Get<Flow::Clickable2D>(); }

bool SceneObject::RefusesInteraction() const {
    if (CollectibleObject::InCollection())
        LogError("Calling DoInteraction while collection is in progress {}", Owner()->Name());
    return CollectibleObject::InCollection();
}

std::string SavedChanges::StateOf(const Object& object) {
    Ref<SerializedSceneObject> changed = object.Get<SerializedSceneObject>();
    Ref<SceneObject> used = object.Get<SceneObject>();
    return (changed ? ToJson(changed->GetStateValue()) : "") + (used ? ToJson(used->GetState()) : "");
}

void SavedChanges::ShowAgain() const {
    if (!mObject)
        return;
    for (const Ref<InteractiveObject>& thing : World::Current().FindComponents<InteractiveObject>(true))
        thing->ShowAgainOn(*mObject, mSince);
    if (StateOf(*mObject) == mBefore)
        return;
    if (Ref<SerializedSceneObject> changed = mObject->Get<SerializedSceneObject>())
        changed->ShowAgain();
    if (Ref<SceneObject> used = mObject->Get<SceneObject>())
        used->PutAwayIfUsed();
}

} // namespace Quarrow::Common
