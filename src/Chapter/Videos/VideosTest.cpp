/*
 * Plays videos through both players in a running app and checks what goes on around them: music,
 * messages, muting, the error box and the callbacks. The walkthrough tests use the one
 * InGameVideoPlayer, which two of them bring along in content of their own. The cutscene tests
 * build a scene whose player object is inactive at first. A text file under a video's name serves
 * as the video that fails. Starts and failures come some time after the call, so the tests wait
 * for them with play.Until.
 */
#include "App/PlayerData/UserGameData.h"
#include "App/Sound/VelloSoundManager.h"
#include "Chapter/Videos/CutSceneVideoPlayer.h"
#include "Chapter/Videos/InGameVideoPlayer.h"
#include "Harness/App/AppTest.h"

using namespace Quarrow;

using VideosTest = AppTest;

static const std::string cVideo = "video/walkthrough.webm";

TEST_F(VideosTest, AWalkthroughPausesTheMusicUntilItIsClosedInAnyWay) {
    auto clip = Assets::Current().Load<SoundClip>("ui/click.wav", "the test");
    auto music = VelloSoundManager::GetMusicAudio(VelloSoundManager::PlayMusic(clip.get(), 1, true));
    Ref<InGameVideoPlayer> videos = InGameVideoPlayer::Instance();
    // Scene input stays off for the whole test, so every way has to close the video without it.
    Pointer::Current().SetSceneInput(false);
    // The third way presses neither the button nor the back key, so there the close has to come
    // from the video's own end.
    for (std::string way : {"tap Cinema/Safe/Close", "back", "drag Played to Played@860,0"}) {
        int starts = 0;
        videos->ShowPlayer();
        videos->PlayVideo(cVideo, [&] { starts++; });
        play.Until([&] { return starts > 0; }, "the video's start");
        EXPECT_TRUE(music->Paused());
        play.RunText("expect message 13 true\n" + way + "\nuntil Cinema inactive within 1\nexpect message 13 false");
        EXPECT_FALSE(music->Paused()) << way;
        // Checked after the close, so that a callback which ran again at any time up to then would
        // count too.
        EXPECT_EQ(starts, 1);
    }
}

// Hall is the player, the ui and the button in one, and it starts active. Its content connects
// EventHandler in addition to the connection that InstanceCreated makes. The player must count as
// closed all the same, because InstanceCreated hides ui.
TEST_F(VideosTest, AFileMayShowThePlayerAndConnectItToo) {
    // The app's own player has to go, so that the instance asked for below is the one from the
    // scene.
    InGameVideoPlayer::Instance()->Owner()->Destroy();
    Scene(R"({"name": "Hall", "InGameVideoPlayer": {"player": ".", "ui": ".", "closeButton": "."}, "Button": {},
              "VideoPlayer": {"_Events": "Hall -> EventHandler"}})");
    EXPECT_FALSE(InGameVideoPlayer::Instance()->IsOpen());
}

// Writes a player whose whole object is inactive into its file. This has to happen before
// StartApp, so that the app starts with it.
struct HiddenPlayerTest : AppTest {
    void SetUp() override {
        File("video/walkthrough_player.json", R"({"name": "Hall", "active": false, "Button": {}, "VideoPlayer": {},
            "InGameVideoPlayer": {"player": ".", "ui": ".", "closeButton": "."}})");
        StartApp();
    }
};

// The empty scene replaces the first one before the player is ever shown. ShowPlayer must still
// find its instance and switch on Hall, which is its own ui.
TEST_F(HiddenPlayerTest, OutlivesTheBootScene) {
    Scene("{}");
    InGameVideoPlayer::Instance()->ShowPlayer();
    play.RunText("expect Hall active");
}

TEST_F(VideosTest, AWalkthroughIsMutedWithEitherVolumeAtZero) {
    Ref<InGameVideoPlayer> videos = InGameVideoPlayer::Instance();
    // The volumes 0 and 1, then 1 and 0, must mute. With 0.5 and 1 the sound must be back, which
    // shows that the mute of the earlier videos doesn't stick.
    for (auto [main, effects, muted] : {std::tuple{0.f, 1.f, true}, {1.f, 0.f, true}, {0.5f, 1.f, false}}) {
        UserGameData::Instance()->_MainVolume = main;
        UserGameData::Instance()->_SfxVolume = effects;
        videos->PlayVideo(cVideo, {});
        EXPECT_EQ(videos->player->_Mute, muted);
    }
}

