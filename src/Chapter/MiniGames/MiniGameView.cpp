/*
 * Makes a board the scene's active one before its puzzle's Show runs, so that Show already finds
 * it there, and clears that when focus goes.
 */
#include "Chapter/MiniGames/MiniGameView.h"

#include "Chapter/Scene/GameScene.h"

namespace Quarrow::Common {

INTERFACE(IMiniGame)
COMPONENT(MiniGameView)

void MiniGameView::InFocus() {
    GameScene::Instance()->CurrentActiveMiniGameView = this;
    Game()->Show();
}

void MiniGameView::OutOfFocus() { GameScene::Instance()->CurrentActiveMiniGameView = nullptr; }

void MiniGameView::Disabled() {
    if (Ref<GameScene> scene = GameScene::Instance())
        scene->UpdateMinigameClupPopupBool(false);
}

} // namespace Quarrow::Common
