/*
 * Plays posts in a running chapter, with the handler's address or canvas changed before the post
 * is shown, and checks what appears on the phone and how the story goes on. The last test builds a
 * small scene without a handler instead, and reads the log.
 */
#include "Chapter/Posts/SocialMediaPostHandler.h"
#include "Flow/Flowchart.h"
#include "Harness/App/AppTest.h"

using namespace Quarrow;

using PostsTest = EngineTest;

TEST_F(PostsTest, APhoneNeedsOnlyThePartsOfItsKindOfPosts) {
    play.RunStep("chapter KH/0");
    File("phone.json", R"({"template": "posts/phone.json",
                           "SocialMediaPostItem": {"postImage": null, "messageTitle": null, "messageTime": null}})");
    // LoadView reads the address when a post is shown, so it has to be replaced before the tap.
    SocialMediaPostHandler::Instance()->pictageamPostItem = "phone.json";
    play.RunText(R"(tap ToPhone
                    until Phone/Locked active
                    expect Phone/Post inactive
                    tap Locked/Notice
                    expect Thread/*[2]/Bubble/Name _Text Tom)");
}

TEST_F(PostsTest, ThePhonesCanvasMayHoldItsHandler) {
    play.RunStep("chapter KH/0");
    Ref<SocialMediaPostHandler> posts = SocialMediaPostHandler::Instance();
    posts->inspectCanvas = posts->Owner();
    // The handler's own object is hidden now, so the post appears only if its loading can begin
    // without an active object.
    posts->Owner()->SetActive(false);
    play.RunText("tap ToPhone\nuntil Phone/Locked active within 1");
}

TEST_F(PostsTest, AViewThatFailsToLoadCountsAsClosed) {
    play.RunStep("chapter KH/0");
    SocialMediaPostHandler::Instance()->pictageamPostItem = "ui/panel.json";
    play.RunText(R"(expect error "Not able to instantiate"
                    tap ToPhone
                    until Story variables[posts] 1 within 2
                    expect Posts/Dimmer inactive)");
}

TEST_F(PostsTest, AChapterThatCantShowPostsIsReported) {
    std::string warnings;
    LogListener log([&](LogLevel level, const std::string& text) { warnings += level == LogLevel::Warning ? text : ""; });
    Scene(R"({ "name": "Story", "Flowchart": {}, "children": [
        { "name": "Post", "Block": [ { "ShowPictagramPost": "posts/chat.json" } ] } ] })");
    At<Flow::Flowchart>("Story")->ExecuteBlock("Post");
    // Compared as a whole, since the listener joins all warnings: a second one would fail the test
    // too.
    EXPECT_EQ(warnings, "Storyflow.Extension.ShowPictagramPost on Story/Post shows nothing: the chapter has no posts/posts.json");
}
