/*
 * Starts each analytics service and passes events on to it. Whether a service may collect by
 * itself is set from the player's consent around its start, and UpdateOwnCollections repeats this
 * for the running ones when the choice changes. Firebase and Facebook finish their start in a
 * callback, while Flurry, AppsFlyer and GameAnalytics get their options before the start call. The
 * consent for single events is checked in the AnalyticsManager, so the log methods here don't ask
 * again.
 */
#include "App/Analytics/ServiceManagers.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Base/Owned.h"
#include "App/GameList/AppState.h"
#include "Services/Analytics.h"

namespace Quarrow::App {

using enum Services::AnalyticsService;
using Services::Analytics;
using Services::CurrentAnalytics;
using Services::Parameters;

COMPONENT(FirebaseManager)
DATA_ASSET(FlurryAPIKeys)
COMPONENT(FlurryManager)
COMPONENT(FacebookManager)
COMPONENT(AppsFlyerObject)
COMPONENT(AppsFlyerManager)
COMPONENT(GameAnalyticsManager)
COMPONENT(AdjustAnalyticsManager)

// The options, by service, that make it collect by itself: sessions, crashes, the device.
static const std::multimap<Services::AnalyticsService, std::string> cCollectionOptions{
    {Firebase, "AnalyticsCollection"}, {Flurry, "Collection"},    {Flurry, "CrashReporting"},
    {Facebook, "AutoLogAppEvents"},    {AppsFlyer, "Collection"}, {GameAnalytics, "EventSubmission"}};

// A service may own several options: Flurry gets both Collection and CrashReporting. The consent
// is read at the moment of the call, so a start that finishes late still follows the latest
// choice.
static void SetOwnCollection(Services::AnalyticsService service) {
    for (const auto& [owner, option] : cCollectionOptions)
        if (owner == service)
            CurrentAnalytics(service).Set(option, AnalyticsManager::IsAllowed() ? "true" : "false");
}

void UpdateOwnCollections() {
    // A service that isn't running yet is skipped, because its own start sets the options. This
    // matters for the first call, which comes while the AnalyticsManager is being created.
    for (Services::AnalyticsService service : {Firebase, Flurry, Facebook, AppsFlyer, GameAnalytics})
        if (CurrentAnalytics(service).IsStarted())
            SetOwnCollection(service);
}

void FirebaseManager::Started() {
    // The answer may come after this component is gone; Owned keeps the callback from reaching it
    // then.
    CurrentAnalytics(Firebase).Start("", Owned(this, [this](const std::string& status) { OnDependenciesChecked(status); }));
}

void FirebaseManager::OnDependenciesChecked(const std::string& dependencyStatus) {
    // With any other status mIsInitialized stays false, and Firebase gets no events for the whole
    // session.
    if (dependencyStatus != "Available")
        return LogError("Could not resolve all Firebase dependencies: {}", dependencyStatus);
    Analytics& firebase = CurrentAnalytics(Firebase);
    SetOwnCollection(Firebase);
    firebase.Set("SignUpMethod", "Google");
    firebase.Set("SessionTimeout", "1800");
    // Set last, so that no event is logged before the consent and the session options are in
    // place.
    mIsInitialized = true;
}

void FirebaseManager::LogFirebaseAnalytics(const std::string& event, const Parameters& parameters) {
    // Events that come too early are dropped, not kept for later.
    if (!mIsInitialized)
        return;
    CurrentAnalytics(Firebase).Log(event, parameters);
    AnalyticsManager::CustomDebug("Firebase", event, parameters.size());
}

void FlurryManager::Started() {
    Analytics& flurry = CurrentAnalytics(Flurry);
    // The options come before Start, so that a player who declined isn't tracked from the first
    // session on.
    SetOwnCollection(Flurry);
    flurry.Set("LogEnabled", "true");
    flurry.Set("LogLevel", "VERBOSE");
    flurry.Start(_FlurryKeys->_Android_ID);
    LogInfo("!! Flurry Initialized");
}

void FlurryManager::LogFlurryAnalytics(const std::string& event, const Parameters& parameters) {
    // Flurry answers each event with a status, which ends up in the debug line of builds that
    // aren't LIVE.
    std::string status = CurrentAnalytics(Flurry).Log(event, parameters);
    AnalyticsManager::CustomDebug("Flurry with status :: " + status, event, parameters.size());
}

void FacebookManager::Started() {
    Analytics& facebook = CurrentAnalytics(Facebook);
    // Captures the service and not this component, so the late callback below doesn't depend on
    // the component. The consent is checked when the activation is due, not when the start is
    // requested.
    auto activate = [&facebook] {
        if (AnalyticsManager::IsAllowed())
            facebook.Log("ActivateApp", {});
    };
    // A service that already runs isn't started twice; just the activation is reported.
    if (facebook.IsStarted())
        return activate();
    facebook.Start("", [&facebook, activate](const std::string&) {
        // The callback also comes when the start has failed, so its arrival alone proves nothing.
        if (!facebook.IsStarted())
            return LogWarning("Facebook Failed to Initialize the Facebook SDK");
        // Before the activation, so that Facebook's own logging already follows the consent.
        SetOwnCollection(Facebook);
        activate();
    });
}

void FacebookManager::CustomFacebookAnalytics(const std::string& event, const Parameters& parameters) {
    LogInfo("Facebook triggering event > {}", event);
    CurrentAnalytics(Facebook).Log(event, parameters);
    AnalyticsManager::CustomDebug("Facebook", event, parameters.size());
}

void AppsFlyerObject::StartService(bool isDebug) const {
    Analytics& appsFlyer = CurrentAnalytics(AppsFlyer);
    appsFlyer.Set("Debug", isDebug ? "true" : "false");
    appsFlyer.Set("AppId", appID);
    SetOwnCollection(AppsFlyer);
    appsFlyer.Start(devKey);
}

void AppsFlyerManager::Started() {
    // Without the AppState the build type is unknown, and AppsFlyer isn't started. Every type but
    // LIVE starts it in debug mode.
    if (appsFlyerObject && AppState::Instance())
        appsFlyerObject->StartService(AppState::Instance()->_BuildType != BuildType::LIVE);
}

void GameAnalyticsManager::_Init_GA_Sdk() {
    // Marks the service as set up and reads the old mark in one step, so a repeated call does
    // nothing.
    if (std::exchange(isInitialized, true))
        return;
    SetOwnCollection(GameAnalytics);
    CurrentAnalytics(GameAnalytics).Start("");
}

} // namespace Quarrow::App
