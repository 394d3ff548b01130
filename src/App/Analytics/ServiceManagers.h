#pragma once
// One component for each analytics service: it sets the service up, and hands it what the AnalyticsManager sends. An app
// without one of them does without that service, and without Firebase has no ads either, because they wait for it.
#include "App/Base/Singleton.h"
#include "Engine/Core/Assets/Asset.h"
#include "Services/EventLog.h"

namespace Quarrow::App {

// The services also collect data by themselves, but only while the player allows analytics. Call this when he has changed that.
void UpdateOwnCollections();

class FirebaseManager : public AppSingleton<FirebaseManager> {
public:
    bool FirebaseInitialized() const { return mIsInitialized; } // until then events are dropped
    void LogFirebaseAnalytics(const std::string& event, const Services::Parameters& parameters);
    void Started() override;

private:
    void OnDependenciesChecked(const std::string& dependencyStatus);

    bool mIsInitialized = false;
};

struct FlurryAPIKeys : DataAsset {
    std::string FIELD(_Android_ID);
};

class FlurryManager : public AppSingleton<FlurryManager> {
public:
    Ref<FlurryAPIKeys> FIELD(_FlurryKeys);

    void LogFlurryAnalytics(const std::string& event, const Services::Parameters& parameters);
    void Started() override;
};

class FacebookManager : public AppSingleton<FacebookManager> {
public:
    void CustomFacebookAnalytics(const std::string& event, const Services::Parameters& parameters);
    void Started() override;
};

// AppsFlyer gets only the revenue of ads.
class AppsFlyerObject : public Component {
public:
    std::string FIELD(devKey);
    std::string FIELD(appID);

    void StartService(bool isDebug) const;
};

class AppsFlyerManager : public AppSingleton<AppsFlyerManager> {
public:
    Ref<AppsFlyerObject> FIELD(appsFlyerObject);

    void Started() override;
};

// These two get no events. The home page sets them up.
class GameAnalyticsManager : public AppSingleton<GameAnalyticsManager> {
public:
    bool isInitialized = false;

    void _Init_GA_Sdk();
};

class AdjustAnalyticsManager : public AppSingleton<AdjustAnalyticsManager> {
public:
    std::string FIELD(_appToken);
    bool isInitialized = false;

    void _Init_Adjust_Sdk() { isInitialized = !_appToken.empty(); }
};

} // namespace Quarrow::App
