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
#include "Chapter/HUD/Inventory/InventorySlotImage.h"
#include "Chapter/HUD/Inventory/InventoryUI.h"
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
static constexpr float cPixelsPerUnit = 100;
static constexpr float cFingerRoom = 0.6f; // units around the tip
static constexpr int cFewestStarsForSkip = 3;
// In the chapter's save once the tutorial is over: 1 until the story has heard of it, then 0.
static const std::string cEndUntold = "tutorial_end_untold";

static Ref<MiniGameHUD> PuzzleBar() { return GameHUD::Instance()->Get<MiniGameHUD>(); }
static bool IsBoardThere() { return MiniGameHandler::Instance()->GetState() != MiniGameHandler::State::Idle; }

static Ref<UIScreen> TopScreen() {
    const std::vector<Ref<UIScreen>>& screens = UISystem::Instance()->GetActiveScreens();
    return screens.empty() ? nullptr : screens.back();
}

// Where the hand points, in the target's own units: at the middle of a button, whose pivot may lie in a corner, and otherwise at
// the object's place.
static Vec2 MiddleOf(const Object* target) {
    Ref<UIRect> rect = target->Get<Button>() ? target->Get<UIRect>() : nullptr;
    return rect ? rect->LocalBox().Centre() : Vec2{};
}

static bool IsOnScreen(const Object* target) {
    return Camera::Of(target)->SeenWorld().Contains(target->ToWorld(MiddleOf(target)));
}

static bool TakesTaps() {
    return !Pointer::Current().IsSceneBlocked() && (IsBoardThere() || !Flow::EventDispatcher::Current().pIsIgnored());
}

// ---- Life ----

void TutorialHandler::InstanceCreated() {
    yesButton->_Clicked.Listen(this, &TutorialHandler::OnYesButtonClick);
    noButton->_Clicked.Listen(this, &TutorialHandler::OnNoButtonClick);
    for (const Ref<Object>& part : {pointerParent, tutorialMessageHandler->Owner(), tutorialSelectPopup}) {
        Ref<Canvas> canvas = part->GetAbove<Canvas>();
        if (!canvas)
            canvas = part->GetBelow<Canvas>(true);
        canvas->_SortingLayer = "uilayer"; // in front of the inventory and the store
        canvas->_Order = 80;
    }
    LetTapsThrough(tutorialPointerRoot);
    LetTapsThrough(tutorialMessageHandler->rectRef->Owner());
    RemoveHintsTutorialPopup();
    tutorialSelectPopup->SetActive(false); // a file may show it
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
    scene->RemoveStoreTutorialPointer.Listen(this, &TutorialHandler::RemoveStoreTutorialPointer);
    Inventory::Instance()->ItemSettledInSlotEvent.Listen(this, [this](Ref<SoundClip>) { GoOnAfter(0); });
}

void TutorialHandler::Disabled() {
    ReleaseInstance();
    Flow::EventDispatcher::Current().RemoveListener<Flow::ObjectClickedEvent>(this);
}

void TutorialHandler::UpdateCompletionBool() { isTutorialCompleted = mIsCompletionLogged = IsSet(mRules.completionBool); }

void TutorialHandler::Initialize() {
    if (UserGameData::GetInt(cEndUntold) == 1)
        OnTutorialComplete();
    if (IsOver())
        return FreeScene();
    AddHintButtonListener(); // the HUD may have come long after the scene
    SetStateForAllIO(false);
    SetAllInventorySlotsClickState(false);
}

// The story may not remember it, or not have told it at this visit.
bool TutorialHandler::IsOver() { return isTutorialCompleted |= UserGameData::GetInt(cEndUntold, -1) >= 0; }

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
    if (IsOver())
        return;
    SetConfirmTutorialTexts();
    tutorialSelectPopup->SetActive(true);
    UpdateHudButtonState(false); // it may lie beside the question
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
    mNextStep.Stop();
    RemoveHintsTutorialPopup();
    FreeScene();
    SetPuzzleButtons(true, true);
}

