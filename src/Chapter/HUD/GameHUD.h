#pragma once
#include "App/Base/SharedValues.h"
#include "App/Base/Singleton.h"
#include "Chapter/HUD/StarCounterEffects.h"

namespace Quarrow::Common {

class FeedbackUI;
class HintTweening;
class HintUI;
class InventoryUI;

// The buttons and the star counter over a chapter's views, on a canvas that also holds the scene's overlays. The bar with the
// buttons is hidden while a mini-game is open, and the whole canvas while the store or the settings are.
class GameHUD : public SceneSingleton<GameHUD, StarCounterEffects> {
public:
    Ref<Object> REQUIRED(gameHudPanel); // the bar
    Ref<Button> REQUIRED(backButton);
    Ref<Button> REQUIRED(hintButton);
    Ref<Button> REQUIRED(addStarButton);
    Ref<Button> REQUIRED(settingsButton);
    Ref<Label> REQUIRED(starCount);
    IntegerReference FIELD(settingsScreenId);
    Ref<SoundClip> FIELD(backButtonSoundClip);
    Ref<SoundClip> FIELD(_UIButtonAudio);

    Ref<InventoryUI> REQUIRED(_InventoryUIRef);
    Ref<HintUI> REQUIRED(_HintUIRef);
    Ref<HintTweening> REQUIRED(mHintTweeningObject);
    Ref<Button> REQUIRED(_HintCloseButton);
    Ref<Object> FIELD(_HintBackButtonMarker); // where a hint to go back points: the back button, unless given
    Ref<FeedbackUI> FIELD(_FeedbackUIRef);
    Ref<Object> FIELD(_SceneBlocker); // catches every tap on the scene while it is active
    Ref<Image> FIELD(_CharacterImage);

    // Stars that were gained fly to the counter before it shows them.
    Ref<Particles> REQUIRED(starAddedFromStoreCenter);
    Ref<Particles> REQUIRED(starAddedFromRewardCenter);
    Ref<Particles> REQUIRED(starTrail);
    Ref<Object> REQUIRED(starTrailParent);
    float FIELD(trailStartDelay, 3); // seconds
    float FIELD(trailTweenDuration, 1);

    // The panel that tells of an item.
    Ref<UIRect> REQUIRED(infoPanelTransform);
    Ref<Label> REQUIRED(textObject);
    float FIELD(infoDisplayDuration, 0.3f); // seconds
    float FIELD(infoOnScreenDuration, 0.8f);

    void BackButton();
    void OnHintButtonClick();
    void ShowStore();
    void ShowSettings();
    void ShowStars() override;
    void PlayBackbuttonClickAudio();
    void PlayUIButtonAudio();
    void SetCharacterImage(Ref<Sprite> sprite);
    static void BlockScene(bool blocked);                          // does nothing without a HUD
    static void EnableButtons();                                   // does nothing without a HUD
    static void HideFeedback(std::function<void()> complete = {}); // completes at once if there is no banner to hide
    Ref<Button> pStoreOpenButton() const { return addStarButton; }
    Ref<HintUI> HintUIRef() const { return _HintUIRef; }
    Ref<Object> HintBackButtonMarker() const { return _HintBackButtonMarker ? _HintBackButtonMarker : backButton->Owner(); }

    // The box with a scene hint's words. The more there are, the longer it stays.
    void ShowHintText(const std::string& text);
    void HideHint();
    static int GetWordCount(const std::string& text);

private:
    void InstanceCreated() override;
    void Enabled() override;
    void Disabled() override { ReleaseInstance(); }

    void MiniGameLoading(const std::string& id);
    void ShowingMiniGame(const std::string&) { EnableButtons(); }
    void CloseMiniGameHUD();
    void OnDisableGUIInput(bool disable);
    void HandleBackButtonMsg(bool hide);

    Routine OpenStore();
    Routine OpenSettings();
    void SetSeen(bool seen);
    void StoreClosed(bool starsAdded);
    void OnRewardCollected(bool starsAdded);
    void SettingsClosed();

    void UpdatePlayerStarCount();
    void StarConsumed() { PlayConsumedEffect(); }
    Routine PlayStarAddedEffect(Ref<Particles> particles);

    void ShowInfo(const std::string& text, bool autoHide);
    void HideInfo();

    Ref<CanvasGroup> mCanvasGroup;
    int mShownStars = 0;
    int mBackSoundId = -1;
    TweenTicket mInfoTween;
    RoutineTicket mStoreOpening;
};

} // namespace Quarrow::Common
