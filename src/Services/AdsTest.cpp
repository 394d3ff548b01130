#include "Services/Ads.h"

#include "Engine/Data/DataFolder.h"
#include "Engine/Input/Pointer.h"
#include "Harness/EngineTest.h"

using namespace Engine;
using namespace Services;

class AdsTest : public EngineTest {
protected:
    void Load() {
        events.clear();
        // Makes a handler that takes whatever arguments its slot passes and ignores them, adding
        // just the event's name and a space.
        auto note = [this](const std::string& event) { return [this, event](auto&&...) { events += event + ' '; }; };
        ad = Ads::Current().LoadRewarded(
            "unit", {{"npa", "1"}},
            {note("loaded"), note("not-loaded"), note("not-shown"), note("paid"), note("rewarded"), [this] {
                 ad = nullptr; // the owner may load the next ad at once
                 events += "closed ";
             }});
        EXPECT_FALSE(ad->IsLoaded());
        play.Wait(1);
    }
    std::shared_ptr<RewardedAd> ad;
    std::string events;
};

TEST_F(AdsTest, OnlyAVideoWatchedToItsEndIsRewarded) {
    bool ready = false;
    Ads::Current().Initialize([&] { ready = true; });
    Load();
    EXPECT_TRUE(ready && ad->IsLoaded());
    ad->Show();
    // Stops short of the countdown's end, so closing now must leave out rewarded, and the second
    // wait shows that it doesn't come later either.
    play.Wait(4);
    play.RunStep("tap AdVideo/Close");
    play.Wait(4);
    EXPECT_EQ(events, "loaded paid closed ");
    EXPECT_FALSE(world.Find("AdVideo"));

    Load();
    ad->Show();
    world.ClearScene(); // it lies above whatever scene there is
    Pointer::Current().SetSceneInput(false);
    world.SetTimeScale(0); // the video also plays while the game is paused
    for (int i = 0; i < 600; i++)
        play.Frame();
    play.RunStep("tap AdVideo/Close");
    EXPECT_EQ(events, "loaded paid rewarded closed ");
    EXPECT_EQ(DataFolder::Current().Read("events.log"), "Ads Load unit=unit npa=1\nAds Load unit=unit npa=1\n");
}

TEST_F(AdsTest, ReportsWhatItCantLoadOrShow) {
    play.RunStep("service fail \"ad load\"");
    Load();
    // Reports at once, since the ad never loaded. The Show further down gets its answer later and
    // needs the wait.
    ad->Show();
    EXPECT_EQ(events, "not-loaded not-shown ");
    play.RunStep("service mend");
    play.RunStep("service fail \"ad show\"");
    Load();
    ad->Show();
    play.Wait(1);
    EXPECT_EQ(events, "loaded not-shown ");
}
