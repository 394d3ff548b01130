#include "Chapter/Posts/SocialMediaPostHandler.h"
#include "Harness/App/AppTest.h"

using namespace Quarrow;

using PostsTest = EngineTest;

TEST_F(PostsTest, AViewThatFailsToLoadCountsAsClosed) {
    play.RunStep("chapter KH/0");
    SocialMediaPostHandler::Instance()->pictageamPostItem = "ui/panel.json";
    play.RunText(R"(expect error "Not able to instantiate"
                    tap ToPhone
                    until Story variables[posts] 1 within 2
                    expect Posts/Dimmer inactive)");
}