void TutorialHandler::FreeScene() {
    ShowAll(std::exchange(mInteractiveObjectStates, {}), true);
    SetAllInventorySlotsClickState(true);
    if (Ref<InventoryUI> strip = Inventory::Instance()->pUI())
        strip->scrollRect->SetEnabled(true);
}

void TutorialHandler::LetPlayFreely() {
    RemoveHintsTutorialPopup();
    FreeScene();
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

void TutorialHandler::ShowNextTutorialPointAfterDelay(float delay) {
    if (IsOver())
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
    co_await Until([] { return !TopScreen() && !IsBoardThere() && TakesTaps(); });
    PointAt(nullptr, {});
    Inventory::Instance()->DeSelectAll();
    if (Ref<InventoryUI> strip = Inventory::Instance()->pUI()) {
        strip->ScrollToView(0);
        strip->scrollRect->SetEnabled(false);
    }
    UpdateHudButtonState(false);
    ShowStep();
    FreeHudIfAstray();
}

// While there is nothing to lead the player to, or only in another view, he may ask for a hint.
void TutorialHandler::FreeHudIfAstray() const {
    if (!mTarget || !IsOnScreen(mTarget))
        UpdateHudButtonState(true);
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
        PointAt(nullptr, {});
        return LogError("{} has no location {}", Who(), location);
    }
    PointAt(named->marker, message);
    mSheet = named->sheet;
    if (mTarget && mPlace->Get<ScenePopUp>() && !mTarget->IsBelow(mPlace->Owner()))
        mPlace = GameScene::Instance()->CurrentActiveGameView; // the close-up covers it
}

void TutorialHandler::LeadInCloseUp(const std::string& location, std::optional<TutorialIO> object,
                                    const TutorialMessage& message) {
    Lead(location, object, message);
    mPlace = Place();
}

void TutorialHandler::LeadTo(Ref<Button> button, const TutorialMessage& message) {
    button->SetInteractable(true);
    PointAt(button->Owner(), message);
}

void TutorialHandler::PointToInventoryItem(const std::string& itemId, const TutorialMessage& message) {
    if (isTutorialCompleted)
        return;
    Ref<Object> slot = Inventory::Instance()->SlotObjectOf(itemId);
    SetAllInventorySlotsClickState(!slot); // it may still come, into any of them
    if (slot)
        return LeadTo(slot->GetBelow<Button>(true), message);
    PointAt(nullptr, message);
}

void TutorialHandler::ShowInventoryDropTutorial(const std::string& itemId, TutorialTextItems text) {
    After(cSettleDelay, [=, this] {
        if (!Inventory::Instance()->GetSelectedSlotItem())
            PointToInventoryItem(itemId, {text, MiddleRight, cWider});
    });
}

void TutorialHandler::ShowGameHintTutorial(const TutorialMessage& message) { LeadTo(GameHUD::Instance()->hintButton, message); }

// The hint that the player has tapped points at the object, which has to be there by then. When the hint is over, or if he can't
// pay for it, the hand does.
void TutorialHandler::LetTheHintLead(TutorialIO object) {
    UpdateInteractiveObjectState(object, true);
    PointAt(object < std::ssize(_InteractiveObjects) ? _InteractiveObjects[object] : nullptr, {});
}

// ---- What the player does in the scene ----

void TutorialHandler::OnInventoryItemSelected(int index) {
    const auto& slots = Inventory::Instance()->mInventorySlots;
    if (!IsUnderWay() || index < 0 || index >= std::ssize(slots) || !slots[index].isOccupied())
        return;
    auto use = std::ranges::find(mRules.uses, slots[index].itemIds.front(), &TutorialRules::ItemUse::item);
    if (use == mRules.uses.end())
        return;
    SetInventoryItemClickState(index, false);               // a second tap would put it down again
    for (const TutorialRules::ItemUse& other : mRules.uses) // their drop zones may lie on top of each other
        if (other.dropZone)
            Switch(_ItemDropsZones.at(*other.dropZone)->Owner(), other.dropZone == use->dropZone);
    mNextStep.Stop(); // it would put the item down
    Lead(use->location, use->object, use->message);
    mUse = &*use;
    FreeHudIfAstray();
}

// ---- In the guided puzzle ----

