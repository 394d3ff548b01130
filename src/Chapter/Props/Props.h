#pragma once
#include "Chapter/Scene/GameScene.h"
#include "Flow/Flowchart.h"

namespace Quarrow::Common {

// A hint's pointer goes away when the player starts handling something.
inline void CloseHint() {
    if (Ref<GameScene> scene = GameScene::Instance())
        scene->CloseHitsAndFeedbackOnBackButtonClick();
}

} // namespace Quarrow::Common
