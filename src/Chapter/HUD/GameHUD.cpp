/*
 * Runs the chapter's HUD: its buttons, star counter, hint box and info panel, and how it gives way
 * to mini-games, the store and the settings. InstanceCreated wires the buttons and sets the
 * starting state, Enabled subscribes to messages, and from then on clicks and messages drive the
 * handlers. They share one CanvasGroup: mini-games and input blocking switch its interactable
 * flag, SetSeen its alpha. mShownStars is the number on the counter, which may lag behind the
 * wallet until an effect has ended.
 */
#include "Chapter/HUD/GameHUD.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Base/GameMessageKeys.h"
#include "App/Economy/EconomyManager.h"
#include "App/Screens/UISystem.h"
#include "App/Sound/OptionalSound.h"
#include "App/Sound/VelloSoundManager.h"
#include "Chapter/Events/EventHandlers.h"
#include "Chapter/HUD/FeedbackUI.h"
#include "Chapter/HUD/Hints/HintSystem.h"
#include "Chapter/HUD/Hints/HintTweening.h"
#include "Chapter/HUD/Hints/HintUI.h"
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Chapter/HUD/Inventory/InventoryUI.h"
#include "Flow/EventDispatcher.h"

namespace Quarrow::Common {

COMPONENT(GameHUD, BackButton, OnHintButtonClick, ShowStore, ShowSettings, PlayBackbuttonClickAudio, PlayUIButtonAudio,
          SetCharacterImage, ShowHintText, HideHint)

void GameHUD::InstanceCreated() {
    // The other methods use the group without a check, so a missing one is added after the error.
    if (!(mCanvasGroup = Get<CanvasGroup>())) {
        LogError("Game Hud is missing CanvasGroup component");
        mCanvasGroup = Owner()->Add<CanvasGroup>();
    }
    backButton->_Clicked.Listen(this, &GameHUD::BackButton);
    hintButton->_Clicked.Listen(this, &GameHUD::OnHintButtonClick);
    addStarButton->_Clicked.Listen(this, &GameHUD::ShowStore);
    settingsButton->_Clicked.Listen(this, &GameHUD::ShowSettings);
    gameHudPanel->SetActive(true);
    ShowStars();
    HideHint(); // a file may show it, and what else appears only at times
    SetShown(_SceneBlocker, false);
    infoPanelTransform->Owner()->SetActive(false);
    if (_FeedbackUIRef)
        _FeedbackUIRef->_TextTransformParent->Owner()->SetActive(false);
}

void GameHUD::Enabled() {
    Observe(key_MiniGame_Loading, &GameHUD::MiniGameLoading);
    Observe(key_MiniGame_Started, &GameHUD::ShowingMiniGame);
    Observe(key_MiniGame_Closed, &GameHUD::CloseMiniGameHUD);
    Observe(key_disable_gui_input, &GameHUD::OnDisableGUIInput);
    Observe(key_GameHideBackButton, &GameHUD::HandleBackButtonMsg);
    Observe(key_UI_StoreClosed, &GameHUD::StoreClosed);
    Observe(key_UI_OnRewardCollect, &GameHUD::OnRewardCollected);
    Observe(key_UI_SettingsClosed, &GameHUD::SettingsClosed);
    Observe(key_ui_showInfo, &GameHUD::ShowInfo);
    Observe(key_ui_hideInfo, &GameHUD::HideInfo);
    Observe(key_backend_vc_update, &GameHUD::UpdatePlayerStarCount);
    Observe(key_backend_vc_consumed, &GameHUD::StarConsumed);
    ShowPlainStar();
}

// ---- Buttons ----

// The story decides where "back" leads.
void GameHUD::BackButton() {
    if (Flow::EventDispatcher::Current().pIsIgnored())
        return;
    PlayBackbuttonClickAudio();
    Flow::Flowchart::BroadcastStoryMessage("back_button_pressed");
    HideFeedback();
    HintSystem::HideAll();
}

// While the view changes, the story ignores events. A hint would still be about the view that is being left, and cost stars.
void GameHUD::OnHintButtonClick() {
    if (Inventory::Instance()->GetCraftingAnimationState() || Flow::EventDispatcher::Current().pIsIgnored())
        return;
    Inventory::Instance()->DeSelectAll();
    Storyflow::Extension::ShowHint::NotifyEventHandlers();
}

// At quick taps the sound starts again, instead of playing several times at once.
void GameHUD::PlayBackbuttonClickAudio() {
    if (!backButtonSoundClip)
        return;
    if (auto playing = VelloSoundManager::GetSoundAudio(mBackSoundId))
        playing->Stop();
    mBackSoundId = VelloSoundManager::PlaySound(backButtonSoundClip, VelloSoundManager::GlobalSoundsVolume());
}

void GameHUD::PlayUIButtonAudio() { PlaySoundIfSet(_UIButtonAudio); }

void GameHUD::SetCharacterImage(Ref<Sprite> sprite) { SetPicture(_CharacterImage, sprite); }

void GameHUD::HandleBackButtonMsg(bool hide) { backButton->Owner()->SetActive(!hide); }

// Input goes off in two places: the dispatcher covers the story's events, the group the HUD's own
// buttons.
void GameHUD::OnDisableGUIInput(bool disable) {
    Flow::EventDispatcher::Current().IgnoreEvents(disable);
    mCanvasGroup->_Interactable = !disable;
}

void GameHUD::BlockScene(bool blocked) {
    if (Ref<GameHUD> hud = Instance())
        SetShown(hud->_SceneBlocker, blocked);
}

void GameHUD::EnableButtons() {
    if (Ref<GameHUD> hud = Instance())
        hud->mCanvasGroup->_Interactable = true;
}

// If a banner is up, the callback joins the one given to Show, and both run when the banner has
// gone.
void GameHUD::HideFeedback(std::function<void()> complete) {
    if (Ref<FeedbackUI> banner = Instance() ? Instance()->_FeedbackUIRef : nullptr; banner && banner->IsShown())
        banner->Hide(std::move(complete));
    else if (complete)
        complete();
}

// ---- Mini-games ----

void GameHUD::MiniGameLoading(const std::string&) {
    // Loading takes away the back button, the group's input and the bar. ShowingMiniGame gives
    // back only the input and CloseMiniGameHUD only the bar. The back button returns when a
    // key_GameHideBackButton message brings false.
    HandleBackButtonMsg(true);
    mCanvasGroup->_Interactable = false;
    gameHudPanel->SetActive(false);
}

void GameHUD::CloseMiniGameHUD() {
    gameHudPanel->SetActive(true);
    UpdatePlayerStarCount();
}

// ---- The store and the settings ----

void GameHUD::SetSeen(bool seen) {
    // Alpha and pointer blocking change together, so an invisible HUD doesn't catch taps. The
    // object itself stays active, because disabling it would release the instance.
    mCanvasGroup->_Alpha = seen ? 1 : 0;
    mCanvasGroup->_BlocksPointer = seen;
}

void GameHUD::ShowStore() {
    // The ticket runs until the store has opened or failed to, and meanwhile further taps on this
    // button or on the settings do nothing.
    if (!mStoreOpening.IsRunning())
        mStoreOpening = Start(OpenStore());
}

// The store may have to be fetched first, and that may fail.
Routine GameHUD::OpenStore() {
    PlayUIButtonAudio();
    // The HUD vanishes only once the store is really shown. After a failure there would be no
    // closing message to bring it back.
    if (co_await EconomyManager::Instance()->ShowStoreScreen())
        SetSeen(false);
}

void GameHUD::ShowSettings() {
    if (!mStoreOpening.IsRunning())
        Start(OpenSettings());
}

Routine GameHUD::OpenSettings() {
    // Taps are shut out before the wait, as the screen may take a while to appear. If it fails,
    // SettingsClosed undoes both changes and the exception is passed on.
    mCanvasGroup->_BlocksPointer = false;
    settingsButton->SetInteractable(false);
    try {
        co_await UISystem::Instance()->ShowScreen(settingsScreenId);
    } catch (...) {
        SettingsClosed();
        throw;
    }
    SetSeen(false);
    AnalyticsManager::LogEvent(EventName::OpenSettings, {{"Open", "Tap"}}, false);
    PlayUIButtonAudio();
}

void GameHUD::SettingsClosed() {
    SetSeen(true);
    settingsButton->SetInteractable(true);
}

void GameHUD::StoreClosed(bool starsAdded) {
    SetSeen(true);
    if (starsAdded)
        Start(PlayStarAddedEffect(starAddedFromStoreCenter));
}

void GameHUD::OnRewardCollected(bool starsAdded) {
    SetSeen(true);
    if (starsAdded)
        Start(PlayStarAddedEffect(starAddedFromRewardCenter));
}

// ---- Stars ----

// Stars that were gained are shown later, when they have flown to the counter.
void GameHUD::UpdatePlayerStarCount() {
    // With 10 on the counter, a wallet of 7 is shown at once, while one of 20 leaves the 10
    // standing until PlayStarAddedEffect calls ShowStars.
    if (EconomyManager::Instance()->pWallet().stars <= mShownStars)
        ShowStars();
}

void GameHUD::ShowStars() {
    mShownStars = EconomyManager::Instance()->pWallet().stars;
    starCount->_Text = std::to_string(mShownStars);
}

Routine GameHUD::PlayStarAddedEffect(Ref<Particles> particles) {
    // The wallet is read after the flight, so stars spent during it are already taken off.
    co_await FlyToCounter(particles, starTrail, starTrailParent, trailStartDelay, trailTweenDuration);
    ShowStars();
}

// ---- The hint box ----

int GameHUD::GetWordCount(const std::string& text) {
    // Counts separators and adds one: "Look here" gives 2, and an empty text gives 1.
    return 1 + static_cast<int>(std::ranges::count_if(text, [](char c) { return c == ' ' || c == '\n' || c == '\t'; }));
}

void GameHUD::ShowHintText(const std::string& text) {
    int words = GetWordCount(text);
    _HintCloseButton->SetInteractable(true);
    HideFeedback();
    // "Here" is 1 word and gets 2, "Look into the old chest by the door" is 8 words and gets 4,
    // and anything longer gets 6.
    mHintTweeningObject->OnShowHintButtonClick(text, words <= 3 ? 2 : words <= 8 ? 4 : 6, words);
}

void GameHUD::HideHint() {
    _HintCloseButton->SetInteractable(false);
    mHintTweeningObject->CloseHintBox();
}

// ---- The info panel ----

void GameHUD::ShowInfo(const std::string& text, bool autoHide) {
    // The tween may still hold the automatic hiding of the previous info, which would otherwise
    // take the new text away.
    mInfoTween.Kill();
    textObject->_Text = text;
    infoPanelTransform->Owner()->SetActive(true);
    // Back above the edge first, so that the slide starts there even if the panel was still out.
    Play(SlideFromTop(infoPanelTransform, false, 0));
    Sequence slide;
    slide.Append(SlideFromTop(infoPanelTransform, true, infoDisplayDuration));
    // With the default durations the panel comes in 0.3 seconds, stays 0.8 and leaves in another
    // 0.3.
    if (autoHide)
        slide.Interval(infoOnScreenDuration).Append([this] { HideInfo(); });
    mInfoTween = Play(slide);
}

void GameHUD::HideInfo() {
    // With autoHide this runs as the last step of the very sequence that mInfoTween holds, and
    // puts the slide out in its place.
    mInfoTween.Kill();
    mInfoTween = Play(Sequence().Append(SlideFromTop(infoPanelTransform, false, infoDisplayDuration)).Append([this] {
        infoPanelTransform->Owner()->SetActive(false);
    }));
}

} // namespace Quarrow::Common
