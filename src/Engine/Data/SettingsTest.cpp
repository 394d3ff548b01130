#include "Engine/Data/Settings.h"

#include "Engine/Harness/EngineTest.h"

#include <cstdlib>

struct SettingsTest : EngineTest {};

TEST_F(SettingsTest, ComeFromTheFileUnlessTheEnvironmentHasThem) {
    std::vector<std::string> lines;
    LogListener log([&](LogLevel, const std::string& line) { lines.push_back(line); });
    File("settings.json", R"({
        "wallet_key": 7193, // a number is as good as a text
        "content_host": "https://content.example",
        "title_id": "from the file"
    })");
    setenv("HEXMOOR_TITLE_ID", "from the environment", 1);
    EXPECT_EQ(CurrentSettings().Text("wallet_key"), "7193");
    EXPECT_EQ(CurrentSettings().Text("title_id"), "from the environment");
    unsetenv("HEXMOOR_TITLE_ID");
    EXPECT_EQ(CurrentSettings().Text("title_id"), "from the file");
    EXPECT_EQ(CurrentSettings().Text("other", "fallback"), "fallback");
    EXPECT_EQ(CurrentSettings().Number("wallet_key", 0), 7193);

    play.ExpectError("\"progress_key\" is missing");
    EXPECT_EQ(CurrentSettings().Text("progress_key"), "");
    play.ExpectError("\"content_host\" isn't a number");
    EXPECT_EQ(CurrentSettings().Number("content_host", 2.5), 2.5);
    for (const std::string& line : lines)
        EXPECT_EQ(line.find("content.example"), std::string::npos) << line;
}
