#include "UI/Chapter/BackButtonHandler.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Loading/LoadingScreen.h"
#include "App/Screens/UISystem.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Chapter/MiniGames/MiniGameHUD.h"
#include "Chapter/MiniGames/MiniGameHandler.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/Scene/ScenePopUp.h"
#include "Engine/Input/BackKey.h"
#include "Flow/EventDispatcher.h"
#include "Flow/Flowchart.h"

namespace Quarrow::Common {

COMPONENT(BackButtonHandler)

// The newest observer is asked first. This one has to be the last, so it observes the key only once, and not each time that a
// cutscene enables it again.
void BackButtonHandler::Created() {
    BackKey::Current().Observe(this, [this] {
        bool takes = IsListening();
        if (takes)
            GoBack();
        return takes;
    });
}

void BackButtonHandler::Enabled() {
    mIsChapterCompleted = false;
    Observe(key_ChapterCompleted, &BackButtonHandler::OnChapterCompleted);
}

// The loading screen and a box from the last scene are older observers, so they would be asked after this one. But they
// cover the scene.
bool BackButtonHandler::IsListening() const {
    bool isCovered = LoadingScreen::Instance()->IsActive() || UISystem::Instance()->GetActiveScreenCount() > 0;
    const Pointer& pointer = Pointer::Current();
    return GameHUD::Instance() && !isCovered && !mIsChapterCompleted && !pointer.IsPressed() && !pointer.IsSceneBlocked();
}

bool BackButtonHandler::IsBusy() const {
    auto isUp = [](const Ref<Object>& object) { return object && object->IsActive(); };
    Ref<Inventory> inventory = Inventory::Instance();
    return isUp(dialogueObject) || isUp(GameHUD::Instance()->_SceneBlocker) || Flow::EventDispatcher::Current().pIsIgnored() ||
           (inventory && (inventory->GetCraftingAnimationState() || inventory->GetItemCollectionTransitioState()));
}

// Closes what is in front. The crafting panel comes before IsBusy, because the scene counts as busy while it is open.
void BackButtonHandler::GoBack() {
    Ref<GameHUD> hud = GameHUD::Instance();
    Ref<Inventory> inventory = Inventory::Instance();
    Ref<MiniGameHandler> miniGames = miniGameHandler ? miniGameHandler : MiniGameHandler::Instance();
    if (inventory && inventory->IsCrafting() && inventory->GetCraftingUIState())
        return inventory->HideCraftingUI(true);
    if (IsBusy())
        return;
    if (inventory && !inventory->GetCurrentInspectedItem().empty()) {
        inventory->HideExpanedView();
        inventory->DeSelectAll();
    } else if (miniGames && miniGames->GetState() != MiniGameHandler::State::Idle)
        GoBackInMiniGame();
    else if (GameScene::Instance()->IsPopupOpen())
        CloseCloseUp();
    else if (hud->settingsButton->IsInteractable())
        hud->ShowSettings();
}

void BackButtonHandler::CloseCloseUp() {
    Ref<ScenePopUp> closeUp = GameScene::Instance()->GetScenePopUp();
    if (closeUp->GetPopupTransitionState() || !closeUp->CanCloseOnDeviceBackButton)
        return;
    GameHUD::Instance()->PlayBackbuttonClickAudio();
    Flow::Flowchart::BroadcastStoryMessage("back_button_pressed");
    closeUp->Hide(); // and not the scene's uppermost: the story may just have closed this one
}

void BackButtonHandler::GoBackInMiniGame() {
    Ref<GameScene> scene = GameScene::Instance();
    if (scene->CanCloseMinigameCluePopup()) {
        if (auto close = scene->CloseMinigameCluePopup) // called through a copy, because it may clear the member
            close();
    } else if (Ref<MiniGameHUD> miniGameHud = GameHUD::Instance()->Get<MiniGameHUD>(); miniGameHud->CanCloseMiniGame())
        miniGameHud->CloseMiniGame();
}

} // namespace Quarrow::Common
