/*
 * Plays a failed start, a mended one and the events around them, then compares the whole event
 * log. A second service runs alongside to show that the failure of one leaves the other alone.
 */
#include "Services/Analytics.h"

#include "Engine/Data/DataFolder.h"
#include "Harness/EngineTest.h"

using namespace Engine;
using namespace Services;

using AnalyticsTest = EngineTest;

TEST_F(AnalyticsTest, StartedServicesKeepTheirEvents) {
    Analytics& firebase = CurrentAnalytics(AnalyticsService::Firebase);
    Analytics& flurry = CurrentAnalytics(AnalyticsService::Flurry);
    EXPECT_EQ(firebase.Log("GameLaunch", {}), "NotStarted");
    std::string status;
    play.RunStep("service fail Firebase");
    firebase.Start("", [&](const std::string& text) { status = text; });
    flurry.Start("key");
    // No wait is needed after Start, for the service counts as started before done is told.
    EXPECT_EQ(flurry.Log("ChapterStart", {{"GameName_ChapterNumber", "Korvanth_2"}, {"A", "b"}}), "Recorded");
    play.Wait(1);
    EXPECT_EQ(status, "UnavailableOther");
    EXPECT_FALSE(firebase.IsStarted());

    play.RunStep("service mend");
    firebase.Start("", [&](const std::string& text) { status = text; });
    play.Wait(1);
    EXPECT_EQ(status, "Available");
    firebase.Set("SessionTimeout", "1800");
    firebase.Log("GameLaunch", {{"Stars", "5"}});
    // The first GameLaunch isn't here, as it came before the start.
    EXPECT_EQ(DataFolder::Current().Read("events.log"), "Flurry ChapterStart GameName_ChapterNumber=Korvanth_2 A=b\n"
                                                        "Firebase set SessionTimeout=1800\n"
                                                        "Firebase GameLaunch Stars=5\n");
}
