/*
 * Asks the ads manager for a rewarded video and shows the same box whether there is none at once
 * or it fails to start later. The derived screens learn of a watched video by a message and then
 * call LogVideoCompleted.
 */
#include "UI/Store/RewardedVideoScreen.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Economy/AdsManager.h"
#include "App/Screens/UISystem.h"

namespace Quarrow::Common {

bool RewardedVideoScreen::ShowVideo(const std::string& rewardType, int boxIndex, bool boxTakesBackKey) {
    Ref<AdsManager> ads = AdsManager::Instance();
    // Drops the listener of the video before, so that one failure doesn't show the box once for
    // each earlier request.
    ads->RewardedAdFailedToShow.Forget(this);
    if (ads->ShowRewardedAd(this)) {
        // The arguments are copied, because the failure can come after this method has returned.
        ads->RewardedAdFailedToShow.Listen(this, [=, this] { TellOfNoVideo(boxIndex, boxTakesBackKey); });
        ads->LogRewardedAdsEvents(EventName::AdRewardStarted, rewardType, AdsManager::cReward);
        return true;
    }
    TellOfNoVideo(boxIndex, boxTakesBackKey);
    return false;
}

void RewardedVideoScreen::TellOfNoVideo(int boxIndex, bool boxTakesBackKey) const {
    AnalyticsManager::LogEvent(EventName::NoAdsAvailable, {{"Shown", "Shown"}});
    UISystem::Instance()->ShowModalMessageBox(_NoAdsLocaleText.GetLocalized(), _NoAdsMainLocaleText.GetLocalized(),
                                              UISystem::MB_OK, _OKButtonLocaleText.GetLocalized(), "", {}, boxIndex,
                                              boxTakesBackKey);
}

void RewardedVideoScreen::LogVideoCompleted(const std::string& rewardType) {
    AdsManager::Instance()->LogRewardedAdsCompletedForFB(EventName::RewardedVideoCompleted, rewardType, AdsManager::cReward);
    AdsManager::Instance()->LogRewardedAdsEvents(EventName::AdRewardCompleted, rewardType, AdsManager::cReward);
}

} // namespace Quarrow::Common
