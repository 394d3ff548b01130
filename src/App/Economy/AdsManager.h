#pragma once
#include "App/Base/Singleton.h"
#include "Engine/Core/Assets/Asset.h"
#include "Services/Ads.h"

namespace Quarrow::App {

enum class EventName;

struct AdMobIDs : DataAsset {
    std::string FIELD(RewardAdUnitId_Android_Live); // used in every type of build
};

// Keeps one rewarded video loaded, shows it when the player asks, and pays for it.
class AdsManager : public Singleton<AdsManager> {
public:
    // Stars, whatever the network says. The store's offer shows the catalogue's number: keep them equal.
    static constexpr int cReward = 2;

    Ref<AdMobIDs> FIELD(_AdIds);
    Event<> OnRewardedAdLoaded, OnRewardedAdFailedToLoad;
    Event<> RewardedAdFailedToShow; // after ShowRewardedAd has returned true

    void Initialize();
    // False: there is none yet, and one is being loaded. The player collects the stars on the screen where he has asked for it.
    bool ShowRewardedAd(Ref<Component> screen = {});

    int GetNpaValue() const; // 1: the player wants no personalised ads
    void UpdateNpaValue();   // after he has chosen: replaces a video that was loaded with the other value

    void LogRewardedAdsEvents(EventName event, const std::string& rewardType, int rewardValue);
    void LogRewardedAdsCompletedForFB(EventName event, const std::string& rewardType, int rewardValue) const;

    void Disabled() override { mStartUp.Stop(); }

private:
    Routine StartUp();
    void SetIds();
    template <class... Args> std::function<void(Args...)> NextFrameCall(void (AdsManager::*handler)(Args...));
    void RequestRewardedAd();
    void OnInitialized();
    void OnLoaded();
    void OnPaid(const Services::AdRevenue& revenue);
    void OnFailed(const std::string& why);
    void OnFailedToShow(const std::string& why);
    void OnRewarded();
    void OnClosed();
    Services::Parameters ParametersOf(const std::string& rewardType, int rewardValue) const;

    RoutineTicket mStartUp;
    std::shared_ptr<Services::RewardedAd> mRewardedAd;
    Ref<Component> mScreen; // where the player has asked for the last video
    std::string mRewardAdUnitId, mRewardType;
    int mLoadedNpaValue = 0; // the one that the last video was loaded with
    bool mIsInitialized = false, mLoadingRewarded = false;
};

} // namespace Quarrow::App