void TutorialHandler::DisableButtonsForPuzzle() { SetPuzzleButtons(false, mRules.puzzleStoreStaysLive); }
void TutorialHandler::DisablePuzzleButtonInteraction() { PuzzleBar()->puzzleHintButton->SetInteractable(false); }

void TutorialHandler::ShowStoreTutorial(bool ForPuzzle) {
    if (ForPuzzle)
        WaitFor(PuzzleBar()->puzzleStoreButton, {Tap_StoreButton, UpperLeft});
    else
        LeadTo(GameHUD::Instance()->addStarButton, {Tap_StoreButton, UpperLeft});
}

void TutorialHandler::ShowPuzleHintTutorial() { WaitFor(PuzzleBar()->puzzleHintButton, {mRules.puzzleHintText, UpperRight}); }

// A bar may lack the button: for a puzzle without prices there is no hint.
void TutorialHandler::WaitFor(Ref<Button> button, const TutorialMessage& message) {
    if (!button->Owner()->IsActive())
        return;
    SetPuzzleButtons(false, false);
    LeadTo(button, message);
    Post(key_IsTutorialTimerRunning, false);
}

void TutorialHandler::ShowPuzleSkipTutorial() {
    if (EconomyManager::Instance()->Stars() >= cFewestStarsForSkip)
        LeadTo(PuzzleBar()->skipMiniGameButton, {Tap_SkipButton, mRules.skipAnchor});
}

