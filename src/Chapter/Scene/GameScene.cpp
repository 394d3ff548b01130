/*
 * Holds together a chapter in play: its views, zooms, close-ups and saved object states. Enabled
 * gathers the sub-scenes and fills in defaults, Initialize has the views collect their objects,
 * and LoadSceneState then hands them the save and allows SaveViews to write. ResumeAt puts the
 * view into flowchart variables, from which ShowSavedView passes it to SetView. SetView ends the
 * close-ups and zooms of the view that is left before it changes CurrentActiveGameView, on which
 * the way back and the back button depend.
 */
#include "Chapter/Scene/GameScene.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Base/GameMessageKeys.h"
#include "App/Economy/EconomyManager.h"
#include "App/Loading/LoadingScreen.h"
#include "App/Loading/WaitingScreen.h"
#include "App/MainApp/MainApp.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/AspectRatio.h"
#include "App/Screens/UICamera.h"
#include "App/Screens/UISystem.h"
#include "Chapter/HUD/FeedbackUI.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/HUD/Hints/HintSystem.h"
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Chapter/Scene/History/SceneFlowcharts.h"
#include "Chapter/Scene/ScenePopUp.h"
#include "Chapter/SceneObjects/MultiStateObject.h"
#include "Chapter/SceneObjects/UUID.h"
#include "Chapter/Views/GameView.h"
#include "Chapter/Views/GameViewDataHandler.h"
#include "Chapter/Views/SubScene.h"
#include "Flow/EventDispatcher.h"
#include "Flow/SceneObjects.h"
#include "Flow/Views/CameraManager.h"

#include <fmt/ranges.h>
#include <set>

