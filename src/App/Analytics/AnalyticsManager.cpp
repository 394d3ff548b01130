/*
 * Decides whether an event may go out and which services get it. An event passes the player's
 * consent first and is then offered to Firebase, Facebook and Flurry in that order; a service
 * whose component is absent is passed over. The consent is read from the preferences when the
 * instance is created and again after the player has chosen, and the services' own collection is
 * switched in the same step. The moment of the first start and the number of watched videos are
 * kept in the preferences, so they outlast a session.
 */
#include "App/Analytics/AnalyticsManager.h"

#include "App/Analytics/ServiceManagers.h"
#include "App/GameList/AppState.h"
#include "Engine/Core/Time/WallClock.h"
#include "Engine/Data/Preferences.h"
#include "Engine/Data/Record.h"

#include <nlohmann/json.hpp>

namespace Quarrow::App {

COMPONENT(AnalyticsManager)

// The player's choice holds from the first moment on: other components send events as they start.
void AnalyticsManager::InstanceCreated() {
    // Written on the first start and left alone afterwards, because GetDaysSinceInstall counts
    // from it.
    if (!Preferences::Current().Has("FirstTimeOpened")) {
        Json now;
        Codec<DateTime>::Write(WallClock::Current().Now(), now);
        Preferences::Current().Set("FirstTimeOpened", now.get<std::string>());
    }
    CheckForAnalyticsPlayerPref();
}

void AnalyticsManager::CheckForAnalyticsPlayerPref() {
    // The stored number works the other way round: 0 allows and anything else declines. A player
    // who hasn't chosen yet counts as allowing.
    if (Instance())
        Instance()->mAnalyticsGdpr = Preferences::Current().Int("AnalyticsGdpr") == 0;
    UpdateOwnCollections();
}

void AnalyticsManager::LogEvent(EventName event, const Parameters& parameters, bool merge) {
    if (!IsAllowed())
        return;
    std::string name = EnumName(event);
    if (Ref<FirebaseManager> firebase = FirebaseManager::Instance())
        firebase->LogFirebaseAnalytics(name, parameters);
    if (event == EventName::FtueComplete || event == EventName::ChapterComplete)
        LogFacebookEvents(name, parameters);
    if (Ref<FlurryManager> flurry = FlurryManager::Instance())
        flurry->LogFlurryAnalytics(name, merge ? MergeKeysValues(parameters) : parameters);
}

void AnalyticsManager::LogOfGame(EventName event) {
    LogEvent(event, {{"GameName", AppState::Instance()->GetCurrentSelectedGameName()}});
}

void AnalyticsManager::LogOfChapter(EventName event, int chapter, Parameters more) {
    // These two must stand first, because MergeKeysValues joins positions 0 and 1. Flurry then
    // gets one GameName_ChapterNumber parameter.
    more.insert(more.begin(),
                {{"GameName", AppState::Instance()->GetCurrentSelectedGameName()}, {"ChapterNumber", std::to_string(chapter)}});
    LogEvent(event, more, true);
}

void AnalyticsManager::LogFacebookEvents(const std::string& event, const Parameters& parameters) {
    if (IsAllowed() && FacebookManager::Instance())
        FacebookManager::Instance()->CustomFacebookAnalytics(event, parameters);
}

AnalyticsManager::Parameters AnalyticsManager::MergeKeysValues(const Parameters& parameters) {
    // With fewer than two parameters there is no pair, and the result is empty: a single A=1 is
    // left out too.
    if (parameters.size() < 2)
        return {};
    // Copying from the second parameter on leaves one slot for the pair. A=1 B=2 C=3 is copied as
    // B=2 C=3, and then the first slot becomes A_B=1_2.
    Parameters merged(parameters.begin() + 1, parameters.end());
    merged[0] = {parameters[0].first + "_" + parameters[1].first, parameters[0].second + "_" + parameters[1].second};
    return merged;
}

void AnalyticsManager::CheckRewaredVideoCompeletedCount(EventName event, const Parameters& parameters) {
    // The count goes up even while the player declines. A milestone passed in that time isn't sent
    // later, since the count must equal 10 or 50.
    int count = Preferences::Current().Int("WatchAdsCount") + 1;
    Preferences::Current().Set("WatchAdsCount", count);
    if (count == 10 || count == 50)
        LogFacebookEvents(std::to_string(count) + "_" + EnumName(event), parameters);
}

int AnalyticsManager::GetDaysSinceInstall(const std::string& date) {
    if (date.empty())
        return -1;
    // The preference holds the bare text, so it is put back into JSON quotes before it is parsed.
    std::optional<DateTime> installed = FromJson<DateTime>(Json(date).dump());
    // The division drops the started day, and the 1 counts it again: 50 hours give 2 + 1 = 3.
    return installed ? static_cast<int>((WallClock::Current().Now() - *installed) / std::chrono::days(1)) + 1 : 0;
}

void AnalyticsManager::CustomDebug(const std::string& service, const std::string& event, size_t parameterCount) {
    if (AppState::Instance() && AppState::Instance()->_BuildType != BuildType::LIVE)
        LogInfo("!!Logged {} Analytics for event {} and parameters count {}", service, event, parameterCount);
}

} // namespace Quarrow::App