TEST_F(VideosTest, AWalkthroughThatFailsNeverStartsAndClosesWithItsBox) {
    File("broken.webm", "no video");
    InGameVideoPlayer::Instance()->PlayVideo("broken.webm", [] { FAIL(); });
    // This asks the inner player, which closes by itself when it fails. The walkthrough around it
    // stays open until the box is answered, so waiting for that one here would never end.
    play.Until([] { return !InGameVideoPlayer::Instance()->player->IsOpen(); }, "the failure");
    play.RunText("expect MessageBox/Popup/Body/Buttons/OK/Text _Text OK");
    EXPECT_NE(AnswerBox(), "");
    EXPECT_FALSE(InGameVideoPlayer::Instance()->IsOpen());
}

// Nobody presses the box's button here: a single press of the back key has to clear away both the
// box and the player.
TEST_F(VideosTest, TheBackKeyClosesAWalkthroughThatFailed) {
    File("broken.webm", "no video");
    InGameVideoPlayer::Instance()->PlayVideo("broken.webm", [] { FAIL(); });
    play.Until([] { return !InGameVideoPlayer::Instance()->player->IsOpen(); }, "the failure");
    play.Wait(0.5);
    play.Back();
    play.Wait(1);
    EXPECT_EQ(AnswerBox(), "");
    EXPECT_FALSE(InGameVideoPlayer::Instance()->IsOpen());
}

// The first video's end starts the second from inside EventHandler, while the callbacks are being
// replaced. The second video is broken, so of its three callbacks only the failure may report. The
// callback next writes nothing itself, which is why the first video's end leaves no word in told.
TEST_F(VideosTest, ACutscenesVideoTellsOnlyItsOwnCaller) {
    File("broken.webm", "no video");
    Scene(R"({ "name": "Cutscene", "CutSceneVideoPlayer": { "mediaPlayer": "Film", "uiGO": "Film" },
               "children": [ { "name": "Film", "active": false, "VideoPlayer": {} } ] })");
    Ref<CutSceneVideoPlayer> videos = world.FindComponent<CutSceneVideoPlayer>();
    std::string told;
    auto tell = [&](std::string what) { return [&told, what] { told += what + " "; }; };
    auto next = [&] { videos->PlayVideo("broken.webm", true, false, tell("started2"), tell("finished2"), tell("failed2")); };
    videos->PlayVideo(cVideo, true, false, tell("started1"), next, tell("failed1"));
    // Each callback of the second video ends its word with "2 ", so the wait also stops at a wrong
    // one, and the comparison below then shows which it was.
    play.Until([&] { return told.ends_with("2 "); }, "the second video's end");
    EXPECT_EQ(told, "started1 failed2 ");
}

TEST_F(VideosTest, ACutscenesVideoIsMutedByThePlayerOrByItsFile) {
    for (std::string silent : {"false", "true"}) {
        Scene(R"({ "name": "Cutscene", "CutSceneVideoPlayer": { "mediaPlayer": "Film", "uiGO": "Film" },
                   "children": [ { "name": "Film", "active": false, "VideoPlayer": { "_Mute": )" +
              silent + " } } ] }");
        Ref<CutSceneVideoPlayer> videos = world.FindComponent<CutSceneVideoPlayer>();
        // Volume 0 comes first, so that the round at 1 would reveal a mute by volume that was
        // mistaken for the file's own. Of the four cases only volume 1 with an unmuted file is
        // heard.
        for (float volume : {0.f, 1.f}) {
            UserGameData::Instance()->_MainVolume = volume;
            videos->PlayVideo(cVideo, true, false, {}, {}, {});
            EXPECT_EQ(videos->mediaPlayer->_Mute, volume == 0 || silent == "true");
        }
    }
}
