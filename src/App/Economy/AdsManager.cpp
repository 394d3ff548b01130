/*
 * Starts the ad network once Firebase is ready, then loads, shows and pays for rewarded videos one
 * at a time. RequestRewardedAd is the one place that loads a video, and mLoadingRewarded keeps a
 * second load from starting before the first has ended. The network's answers come back through
 * NextFrameCall to the On... handlers, which change the state, tell the rest of the game and,
 * after a video has closed or failed to show, ask for the next. The player's choice on
 * personalised ads goes out with the request, so a changed choice means loading again.
 */
#include "App/Economy/AdsManager.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Analytics/ServiceManagers.h"
#include "App/Base/GameMessageKeys.h"
#include "App/Economy/EconomyManager.h"
#include "App/Loading/WaitingScreen.h"
#include "Engine/Data/Preferences.h"
#include "Services/Analytics.h"

#include <fmt/format.h>

namespace Quarrow::App {

COMPONENT(AdsManager, Initialize)
DATA_ASSET(AdMobIDs)

using namespace Services;

// The ad network may call back on another thread, so the handler runs on the frame loop. A second call does nothing: each video
// pays once.
template <class... Args> std::function<void(Args...)> AdsManager::NextFrameCall(void (AdsManager::*handler)(Args...)) {
    // The flag is shared, so all copies of the returned function count as one. The inner lambda
    // copies the arguments, because the network's own strings may be gone by the next frame. The
    // manager may be gone by then too, so self is checked there and not here.
    return [self = Ref(this), handler, called = std::make_shared<bool>()](Args... args) {
        World::RunNextFrame([=] {
            if (self && !std::exchange(*called, true))
                (self.Get()->*handler)(args...);
        });
    };
}

void AdsManager::Initialize() {
    // Repeated calls do nothing while the start-up runs or after it has succeeded. If Disabled has
    // stopped it before the network was ready, another call begins anew.
    if (!mIsInitialized && !mStartUp.IsRunning())
        mStartUp = Start(StartUp());
}

Routine AdsManager::StartUp() {
    co_await Until([] { return FirebaseManager::Instance() && FirebaseManager::Instance()->FirebaseInitialized(); });
    for (int frame = 0; frame < 3; frame++)
        co_await EndOfFrame();
    SetIds();
    Ads::Current().Initialize(NextFrameCall(&AdsManager::OnInitialized));
    co_await Until([this] { return mIsInitialized; });
    co_await Seconds(2);
    if (!mRewardedAd) // the player may have asked for one already
        RequestRewardedAd();
}

void AdsManager::OnInitialized() { mIsInitialized = true; }

void AdsManager::SetIds() { mRewardAdUnitId = _AdIds ? _AdIds->RewardAdUnitId_Android_Live : ""; }

int AdsManager::GetNpaValue() const { return Preferences::Current().Int("AdMobGdpr"); }

// A video that is being watched stays: the next one is loaded when it is closed.
void AdsManager::UpdateNpaValue() {
    // Example: a video was loaded with 0 and the player then declines, so the value is now 1 and
    // the video is replaced. While one is still loading, nothing happens here; OnLoaded calls this
    // again.
    if (mLoadedNpaValue != GetNpaValue() && mRewardedAd && mRewardedAd->IsLoaded())
        RequestRewardedAd();
}

void AdsManager::RequestRewardedAd() {
    if (!mIsInitialized || mLoadingRewarded)
        return;
    mLoadingRewarded = true;
    // Remembered together with the request, so that UpdateNpaValue can tell later whether the
    // loaded video still fits the choice.
    mLoadedNpaValue = GetNpaValue();
    mRewardedAd = Ads::Current().LoadRewarded(mRewardAdUnitId, {{"npa", std::to_string(mLoadedNpaValue)}, {"color_bg", "9B30FF"}},
                                              {.loaded = NextFrameCall(&AdsManager::OnLoaded),
                                               .failedToLoad = NextFrameCall(&AdsManager::OnFailed),
                                               .failedToShow = NextFrameCall(&AdsManager::OnFailedToShow),
                                               .paid = NextFrameCall(&AdsManager::OnPaid),
                                               .rewarded = NextFrameCall(&AdsManager::OnRewarded),
                                               .closed = NextFrameCall(&AdsManager::OnClosed)});
}

bool AdsManager::ShowRewardedAd(Ref<Component> screen) {
    // Kept in a variable because the video may no longer count as loaded once Show has been
    // called, and the caller needs the answer from before.
    bool isLoaded = mRewardedAd && mRewardedAd->IsLoaded();
    if (isLoaded) {
        mScreen = screen;
        WaitingScreen::Instance()->Show(); // the video takes a moment to come up, and a second tap would find none loaded
        mRewardedAd->Show();
    } else {
        RequestRewardedAd();
    }
    return isLoaded;
}

void AdsManager::OnLoaded() {
    // Cleared before UpdateNpaValue below: that may request a replacement, and RequestRewardedAd
    // refuses while a load is marked as running.
    mLoadingRewarded = false;
    OnRewardedAdLoaded.Raise();
    Post(key_AD_RewardedLoaded);
    UpdateNpaValue(); // the player may have chosen meanwhile
}

// Doesn't try again by itself after a failed load: the next request comes when the player asks for
// a video through ShowRewardedAd.
void AdsManager::OnFailed(const std::string& why) {
    LogWarning("No rewarded ad: {}", why);
    mLoadingRewarded = false;
    OnRewardedAdFailedToLoad.Raise();
    Post(key_AD_RewardedLoadFailed);
}

void AdsManager::OnFailedToShow(const std::string& why) {
    WaitingScreen::Instance()->Hide();
    // OnFailed also clears mLoadingRewarded and tells the listeners that there is no video, before
    // the next one is requested.
    OnFailed(why);
    RequestRewardedAd();
    RewardedAdFailedToShow.Raise();
}

void AdsManager::OnPaid(const AdRevenue& revenue) {
    if (!AnalyticsManager::IsAllowed())
        return;
    CurrentAnalytics(AnalyticsService::AppsFlyer)
        .Log("AdRevenue", {{"MonetizationNetwork", "googleadmob"},
                           {"MediationNetwork", "GoogleAdMob"},
                           {"Revenue", fmt::format("{}", static_cast<double>(revenue.micros) / 1'000'000)},
                           {"Currency", revenue.currency},
                           {"AdType", "RewardedAd"}});
}

// Pays when the network reports the reward, not when the video closes: OnClosed itself gives no
// stars.
void AdsManager::OnRewarded() {
    LogInfo("Reward for a video");
    EconomyManager::Instance()->WatchAdReward(cReward);
    Post(key_AD_RewardedWatched);
    if (!mScreen) // it has closed, so the stars fly to the HUD at once
        Post(key_UI_OnRewardCollect, true);
}

void AdsManager::OnClosed() {
    WaitingScreen::Instance()->Hide();
    Post(key_AD_RewardedClosed);
    RequestRewardedAd();
    // The type is the one from the latest LogRewardedAdsEvents call, so the close is reported
    // under what was logged before it.
    LogRewardedAdsEvents(EventName::AdRewardClosed, mRewardType, cReward);
}

Parameters AdsManager::ParametersOf(const std::string& rewardType, int rewardValue) const {
    return {{"AdUnitId", mRewardAdUnitId}, {"RewardType", rewardType}, {"RewardValue", std::to_string(rewardValue)}};
}

void AdsManager::LogRewardedAdsEvents(EventName event, const std::string& rewardType, int rewardValue) {
    mRewardType = rewardType;
    AnalyticsManager::LogEvent(event, ParametersOf(rewardType, rewardValue), false);
}

// Unlike LogRewardedAdsEvents, this leaves mRewardType as it is.
void AdsManager::LogRewardedAdsCompletedForFB(EventName event, const std::string& rewardType, int rewardValue) const {
    AnalyticsManager::CheckRewaredVideoCompeletedCount(event, ParametersOf(rewardType, rewardValue));
}

} // namespace Quarrow::App
