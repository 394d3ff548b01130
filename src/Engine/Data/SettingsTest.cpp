/*
 * Checks where settings come from and that their values stay out of the log. The fixture gathers
 * the logged lines in one string, which the tests search for parts of the values.
 */
#include "Engine/Data/Settings.h"

#include "Harness/EngineTest.h"

#include <cstdlib>

using namespace Engine;

struct SettingsTest : EngineTest {
    std::string logged;
    LogListener log{[this](LogLevel, const std::string& line) { logged += line + '\n'; }};
};

TEST_F(SettingsTest, ComeFromTheFileUnlessTheEnvironmentHasThem) {
    File("settings.json", R"({
        "wallet_key": 7193, // a number is as good as a text
        "content_host": "https://content.example",
        "title_id": "from the file"
    })");
    setenv("HEXMOOR_TITLE_ID", "from the environment", 1);
    EXPECT_EQ(Settings::Current().Text("wallet_key"), "7193");
    EXPECT_EQ(Settings::Current().Text("title_id"), "from the environment");
    // Without the variable, the next lookup falls back to the file, because Find asks the
    // environment at each call.
    unsetenv("HEXMOOR_TITLE_ID");
    EXPECT_EQ(Settings::Current().Text("title_id"), "from the file");
    EXPECT_EQ(Settings::Current().Text("other", "fallback"), "fallback");
    EXPECT_EQ(Settings::Current().Number("wallet_key", 0), 7193);

    play.ExpectError("\"progress_key\" is missing");
    EXPECT_EQ(Settings::Current().Text("progress_key"), "");
    play.ExpectError("\"content_host\" isn't a number");
    EXPECT_EQ(Settings::Current().Number("content_host", 2.5), 2.5);
    EXPECT_EQ(logged.find("content.example"), std::string::npos) << logged;
}

TEST_F(SettingsTest, AMistakeInTheFileShowsNoneOfIt) {
    play.ExpectError("settings.json: there is a mistake in line 3");
    // The text opened in the third line is never closed. "wallet_key" is well-formed but gets its
    // fallback below, since the constructor takes no values from a file with a mistake.
    File("settings.json", "{\n\"wallet_key\": 1,\n\"progress_key\": \"7193 \n}");
    EXPECT_EQ(Settings::Current().Text("wallet_key", "none"), "none");
    EXPECT_EQ(logged.find("7193"), std::string::npos) << logged;
}
