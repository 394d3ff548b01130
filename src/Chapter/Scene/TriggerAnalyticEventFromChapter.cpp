/*
 * Lets content report two milestones: one is passed on to UserGameData at each call, the other is
 * logged once and remembered in the preferences.
 */
#include "App/Analytics/AnalyticsManager.h"
#include "App/PlayerData/UserGameData.h"
#include "Engine/Data/Preferences.h"

namespace Quarrow::App {

// The events that only a chapter's content knows the moment for.
class TriggerAnalyticEventFromChapter : public Component {
public:
    void LogChapterCompleteEventForNW() { UserGameData::TriggerChapterCompleteEvent(); }

    void LogFTUECompleteEvent() {
        if (Preferences::Current().Has("ftue_complete"))
            return;
        // The mark is set before the event goes out, so a later call finds it and returns.
        Preferences::Current().Set("ftue_complete", 1);
        AnalyticsManager::LogEvent(EventName::FtueComplete, {{"Ftue", "Ftue"}});
    }
};

COMPONENT(TriggerAnalyticEventFromChapter, LogChapterCompleteEventForNW, LogFTUECompleteEvent)

} // namespace Quarrow::App
