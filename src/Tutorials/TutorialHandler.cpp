#include "Tutorials/TutorialHandler.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Base/GameMessageKeys.h"
#include "App/Loading/LoadingScreen.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/UISystem.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/HUD/Hints/HintSystem.h"
#include "Chapter/HUD/Hints/HintUI.h"
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Chapter/MiniGames/MiniGameHUD.h"
#include "Chapter/MiniGames/MiniGameHandler.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/Scene/ScenePopUp.h"
#include "Chapter/SceneObjects/ItemDropZone.h"
#include "Chapter/Views/GameView.h"
#include "Chapter/Views/MiniGameView.h"
#include "Engine/Input/BackKey.h"
#include "Flow/Block.h"
#include "Flow/EventDispatcher.h"
#include "Flow/Flowchart.h"
#include "Flow/SceneObjects.h"
#include "UI/Store/UIStore.h"

namespace Tutorials {

COMPONENT(TutorialHandler, UpdateCompletionBool, Initialize, AddHintButtonListener, ShowTutorialsPopup, SetTutorialState,
          ShowNextTutorialPointAfterDelay, PlayHandPointerAnim, DisableHudButtonState, OnTutorialComplete, ForceCompleteTutorial,
          ResetOnComplete, ShowInventoryDropTutorial, OnYesButtonClick, OnNoButtonClick, OnPuzzleHintButtonClick,
          OnGameStoreButtonClick, OnStoreButtonClick, OnGameHintButtonClick)

static constexpr float cSettleDelay = 0.1f;  // seconds for the inventory and the store to lay themselves out
static constexpr float cCompletionDelay = 2; // seconds
static constexpr int cFewestStarsForSkip = 3;
// In the chapter's save once the tutorial is over: 1 until the story has heard of it, then 0.
static const std::string cEndUntold = "tutorial_end_untold";

// After the player's answer, and at the end. Otherwise, if the app is killed, he is asked again, and both are reported twice.
static void SaveAtOnce() { UserGameData::Instance()->SaveSceneState(); }

static void NoteEnd(bool isUntold) {
    UserGameData::SetInt(cEndUntold, isUntold);
    SaveAtOnce();
}

static Ref<MiniGameHUD> PuzzleBar() { return GameHUD::Instance()->Get<MiniGameHUD>(); }

// ---- Life ----

void TutorialHandler::InstanceCreated() {
    yesButton->_Clicked.Listen(this, &TutorialHandler::OnYesButtonClick);
    noButton->_Clicked.Listen(this, &TutorialHandler::OnNoButtonClick);
    BringToFront(tutorialSelectPopup);
    tutorialSelectPopup->SetActive(false);                    // a file may show it
    mIsCompleted = UserGameData::GetInt(cEndUntold, -1) >= 0; // at an earlier visit
}

void TutorialHandler::Enabled() {
    Observe(key_inventory_item_selected, &TutorialHandler::OnInventoryItemSelected);
    Flow::EventDispatcher::Current().AddListener<Flow::ObjectClickedEvent>(this, [this](const Flow::ObjectClickedEvent& event) {
        if (IsUnderWay() && event.clickable)
            OnObjectClicked(event.clickable->Owner()->Name());
    });
}

// This can't be done earlier, because the chapter may be created after the tutorial.
void TutorialHandler::Started() {
    Ref<GameScene> scene = GameScene::Instance();
    scene->ShowStoreTutorialPointer.Listen(this, &TutorialHandler::ShowStoreTutorialPointer);
    scene->RemoveStoreTutorialPointer.Listen(this, &TutorialHandler::LeadOutOfStore);
    Inventory::Instance()->ItemSettledInSlotEvent.Listen(this, [this](Ref<SoundClip>) { GoOnAfter(0); });
}

void TutorialHandler::Disabled() {
    ReleaseInstance();
    Flow::EventDispatcher::Current().RemoveListener<Flow::ObjectClickedEvent>(this);
}

// If the story doesn't say so, it may only have forgotten it.
void TutorialHandler::UpdateCompletionBool() { mIsCompleted |= IsSet(mRules.completionBool); }

void TutorialHandler::Initialize() {
    if (UserGameData::GetInt(cEndUntold) == 1)
        OnTutorialComplete();
    if (mIsCompleted)
        return FreeScene();
    AddHintButtonListener(); // the HUD may have come long after the scene
    SetStateForAllIO(false);
    mLocks.SetAllInventorySlotsClickState(false);
}

// What the player does before he has agreed to the tutorial is no part of it.
bool TutorialHandler::IsUnderWay() const { return !mIsCompleted && GameScene::Instance()->_TutorialMode; }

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
    if (mIsCompleted)
        return;
    SetConfirmTutorialTexts();
    tutorialSelectPopup->SetActive(true);
    mLocks.UpdateHudButtonState(false); // the HUD may lie beside the question
    BackKey::Current().Observe(noButton, [this] {
        if (!LoadingScreen::Instance()->IsActive()) // it may still cover the question
            OnNoButtonClick();
        return true;
    });
    AnalyticsManager::LogOfGame(EventName::TutorialPopup);
}

