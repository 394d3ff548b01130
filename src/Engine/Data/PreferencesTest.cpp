#include "Engine/Data/Preferences.h"

#include "Engine/Data/DataFolder.h"
#include "Harness/EngineTest.h"

using namespace Engine;

// The next run of the app finds the values of the last one.
TEST(PreferencesTest, OutliveTheApp) {
    ScratchFolder folder;
    auto run = [&](auto use) {
        World world;
        DataFolder::Current().MoveTo(folder.path);
        use(Preferences::Current(), world);
    };
    run([](Preferences& preferences, World&) {
        EXPECT_FALSE(preferences.Has("lang"));
        preferences.Set("lang", 6);
        preferences.Set("GlobalVolume", 0.3f);
        preferences.Set("FirstTimeOpened", "1 May \"2024\"");
        preferences.Set("migrate", 1);
        preferences.Delete("migrate");
    });
    run([](Preferences& preferences, World& world) {
        EXPECT_EQ(preferences.Int("lang"), 6);
        EXPECT_EQ(preferences.Float("GlobalVolume"), 0.3f);
        EXPECT_EQ(preferences.Text("FirstTimeOpened"), "1 May \"2024\"");
        EXPECT_EQ(preferences.Int("migrate", -1), -1);
        EXPECT_EQ(preferences.Int("FirstTimeOpened", 7), 7) << "another kind of value";

        // A change is safe once its frame is over, though the app may be killed after it.
        preferences.Set("lang", 2);
        world.Step(1 / 60.0);
        EXPECT_NE(DataFolder::Current().Read("preferences.json")->find("\"lang\": 2"), std::string::npos);
        preferences.Delete("lang"); // this change is saved too, although it comes soon after the last
        world.Step(1 / 60.0);
        EXPECT_EQ(DataFolder::Current().Read("preferences.json")->find("lang"), std::string::npos);
        preferences.Set("lang", 4);
        world.Step(1 / 60.0);
        EXPECT_NE(DataFolder::Current().Read("preferences.json")->find("\"lang\": 4"), std::string::npos);
        preferences.Set("lang", 3);
        world.SetFocus(false); // no frame may follow
        EXPECT_NE(DataFolder::Current().Read("preferences.json")->find("\"lang\": 3"), std::string::npos);
    });
    run([&](Preferences&, World&) { DataFolder::Current().Write("preferences.json", "{\"lang\": 2"); });
    run([](Preferences& preferences, World&) { EXPECT_FALSE(preferences.Has("lang")) << "a damaged file"; });
}
