#pragma once
#include "Chapter/Scene/GameScene.h"
#include "Flow/Flowchart.h"

namespace Quarrow::Common {

// A hint's pointer goes away when the player starts handling something.
inline void CloseHint() {
    if (Ref<GameScene> scene = GameScene::Instance())
        scene->CloseHitsAndFeedbackOnBackButtonClick();
}

// What is dragged in a close-up keeps its click: let go beside the card, that would close it.
class CloseUpPiece : public Component, public PointerClickHandler {
    void OnPointerClick(PointerEvent&) override {}
};

} // namespace Quarrow::Common