namespace Quarrow::Common {

COMPONENT(GameScene, OnChapterComplete, LogChapterMidpointEvent, SetViewId, SetPreviousGameView, SetUserInput, BlockAllSceneInput,
          BlockAllIteraction, DisablePuzzleResetAndBackButton, OnFeedbackCloseButtonClick, CloseHitsAndFeedbackOnBackButtonClick,
          ClosePopup, ZoomTransitionDone, UpdateMinigameClupPopupBool, AdjustViewportRect)

// ---- The chapter ----

void GameScene::Enabled() {
    Observe(key_UI_backButton, &GameScene::HandleBackButton);
    Observe(key_SubSceneLoaded, &GameScene::SubSceneLoaded);
    Observe(key_MiniGame_Closed, &GameScene::ShowBackButton);
    ShownForGood().Listen(this, &GameScene::KeepAfterZoom);
    Flow::EventDispatcher::Current().IgnoreEvents(false); // the last chapter may have been left at any moment

    // Views() and SubSceneOf() use each entry without a check, so empty ones must go first.
    std::erase(_SubScenes, nullptr);
    for (const Ref<SubScene>& subScene : World::Current().FindComponents<SubScene>(true)) {
        subScene->FindViews();
        if (!std::ranges::count(_SubScenes, subScene))
            _SubScenes.push_back(subScene);
    }
    if (!ChapterFlowchart)
        ChapterFlowchart = Owner()->GetBelow<Flow::Flowchart>();
    if (!ChapterFlowchart)
        ChapterFlowchart = World::Current().FindComponent<Flow::Flowchart>(true);
    if (std::vector<Ref<GameView>> views = Views(); !startView && !views.empty())
        startView = views.front();
    if (!startView || !ChapterFlowchart)
        LogError("{} needs a sub-scene with a view, and a flowchart", Who());
}

void GameScene::Disabled() {
    ReleaseInstance();
    if (Ref<UICamera> ui = UICamera::Instance()) { // it outlives this scene, which may have narrowed it
        ui->Camera()->_ViewportCorner = {};
        ui->Camera()->_ViewportSize = {1, 1};
    }
}

// Where m_UUID is empty, ID() isn't asked for yet, so the ids from content are taken before
// AddSceneObjects runs. If two things have the same text, the one asked second has another ID()
// and is reported.
void GameScene::Initialize() {
    // Ids from content come first. Otherwise, a new thing that has the name of a renamed one would get its state.
    for (const Ref<UUID>& uuid : World::Current().FindComponents<UUID>(true))
        if (std::string given = uuid->m_UUID; !given.empty() && uuid->ID() != given)
            LogWarning("{}: another thing has the UUID {} too", uuid->Owner()->Path(), given);
    for (const Ref<GameViewDataHandler>& handler : DataHandlers())
        handler->AddSceneObjects();
}

void GameScene::LoadSceneState() {
    auto& viewData = UserGameData::Instance()->CurrentChapterData()->viewData;
    // Insert leaves an id that is already there as it is, so the first record that names it wins.
    // If a present view has a door as open and the record of a removed view has it as closed, it
    // stays open.
    auto add = [this](const GameViewData& record) {
        mSavedStates.objectsData.insert(record.objectsData.begin(), record.objectsData.end());
        mSavedStates.serializedObjData.insert(record.serializedObjData.begin(), record.serializedObjData.end());
    };
    // The present views come first: older versions of the app left outdated states in those of removed views.
    for (const Ref<GameViewDataHandler>& handler : DataHandlers())
        add(viewData[handler->pUID()]);
    for (const auto& [view, record] : viewData)
        add(record);
    // The handlers take the states of their objects out of mSavedStates. What remains belongs to
    // no present object and is reported below.
    for (const Ref<GameViewDataHandler>& handler : DataHandlers())
        handler->ApplyData(mSavedStates);
    std::set<std::string> gone;
    for (const auto& [id, state] : mSavedStates.objectsData)
        gone.insert(id);
    for (const auto& [id, state] : mSavedStates.serializedObjData)
        gone.insert(id);
    if (!gone.empty())
        LogWarning("The save also has {}. What was renamed or moved needs its old path as UUID", fmt::join(gone, ", "));
    // A loop of its own, so that it starts only when every view has been given its states.
    for (const Ref<GameViewDataHandler>& handler : DataHandlers())
        handler->PutAwayUsedObjects();
    mHasLoadedState = true;
}

std::vector<Ref<GameViewDataHandler>> GameScene::DataHandlers() const {
    std::vector<Ref<GameViewDataHandler>> handlers;
    for (const Ref<GameView>& view : Views())
        if (Ref<GameViewDataHandler> handler = view->DataHandler())
            handlers.push_back(handler);
    return handlers;
}

// An unknown id logs an error and, like an empty one, leads to startView. "loading" is cleared
// last, when both view variables are set.
void GameScene::ResumeAt(const std::string& viewId) {
    Ref<GameView> saved = viewId.empty() ? nullptr : GetGameViewFromId(viewId), view = saved ? saved : startView;
    Flow::Flowchart::SetInAll("current_view", view);
    SetCurrentViewId(view->uid());
    Flow::Flowchart::SetInAll("loading", false);
}

void GameScene::SetCurrentViewId(const std::string& viewId) { Flow::Flowchart::SetInAll("current_view_id", viewId); }

// While the saved states are loaded, one of them may run a story block that saves the chapter. Views whose turn hasn't come yet
// would then overwrite their records.
void GameScene::SaveViews(std::map<std::string, GameViewData>& viewData) {
    if (!mHasLoadedState)
        return;
    // The whole map is replaced, so the records of removed views go away. Their states that nobody
    // took over are kept in this first entry, which LoadSceneState reads again in its loop over
    // all records.
    viewData = {{"", mSavedStates}};
    for (const Ref<GameViewDataHandler>& handler : DataHandlers())
        viewData[handler->pUID()] = handler->GetViewStateData();
}

void GameScene::AppFocus(bool focused) {
    if (Ref<UserGameData> data = UserGameData::Instance(); data && !focused)
        data->SaveSceneState();
}

void GameScene::OnChapterComplete() {
    Post(key_ChapterCompleted);
    Inventory::Instance()->ConsumeAllItems();
    // This lasts until Enabled of the next chapter's scene turns it off.
    Flow::EventDispatcher::Current().IgnoreEvents(true);
    ShowNeededScreen(this, _ChapterCompleteScreenID);
    Start(WaitForSave());
}

Routine GameScene::WaitForSave() {
    WaitingScreen::Instance()->Show();
    co_await Until([] { return !UserGameData::Instance()->IsBusy(); });
    WaitingScreen::Instance()->Hide();
}

void GameScene::LogChapterMidpointEvent() {
    AnalyticsManager::LogOfChapter(EventName::MidpointReached, UserGameData::Instance()->mSelectedChapterIndex,
                                   {{"StarBalance", std::to_string(EconomyManager::Instance()->Stars())}});
}

void GameScene::AdjustViewportRect() {
    // The reference shape as a share of the screen's width. With 1920 by 1080 on a screen of 2 to
    // 1 it is 1.778 / 2 = 0.889, and the left edge below becomes 0.111 / 2 + 0.01 = 0.066.
    float width = _ReferenceResolution.x / _ReferenceResolution.y / ScreenAspectRatio();
    if (width >= 1) // no wider than the reference: there is nothing to cut off
        return;
    for (const Ref<Camera>& camera : {Camera::Main(), Camera::UI()}) {
        camera->_ViewportCorner = {(1 - width) / 2 + 0.01f, 0};
        camera->_ViewportSize = {width, 1};
    }
}

bool GameScene::WasMiniGameCompleted(const std::string& gameId) const {
    return UserGameData::Instance()->WasMiniGameCompleted(gameId);
}

bool GameScene::IsTutorialEnabled() const { return MainApp::Instance() && MainApp::Instance()->IsTutorialEnabled; }

// The name is the owner's own, without its path. If several have it, the first in the order of the
// views counts.
int GameScene::GetState_MultiStateObject(const std::string& objectName) const {
    for (const Ref<GameViewDataHandler>& handler : DataHandlers())
        for (const Ref<SceneObject>& object : handler->_SceneObjects)
            if (Ref<MultiStateObject> found = object.As<MultiStateObject>(); found && found->Owner()->Name() == objectName)
                return found->CurrentState();
    return -1;
}

void GameScene::HandleBackButton(bool hide) { Post(key_GameHideBackButton, hide); }

void GameScene::ShowBackButton() {
    // Before the first SetView there is no view to ask, and nothing is posted. For a view without
    // a back button this posts true, which hides it, but false during a zoom.
    if (CurrentActiveGameView)
        HandleBackButton(!CurrentActiveGameView->_AllowBackButton && !IsZoomedIn()); // it is the only way out of a zoom
}

static void HideLoadingScreen() {
    if (Ref<LoadingScreen> screen = LoadingScreen::Instance())
        screen->Hide();
}

// The loading screen stays until the story has resumed. Before that, taps would start blocks too early, and these wouldn't be
// saved.
void GameScene::SubSceneLoaded() {
    // If no story is waiting, there is no AboutToResume to wait for, and the screen goes at once.
    if (Ref<SceneFlowcharts> story = World::Current().FindComponent<SceneFlowcharts>(); story && story->IsWaitingToResume())
        story->AboutToResume.Listen(this, [] { HideLoadingScreen(); });
    else
        HideLoadingScreen();
}

// ---- Views ----

std::vector<Ref<GameView>> GameScene::Views() const {
    std::vector<Ref<GameView>> views;
    for (const Ref<SubScene>& subScene : _SubScenes)
        views.insert(views.end(), subScene->_GameViews.begin(), subScene->_GameViews.end());
    return views;
}

Ref<GameView> GameScene::GetGameViewWithID(const std::string& uid) const {
    for (const Ref<GameView>& view : Views())
        if (view->uid() == uid)
            return view;
    return {};
}

Ref<GameView> GameScene::GetGameViewFromId(const std::string& uid) const {
    Ref<GameView> view = GetGameViewWithID(uid);
    if (!view)
        LogError("View with uid {} not found", uid);
    return view;
}

int GameScene::GetCurrentViewId() const { return CurrentActiveGameView->_Order; }

Ref<SubScene> GameScene::SubSceneOf(const GameView* view) const {
    for (const Ref<SubScene>& subScene : _SubScenes)
        if (subScene->Has(view))
            return subScene;
    return {};
}

void GameScene::SetView(Ref<GameView> view) {
    // ClosePopup takes the uppermost out of the list at once, not when it has finished closing, so
    // this loop ends.
    while (IsPopupOpen())
        ClosePopup();
    UndoZoom();
    // Both are looked up while CurrentActiveGameView is still the old view. A move within one
    // sub-scene gives the same value twice, and nothing is unloaded.
    Ref<SubScene> left = SubSceneOf(CurrentActiveGameView), entered = SubSceneOf(view);
    if (left && left != entered)
        left->UnLoadSubScene();
    // What the story has switched on isn't saved. After a resume, the player would stand in the dark.
    for (Ref<Object> place = view->Owner(); place; place = place->Parent())
        place->SetActive(true);
    if (!entered) {
        LogError("{} is in no sub-scene of the chapter", view->Who());
        view->__Load();
        SubSceneLoaded(); // nothing else would take the loading screen away
    } else if (entered != left) {
        entered->Load();
    } else if (view->IsLoaded()) {
        SubSceneLoaded(); // the story may have shown the loading screen
    }
    CurrentActiveGameView = view;
    HintSystem::HideAll(); // what they point at is in the view that is left
    if (Ref<HintSystem> hints = HintSystem::Instance())
        hints->CurrentView = view->Owner();
}

void GameScene::ShowSavedView() {
    // ResumeAt sets this variable and therefore has to come first.
    Ref<GameView> view = ChapterFlowchart->Get<Ref<GameView>>("current_view");
    view->InFocus();
    SetView(view);
    if (Ref<Flow::View> shown = view->CameraView())
        Flow::CameraManager::Current()->FadeToView(Camera::Main(), shown, 0, false);
    ShowBackButton();
}

void GameScene::SetViewId(const std::string& id) { UserGameData::Instance()->SetNextViewIDExplicit(id); }

void GameScene::SetZoomView(Ref<Flow::View> zoomView, Ref<Object> zoomedObject, Ref<Flow::Clickable2D> trigger,
                            const std::vector<Ref<Object>>& disableOnZoom) {
    Zoom& zoom = mZooms.emplace_back(zoomView, zoomedObject);
    // All states are noted before anything is hidden. If a visible object is listed twice, both
    // entries say true. Were it hidden in between, the second would say false, and UndoZoom, which
    // applies them in order, would leave it hidden.
    for (const Ref<Object>& object : disableOnZoom)
        if (object)
            zoom.hidden.emplace_back(object, object->IsActiveSelf());
    // The trigger is noted as true whatever its state, so it comes back unless KeepAfterZoom
    // changes that.
    if (trigger)
        zoom.hidden.emplace_back(trigger->Owner(), true);
    for (const auto& [object, wasActive] : zoom.hidden)
        object->SetActive(false);
}

// SetZoomView leaves the root alone; it appears only now. If the zoom was undone meanwhile, there
// is nothing to show.
void GameScene::ZoomTransitionDone() {
    if (IsZoomedIn())
        SetShown(mZooms.back().root, true);
}

std::string GameScene::GetZoomedViewName() const { return IsZoomedIn() ? mZooms.back().view->Owner()->Name() : ""; }

// A lasting change to a hidden object during a zoom replaces the state noted for it: if it was
// noted as true and shown is now false, UndoZoom leaves it hidden. All zooms are searched, since
// several can hide the same object.
void GameScene::KeepAfterZoom(Ref<Object> object, bool shown) {
    for (Zoom& zoom : mZooms)
        for (auto& [hidden, comesBack] : zoom.hidden)
            if (hidden == object)
                comesBack = shown;
}

// The innermost goes first, so the outer zoom has the last word. An object in the lists of both
// was noted as true by the outer and, being hidden by then, as false by the inner; it ends up
// shown.
void GameScene::UndoZoom() {
    while (IsZoomedIn()) {
        // Taken out of the list first, so that whatever SetShown sets off no longer finds this
        // zoom.
        Zoom zoom = std::move(mZooms.back());
        mZooms.pop_back();
        SetShown(zoom.root, false);
        for (const auto& [object, comesBack] : zoom.hidden)
            SetShown(object, comesBack);
    }
}

Ref<GameView> GameScene::BackTarget() const {
    for (const SceneNavigation& way : _SceneNavigationData)
        if (way.endScene == CurrentActiveGameView)
            return way.startScene;
    return {};
}

// Asking has an effect: in a zoom, the first call undoes it and returns the current view, and the
// next returns where "back" leads.
Ref<GameView> GameScene::GetPreviousView() {
    if (!IsZoomedIn())
        return BackTarget();
    UndoZoom();
    return CurrentActiveGameView;
}

std::string GameScene::GetPreviousGameViewOrder() {
    Ref<GameView> view = GetPreviousView();
    return view ? view->uid() : "";
}

// Unlike GetPreviousView, this leaves a zoom as it is. If there is no way back, the variable keeps
// its value and the result is false.
bool GameScene::SetPreviousGameView() {
    Ref<GameView> view = BackTarget();
    if (view)
        Flow::Flowchart::SetInAll("current_view_index", view->_Order);
    return view;
}

// ---- The close-up ----

std::string GameScene::GetOpenPopupName() const {
    Ref<ScenePopUp> popup = GetScenePopUp();
    return popup && popup->isPopupOpened() ? popup->Owner()->Name() : "";
}

void GameScene::ClosePopupWithDelay(std::function<void()> onComplete, std::optional<float> delay) {
    if (!IsPopupOpen())
        return;
    Ref<ScenePopUp> popup = mPopUps.back();
    // From here on the close-up below, if there is one, counts as the uppermost, though this one
    // is still to be hidden.
    mPopUps.pop_back();
    popup->HidePopupWithDelay(std::move(onComplete), delay.value_or(popup->duration));
}

// Needed for a close-up that closes without ClosePopupWithDelay, such as by a tap beside it. One
// that is already out of the list isn't found, and nothing changes.
void GameScene::OnPopupClosed(Ref<ScenePopUp> popup) { std::erase(mPopUps, popup); }

// ---- Input ----

void GameScene::SetUserInput(bool status) { Pointer::Current().SetSceneInput(status); }

void GameScene::BlockAllSceneInput(bool block) { GameHUD::BlockScene(block); }

void GameScene::BlockAllIteraction(bool block) {
    BlockAllSceneInput(block);
    Post(key_disable_gui_input, block);
}

void GameScene::DisablePuzzleResetAndBackButton(bool resetButton, bool backButton) {
    Post(key_MiniGame_Remove_Minigame_Buttons, resetButton, backButton);
}

// ---- The feedback banner ----

void GameScene::ShowFeedback(const std::string& text, std::function<void()> complete) {
    Ref<FeedbackUI> banner = GameHUD::Instance() ? GameHUD::Instance()->_FeedbackUIRef : nullptr;
    // A banner in use isn't interrupted; the new text is dropped. The completion runs at once, so
    // that a caller waiting for it goes on. It is checked because calling an empty function
    // throws.
    if (!banner || banner->IsShown()) {
        if (complete)
            complete();
        return;
    }
    HintSystem::HideAll();
    banner->Show(text, std::move(complete));
}

void GameScene::HideFeedback(std::function<void()> onComplete) { GameHUD::HideFeedback(std::move(onComplete)); }

void GameScene::CloseHitsAndFeedbackOnBackButtonClick() {
    OnFeedbackCloseButtonClick();
    HintSystem::HideAll();
}

} // namespace Quarrow::Common
