#include "Tutorials/TutorialHandler.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Base/GameMessageKeys.h"
#include "App/Loading/LoadingScreen.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/UISystem.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/Hints/HintSystem.h"
#include "Chapter/Hints/HintUI.h"
#include "Chapter/Inventory/Inventory.h"
#include "Chapter/Inventory/InventorySlotImage.h"
#include "Chapter/Inventory/InventoryUI.h"
#include "Chapter/MiniGames/MiniGameHUD.h"
#include "Chapter/MiniGames/MiniGameHandler.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/SceneObjects/ItemDropZone.h"
#include "Engine/Input/BackKey.h"
#include "Flow/Block.h"
#include "Flow/EventDispatcher.h"
#include "Flow/Flowchart.h"
#include "Flow/SceneObjects.h"

namespace Tutorials {

COMPONENT(TutorialHandler, UpdateCompletionBool, Initialize, AddHintButtonListener, ShowTutorialsPopup, SetTutorialState,
          ShowNextTutorialPointAfterDelay, PlayHandPointerAnim, DisableHudButtonState, OnTutorialComplete, ForceCompleteTutorial,
          ResetOnComplete, ShowInventoryDropTutorial, OnYesButtonClick, OnNoButtonClick, OnPuzzleHintButtonClick,
          OnGameStoreButtonClick, OnStoreButtonClick, OnGameHintButtonClick)

static constexpr float cSettleDelay = 0.1f;  // seconds for the inventory and the store to lay themselves out
static constexpr float cCompletionDelay = 2; // seconds
static constexpr float cPixelsPerUnit = 100;
static constexpr int cFewestStarsForSkip = 3;
// In the chapter's save once the tutorial is over: 1 until the story has heard of it, then 0.
static const std::string cEndUntold = "tutorial_end_untold";

static Ref<MiniGameHUD> PuzzleBar() { return GameHUD::Instance()->Get<MiniGameHUD>(); }
static bool IsBoardThere() { return MiniGameHandler::Instance()->GetState() != MiniGameHandler::State::Idle; }

// ---- Life ----

void TutorialHandler::InstanceCreated() {
    yesButton->_Clicked.Listen(this, &TutorialHandler::OnYesButtonClick);
    noButton->_Clicked.Listen(this, &TutorialHandler::OnNoButtonClick);
    Ref<Canvas> canvas = pointerParent->GetAbove<Canvas>();
    canvas->_SortingLayer = "uilayer"; // in front of the inventory and the store
    canvas->_Order = 80;
    RemoveHintsTutorialPopup();
}

void TutorialHandler::Enabled() {
    Observe(key_inventory_item_selected, &TutorialHandler::OnInventoryItemSelected);
    Observe(key_UI_StoreClosed, &TutorialHandler::OnStoreUIClosed);
    Observe(key_UI_OnRewardCollect, &TutorialHandler::OnRewardCollected);
    Flow::EventDispatcher::Current().AddListener<Flow::ObjectClickedEvent>(this, [this](const Flow::ObjectClickedEvent& event) {
        if (IsUnderWay() && event.clickable)
            OnObjectClicked(event.clickable->Owner()->Name());
    });
}

// This can't be done earlier, because the chapter may be created after the tutorial.
void TutorialHandler::Started() {
    Ref<GameScene> scene = GameScene::Instance();
    scene->ShowStoreTutorialPointer.Listen(this, &TutorialHandler::ShowStoreTutorialPointer);
    scene->RemoveStoreTutorialPointer.Listen(this, &TutorialHandler::RemoveTutorialMarker);
    scene->OnStoreObjectDisable.Listen(this, &TutorialHandler::OnUIScreenClosed);
}

void TutorialHandler::Disabled() {
    ReleaseInstance();
    Flow::EventDispatcher::Current().RemoveListener<Flow::ObjectClickedEvent>(this);
}

void TutorialHandler::UpdateCompletionBool() { isTutorialCompleted = mIsCompletionLogged = IsSet(mRules.completionBool); }

void TutorialHandler::Initialize() {
    int endUntold = UserGameData::GetInt(cEndUntold, -1);
    if (endUntold == 1)
        OnTutorialComplete();
    isTutorialCompleted |= endUntold == 0; // the story may not remember it
    if (isTutorialCompleted)
        return FreeScene();
    AddHintButtonListener(); // the HUD may have come long after the scene
    SetStateForAllIO(false);
    SetAllInventorySlotsClickState(false);
}

// What the player does before he has agreed to the tutorial is no part of it.
bool TutorialHandler::IsUnderWay() const { return !isTutorialCompleted && GameScene::Instance()->_TutorialMode; }

void TutorialHandler::AddHintButtonListener() {
    auto listen = [this](Ref<Button> button, void (TutorialHandler::*answer)()) {
        button->_Clicked.Forget(this);
        button->_Clicked.Listen(this, [this, answer] {
            if (IsUnderWay())
                (this->*answer)();
        });
    };
    listen(GameHUD::Instance()->hintButton, &TutorialHandler::OnGameHintButtonClick);
    listen(GameHUD::Instance()->addStarButton, &TutorialHandler::OnStoreButtonClick);
    listen(PuzzleBar()->puzzleHintButton, &TutorialHandler::OnPuzzleHintButtonClick);
    listen(PuzzleBar()->puzzleStoreButton, &TutorialHandler::OnGameStoreButtonClick);
}

// ---- The decision, and the end ----

void TutorialHandler::ShowTutorialsPopup() {
    if (isTutorialCompleted)
        return;
    SetConfirmTutorialTexts();
    tutorialSelectPopup->SetActive(true);
    BackKey::Current().Observe(noButton, [this] {
        if (!LoadingScreen::Instance()->IsActive()) // it may still cover the question
            OnNoButtonClick();
        return true;
    });
    LogTutorialStatusEvent(EventName::TutorialPopup);
}

void TutorialHandler::OnYesButtonClick() {
    tutorialSelectPopup->SetActive(false);
    if (!isTutorialCompleted)
        OnTutorialDecisionMadeYes();
}

void TutorialHandler::OnTutorialDecisionMadeYes() {
    RunBlock(executeBlockTutorialDecisionMadeYes);
    HintSystem::HideAll();
    SetTutorialState();
    LogTutorialStatusEvent(EventName::TutorialStart);
}

void TutorialHandler::OnNoButtonClick() {
    tutorialSelectPopup->SetActive(false);
    if (!isTutorialCompleted)
        OnTutorialDecisionMadeNo();
}

void TutorialHandler::OnTutorialDecisionMadeNo() {
    Release();
    UpdateHudButtonState(true);
    RunBlock(executeBlockTutorialDecisionMadeNo);
    if (mRules.decliningCompletes)
        LogCompletion();
}

void TutorialHandler::OnTutorialComplete() {
    Release();
    UserGameData::SetInt(cEndUntold, 1);
    if (!mEnd.IsRunning())
        mEnd = After(cCompletionDelay, [this] { Finish(); });
}

void TutorialHandler::ForceCompleteTutorial() {
    Release();
    mEnd.Stop();
    Finish();
}

// The story may go on from the block. So it also runs when the player has declined the tutorial, or comes to its end again.
void TutorialHandler::Finish() {
    UserGameData::SetInt(cEndUntold, 0);
    UpdateHudButtonState(true);
    LogCompletion();
    RunBlock(executeBlockTutorialComplete);
}

void TutorialHandler::LogCompletion() {
    if (!std::exchange(mIsCompletionLogged, true))
        LogTutorialStatusEvent(EventName::TutorialComplete);
}

void TutorialHandler::ResetOnComplete(float delay) {
    StopObserving(key_inventory_item_selected, &TutorialHandler::OnInventoryItemSelected);
    mResetRoutine.Stop();
    mResetRoutine = After(delay, [] {
        UpdateHudButtonState(true);
        if (Ref<InventoryUI> strip = Inventory::Instance()->pUI())
            strip->scrollRect->SetEnabled(true);
    });
}

void TutorialHandler::LogTutorialStatusEvent(EventName status) { AnalyticsManager::LogOfGame(status); }

// ---- Locks ----

// Unlocks everything but the HUD's buttons. The caller enables those, in some cases later.
void TutorialHandler::Release() {
    if (std::exchange(isTutorialCompleted, true))
        return;
    UserGameData::SetInt(cEndUntold, 0);
    GameScene::Instance()->_TutorialMode = false;
    tutorialSelectPopup->SetActive(false);
    mUse.Stop();
    RemoveHintsTutorialPopup();
    FreeScene();
    SetPuzzleButtons(true, true);
}

void TutorialHandler::FreeScene() {
    for (const Ref<Object>& object : std::exchange(mInteractiveObjectStates, {}))
        SetShown(object, true);
    SetAllInventorySlotsClickState(true);
    if (Ref<InventoryUI> strip = Inventory::Instance()->pUI())
        strip->scrollRect->SetEnabled(true);
}

void TutorialHandler::LetPlayFreely() {
    FreeScene();
    UpdateHudButtonState(true);
}

void TutorialHandler::SetStateForAllIO(bool state) {
    for (int index = 0; index < std::ssize(_InteractiveObjects); index++)
        UpdateInteractiveObjectState(index, state);
}

void TutorialHandler::UpdateInteractiveObjectState(int index, bool state) {
    if (index < std::ssize(_InteractiveObjects))
        Switch(_InteractiveObjects[index], state);
}

// An object that is switched on again leaves the list. Otherwise the end of the tutorial would bring back things that the
// player has used up.
void TutorialHandler::Switch(Ref<Object> object, bool state) {
    if (!object)
        return;
    if (state)
        std::erase(mInteractiveObjectStates, object);
    else if (object->IsActiveSelf())
        mInteractiveObjectStates.push_back(object);
    object->SetActive(state);
}

void TutorialHandler::UpdateHudButtonState(bool enable) {
    Ref<GameHUD> hud = GameHUD::Instance();
    for (const auto& button : {hud->hintButton, hud->addStarButton, hud->settingsButton, PuzzleBar()->puzzleSettingsButton})
        button->SetInteractable(enable);
}

void TutorialHandler::SetAllInventorySlotsClickState(bool state) {
    for (int index = 0; index < std::ssize(Inventory::Instance()->mInventorySlots); index++)
        SetInventoryItemClickState(index, state);
}

void TutorialHandler::SetInventoryItemClickState(int index, bool state) {
    if (Ref<InventorySlotImage> slot = Inventory::Instance()->mInventorySlots[index].slotImage)
        slot->Owner()->GetBelow<Button>(true)->SetInteractable(state);
}

void TutorialHandler::SetPuzzleButtons(bool helps, bool store) {
    Ref<MiniGameHUD> bar = PuzzleBar();
    for (const auto& button : {bar->puzzleHintButton, bar->skipMiniGameButton, bar->walkThruButton})
        button->SetInteractable(helps);
    bar->puzzleStoreButton->SetInteractable(store);
}

// ---- Steps ----

void TutorialHandler::SetTutorialState() {
    if (isTutorialCompleted)
        return;
    mUse.Stop();
    if (IsBoardThere()) {
        Schedule([this]() -> Routine {
            co_await Until([] { return !IsBoardThere(); });
            SetTutorialState();
        });
        return;
    }
    GameScene::Instance()->_TutorialMode = true;
    Inventory::Instance()->DeSelectAll();
    if (Ref<InventoryUI> strip = Inventory::Instance()->pUI()) {
        strip->ScrollToView(0);
        strip->scrollRect->SetEnabled(false);
    }
    UpdateHudButtonState(false);
    ShowStep();
}

void TutorialHandler::ShowNextTutorialPointAfterDelay(float delay) {
    mUse.Stop();
    After(delay, [this] { SetTutorialState(); });
}

const Flow::Flowchart& TutorialHandler::Story() const { return *(flowchart ? flowchart : GameScene::Instance()->GetFlowChart()); }
bool TutorialHandler::IsSet(const std::string& variable) const { return Story().Get<bool>(variable); }
bool TutorialHandler::WasUsed(int dropZone) const { return _ItemDropsZones.at(dropZone)->_WasDropped; }
bool TutorialHandler::WasCollected(const std::string& item) { return Inventory::Instance()->WasCollected(item); }
bool TutorialHandler::WasSolved(const std::string& puzzle) { return GameScene::Instance()->WasMiniGameCompleted(puzzle); }
bool TutorialHandler::IsCloseUpOpen() { return !GameScene::Instance()->GetOpenPopupName().empty(); }

void TutorialHandler::Lead(const std::string& location, std::optional<TutorialIO> object, const TutorialMessage& message) {
    if (isTutorialCompleted)
        return;
    if (object)
        UpdateInteractiveObjectState(*object, true);
    auto named = std::ranges::find(_PointerLocations, location, &PointerLocation::location_name);
    if (named == _PointerLocations.end()) {
        RemoveHintsTutorialPopup();
        return LogError("{} has no location {}", Who(), location);
    }
    PointAt(named->marker, message);
    mSheet = named->sheet;
}

void TutorialHandler::LeadTo(Ref<Button> button, const TutorialMessage& message) {
    button->SetInteractable(true);
    PointAt(button->Owner(), message);
}

void TutorialHandler::PointToInventoryItem(const std::string& itemId, const TutorialMessage& message) {
    if (isTutorialCompleted)
        return;
    if (Ref<Object> slot = Inventory::Instance()->SlotObjectOf(itemId))
        return LeadTo(slot->GetBelow<Button>(true), message);
    SetAllInventorySlotsClickState(true); // it may still come, into any of them
    RemoveHintsTutorialPopup();
    mTarget = nullptr;
    Speak(message);
}

void TutorialHandler::ShowInventoryDropTutorial(const std::string& itemId, TutorialTextItems text) {
    mPointing.Stop();
    mPointing = After(cSettleDelay, [=, this] {
        if (!Inventory::Instance()->GetSelectedSlotItem())
            PointToInventoryItem(itemId, {text, MiddleRight, cWider});
    });
}

void TutorialHandler::ShowGameHintTutorial(const TutorialMessage& message) { LeadTo(GameHUD::Instance()->hintButton, message); }

// The hint that the player has tapped points at the object. If he can't pay for the hint, the tutorial's hand points there.
void TutorialHandler::LetTheHintLead(TutorialIO object) {
    RemoveHintsTutorialPopup();
    UpdateInteractiveObjectState(object, true);
    mPointing = After(cSettleDelay, [this, object] {
        if (!GameHUD::Instance()->_HintUIRef->_PointerObject->IsActive())
            PointAt(_InteractiveObjects.at(object), {});
    });
}

// ---- What the player does in the scene ----

void TutorialHandler::OnInventoryItemSelected(int index) {
    const auto& slots = Inventory::Instance()->mInventorySlots;
    if (!IsUnderWay() || index < 0 || index >= std::ssize(slots) || !slots[index].isOccupied())
        return;
    mSelectedItem = slots[index].itemIds.front();
    auto use = std::ranges::find(mRules.uses, mSelectedItem, &TutorialRules::ItemUse::item);
    if (use == mRules.uses.end())
        return;
    SetInventoryItemClickState(index, false);               // a second tap would put it down again
    for (const TutorialRules::ItemUse& other : mRules.uses) // their drop zones may lie on top of each other
        if (other.dropZone)
            Switch(_ItemDropsZones.at(*other.dropZone)->Owner(), other.dropZone == use->dropZone);
    Lead(use->location, use->object, use->message);
    mUse.Stop();
    mUse = Schedule(GoOnIfPutDown(mSelectedItem));
}

// Changes of the scene put a selected item down. He has to be led back to it, because its slot is still locked.
Routine TutorialHandler::GoOnIfPutDown(std::string item) {
    co_await NextFrame(); // the inventory may hear of the selection after this
    co_await Until([] { return !Inventory::Instance()->GetSelectedSlotItem(); });
    if (!Inventory::Instance()->WasConsumed(item))
        SetTutorialState();
}

// Only hides the hand and plans the next step. What the tap does is up to the story.
void TutorialHandler::OnObjectClicked(const std::string& name) {
    auto click = std::ranges::find(mRules.clicks, name, &TutorialRules::Click::object);
    if (click == mRules.clicks.end())
        return;
    if (!click->item.empty() && click->item != mSelectedItem && !Inventory::Instance()->WasConsumed(click->item))
        return;
    RemoveHintsTutorialPopup();
    if (click->delay)
        ShowNextTutorialPointAfterDelay(*click->delay);
}

// ---- In the guided puzzle ----

void TutorialHandler::DisableButtonsForPuzzle() { SetPuzzleButtons(false, mRules.puzzleStoreStaysLive); }
void TutorialHandler::DisablePuzzleButtonInteraction() { PuzzleBar()->puzzleHintButton->SetInteractable(false); }

void TutorialHandler::ShowStoreTutorial(bool ForPuzzle) {
    if (!ForPuzzle)
        return LeadTo(GameHUD::Instance()->addStarButton, {Tap_StoreButton, UpperLeft});
    SetPuzzleButtons(false, false);
    LeadTo(PuzzleBar()->puzzleStoreButton, {Tap_StoreButton, UpperLeft});
    Post(key_IsTutorialTimerRunning, false);
}

void TutorialHandler::ShowPuzleHintTutorial() {
    SetPuzzleButtons(false, false);
    LeadTo(PuzzleBar()->puzzleHintButton, {mRules.puzzleHintText, UpperRight});
    Post(key_IsTutorialTimerRunning, false);
}

void TutorialHandler::ShowPuzleSkipTutorial() {
    if (EconomyManager::Instance()->Stars() >= cFewestStarsForSkip)
        LeadTo(PuzzleBar()->skipMiniGameButton, {Tap_SkipButton, mRules.skipAnchor});
}

void TutorialHandler::HandOverPuzzleBar() {
    SetPuzzleButtons(true, true);
    RemoveHintsTutorialPopup();
}

void TutorialHandler::ShowPointerObject(const std::string& targetname, Ref<Object> t, TutorialTextItems messageEnum,
                                        AnchorPreset anchor, bool isWider) {
    if (targetname.empty())
        PointAt(t, {messageEnum, anchor, isWider});
    else
        Lead(targetname, std::nullopt);
}

// ---- In the store ----

void TutorialHandler::ShowStoreTutorialPointer(Ref<Object> target) {
    PointInStore(target, mRules.speaksInStore ? Tap_In_StoreButton : invalid);
}

void TutorialHandler::PointInStore(Ref<Object> target, TutorialTextItems text) {
    RemoveHintsTutorialPopup();
    mPointing = After(cSettleDelay, [this, target, text] {
        PointAt(target, {text, LowerLeft});
        tutorialMessageHandler->SetMessageHandlerPosForInStore();
        mIsInStore = true;
        UseStoreLook(mRules.changesLookInStore);
    });
}

void TutorialHandler::UseStoreLook(bool inStore) {
    if (!handPointerImage)
        return;
    handPointerImage->Owner()->SetActive(inStore && handPointerGO);
    bool holdsBoth =
        handPointerGO && handPointerImage->Owner() != handPointerGO && handPointerImage->Owner()->IsBelow(handPointerGO);
    if (holdsBoth)
        SetDrawn(handPointerGO->Get<Drawable>(), !inStore);
    else if (handPointerGO)
        handPointerGO->SetActive(!inStore);
    if (inStore && handPointerImage->_Sprite)
        handPointerImage->Get<UIRect>()->SetSize(handPointerImage->_Sprite->Size() * cPixelsPerUnit);
}

void TutorialHandler::OnStoreUIClosed(bool) {
    if (IsUnderWay())
        AfterTheStore();
}

// Unless a step has already moved the hand from the store to the scene.
void TutorialHandler::OnUIScreenClosed() {
    if (mIsInStore)
        RemoveHintsTutorialPopup();
}

// ---- The hand ----

void TutorialHandler::PointAt(Ref<Object> target, const TutorialMessage& message) {
    RemoveHintsTutorialPopup();
    if (isTutorialCompleted || !target)
        return;
    mTarget = target;
    mSheet = nullptr;
    tutorialPointerRoot->SetParent(pointerParent);
    tutorialPointerRoot->SetSiblingIndex(pointerParent->ChildCount() - 1);
    Speak(message);
}

void TutorialHandler::Speak(const TutorialMessage& message) {
    PlayHandPointerAnim(true);
    tutorialMessageHandler->SetData(message);
}

// It appears at the end of the frame, in its place.
void TutorialHandler::PlayHandPointerAnim(bool play) {
    mIsShown = play;
    tutorialPointerRoot->SetActive(false);
}

void TutorialHandler::RemoveHintsTutorialPopup() {
    mPointing.Stop();
    mIsInStore = false;
    UseStoreLook(false);
    RemoveTutorialMarker();
    RemoveTutorialMessage();
}

Ref<Object> TutorialHandler::Target() const { return tutorialPointerRoot->IsActive() ? mTarget : nullptr; }

bool TutorialHandler::IsTargetInReach() const {
    if (mTarget) {
        Ref<Button> button = mTarget->Get<Button>();
        Ref<Camera> camera = Camera::Of(mTarget);
        if ((button && !button->IsInteractable()) || !camera->SeenWorld().Contains(mTarget->Position()))
            return false;
        if (mIsInStore) { // a video, its reward or a box may cover the store
            Ref<Object> hit = Pointer::Current().Under(camera->WorldToScreen(mTarget->Position()));
            return hit && hit->IsBelow(mTarget);
        }
    }
    bool isBusy = Pointer::Current().IsSceneBlocked() || (!IsBoardThere() && Flow::EventDispatcher::Current().pIsIgnored());
    return !isBusy && UISystem::Instance()->GetActiveScreenCount() == 0;
}

// The point on the canvases that lies over this one.
static Vec2 OnCanvas(const Object* object, Vec2 local = {}) {
    return Camera::UI()->ScreenToWorld(Camera::Of(object)->WorldToScreen(object->ToWorld(local)));
}

// The hand follows its target instead of being its child, so that it isn't destroyed with a store or a slot. It is hidden
// while a tap on the target would have no effect.
void TutorialHandler::LateFrame() {
    bool isSeen = mIsShown && IsTargetInReach();
    tutorialPointerRoot->SetActive(isSeen && mTarget);
    tutorialMessageHandler->SetSeen(isSeen);
    if (!tutorialPointerRoot->IsActive())
        return;
    Vec2 place = OnCanvas(mTarget);
    Box screen = Camera::UI()->SeenWorld(), taken{place, place};
    tutorialPointerRoot->SetPosition(place);
    tutorialPointerRoot->SetScale({place.x > screen.Centre().x ? -1.f : 1.f, 1});
    if (Ref<UIRect> rect = tutorialPointerRoot->Get<UIRect>()) {
        if (rect->WorldBounds().min.y < screen.min.y)
            tutorialPointerRoot->SetScale(tutorialPointerRoot->Scale() * Vec2(1, -1));
        taken = rect->WorldBounds();
    } else if (Ref<Drawable> look = tutorialPointerRoot->GetBelow<Drawable>()) {
        taken = look->WorldBounds();
    }
    if (mSheet) {
        Box sheet = mSheet->LocalBox();
        for (Vec2 corner : {sheet.min, sheet.max, Vec2(sheet.min.x, sheet.max.y), Vec2(sheet.max.x, sheet.min.y)})
            taken = taken.Around(OnCanvas(mSheet->Owner(), corner));
    }
    tutorialMessageHandler->KeepClearOf(taken);
}

} // namespace Tutorials
