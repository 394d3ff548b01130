#include "Services/LocalHost.h"

#include "Engine/Content/Content.h"
#include "Engine/Content/LocalContent.h"
#include "Harness/EngineTest.h"
#include "Services/StandIns.h"

using namespace Engine;
using namespace Services;
using LocalHostTest = EngineTest;

TEST_F(LocalHostTest, ALabelTakesItsTimeAndMayFail) {
    File("names.json", R"({"cellar": ["cellar/"], "CELLAR": "cellar/scene.json", "MENU": "menu.json"})");
    File("cellar/scene.json", R"({"name": "Cellar"})");
    File("cellar/deep/text", std::string(982, 'x'));
    File("menu.json", R"({"name": "Menu"})");
    Assets::Current().AddNames(Assets::ReadNames(Folder()));
    StandIns::Current().SetDelay(2);
    StandIns::Current().Fail("local://content");

    Content::LoadScene("MENU");
    ContentTicket failing = Content::LoadScene("CELLAR");
    play.Wait(1.1);
    EXPECT_FALSE(failing.IsRunning());
    EXPECT_EQ(world.SceneName(), "MENU") << "what no label stands for comes with the app";

    StandIns::Current().Mend();
    ContentTicket download = Content::Download("cellar");
    play.Wait(1.5);
    // The scene file has 18 bytes and the text 982. After 1.5 of the 2 seconds three quarters of
    // them are here.
    EXPECT_EQ(download.BytesTotal(), 1000);
    EXPECT_NEAR(download.Completion(), 0.75, 0.02);
    EXPECT_FALSE(Content::IsHere("CELLAR"));
    play.Wait(0.6);
    EXPECT_TRUE(Content::IsHere("CELLAR"));
    // A fresh LocalContent took no part in the download, so it has to find the file by what was
    // left behind.
    LocalContent nextRun;
    EXPECT_TRUE(nextRun.IsHere(nextRun.Offer().files.at("cellar/deep/text")));
}

TEST_F(LocalHostTest, PlainFilesLieWhereAPublishedHostHasThem) {
    File("host/Dev/version.txt", "57");
    std::string body;
    // The text is a parameter and not a capture: the lambda is gone when the coroutine resumes,
    // while body lives on in the test.
    [](std::string& text) -> Task<> {
        WebRequest request{.url = "local://content/Dev/version.txt"};
        text = (co_await Ask(request)).body;
    }(body);
    play.Wait(1);
    EXPECT_EQ(body, "57");
}
