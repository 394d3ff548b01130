#pragma once
#include "Chapter/Scene/GameScene.h"
#include "Flow/Flowchart.h"

namespace Quarrow::Common {

// A hint's pointer goes away when the player starts handling something.
inline void CloseHint() {
    if (Ref<GameScene> scene = GameScene::Instance())
        scene->CloseHitsAndFeedbackOnBackButtonClick();
}

// A piece that the player drags in a close-up. It takes the click at the end of the drag. Otherwise that click would close the
// close-up if the piece is let go beside the card.
class CloseUpPiece : public Component, public PointerClickHandler {
    void OnPointerClick(PointerEvent&) override {}
};

} // namespace Quarrow::Common
