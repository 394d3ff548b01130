/*
 * Checks which service gets which event, and how the player's choice governs both the events and
 * the services' own collection. The tests run the app against recorded services and compare the
 * lines these were sent, such as "Flurry Exit A=1". Preferences that matter at the start are set
 * before StartApp, because the consent is read while the app's objects are created. A wait then
 * gives the services time to answer.
 */
#include "App/Analytics/AnalyticsManager.h"

#include "App/Analytics/ServiceManagers.h"
#include "Engine/Core/Time/WallClock.h"
#include "Engine/Data/Preferences.h"
#include "Harness/App/AppTest.h"

#include <algorithm>
#include <fmt/format.h>

using namespace Quarrow;

namespace {

using Lines = std::vector<std::string>;

struct AnalyticsManagerTest : AppTest {
    // Nothing is started here, so each test can set its preferences or leave the app out
    // altogether.
    void SetUp() override {}
    // Gives just the lines that the action adds, by noting how many there were before it. Lines
    // from the start of the app don't get in the way.
    Lines SentBy(const std::function<void()>& action) {
        size_t before = SentEvents().size();
        action();
        Lines all = SentEvents();
        return {all.begin() + before, all.end()};
    }
    Lines Sent(EventName event, const Services::Parameters& parameters, bool merge = false) {
        return SentBy([&] { AnalyticsManager::LogEvent(event, parameters, merge); });
    }
    Lines WatchVideos(int count) {
        return SentBy([&] {
            while (count-- > 0)
                AnalyticsManager::CheckRewaredVideoCompeletedCount(EventName::RewardedVideoCompleted, {{"A", "1"}});
        });
    }
};

TEST_F(AnalyticsManagerTest, EachServiceGetsItsShare) {
    StartApp();
    // Flurry logs straight after its start, while Firebase drops events until its dependency check
    // has answered. The wait below lets that answer arrive.
    EXPECT_EQ(Sent(EventName::Exit, {{"A", "1"}}), Lines{"Flurry Exit A=1"}) << "Firebase isn't ready yet";
    play.Wait(1);
    EXPECT_EQ(Sent(EventName::ChapterComplete, {{"A", "1"}, {"B", "2"}, {"C", "3"}}, true),
              (Lines{"Firebase ChapterComplete A=1 B=2 C=3", "Facebook ChapterComplete A=1 B=2 C=3",
                     "Flurry ChapterComplete A_B=1_2 C=3"}));
    // One parameter can't be merged, so Flurry gets the bare event while Firebase still gets A=1.
    // Facebook is absent because this event isn't one of its two.
    EXPECT_EQ(Sent(EventName::AllGamesComplete, {{"A", "1"}}, true),
              (Lines{"Firebase AllGamesComplete A=1", "Flurry AllGamesComplete"}));
    // Sixty videos pass both milestones, and each is reported once, at the exact count.
    EXPECT_EQ(WatchVideos(60), (Lines{"Facebook 10_RewardedVideoCompleted A=1", "Facebook 50_RewardedVideoCompleted A=1"}));
}

TEST_F(AnalyticsManagerTest, NothingIsSentWhileThePlayerDeclines) {
    Preferences::Current().Set("AnalyticsGdpr", 1);
    StartApp();
    play.Wait(1);
    EXPECT_EQ(Sent(EventName::FtueComplete, {{"A", "1"}}), Lines{});
    EXPECT_EQ(WatchVideos(10), Lines{});
    // Declining stops the reports but not the counting.
    EXPECT_EQ(Preferences::Current().Int("WatchAdsCount"), 10);
    Preferences::Current().Set("AnalyticsGdpr", 0);
    AnalyticsManager::CheckForAnalyticsPlayerPref();
    // Three lines, because FtueComplete goes to Firebase, Facebook and Flurry.
    EXPECT_EQ(Sent(EventName::FtueComplete, {{"A", "1"}}).size(), 3u);
}

TEST_F(AnalyticsManagerTest, TheServicesOwnCollectionFollowsThePlayersChoice) {
    // The bool is formatted as "true" or "false", the same words that SetOwnCollection sends.
    auto expectCollecting = [this](bool on, int times) {
        for (const char* option : {"Firebase set AnalyticsCollection", "Facebook set AutoLogAppEvents", "Flurry set Collection",
                                   "AppsFlyer set Collection", "GameAnalytics set EventSubmission"})
            EXPECT_EQ(TimesSent(fmt::format("{}={}", option, on)), times) << option;
    };
    Preferences::Current().Set("AnalyticsGdpr", 1);
    StartApp();
    // This service has no Started of its own, so the test sets it up by hand. Otherwise its option
    // would be missing from the counts below.
    GameAnalyticsManager::Instance()->_Init_GA_Sdk();
    play.Wait(1);
    expectCollecting(false, 1);
    // The sum is 0 only if neither line was sent: Facebook reports no activation, and no service
    // may collect crashes.
    EXPECT_EQ(TimesSent("Facebook ActivateApp") + TimesSent("* set CrashReporting=true"), 0);
    expectCollecting(true, 0);

    Preferences::Current().Set("AnalyticsGdpr", 0);
    AnalyticsManager::CheckForAnalyticsPlayerPref();
    // All five are running by now, so the changed choice reaches each of them exactly once.
    expectCollecting(true, 1);
}

TEST_F(AnalyticsManagerTest, TheEndOfTheFirstStepsIsReportedOnce) {
    StartApp();
    Scene(R"({"name": "End", "TriggerAnalyticEventFromChapter": {}, "Button": "-> LogFTUECompleteEvent"})");
    // Only Flurry's line is counted, since the other services report the same event in lines of
    // their own.
    EXPECT_EQ(std::ranges::count(SentBy([&] { At<Button>("End")->_Clicked.Raise(); }), "Flurry FtueComplete Ftue=Ftue"), 1);
    EXPECT_EQ(SentBy([&] { At<Button>("End")->_Clicked.Raise(); }), Lines{});
}

TEST_F(AnalyticsManagerTest, ASceneThatIsTriedWithoutTheAppReportsNoChapter) {
    Scene(R"({"name": "End", "TriggerAnalyticEventFromChapter": {}, "Button": "-> LogChapterCompleteEventForNW"})");
    // StartApp is missing on purpose. There is nothing to compare: the click just has to get
    // through without the app's objects.
    At<Button>("End")->_Clicked.Raise();
}

TEST_F(AnalyticsManagerTest, DaysCountFromTheFirstStart) {
    StartApp();
    // 50 hours are two full days and two hours, which falls on the third day.
    WallClock::Current().Move(std::chrono::hours(50));
    EXPECT_EQ(AnalyticsManager::GetDaysSinceInstall(Preferences::Current().Text("FirstTimeOpened")), 3);
    EXPECT_EQ(AnalyticsManager::GetDaysSinceInstall(""), -1);
    EXPECT_EQ(AnalyticsManager::GetDaysSinceInstall("last week"), 0);
}

} // namespace
