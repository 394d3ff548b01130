#pragma once
#include "App/Base/SharedValues.h"
#include "UI/Store/RewardedVideoScreen.h"

namespace Quarrow::App {
enum class EventName;
}

namespace Quarrow::Common {

// Tells how many stars are missing and offers a video or the store, shows what videos have earned, or asks before a puzzle's
// walkthrough. Whoever opens it first sets in the EconomyManager which of these it does, and what the stars are for.
class UIConsumeStarsPopup : public RewardedVideoScreen {
public:
    IntegerReference FIELD(storeScreenId);
    Ref<Label> OPTIONAL(starCount);
    Ref<Object> OPTIONAL(loadingPanel); // shown while a video is being asked for

    Ref<Object> REQUIRED(notEnoughStarsPopup);
    Ref<Label> OPTIONAL(requiredStarsCountMessage);
    LocaleString FIELD(unlockStarsLocale); // "XXX" in it stands for the missing stars
    Ref<Button> REQUIRED(notEnoughStarsPopupCloseButton);
    Ref<Button> OPTIONAL(notEnoughStarsPopupWatchVideoButton);
    Ref<Button> OPTIONAL(notEnoughStarsPopupStoreButton);

    Ref<Object> REQUIRED(collectRewardPopup);
    Ref<Label> OPTIONAL(rewardedStarCount);
    Ref<Button> OPTIONAL(collectRewardPopupCloseButton);
    Ref<Button> OPTIONAL(CollectRewardPopupWatchVideoButton);
    Ref<Button> REQUIRED(collectRewardButton);

    Ref<Object> REQUIRED(walkthroughConfirmationPopup);
    Ref<Label> OPTIONAL(requiredWalkthroughStarCount);
    Ref<Button> REQUIRED(walkthroughConfirmationPopupCloseButton);
    Ref<Button> REQUIRED(walkthroughConfirmationPopupOkayButton);

    void OnPush() override;
    void OnBack() override;

    void OnWatchVideoAddsButtonClick();
    void OnCollectRewardButtonClick();
    void OnStoreButtonClick();
    void ShowWalkThroughVideo();
    void OnCloseButtonClick();

private:
    void Enabled() override;
    void Started() override;
    void DisableAllPopups();

    void SetNotEnoughStarsMessage();
    void SetWalkthroughPrice();
    void OnVirtualCurrencyCountUpdated();
    void OnVideoWatched();
    void RewardAdFailedtoLoad() { loadingPanel->SetActive(false); }
    void OnStoreClosed(bool starsAdded);
    static void LogNotEnoughStarsPopupShownEvent(EventName event, const std::string& reason);

    int mPlayerStars = 0;  // when it opened
    int mEarnedStars = 0;  // earned by videos since
    std::string mHelpType; // what the stars are missing for, in analytics
};

} // namespace Quarrow::Common
