/*
 * Checks the video player with a tiny generated film in which each tenth of a second has its own
 * grey, so the brightness at the screen's centre tells which picture is shown. Events are gathered
 * as one character each, so comparing a text checks both which came and in which order. The last
 * two tests leave out the player and drive a VideoStream directly in real time.
 */
#include "Engine/Drawing/Screen.h"
#include "Engine/Video/VideoPlayer.h"
#include "Engine/Video/VideoStream.h"
#include "Harness/EngineTest.h"
#include "Harness/WebServer.h"

namespace Engine {

class VideoTest : public EngineTest {
protected:
    // A second of ten grey pictures, each lighter than the last.
    static std::string Greys() {
        std::string file = "YUV4MPEG2 W32 H16 F10:1 C444\n";
        // Brightness in a video runs from 16 to 235 and is stretched to 0 to 255 on the screen.
        // Picture 3 has 16 + 60, which is shown as 60 * 255 / 219, about 70. The two colour planes
        // are at their neutral middle, so the picture stays grey.
        for (int i = 0; i < 10; i++)
            file += "FRAME\n" + std::string(32 * 16, static_cast<char>(16 + 20 * i)) + std::string(2 * 32 * 16, '\x80');
        return file;
    }
    void SetUp() override {
        File("greys.y4m", Greys());
        Scene(R"({ "objects": [{ "name": "Camera", "Camera": {} }, { "name": "Film", "template": "video/player.json" }] })");
        film = At<VideoPlayer>("Film");
        // The characters follow the order of VideoEvent: + is Started, - is Finished and ! is
        // Failed.
        film->_Events.Listen(film,
                             [this](Ref<VideoPlayer>, VideoEvent event, VideoError) { told += "+-!"[static_cast<int>(event)]; });
        Screen::Current().SetSize({192, 108});
    }
    // In a grey pixel all channels are equal, so the lowest byte is enough.
    int Grey() { return Screen::Current().TakePicture().At(96, 54) & 255; }
    // This also empties the text, so each check sees only the events since the one before.
    std::string Told() { return std::exchange(told, ""); }

    Ref<VideoPlayer> film;
    std::string told;
};

TEST_F(VideoTest, PlaysInGameTime) {
    film->Open("greys.y4m");
    // Open itself tells nothing, as events are raised only in a frame.
    EXPECT_EQ(Told(), "");
    play.Wait(0.35);
    EXPECT_EQ(Told(), "+");
    int third = Grey();
    EXPECT_NEAR(third, 70, 3);
    film->Pause();
    play.Wait(5);
    EXPECT_EQ(Grey(), third);
    film->Play();
    // The pause didn't count, so the time goes on from 0.35 to about 0.65, where picture 6 is
    // shown. The next wait leads to 0.95 and picture 9, and the last one past the end at 1.
    play.Wait(0.3);
    EXPECT_NEAR(Grey(), 140, 3);
    play.Wait(0.3);
    EXPECT_NEAR(Grey(), 210, 3);
    EXPECT_EQ(Told(), "");
    play.Wait(0.1);
    EXPECT_EQ(Told(), "-");
    EXPECT_FALSE(film->IsPlaying());

    film->_Loop = true;
    // The video had finished, so Play opens it anew, which is why a second Started is expected.
    // After two rounds 0.15 seconds remain, which is picture 1 with a grey of 23.
    film->Play();
    play.Wait(2.15);
    EXPECT_EQ(Told(), "+");
    EXPECT_NEAR(Grey(), 23, 3);

    film->Owner()->SetActive(false);
    EXPECT_FALSE(film->IsOpen());
    // Becoming active opens only what _Video names, not what was last given to Open, so the screen
    // stays black.
    film->Owner()->SetActive(true);
    EXPECT_EQ(Grey(), 0);
}

TEST_F(VideoTest, HasStartedOnceItsFirstPictureIsSeenThoughItWasPausedWhileItLoaded) {
    film->Open("greys.y4m", false);
    play.Wait(0.2);
    EXPECT_EQ(Told(), "");
    film->Open("greys.y4m");
    // Pausing doesn't take back the wish to play, so Started is told although the time stays at 0.
    film->Pause();
    play.Wait(0.2);
    EXPECT_EQ(Told(), "+");
    EXPECT_EQ(film->Time(), 0);
}

TEST_F(VideoTest, FillsItsRectangle) {
    Scene(R"({"name": "Screen", "Canvas": {"_DesignSize": [192, 108]}, "children": [
              {"name": "Film", "at": [10, 10], "UIRect": {"_Size": [90, 50], "_Anchors": "BottomLeft", "_Pivot": [0, 0]}, "VideoPlayer": {}}]})");
    At<VideoPlayer>("Screen/Film")->Open("greys.y4m");
    play.Wait(0.95);
    // The rectangle covers the columns 10 to 100 and, counted from the top, the rows 48 to 98. The
    // first point lies inside it, the second to its right.
    EXPECT_GT(Screen::Current().TakePicture().At(20, 90) & 255, 150);
    EXPECT_EQ(Screen::Current().TakePicture().At(110, 90) & 255, 0);
}

