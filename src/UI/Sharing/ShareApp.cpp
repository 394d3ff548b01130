/*
 * Hands a fixed sentence and the store's link from the settings to the device's share sheet. The
 * tap is logged whatever the player does with the sheet, whose result only goes to the log.
 */
#include "UI/Sharing/ShareApp.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/MainApp/MainApp.h"
#include "Engine/Data/Settings.h"
#include "Services/Sharing.h"

namespace Quarrow::Common {

// The link is empty as long as there is no MainApp.
std::string GetURLAccordingToGame() { return MainApp::Instance() ? Settings::Current().Text("store_link") : ""; }

static void LogShareEvent() { AnalyticsManager::LogEvent(EventName::FbShare, {{"Share", "Tap"}}); }

void ShareApp() {
    auto closed = [](Services::ShareResult result) {
        LogInfo("Share Sheet was closed. Result code: {}", TextOf(&result, TypeOf<Services::ShareResult>()));
    };
    Services::Sharing::Current().Share("Hey please check out this awesome game!", GetURLAccordingToGame(), closed);
    LogShareEvent();
}

} // namespace Quarrow::Common
