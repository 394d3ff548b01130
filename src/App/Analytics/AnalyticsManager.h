#pragma once
#include "App/Analytics/EventName.h"
#include "App/Base/Singleton.h"
#include "Services/EventLog.h"

namespace Quarrow::App {

// The app's way to the analytics services. Nothing goes out once the player has declined.
//
//     AnalyticsManager::LogEvent(EventName::OpenSettings, {{"Open", "Tap"}});
class AnalyticsManager : public AppSingleton<AnalyticsManager> {
public:
    using Parameters = Services::Parameters;

    static bool IsAllowed() { return Instance() && Instance()->mAnalyticsGdpr; }
    // With "merge", Flurry gets the first two parameters as one.
    static void LogEvent(EventName event, const Parameters& parameters, bool merge = false);
    static void LogOfGame(EventName event); // names the selected game
    // Adds the selected game and the chapter, merged into one, before the other parameters.
    static void LogOfChapter(EventName event, int chapter, Parameters more = {});
    static void LogFacebookEvents(const std::string& event, const Parameters& parameters);
    static void CheckForAnalyticsPlayerPref();                                                   // after the player has chosen
    static void CheckRewaredVideoCompeletedCount(EventName event, const Parameters& parameters); // counts one more
    static Parameters MergeKeysValues(const Parameters& parameters);
    // 1 in the first 24 hours after that moment, 2 in the next; -1 for an empty text, and 0 for one that is no date.
    static int GetDaysSinceInstall(const std::string& date);
    static void CustomDebug(const std::string& service, const std::string& event, size_t parameterCount);

private:
    void InstanceCreated() override;

    bool mAnalyticsGdpr = true;
};

} // namespace Quarrow::App