void TutorialHandler::OnYesButtonClick() {
    tutorialSelectPopup->SetActive(false);
    if (!mIsCompleted)
        OnTutorialDecisionMadeYes();
}

void TutorialHandler::OnTutorialDecisionMadeYes() {
    RunBlock(executeBlockTutorialDecisionMadeYes);
    SaveAtOnce();
    HintSystem::HideAll();
    SetTutorialState();
    AnalyticsManager::LogOfGame(EventName::TutorialStart);
}

void TutorialHandler::OnNoButtonClick() {
    tutorialSelectPopup->SetActive(false);
    if (!mIsCompleted)
        OnTutorialDecisionMadeNo();
}

void TutorialHandler::OnTutorialDecisionMadeNo() {
    Release();
    NoteEnd(false);
    mLocks.UpdateHudButtonState(true);
    RunBlock(executeBlockTutorialDecisionMadeNo);
    if (mRules.decliningCompletes)
        LogCompletion();
}

// Unlocks everything but the HUD's buttons. The caller enables those, in some cases later.
void TutorialHandler::Release() {
    mIsCompleted = true;
    GameScene::Instance()->_TutorialMode = false;
    tutorialSelectPopup->SetActive(false);
    mNextStep.Stop();
    RemoveHintsTutorialPopup();
    FreeScene();
    mLocks.SetPuzzleButtons(true, true);
}

void TutorialHandler::OnTutorialComplete() {
    Release();
    NoteEnd(true);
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
    NoteEnd(false);
    mLocks.UpdateHudButtonState(true);
    LogCompletion();
    RunBlock(executeBlockTutorialComplete);
}

void TutorialHandler::LogCompletion() {
    if (!std::exchange(mIsCompletionLogged, true))
        AnalyticsManager::LogOfGame(EventName::TutorialComplete);
}

void TutorialHandler::ResetOnComplete(float delay) {
    StopObserving(key_inventory_item_selected, &TutorialHandler::OnInventoryItemSelected);
    mReset.Stop();
    mReset = After(delay, [this] {
        mLocks.UpdateHudButtonState(true);
        mLocks.SetScrolling(true);
    });
}

// ---- A step, from its plan to its end ----
//
// One step is planned at a time: by the story, by the guided puzzle, or here when the last one is over. BeginStep locks the HUD,
// and the game's ShowStep frees what the player needs and puts the hand there. If that is an item, OnInventoryItemSelected then
// shows where to use it. In each frame, LateFrame decides whether the step is over, and whether the hand is seen.

// What the player has open, from the view to what is in front of him.
static std::vector<Ref<Component>> OpenPlaces() {
    Ref<GameScene> scene = GameScene::Instance();
    std::vector<Ref<Component>> places{scene->CurrentActiveGameView};
    for (const Ref<ScenePopUp>& closeUp : scene->GetScenePopUps())
        if (closeUp->isPopupOpened())
            places.push_back(closeUp);
    if (MiniGameHandler::Instance()->GetState() != MiniGameHandler::State::Idle)
        places.push_back(MiniGameHandler::Instance()->Board());
    std::ranges::copy(UISystem::Instance()->GetActiveScreens(), std::back_inserter(places));
    return places;
}

// The view or its close-up takes taps, and nothing lies over it.
static bool IsSceneLive() {
    Ref<Component> front = OpenPlaces().back();
    return (front.As<GameView>() || front.As<ScenePopUp>()) && !Pointer::Current().IsSceneBlocked() &&
           !Flow::EventDispatcher::Current().pIsIgnored();
}

void TutorialHandler::ShowNextTutorialPointAfterDelay(float delay) {
    if (mIsCompleted)
        return;
    GameScene::Instance()->_TutorialMode = true; // now, because a resumed story may open the guided puzzle before the step begins
    mNextStep.Stop();
    mNextStep = Schedule(BeginStep(delay));
}

void TutorialHandler::GoOnAfter(float seconds) {
    if (IsUnderWay() && !mNextStep.IsRunning())
        ShowNextTutorialPointAfterDelay(seconds);
}

