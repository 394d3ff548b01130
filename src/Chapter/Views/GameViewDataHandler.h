#pragma once
#include "App/PlayerData/SaveData.h"

namespace Quarrow::Common {

class SceneObject;
class SerializedSceneObject;

// Turns the states of a view's objects into its record of the chapter's save, and back.
class GameViewDataHandler : public Component {
public:
    // If none are listed, all that lie below it.
    std::vector<Ref<SceneObject>> FIELD(_SceneObjects);
    std::vector<Ref<SerializedSceneObject>> FIELD(_serializedObjects);

    const std::string& pUID() const;
    // When the chapter starts: fills the lists, and fixes the objects' ids before anything is moved or renamed.
    void AddSceneObjects();

    GameViewData GetViewStateData() const;
    // Takes the states of its objects out of those of all views, since an update may have moved them here. Objects without a
    // saved state stay as they are.
    void ApplyData(GameViewData& saved);
    // When all views have their records: a saved state may have switched on what the player has since collected or used.
    void PutAwayUsedObjects();
};

} // namespace Quarrow::Common
