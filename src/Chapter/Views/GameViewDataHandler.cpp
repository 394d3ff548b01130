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

void GameViewDataHandler::FetchMovedObjects(std::map<std::string, GameViewData>& viewData) const {
    GameViewData& own = viewData[pUID()];
    auto fetch = [&](auto states, const auto& objects) {
        for (const auto& object : objects)
            for (const std::string& id : {object->pUID(), UUID::OldIdOf(*object)})
                for (auto& [view, record] : viewData)
                    if (auto state = (record.*states).extract(id)) {
                        state.key() = object->pUID();
                        (own.*states).insert(std::move(state)); // unless there is one already
                    }
    };
    fetch(&GameViewData::objectsData, _SceneObjects);
    fetch(&GameViewData::serializedObjData, _serializedObjects);
}

void GameViewDataHandler::ApplyData(const ChapterData& chapter) {
    auto record = chapter.viewData.find(pUID());
    if (record == chapter.viewData.end())
        return;
    GameViewData data = record->second;
    for (const Ref<SceneObject>& object : _SceneObjects)
        if (object && data.objectsData[object->pUID()])
            object->LoadState(*data.objectsData[object->pUID()]);
    for (const Ref<SerializedSceneObject>& object : _serializedObjects)
        if (object && data.serializedObjData.contains(object->pUID()))
            object->LoadState(data.serializedObjData[object->pUID()]);
}

void GameViewDataHandler::PutAwayUsedObjects() {
    for (const Ref<SceneObject>& object : _SceneObjects)
        if (object)
            object->PutAwayIfUsed();
}

} // namespace Quarrow::Common