// What leads to the step may still be under way after the delay. So it begins only when the player can take it.
Routine TutorialHandler::BeginStep(float delay) {
    co_await Seconds(delay);
    co_await Until(IsSceneLive);
    PointAt(nullptr, {}); // if there is nothing to show here, the step is over when the player goes elsewhere
    Inventory::Instance()->DeSelectAll();
    mLocks.SetScrolling(false);
    mLocks.UpdateHudButtonState(false);
    ShowStep();
    if (IsAstray()) // a hint can lead the player back
        mLocks.UpdateHudButtonState(true);
}

void TutorialHandler::OnInventoryItemSelected(int index) {
    const auto& slots = Inventory::Instance()->mInventorySlots;
    if (!IsUnderWay() || index < 0 || index >= std::ssize(slots) || !slots[index].isOccupied())
        return;
    auto use = std::ranges::find(mRules.uses, slots[index].itemIds.front(), &TutorialRules::ItemUse::item);
    if (use == mRules.uses.end())
        return;
    mLocks.SetInventoryItemClickState(index, false);        // a second tap would put it down again
    for (const TutorialRules::ItemUse& other : mRules.uses) // their drop zones may lie on top of each other
        if (other.dropZone)
            mLocks.Switch(_ItemDropsZones.at(*other.dropZone)->Owner(), other.dropZone == use->dropZone);
    mNextStep.Stop(); // it would put the item down
    Lead(use->location, use->object, use->message);
    mUse = &*use;
    if (IsAstray())
        mLocks.UpdateHudButtonState(true);
}

void TutorialHandler::LateFrame() {
    if (mIsShown)
        GoOnIfOver();
    // A place that is free for a single frame belongs to the story, which goes on in the next one.
    const bool wasInReach = std::exchange(mIsInReach, IsInReach());
    Update(wasInReach && mIsInReach);
}

// The step is over when the player has left the hand's place, or has used or put down the item in question.
void TutorialHandler::GoOnIfOver() {
    const std::vector<Ref<Component>> open = OpenPlaces();
    const bool hasLeft = std::ranges::find(open, mPlace) == open.end();
    if (!hasLeft && open.back() != mPlace)
        return; // he comes back to it, for example from a close-up that the item's use has opened
    Ref<Inventory> inventory = Inventory::Instance();
    const bool isUsed = mUse && (mUse->dropZone ? WasUsed(*mUse->dropZone) : inventory->WasConsumed(mUse->item));
    const bool isPutDown = mUse && !inventory->CheckIfMultiPartHasItem(mUse->item);
    if (hasLeft || isUsed || isPutDown)
        GoOnAfter(isUsed ? mUse->pause : 0);
}

// Whether a tap at the hand has an effect. In the scene, the hand also makes room for the next step and for a hint.
bool TutorialHandler::IsInReach() const {
    if (!mIsShown || OpenPlaces().back() != mPlace || !IsTargetFree())
        return false;
    if (mPlace.As<UIScreen>())
        return true;
    if (mPlace.As<MiniGameView>())
        return !Pointer::Current().IsSceneBlocked();
    return IsSceneLive() && !mNextStep.IsRunning() && !GameHUD::Instance()->_HintUIRef->_PointerObject->IsActive();
}

// ---- What steps ask and do ----

void TutorialHandler::SetStateForAllIO(bool state) {
    for (const Ref<Object>& object : _InteractiveObjects)
        mLocks.Switch(object, state);
}

void TutorialHandler::UpdateInteractiveObjectState(int index, bool state) {
    if (index < std::ssize(_InteractiveObjects))
        mLocks.Switch(_InteractiveObjects[index], state);
}

void TutorialHandler::LetPlayFreely() {
    RemoveHintsTutorialPopup();
    FreeScene();
}

const Flow::Flowchart& TutorialHandler::Story() const { return *(flowchart ? flowchart : GameScene::Instance()->GetFlowChart()); }
bool TutorialHandler::IsSet(const std::string& variable) const { return Story().Get<bool>(variable); }
bool TutorialHandler::WasUsed(int dropZone) const { return _ItemDropsZones.at(dropZone)->_WasDropped; }
bool TutorialHandler::WasCollected(const std::string& item) { return Inventory::Instance()->WasCollected(item); }
bool TutorialHandler::WasSolved(const std::string& puzzle) { return GameScene::Instance()->WasMiniGameCompleted(puzzle); }
bool TutorialHandler::IsCloseUpOpen() { return !GameScene::Instance()->GetOpenPopupName().empty(); }

void TutorialHandler::PointAt(Ref<Object> target, const TutorialMessage& message, Ref<SpriteRenderer> sheet) {
    if (mIsCompleted)
        return;
    mUse = nullptr;
    mPlace = OpenPlaces().back();
    Show(target, message, sheet);
}

