#include "Chapter/Views/GameViewDataHandler.h"

#include "Chapter/SceneObjects/SceneObject.h"
#include "Chapter/SceneObjects/UUID.h"

namespace Quarrow::Common {

COMPONENT(GameViewDataHandler)

const std::string& GameViewDataHandler::pUID() const { return UUID::Of(*this); }

void GameViewDataHandler::AddSceneObjects() {
    std::erase(_SceneObjects, nullptr);
    std::erase(_serializedObjects, nullptr);
    if (_SceneObjects.empty())
        _SceneObjects = Owner()->GetAllBelow<SceneObject>(true);
    if (_serializedObjects.empty())
        _serializedObjects = Owner()->GetAllBelow<SerializedSceneObject>(true);
    pUID();
    for (const Ref<SceneObject>& object : _SceneObjects)
        if (object)
            object->pUID();
    for (const Ref<SerializedSceneObject>& object : _serializedObjects)
        if (object) {
            object->pUID();
            object->AwakeEx();
        }
}

GameViewData GameViewDataHandler::GetViewStateData() const {
    GameViewData data;
    for (const Ref<SceneObject>& object : _SceneObjects)
        if (object && !data.objectsData.emplace(object->pUID(), object->GetState()).second)
            LogError("{} isn't saved: its object has another scene object", object->Who());
    for (const Ref<SerializedSceneObject>& object : _serializedObjects)
        if (object)
            data.serializedObjData[object->pUID()] = object->GetStateValue();
    return data;
}

// A thing may have got its id from content an update late. Then it has two states: that of its id, and a newer one of its path.
// The newer one counts if the player has changed anything since: if it differs from how the thing stands in the scene, which is
// "fresh".
template <class T>
static std::optional<T> TakeStateOf(const Component& object, const T& fresh, std::map<std::string, T>& states) {
    std::optional<T> taken;
    for (const std::string& id : {UUID::Of(object), UUID::OldIdOf(object)})
        if (auto state = states.extract(id); state && (!taken || ToJson(state.mapped()) != ToJson(fresh)))
            taken = state.mapped();
    return taken;
}

void GameViewDataHandler::ApplyData(GameViewData& saved) {
    for (const Ref<SceneObject>& object : _SceneObjects)
        if (auto state = object ? TakeStateOf(*object, object->GetState(), saved.objectsData) : std::nullopt; state && *state)
            object->LoadState(**state);
    for (const Ref<SerializedSceneObject>& object : _serializedObjects)
        if (auto state = object ? TakeStateOf(*object, object->GetStateValue(), saved.serializedObjData) : std::nullopt)
            object->LoadState(*state);
}

void GameViewDataHandler::PutAwayUsedObjects() {
    for (const Ref<SceneObject>& object : _SceneObjects)
        if (object)
            object->PutAwayIfUsed();
}

} // namespace Quarrow::Common