TEST_F(VideoTest, IsNotDistortedWhenTheScreenGetsAnotherShape) {
    Scene(R"({"name": "Screen", "Canvas": {}, "children": [
              {"name": "Film", "UIRect": {"_Size": [0, 0], "_Anchors": "Stretch"}, "VideoPlayer": {}}]})");
    At<VideoPlayer>("Screen/Film")->Open("greys.y4m");
    play.Wait(0.95);
    Screen::Current().SetSize({192, 192});
    // The new shape reaches the stream in the next frame. The pictures are then 192 wide and 96
    // high, in the rows 48 to 144.
    play.Wait(0.1);
    EXPECT_EQ(Screen::Current().TakePicture().At(96, 30) & 255, 0); // black above the pictures, which are twice as wide as high
    EXPECT_GT(Screen::Current().TakePicture().At(96, 60) & 255, 150);
}

TEST_F(VideoTest, TheControlsPauseJumpAndClose) {
    Pointer::Current().SetSceneInput(false); // the buttons still work
    film->Open("greys.y4m");
    play.Wait(0.2);
    play.RunText("tap Film/Controls/Play");
    EXPECT_FALSE(film->IsPlaying());
    play.RunText("tap 0.6,-4.9"); // the middle of the bar
    // The film lasts one second, so the middle of the bar is 0.5. It is paused, so the time stays
    // there.
    EXPECT_NEAR(film->Time(), 0.5, 0.01);
    // Only the x of the pointer counts, so the drag may leave the bar's height.
    play.RunText("drag Film/Controls/Bar to 4.9,2");
    EXPECT_NEAR(film->Time(), 0.75, 0.01);
    play.RunText("tap Film/Controls/Play");
    play.Wait(0.1);
    EXPECT_TRUE(film->IsPlaying());
    play.RunText("tap Film/Controls/Close");
    EXPECT_FALSE(film->IsOpen());
}

TEST_F(VideoTest, OpensFilesOfTheContentAndWebPages) {
    WebServer server;
    server.Get("/greys.y4m",
               [](const httplib::Request&, httplib::Response& response) { response.set_content(Greys(), "video/x-yuv4mpeg"); });
    server.Start();
    File("text.mp4", "no video at all");
    File("live.sdp", "v=0\nc=IN IP4 127.0.0.1\nm=video 45678 RTP/AVP 96\na=rtpmap:96 H264/90000\n");
    // The file really exists outside the content folder, so the failures below can't come from its
    // absence.
    std::filesystem::copy(Folder() / "greys.y4m", Folder() / "../outside.y4m");
    File("list.m3u", "#EXTM3U\n../outside.y4m\n");
    File("parts.edl", "# mpv EDL v0\n" + (Folder() / "../outside.y4m").string() + "\n");
    play.ExpectError("leads out of the content folder");
    play.ExpectError("VideoPlayer on Film: there is no video ");
    const std::pair<std::string, const char*> videos[] = {{server.Url("/greys.y4m"), "+-"},
                                                          {server.Url("/lost.y4m"), "!"},
                                                          {"text.mp4", "!"},
                                                          {"../outside.y4m", "!"},
                                                          {"live.sdp", "!"},
                                                          {(Folder() / "greys.y4m").string(), "!"},
                                                          {"av://lavfi:testsrc", "!"},
                                                          {"list.m3u", "!"},
                                                          {"parts.edl", "!"}};
    for (const auto& [video, expected] : videos) {
        film->Open(video);
        // This is long enough for the film of one second to start and to finish.
        play.Wait(1.1);
        EXPECT_EQ(Told(), expected) << video;
    }
}

TEST_F(VideoTest, EndingBeforeItsLengthIsALostConnectionOnlyOnTheWeb) {
    // A second whose header promises a minute. A file without sound whose last picture stands for long also ends like that.
    std::string brief = std::string(".snd\0\0\0\x18\0\x07\x53\0\0\0\0\x02\0\0\x1f\x40\0\0\0\x01", 24) + std::string(8000, '\0');
    File("brief.au", brief);
    WebServer server;
    server.Get("/brief.au",
               [&](const httplib::Request&, httplib::Response& answer) { answer.set_content(brief, "audio/basic"); });
    server.Start();
    using enum VideoStream::State;
    // Both sources end after about one second of a promised 60, far more than the 5 seconds that
    // are tolerated. The local file counts as finished, while the one from the web counts as
    // broken off.
    for (const auto& [source, end] :
         {std::pair((Folder() / "brief.au").string(), Finished), {server.Url("/brief.au"), CantPlay}}) {
        VideoStream stream(source, false);
        // A stream begins paused and would never reach its end without this.
        stream.SetSwitches(false, true, false);
        VideoStream::State state = Loading;
        // The states from Finished on are final, so the loop stops at the first of them, or after
        // some ten seconds.
        for (int tries = 0; state < Finished && tries < 1000; tries++) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            state = stream.Update();
        }
        EXPECT_EQ(state, end) << source;
    }
}

TEST_F(VideoTest, TheAppGoesOnThoughTheHostOfAClosedVideoIsStillSearched) {
    auto lost = std::make_unique<VideoStream>("http://silent.test/film.webm", false); // WebTest.cpp makes this search take long
    // The search has to be under way before the stream is destroyed.
    std::this_thread::sleep_for(std::chrono::milliseconds(300));
    auto begin = std::chrono::steady_clock::now();
    // For a web address the destructor leaves the slow clean-up to a thread, so this has to return
    // quickly.
    lost.reset();
    EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(1));
}

} // namespace Engine