void TutorialHandler::Lead(const std::string& location, std::optional<TutorialIO> object, const TutorialMessage& message,
                           bool isInCloseUp) {
    if (mIsCompleted)
        return;
    if (object)
        UpdateInteractiveObjectState(*object, true);
    auto named = std::ranges::find(_PointerLocations, location, &PointerLocation::location_name);
    if (named == _PointerLocations.end()) {
        PointAt(nullptr, {});
        return LogError("{} has no location {}", Who(), location);
    }
    PointAt(named->marker, message, named->sheet);
    if (named->marker && !isInCloseUp && mPlace.As<ScenePopUp>() && !named->marker->IsBelow(mPlace->Owner()))
        mPlace = GameScene::Instance()->CurrentActiveGameView; // the close-up covers it
}

void TutorialHandler::LeadTo(Ref<Button> button, const TutorialMessage& message) {
    button->SetInteractable(true);
    PointAt(button->Owner(), message);
}

void TutorialHandler::PointToInventoryItem(const std::string& itemId, const TutorialMessage& message) {
    if (mIsCompleted)
        return;
    Ref<Object> slot = Inventory::Instance()->SlotObjectOf(itemId);
    mLocks.SetAllInventorySlotsClickState(!slot); // the item may still be on its way, into any of them
    if (slot)
        return LeadTo(slot->GetBelow<Button>(true), message);
    PointAt(nullptr, message);
}

void TutorialHandler::ShowInventoryDropTutorial(const std::string& itemId, const std::string& text) {
    After(cSettleDelay, [=, this] {
        if (!Inventory::Instance()->GetSelectedSlotItem())
            PointToInventoryItem(itemId, {tutorialMessageHandler->ItemOf(text), MiddleRight, cWider});
    });
}

void TutorialHandler::ShowGameHintTutorial(const TutorialMessage& message) { LeadTo(GameHUD::Instance()->hintButton, message); }

// The hint that the player has tapped points at the object, which has to be there by then. When the hint is over, or if he can't
// pay for it, the hand does.
void TutorialHandler::LetTheHintLead(TutorialIO object) {
    UpdateInteractiveObjectState(object, true);
    PointAt(object < std::ssize(_InteractiveObjects) ? _InteractiveObjects[object] : nullptr, {});
}

// ---- In the guided puzzle ----

void TutorialHandler::DisableButtonsForPuzzle() {
    mLocks.SetPuzzleButtons(false, mRules.puzzleStoreStaysLive);
    PuzzleBar()->puzzleSettingsButton->SetInteractable(false); // the hand would be gone when they close
}

void TutorialHandler::DisablePuzzleButtonInteraction() { PuzzleBar()->puzzleHintButton->SetInteractable(false); }

void TutorialHandler::ShowStoreTutorial(bool ForPuzzle) {
    if (ForPuzzle)
        WaitFor(PuzzleBar()->puzzleStoreButton, {Tap_StoreButton, UpperLeft});
    else
        LeadTo(GameHUD::Instance()->addStarButton, {Tap_StoreButton, UpperLeft});
}

void TutorialHandler::ShowPuzleHintTutorial() { WaitFor(PuzzleBar()->puzzleHintButton, {mRules.puzzleHintText, UpperRight}); }

// The puzzle waits until the player has tapped the button. The bar may lack it: for a puzzle without prices there is no hint.
void TutorialHandler::WaitFor(Ref<Button> button, const TutorialMessage& message) {
    if (!button->Owner()->IsActive())
        return;
    mLocks.SetPuzzleButtons(false, false);
    LeadTo(button, message);
    Post(key_IsTutorialTimerRunning, false);
}

void TutorialHandler::ShowPuzleSkipTutorial() {
    if (EconomyManager::Instance()->Stars() >= cFewestStarsForSkip)
        LeadTo(PuzzleBar()->skipMiniGameButton, {Tap_SkipButton, mRules.skipAnchor});
}

void TutorialHandler::OnPuzzleHintButtonClick() {
    mLocks.SetPuzzleButtons(true, true);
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

// The store has no gift. Whom the hand has led there is led out again.
void TutorialHandler::LeadOutOfStore() {
    if (mIsShown)
        PointInStore(World::Current().FindComponent<UIStore>()->closeButton->Owner(), Tap_CloseStore);
}

// Not at once, because a puzzle under the store then hides its own hand.
void TutorialHandler::PointInStore(Ref<Object> target, TutorialTextItems text) {
    After(cSettleDelay, [this, target, text] {
        if (target) // the store is still open
            PointAt(target, {.text = text, .anchor = LowerLeft, .isInStore = true});
    });
}

} // namespace Tutorials
