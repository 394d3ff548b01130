/*
 * Changes the app's build type to LIVE in a scene and expects the console's object to be gone
 * shortly after the start.
 */
#include "Harness/App/AppTest.h"

using namespace Quarrow;

class DeveloperConsoleTest : public AppTest {
    void SetUp() override {}
};

TEST_F(DeveloperConsoleTest, ALiveBuildHasNone) {
    File("live.json", R"({"template": "app.json", "change": {"MainApp": {"MainApp": {"_BuildType": "LIVE"}}}})");
    play.RunText("scene live.json\nwait 0.1\nexpect MainApp active\nexpect Console gone");
}
