#pragma once
#include "UI/Store/RewardedVideoScreen.h"

namespace Engine {
class ScrollView;
}

namespace Quarrow::Common {

class StoreItemView;
class StoreSpecialItem;

// Where the player collects the daily reward and watches videos for stars. As it closes it tells whether the wallet has grown.
// In a tutorial, a player with few stars can tap nothing but the daily reward.
class UIStore : public RewardedVideoScreen {
public:
    Ref<Button> REQUIRED(closeButton);
    Ref<Label> OPTIONAL(starCountText);
    Ref<SoundClip> FIELD(_UIButtonAudio);

    Ref<StoreSpecialItem> REQUIRED(dailyRewardItem);
    Ref<Button> OPTIONAL(dailyRewardCollectButton);
    Ref<Label> OPTIONAL(dailyRewardCountText);
    Ref<Object> OPTIONAL(rewardTimerPanel); // shown in place of dailyRewardItem until the next reward is ready
    Ref<Label> OPTIONAL(timerText);

    Ref<StoreItemView> REQUIRED(_FreeOfferTemplate);
    Ref<ScrollView> OPTIONAL(_ScrollRect);
    Ref<Object> REQUIRED(itemParent_firsrRow);
    Ref<Object> REQUIRED(itemParent_secondRow);
    Ref<Object> OPTIONAL(DummyPanel);      // shown until the offers are there
    Ref<Object> OPTIONAL(BottomDataPanel); // shown as soon as the offers are there

    Ref<Object> OPTIONAL(collectRewardPopup); // after a video
    Ref<Label> OPTIONAL(rewardedStarText);
    Ref<Button> REQUIRED(collectRewaededStarsButton);
    Ref<Button> OPTIONAL(watchAnotherAdButton);

    // What a tutorial puts under and over its blocker.
    Ref<Canvas> REQUIRED(rootCanves);
    Ref<Object> REQUIRED(closebuttonObj);
    Ref<Object> OPTIONAL(tutorialBlocker);
    Ref<Object> REQUIRED(dailyRewardItemObj);

    void OnPush() override;
    void OnBack() override;

    void DailyRewardCollected();
    void WatchVideo(const std::string& rewardType);
    void OnCollectRewardButtonClick();
    void OnWatchAnotherVideoAdButtonClick();
    void CloseStore();
    void PlayUIButtonAudio();

private:
    void Enabled() override;
    void Started() override;
    void Frame() override;
    void Disabled() override;
    void CurrencyValueChanged();

    Routine LoadStoreData();
    Routine AssignIconImage(Ref<Image> image, std::string address);
    void UpdateScroll();

    void ShowDailyReward(bool isReady);
    void DailyRewardReady() { ShowDailyReward(true); }
    static void LogDailyRewardCollectedEvent();

    void OnAdRewardCollected();
    void CloseStoreAfterRewardedAd();
    bool HasWalletGrown() const;

    void CheckTutorialMode();
    void TutorialDailyRewardCollected();
    void Lift(Ref<Object> object, int steps);

    std::vector<std::shared_ptr<Sprite>> mSpriteHandles;
    int mOpeningBalance = 0;
    int mEarnedStars = 0; // by videos since it opened. The wallet has them already
};

} // namespace Quarrow::Common