void TutorialHandler::OnPuzzleHintButtonClick() {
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

// The store has no gift. Whom the hand has led there is led out again.
void TutorialHandler::RemoveStoreTutorialPointer() {
    if (mIsShown)
        PointInStore(World::Current().FindComponent<UIStore>()->closeButton->Owner(), Tap_CloseStore);
}

// Not at once, because a puzzle under the store then hides its own hand.
void TutorialHandler::PointInStore(Ref<Object> target, TutorialTextItems text) {
    After(cSettleDelay, [this, target, text] {
        if (!target)
            return; // the store has closed
        PointAt(target, {text, LowerLeft});
        tutorialMessageHandler->SetMessageHandlerPosForInStore();
        UseStoreLook(mRules.changesLookInStore);
    });
}

void TutorialHandler::UseStoreLook(bool inStore) {
    if (!handPointerImage)
        return;
    SetShown(handPointerImage, inStore && handPointerGO);
    bool holdsBoth =
        handPointerGO && handPointerImage->Owner() != handPointerGO && handPointerImage->Owner()->IsBelow(handPointerGO);
    if (holdsBoth)
        SetDrawn(handPointerGO->Get<Drawable>(), !inStore);
    else if (handPointerGO)
        handPointerGO->SetActive(!inStore);
    if (inStore && handPointerImage->_Sprite)
        handPointerImage->Get<UIRect>()->SetSize(handPointerImage->_Sprite->Size() * cPixelsPerUnit);
}

// ---- The hand ----

Ref<Component> TutorialHandler::Place() {
    if (Ref<UIScreen> screen = TopScreen())
        return screen;
    if (IsBoardThere())
        return MiniGameHandler::Instance()->Board();
    if (IsCloseUpOpen())
        return GameScene::Instance()->GetScenePopUp();
    return GameScene::Instance()->CurrentActiveGameView;
}

// Without a target there is only something to say.
void TutorialHandler::PointAt(Ref<Object> target, const TutorialMessage& message) {
    if (isTutorialCompleted)
        return;
    mTarget = target;
    mPlace = Place();
    mSheet = nullptr;
    mUse = nullptr;
    mIsTurnedOver = false;
    tutorialPointerRoot->SetParent(pointerParent);
    tutorialPointerRoot->SetSiblingIndex(pointerParent->ChildCount() - 1);
    UseStoreLook(false);
    PlayHandPointerAnim(true);
    tutorialMessageHandler->SetData(message);
}

// It appears at the end of the frame, in its place.
void TutorialHandler::PlayHandPointerAnim(bool play) {
    mIsShown = play;
    tutorialPointerRoot->SetActive(false);
}

void TutorialHandler::RemoveHintsTutorialPopup() {
    RemoveTutorialMarker();
    RemoveTutorialMessage();
}

Ref<Object> TutorialHandler::Target() const { return tutorialPointerRoot->IsActive() ? mTarget : nullptr; }

// The next step begins when the player has left the hand's place, or has used or put down the item in question.
void TutorialHandler::GoOnIfOutdated() {
    Ref<Component> place = Place();
    if (place != mPlace && place != GameScene::Instance()->CurrentActiveGameView)
        return; // something lies over the hand's place
    if (mUse && (mUse->dropZone ? WasUsed(*mUse->dropZone) : Inventory::Instance()->WasConsumed(mUse->item)))
        GoOnAfter(mUse->pause);
    else if (place != mPlace || (mUse && !Inventory::Instance()->CheckIfMultiPartHasItem(mUse->item)))
        GoOnAfter(0);
}

// Whether a tap on the target would have its effect now.
bool TutorialHandler::IsTargetInReach() const {
    if (mPlace != Place())
        return false;
    if (mTarget) {
        Ref<Button> button = mTarget->Get<Button>();
        // A video, a box or a cutscene may cover it.
        Ref<Object> hit = Pointer::Current().Under(Camera::Of(mTarget)->WorldToScreen(mTarget->ToWorld(MiddleOf(mTarget))));
        bool isCovered = hit && Camera::Of(hit) == Camera::UI() && !hit->IsBelow(mTarget);
        if (isCovered || (button && !button->IsInteractable()) || !IsOnScreen(mTarget))
            return false;
    }
    bool leadsElsewhere = mNextStep.IsRunning() || GameHUD::Instance()->_HintUIRef->_PointerObject->IsActive();
    return TopScreen() || (TakesTaps() && (IsBoardThere() || !leadsElsewhere));
}

// The point on the canvases that lies over this one.
static Vec2 OnCanvas(const Object* object, Vec2 local) {
    return Camera::UI()->ScreenToWorld(Camera::Of(object)->WorldToScreen(object->ToWorld(local)));
}

// Its particles may fly far.
static Box BoxOfPictures(const Object& hand) {
    Box box{hand.Position(), hand.Position()};
    for (const Ref<SpriteRenderer>& picture : hand.GetAllBelow<SpriteRenderer>())
        box = box.Around(picture->WorldBounds().min).Around(picture->WorldBounds().max);
    return box;
}

// The hand follows its target instead of being its child, so that it isn't destroyed with a store or a slot. It is hidden
// while a tap on the target would have no effect.
void TutorialHandler::LateFrame() {
    if (mIsShown)
        GoOnIfOutdated();
    bool isSeen = mIsShown && IsTargetInReach();
    tutorialPointerRoot->SetActive(isSeen && mTarget);
    tutorialMessageHandler->SetSeen(isSeen);
    if (!tutorialPointerRoot->IsActive())
        return;
    Vec2 place = OnCanvas(mTarget, MiddleOf(mTarget));
    Box screen = Camera::UI()->SeenWorld();
    tutorialPointerRoot->SetPosition(place);
    tutorialPointerRoot->SetScale({place.x > screen.Centre().x ? -1.f : 1.f, 1});
    mIsTurnedOver |= BoxOfPictures(*tutorialPointerRoot).min.y < screen.min.y;
    if (mIsTurnedOver)
        tutorialPointerRoot->SetScale(tutorialPointerRoot->Scale() * Vec2(1, -1));
    const Vec2 room(cFingerRoom, cFingerRoom);
    Ref<UIRect> rect = tutorialPointerRoot->Get<UIRect>();
    Box taken = (rect ? rect->WorldBounds() : BoxOfPictures(*tutorialPointerRoot)).Around(place - room).Around(place + room);
    if (mSheet) {
        Box sheet = mSheet->LocalBox();
        for (Vec2 corner : {sheet.min, sheet.max, Vec2(sheet.min.x, sheet.max.y), Vec2(sheet.max.x, sheet.min.y)})
            taken = taken.Around(OnCanvas(mSheet->Owner(), corner));
    }
    tutorialMessageHandler->KeepClearOf(taken);
}

} // namespace Tutorials
