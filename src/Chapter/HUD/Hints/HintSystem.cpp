/*
 * Shows the hints that the story asks for: a pointer or glow over the scene, a pointer in an
 * inventory slot, a trail from an item to a place, and words in the HUD's box. Hints with a target
 * keep one order: find it, pass CanPlayerAccesGameHint, which takes the stars, then point and call
 * Say. So a missing target costs nothing. Initialize has to run before the first hint, since it
 * fetches the mHintUI that the others draw with. HideHint takes pointers, glows and words down
 * again.
 */
#include "Chapter/HUD/Hints/HintSystem.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Base/GameMessageKeys.h"
#include "App/Economy/EconomyManager.h"
#include "App/MainApp/MainApp.h"
#include "App/PlayerData/UserGameData.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/HUD/Hints/HintUI.h"
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Chapter/HUD/Inventory/InventoryUI.h"
#include "Chapter/Utilities/BitwiseUtility.h"
#include "Flow/EventDispatcher.h"
#include "Flow/SceneObjects.h"

namespace Quarrow::Common {

COMPONENT(HintUI)
COMPONENT(HintSystem, PointToObject, PointInventoryToScene, PointToInventoryItem, HighlightInventoryItem, PointToBackButton,
          HideHint, HintBackButton, HighlightAllOjects, ShowHintPointer, ShowInventoryHintPointer, UpdateGameHintButtonState)
OPERATION(HintSystem, ShowGlowHint, int, const std::string&, const std::vector<std::string>&, const std::string&,
          const std::string&)
OPERATION(HintSystem, ShowGlowHint, int, const std::string&, const std::string&, const std::string&, int, const std::string&)

static constexpr int cPrice = 2; // stars

// Without this, the pointer's own rects could catch the tap on the thing it points at. A null
// pointer is accepted.
void LetTapsThrough(Ref<Object> pointer) {
    if (pointer)
        for (const Ref<UIRect>& rect : pointer->GetAllBelow<UIRect>(true))
            rect->_IsTouchable = false;
}

void HintSystem::Enabled() {
    Observe(key_MiniGame_Loading, &HintSystem::MiniGameLoading);
    Observe(key_MiniGame_Closed, &HintSystem::MiniGameClosed);
    Observe(key_inventory_item_selected, &HintSystem::HideInventoryHintPointer);
    Flow::EventDispatcher::Current().AddListener<Flow::ObjectClickedEvent>(this, [this](const auto&) { Clicked(); });
}

// The listener captures this object, so it must be gone from the dispatcher before the object is.
void HintSystem::Disabled() { Flow::EventDispatcher::Current().RemoveListener<Flow::ObjectClickedEvent>(this); }

void HintSystem::Initialize() {
    // The HUD must exist by now, as it is used without a check.
    Ref<GameHUD> hud = GameHUD::Instance();
    hud->_HintCloseButton->_Clicked.Listen(this, &HintSystem::HideHint);
    mHintUI = hud->HintUIRef();
    for (const Ref<Label>& price : mHintUI->_Prices)
        SetText(price, cPrice);
    SetShown(mHintUI->_ScenePriceTag, _ShowsPrice);
    const GameChapterData* chapter = MainApp::Instance()->GetCurrentChapterDetails();
    // Without a current chapter, ids are built as for a chapter with index 0.
    mCurrentChapterIndex = chapter ? chapter->index : 0;
}

// ---- Paying ----

int HintSystem::GetID(int sceneIndex, int hintId) const {
    using BitwiseUtility::Set;
    // Hint, scene and chapter go into places 0, 1 and 2 of one number, so that the same hint
    // number in another scene or chapter is unlocked separately.
    return Set(Set(Set(0, hintId, 0), sceneIndex, 1), mCurrentChapterIndex, 2);
}

// A hint is paid for once: after it has been unlocked, showing it again costs 0.
static int PriceOf(int hintId) { return UserGameData::Instance()->IsGameHintUnlocked(hintId) ? 0 : cPrice; }

void HintSystem::ShowPriceIn(const Object& panel, int hintId) const {
    // The labels may belong to different panels, so only those below the given one take this
    // hint's price.
    for (const Ref<Label>& price : mHintUI->_Prices)
        if (price && price->Owner()->IsBelow(&panel))
            price->_Text = std::to_string(PriceOf(hintId));
}

// More than a question: on success it unlocks the hint at its price and logs it, so call it only
// when nothing else can stop the hint. With 1 star and a price of 2, it opens the screen for too
// few stars and returns false. A hint already unlocked has price 0 and passes even with no stars.
bool HintSystem::CanPlayerAccesGameHint(int hintId) {
    Ref<EconomyManager> economy = EconomyManager::Instance();
    int price = PriceOf(hintId);
    if (price > 0 && economy->Stars() < price) {
        economy->ShowNotEnoughStars(consumeStarPopupScreenId, EconomyManager::ConsumeStarOriginPoint::GameHint, price);
        return false;
    }
    UserGameData::Instance()->UnlockGameHintsFeature(hintId, price);
    LogSceneHintEvent();
    return true;
}

void HintSystem::LogSceneHintEvent() const {
    AnalyticsManager::LogOfChapter(EventName::SceneHint, UserGameData::Instance()->mSelectedChapterIndex,
                                   {{"SceneName", CurrentView ? CurrentView->Name() : ""}});
}

// ---- What is pointed at ----

static Ref<Object> ActiveBelow(const Object& parent, const std::string& name) {
    // Goes depth first through active children only. A marker in a hidden branch isn't found, and
    // of several with the same name the first one reached wins.
    for (const Ref<Object>& child : parent.Children())
        if (child->IsActive())
            if (Ref<Object> found = child->Name() == name ? child : ActiveBelow(*child, name))
                return found;
    return {};
}

Ref<Object> HintSystem::FindMarker(const std::string& name) const {
    // The component's own list goes before the view. A name found there settles it, even if its
    // marker is empty.
    if (auto location = std::ranges::find(_PointerLocations, name, &PointerLocation::location_name);
        location != _PointerLocations.end())
        return location->marker;
    return CurrentView ? ActiveBelow(*CurrentView, name) : nullptr;
}

// For markers that a hint can't do without. Glow asks FindMarker directly, and so passes over a
// missing one without an error.
Ref<Object> HintSystem::Target(const std::string& name) const {
    Ref<Object> marker = FindMarker(name);
    if (!marker)
        LogError("{}: a hint points at {}, which isn't there", Who(), name);
    return marker;
}

// Null is an ordinary result here, as the player may not hold the item. Callers give up on it
// before any stars are taken.
Ref<Object> HintSystem::SlotOf(const std::string& itemId) const {
    Ref<Object> slot = Inventory::Instance()->SlotObjectOf(itemId);
    if (!slot)
        LogWarning("{}: a hint is about {}, which the player doesn't hold", Who(), itemId);
    return slot;
}

// ---- Hints ----

void HintSystem::PointToObject(int hintID, const std::string& targetname, const std::string& text, const std::string& localeID) {
    if (PointAtTarget(hintID, targetname))
        Say(text, localeID);
}

void HintSystem::ShowGlowHint(int hintID, const std::string& targetname, const std::vector<std::string>& glowpointernames,
                              const std::string& text, const std::string& localeID) {
    if (!PointAtTarget(hintID, targetname))
        return;
    // Names beyond the number of spots are left out: 3 names with 2 spots give 2 glows. A spot
    // that has no particles of its own is still shown.
    for (size_t i = 0; i < std::min(glowpointernames.size(), mHintUI->_GlowSpots.size()); i++)
        Glow(mHintUI->_GlowSpots[i], i < mHintUI->_GlowParticles.size() ? mHintUI->_GlowParticles[i] : nullptr,
             glowpointernames[i]);
    Say(text, localeID);
}

void HintSystem::ShowGlowHint(int hintID, const std::string& targetname, const std::string& glowpointername,
                              const std::string& text, int hintType, const std::string& localeID) {
    // Type 0 points at an object in the scene, and type 1 at an item, with targetname as its id.
    // Any other type only glows: there the glow's marker must be found before paying, and no words
    // are shown.
    bool shown = hintType == 0   ? PointAtTarget(hintID, targetname)
                 : hintType == 1 ? PointAtItem(hintID, targetname)
                                 : Target(glowpointername) && CanPlayerAccesGameHint(hintID);
    if (!shown)
        return;
    Glow(mHintUI->_GlowSpot, mHintUI->_GlowPrticle, glowpointername);
    if (hintType == 0 || hintType == 1)
        Say(text, localeID);
}

void HintSystem::PointInventoryToScene(int hintID, const std::string& targetname, const std::string& itemId,
                                       const std::string& text, const std::string& localeID) {
    // Asked again during the flight, it stops the trail's effect and takes no stars. The running
    // routine still goes on to its end, where it gives the input back.
    if (mTrail.IsRunning())
        return mHintUI->_HintTrail->Stop();
    Ref<Object> marker = Target(targetname), slot = SlotOf(itemId);
    if (!marker || !slot || !CanPlayerAccesGameHint(hintID))
        return;
    // Comes before the slot's position is read as the start of the trail.
    Inventory::Instance()->ScrollItemToView(itemId);
    mTrail = Start(FlyTrail(slot->Position(), SceneToHUD(marker->Position())));
    Say(text, localeID);
}

void HintSystem::PointToInventoryItem(int hintID, const std::string& itemId, const std::string& text,
                                      const std::string& localeID) {
    // Without an item the hint is words alone, but it has to be paid for all the same.
    if (itemId.empty() ? CanPlayerAccesGameHint(hintID) : PointAtItem(hintID, itemId))
        Say(text, localeID);
}

void HintSystem::HighlightInventoryItem(int hintID, const std::string& itemId, const std::string& text,
                                        const std::string& localeID) {
    Ref<Object> slot = SlotOf(itemId);
    if (!slot || !CanPlayerAccesGameHint(hintID))
        return;
    Inventory::Instance()->ScrollItemToView(itemId);
    // The ticket lets a later PointAt end the watch on this slot.
    mPointing = Start(PointAtSlot(slot));
    Say(text, localeID);
}

void HintSystem::PointToBackButton(int hintID, const std::string& text, const std::string& localeID) {
    if (!CanPlayerAccesGameHint(hintID))
        return;
    // The marker is used as a place on the HUD already, so it skips the SceneToHUD that scene
    // markers go through.
    PointAt(GameHUD::Instance()->HintBackButtonMarker()->Position());
    Say(text, localeID);
}

bool HintSystem::PointAtTarget(int hintID, const std::string& targetname) {
    Ref<Object> marker = Target(targetname);
    if (!marker || !CanPlayerAccesGameHint(hintID))
        return false;
    PointAt(SceneToHUD(marker->Position()));
    return true;
}

bool HintSystem::PointAtItem(int hintID, const std::string& itemId) {
    Ref<Object> slot = SlotOf(itemId);
    if (!slot || !CanPlayerAccesGameHint(hintID))
        return false;
    Inventory::Instance()->ScrollItemToView(itemId);
    PointIntoSlot(slot);
    return true;
}

void HintSystem::HideHint() {
    // HideAll may come before Initialize, when there is nothing to hide yet.
    if (!mHintUI)
        return;
    HideInventoryHintPointer();
    SetShown(mHintUI->_PointerObject, false);
    SetShown(mHintUI->_GlowSpot, false);
    ShowAll(mHintUI->_GlowSpots, false);
    if (Ref<GameHUD> hud = GameHUD::Instance())
        hud->HideHint();
}

void HintSystem::HideAll() {
    if (Ref<HintSystem> hints = Instance())
        hints->HideHint();
}

void HintSystem::UpdateGameHintButtonState(bool isInteractive) {
    GameHUD::Instance()->hintButton->SetInteractable(isInteractive);
}

// ---- Pointer, glow, trail and words ----

void HintSystem::ShowHintPointer() { mHintUI->_PointerObject->SetActive(true); }

void HintSystem::PointAt(Vec2 onHUD) {
    // A watch left over from PointAtSlot would hide the pointer at its new place as soon as the
    // old slot moved.
    mPointing.Stop();
    ShowHintPointer();
    mHintUI->_PointerObject->SetPosition(onHUD);
}

// Once the strip is scrolled, the pointer would be round another item.
Routine HintSystem::PointAtSlot(Ref<Object> slot) {
    Vec2 place = slot->Position();
    PointAt(place);
    // The wait also ends when the slot itself is gone, so the pointer doesn't stay behind over
    // nothing.
    co_await Until([slot, place] { return !slot || slot->Position() != place; });
    SetShown(mHintUI->_PointerObject, false);
}

void HintSystem::Glow(Ref<Object> spot, Ref<Particles> particles, const std::string& name) {
    Ref<Object> marker = FindMarker(name);
    if (!marker || !spot)
        return;
    spot->SetActive(true);
    spot->SetPosition(SceneToHUD(marker->Position()));
    if (particles)
        particles->Play();
}

Routine HintSystem::FlyTrail(Vec2 from, Vec2 to) {
    // Taps on the scene, the GUI's input and the strip's scrolling go off together for the flight
    // and come back together. The posted message reaches GameHUD::OnDisableGUIInput, which also
    // makes the story ignore events.
    auto block = [](bool blocked) {
        GameHUD::BlockScene(blocked);
        Post(key_disable_gui_input, blocked);
        Inventory::Instance()->SetScrollInput(!blocked);
    };
    Ref<Object> comet = mHintUI->_HintTrailParticleObject;
    comet->SetPosition(from);
    comet->SetActive(true);
    mHintUI->_HintTrail->Play();
    block(true);
    co_await mHintUI->Play(MoveTo(comet, to, hintParticleMoveDuration));
    comet->SetActive(false);
    // Drops the tail drawn so far, so that it doesn't show up in the next flight.
    mHintUI->_HintTrailRenderer->Clear();
    block(false);
}

std::string HintSystem::GetLocalizedText(const std::string& localizationId, const std::string& defaultText) {
    // If no number can be read from the id, the error is logged and the player still gets the
    // default text.
    std::optional<int> id = BracketedTextId(localizationId);
    if (!id)
        LogError("Invalid string id in {}", localizationId);
    return id ? LocaleString{*id, defaultText}.GetLocalized() : defaultText;
}

void HintSystem::Say(const std::string& text, const std::string& localeID) {
    // The text decides whether anything is said: if it is empty, a localeID alone doesn't open the
    // box. If the translation comes out empty, the text itself is shown.
    if (text.empty())
        return;
    std::string localized = localeID.empty() ? "" : GetLocalizedText(localeID, text);
    GameHUD::Instance()->ShowHintText(localized.empty() ? text : localized);
}

// ---- The pointer in a slot ----

void HintSystem::ShowInventoryHintPointer(int slotIndex) {
    Ref<InventoryUI> strip = Inventory::Instance()->pUI();
    // Without a strip, or a slot at this index, nothing is shown.
    if (Ref<Object> slot = strip ? strip->GetInventorySlotTransform(slotIndex) : nullptr)
        PointIntoSlot(slot);
}

void HintSystem::PointIntoSlot(Ref<Object> slot) {
    Inventory::Instance()->SetScrollInput(true);
    Ref<Image> pointer = mHintUI->_InventoryHintPointer;
    // As a child of the slot the pointer moves along when the strip is scrolled, unlike the one
    // that PointAtSlot places.
    pointer->Owner()->SetParent(slot, Keep::LocalPlacement);
    SetShown(pointer, true);
    pointer->Owner()->SetLocalPosition({});
    // A fade-out still running from HideInventoryHintPointer would switch the pointer off again at
    // its end.
    TweensOf(pointer).Kill();
    Play(FadeTo(pointer, 1, 0.1f));
    PlayInventoryHintPointerAnimation(true);
}

// The int comes with the message about a selected item and isn't used, since any selection hides
// the pointer.
void HintSystem::HideInventoryHintPointer(int) {
    Ref<Image> pointer = mHintUI ? mHintUI->_InventoryHintPointer : nullptr;
    if (!pointer || !pointer->Owner()->IsActiveSelf())
        return;
    TweensOf(pointer).Kill();
    // Switched off only when the fade has ended, or it would vanish at once.
    Play(FadeTo(pointer, 0, 0.1f, {.complete = [pointer] { SetShown(pointer, false); }}));
    PlayInventoryHintPointerAnimation(false);
}

void HintSystem::PlayInventoryHintPointerAnimation(bool play) {
    // While the pulse runs, or after it has run to its end, another start changes nothing. A call
    // with false clears that state, so the next pointer pulses again.
    if (play && (mIsAnimationComplete || mPulse.IsRunning()))
        return;
    Ref<Object> pointer = mHintUI->_InventoryHintPointer->Owner();
    auto pulsed = [this, pointer](bool done) {
        // The pointer's first child appears only when the pulse has come to its own end, and is
        // hidden at each restart or stop.
        mIsAnimationComplete = done;
        SetShown(pointer->Child(0), done);
    };
    mPulse.Kill();
    pulsed(false);
    // Sets the scale from which the pulse goes to 1 and back, also after a pulse that was killed
    // halfway.
    pointer->SetScale(m_ScaleValue);
    if (play)
        mPulse =
            Play(ScaleTo(pointer, 1, 0.25f, {.loops = 2, .loop = Loop::BackAndForth, .complete = [pulsed] { pulsed(true); }}));
}

} // namespace Quarrow::Common
