/*
 * Checks sound sources by comparing what reaches the sound card with levels and times known in
 * advance. A test writes files of constant level, builds a scene around them, and lets time pass.
 * There are two clocks: play.Frame and play.Wait move the game, while rendering moves the card
 * that writes into memory. Hear moves both in step, and some tests move just one of them, to
 * imitate a slow frame or a card that stands still. OpenCard has to come before Hear, which
 * renders from the card it opened.
 */
#include "Engine/Sound/SoundClip.h"
#include "Engine/Sound/SoundMixer.h"
#include "Engine/Sound/Sounds.h"

#include "Harness/EngineTest.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/alc.h>
#include <AL/alext.h>
#include <SDL_events.h>
#include <sndfile.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
#include <future>

namespace Engine {

class SoundTest : public EngineTest {
protected:
    // Files and card share this rate, so samples aren't converted on the way. It has to be a
    // multiple of 60: Hear renders 48000 / 60 = 800 samples for each frame, and a remainder would
    // let the card fall behind the game.
    static constexpr int cRate = 48000;

    // OpenAL reads this variable when it starts up, so it has to be set before a test opens a
    // device.
    SoundTest() { setenv("ALSOFT_DRIVERS", "null", 1); } // if a test opens a card, it is one that nobody hears

    // A sound whose samples all have one value on each channel, so that every gap and every change of volume shows.
    void Sound(const std::string& address, double seconds, std::vector<float> levels,
               int format = SF_FORMAT_WAV | SF_FORMAT_FLOAT, int rate = cRate) {
        // The empty file is there so that FindFile can turn the address into a path, which sf_open
        // then overwrites.
        File(address, "");
        SF_INFO info = {0, rate, static_cast<int>(levels.size()), format, 0, 0};
        SNDFILE* file = sf_open(Assets::Current().FindFile(address)->c_str(), SFM_WRITE, &info);
        // The count follows cRate, not the rate in the header. With another rate, the clip's
        // length therefore differs from the seconds asked for.
        for (int i = 0; i < std::lround(seconds * cRate); i++)
            sf_writef_float(file, levels.data(), 1);
        sf_close(file);
    }

    // A sound card that writes into memory, as fast as the test runs.
    void OpenCard() {
        // Stereo floats have the layout of Vec2, which lets Hear render straight into its vector.
        const ALCint attributes[] = {
            ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT, ALC_FREQUENCY, cRate, 0};
        mCard = alcLoopbackOpenDeviceSOFT(nullptr);
        // Open closes the card before this one together with its context, so a test may call
        // OpenCard again to change cards.
        Sounds::Current().Open(alcCreateContext(mCard, attributes));
    }

    // The left and right samples of the next seconds.
    std::vector<Vec2> Hear(double seconds) {
        std::vector<Vec2> heard;
        for (int frame = 0; frame < std::lround(seconds * 60); frame++) {
            // The frame comes first, so that what the test has just changed reaches the voices
            // before the card renders.
            play.Frame();
            heard.resize(heard.size() + cRate / 60);
            alcRenderSamplesSOFT(mCard, &heard[heard.size() - cRate / 60], cRate / 60);
        }
        return heard;
    }
    // The volume after it has stopped changing.
    Vec2 Loudness() { return Hear(0.1).back(); }

    // Belongs to Sounds once it is open, and is closed there. Don't close it here.
    ALCdevice* mCard = nullptr;
};

TEST_F(SoundTest, WithoutACardSoundsRunInGameTime) {
    Sound("jingle.wav", 0.5, {1});
    Scene(R"({ "name": "Bell", "SoundSource": { "_Clip": "jingle.wav" } })");
    auto bell = At<SoundSource>("Bell");
    int ended = 0;
    bell->_Ended.Listen(bell, [&] { ended++; });

    // The clip lasts 0.5 s at pitch 1, so 0.25 s at pitch 2 and 1 s at pitch 0.5, where it still
    // plays after 0.95 s.
    struct {
        float pitch;
        bool loop;
        double wait;
        bool plays;
    } cases[] = {
        {1, false, 0.45, true}, {1, false, 0.5, false}, {2, false, 0.25, false}, {0.5, false, 0.95, true}, {1, true, 1.7, true}};
    for (const auto& c : cases) {
        bell->_Pitch = c.pitch;
        bell->_Loop = c.loop;
        ended = 0;
        bell->Play();
        play.Wait(c.wait);
        EXPECT_EQ(bell->IsPlaying(), c.plays) << c.pitch << " " << c.wait;
        // Compares a count with a bool: exactly one event if the clip has ended, none if it still
        // plays or loops.
        EXPECT_EQ(ended, !c.plays);
    }
    // The last case looped for 1.7 s: three passes of 0.5 s, and 0.2 s into the fourth.
    EXPECT_NEAR(bell->Time(), 0.2, 0.02);

    bell->Pause();
    play.Wait(2);
    EXPECT_FALSE(bell->IsPlaying());
    bell->_Loop = false;
    bell->Unpause();
    // Goes on from 0.2 s to 0.45 s, just short of the end. Had the pause counted, the clip would
    // be over.
    play.Wait(0.25);
    EXPECT_TRUE(bell->IsPlaying());
    bell->Owner()->SetActive(false);
    EXPECT_FALSE(bell->IsPlaying());
    EXPECT_EQ(ended, 0);
}

TEST_F(SoundTest, InTheBackgroundTheCardRests) {
    ALCdevice* card = alcOpenDevice(nullptr);
    Sounds::Current().Open(alcCreateContext(card, nullptr));
    // Watches the device's clock, which moves whenever the card renders, even if no sound plays.
    // It returns as soon as the clock moves, so the 5000 ms below are just a limit, while the 100
    // ms are waited out in full.
    auto runsWithin = [card](int milliseconds) {
        ALCint64SOFT begin = 0, now = 0;
        alcGetInteger64vSOFT(card, ALC_DEVICE_CLOCK_SOFT, 1, &begin);
        for (now = begin; now == begin && milliseconds-- > 0; alcGetInteger64vSOFT(card, ALC_DEVICE_CLOCK_SOFT, 1, &now))
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return now != begin;
    };
    // SDL calls event watches from within SDL_PushEvent, so FollowApp has already paused or
    // resumed the card when this returns.
    auto tell = [](uint32_t type) {
        SDL_Event event{type};
        SDL_PushEvent(&event);
    };
    EXPECT_TRUE(runsWithin(5000));
    tell(SDL_APP_DIDENTERBACKGROUND);
    play.Frame(); // a phone may still have time for some
    EXPECT_FALSE(runsWithin(100));
    tell(SDL_APP_DIDENTERFOREGROUND);
    EXPECT_TRUE(runsWithin(5000));
}

TEST_F(SoundTest, AMissingSoundIsSilenceAndOneLine) {
    play.ExpectError("There is no sound lost.ogg, asked for by scene.json: Bell: SoundSource._Clip");
    play.ExpectError("noise.ogg, asked for by scene.json: Bell: SoundSource#2._Clip");
    play.ExpectError("cut.ogg, asked for by scene.json: Bell: SoundSource#3._Clip: the sound breaks off");
    play.ExpectError("fast.wav, asked for by scene.json: Bell: SoundSource#4._Clip: 2000000000 samples a second are too many");
    File("noise.ogg", "no sound at all");
    Sound("cut.ogg", 1, {0.5}, SF_FORMAT_OGG | SF_FORMAT_VORBIS);
    std::filesystem::path cut = *Assets::Current().FindFile("cut.ogg");
    // Without its last 10 bytes, the final Ogg page is incomplete, though the start of the file
    // can still be read.
    std::filesystem::resize_file(cut, std::filesystem::file_size(cut) - 10);
    // A voice decodes half a second at a time. At this rate, that would take a buffer of 2 billion
    // floats.
    Sound("fast.wav", 0.1, {0.5}, SF_FORMAT_WAV | SF_FORMAT_FLOAT, 2'000'000'000);
    Scene(R"({ "name": "Bell", "SoundSource": { "_Clip": "lost.ogg" }, "SoundSource#2": { "_Clip": "noise.ogg" },
               "SoundSource#3": { "_Clip": "cut.ogg" }, "SoundSource#4": { "_Clip": "fast.wav" } })");
    int ended = 0;
    for (auto& source : play.Find("Bell")->GetAll<SoundSource>()) {
        source->_Ended.Listen(source, [&] { ended++; });
        // Looping must not keep a clip without sound alive: it would begin again forever, and
        // _Ended would never come.
        source->_Loop = true;
        source->Play();
    }
    play.Frame();
    EXPECT_EQ(ended, 4); // missing clips end at once, so that nobody waits for them forever
}

TEST_F(SoundTest, PlaysEachKindOfFileToItsEnd) {
    OpenCard();
    Scene(R"({ "name": "Bell", "SoundSource": {} })");
    auto bell = At<SoundSource>("Bell");
    std::pair<const char*, int> kinds[] = {{"a.wav", SF_FORMAT_WAV | SF_FORMAT_PCM_16},
                                           {"a.flac", SF_FORMAT_FLAC | SF_FORMAT_PCM_16},
                                           {"a.ogg", SF_FORMAT_OGG | SF_FORMAT_VORBIS},
                                           {"a.mp3", SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III}};
    for (auto [address, format] : kinds) {
        Sound(address, 1.2, {0.5}, format);
        auto clip = Assets::Current().Load<SoundClip>(address, "the test");
        // The tolerance is for formats such as MP3, which stores blocks of 1152 samples, 24 ms at
        // this rate, and so may not keep the exact length.
        EXPECT_NEAR(clip->Length(), 1.2, 0.06) << address;
        bell->_Clip = clip.get();
        bell->Play();
        Hear(1.1);
        EXPECT_TRUE(bell->IsPlaying()) << address;
        EXPECT_NEAR(bell->Time(), 1.1, 0.05) << address;
        // 1.3 s in all, which is past the end even of a clip that came out 0.06 s too long.
        Hear(0.2);
        EXPECT_FALSE(bell->IsPlaying()) << address;
    }
}

TEST_F(SoundTest, ALongSoundHasNoGaps) {
    OpenCard();
    Sound("music.wav", 1.3, {0.5});
    Scene(R"({ "name": "Music", "SoundSource": { "_Clip": "music.wav", "_Loop": true, "_PlayOnStart": true } })");
    std::vector<Vec2> heard;
    // A new voice queues two pieces of 0.5 s in its first frame, enough for 0.9 s. Later it gains
    // one piece in each frame, up to eight. As the first of them is partly played, at least 3.5 s
    // remain, enough for 3 s.
    for (double slowFrame : {0.9, 3.0}) { // the first one, in which a scene's pictures are still new, and a later one
        play.Frame();
        size_t before = heard.size(), length = std::lround(slowFrame * cRate);
        heard.resize(before + length);
        // Renders the whole time in one go, with no frame in between that could refill the queue.
        alcRenderSamplesSOFT(mCard, &heard[before], static_cast<ALCsizei>(length));
        std::ranges::copy(Hear(3), std::back_inserter(heard));
    }
    for (size_t i = 0; i < heard.size(); i++)
        ASSERT_NEAR(heard[i].x, 0.5f, 0.01f) << "after " << static_cast<double>(i) / cRate << " s";

    At<SoundSource>("Music")->_Loop = false; // ends with the pass under way
    // Up to 4 s that were decoded for looping may still be queued, and they must not be played
    // out. 1.4 s is longer than one pass of 1.3 s, wherever the sound was in it.
    Hear(1.4);
    EXPECT_FALSE(At<SoundSource>("Music")->IsPlaying());
    EXPECT_EQ(Loudness(), Vec2());
}

// The clip is shorter than a piece: one piece of 0.5 s holds five passes, so the file is rewound
// within it.
TEST_F(SoundTest, AShortSoundLoopsOn) {
    OpenCard();
    Sound("tick.wav", 0.1, {0.5});
    Scene(R"({ "name": "Clock", "SoundSource": { "_Clip": "tick.wav", "_Loop": true, "_PlayOnStart": true } })");
    Hear(2);
    EXPECT_TRUE(At<SoundSource>("Clock")->IsPlaying());
    EXPECT_EQ(Loudness(), Vec2(0.5f, 0.5f));
}

TEST_F(SoundTest, ASoundThatEndsDuringAFrameIsHeardOnce) {
    OpenCard();
    Sound("click.wav", 0.01, {0.5});
    Scene(R"({ "name": "Key", "SoundSource": { "_Clip": "click.wav" } })");
    auto key = At<SoundSource>("Key");
    std::atomic<bool> over = false;
    std::future<int> heard = std::async(std::launch::async, [&] { // a real card plays at the same time as frames run
        int loud = 0;
        // 48 samples are 1 ms, a tenth of the click, so the card can reach the end of the sound
        // between any two steps of a frame.
        for (std::array<Vec2, 48> samples; !over;) {
            alcRenderSamplesSOFT(mCard, samples.data(), samples.size());
            loud += static_cast<int>(std::ranges::count_if(samples, [](Vec2 sample) { return sample.x > 0.49f; }));
            std::this_thread::sleep_for(std::chrono::microseconds(100)); // or the frames would mostly wait for it
        }
        return loud;
    });
    static constexpr int cTimes = 50;
    for (int i = 0; i < cTimes; i++) {
        key->Play();
        while (key->IsPlaying())
            play.Frame(0); // thousands of frames may pass before the card plays on
    }
    // Has to come before heard.get(), which waits for the thread, and that runs until this is set.
    over = true;
    // A click has 480 samples, so 50 of them have 24000. One sample more or less for each is
    // allowed, but a click that began again would add up to 480.
    EXPECT_NEAR(heard.get(), cTimes * cRate / 100, cTimes); // Debian 14's OpenAL fades out after the end
}

TEST_F(SoundTest, AnotherCardGoesOnWhereTheLastOneWas) {
    OpenCard();
    Sound("speech.wav", 2, {0.5});
    Scene(R"({ "name": "Speaker", "SoundSource": { "_Clip": "speech.wav", "_PlayOnStart": true } })");
    auto speaker = At<SoundSource>("Speaker");
    Hear(0.5);
    // Closing the first card frees the voice, so the new one has to begin at the time the source
    // has reached.
    OpenCard();
    Hear(0.5);
    speaker->Pause();
    OpenCard();
    speaker->Unpause();
    EXPECT_GT(Loudness().x, 0.1f);
    // 0.5 s on each of the first two cards and 0.1 s on the third. Changing cards while paused
    // adds nothing.
    EXPECT_NEAR(speaker->Time(), 1.1, 0.1);
}

TEST_F(SoundTest, WhileTheCardStandsStillSoundsRunSilently) {
    OpenCard();
    Sound("speech.wav", 3, {0.5});
    Scene(R"({ "name": "Speaker", "SoundSource": { "_Clip": "speech.wav", "_PlayOnStart": true } })");
    auto speaker = At<SoundSource>("Speaker");
    Hear(0.5);
    play.Wait(4);
    // For the first 3 s, the source still waits for the card. Then it follows the game time for
    // the remaining second: 0.5 + 1 = 1.5.
    EXPECT_NEAR(speaker->Time(), 1.5, 0.1);
    EXPECT_GT(Loudness().x, 0.1f); // it plays again
    // From 1.6 s on, it waits 3 s again and then runs for 2 s, which takes it past its end at 3 s.
    play.Wait(5);
    EXPECT_FALSE(speaker->IsPlaying());
    EXPECT_EQ(Loudness(), Vec2()); // what was missed isn't heard later
}

TEST_F(SoundTest, APausedSoundGoesOnWhereItWasAlsoAfterASlowFrame) {
    OpenCard();
    Sound("speech.wav", 2, {0.5});
    Scene(R"({ "name": "Speaker", "SoundSource": { "_Clip": "speech.wav", "_PlayOnStart": true } })");
    auto speaker = At<SoundSource>("Speaker");
    std::vector<Vec2> heard(cRate);
    // First 0.1 s and 1 s are heard, which makes 1.1. Then it would get to 2.2, but the clip ends
    // at 2. The voice has stopped by then, and its time has to count the whole queue.
    for (double time : {1.1, 2.0}) { // the second time, it ends before it can be paused
        Hear(0.1);
        alcRenderSamplesSOFT(mCard, heard.data(), cRate);
        speaker->Pause();
        Hear(0.1);
        EXPECT_NEAR(speaker->Time(), time, 0.01);
        speaker->Unpause();
    }
    Hear(0.1);
    EXPECT_FALSE(speaker->IsPlaying());
}

TEST_F(SoundTest, SettingsAreHeardAtOnce) {
    OpenCard();
    Sound("hum.wav", 5, {0.5});
    Sound("stereo.wav", 1, {0.5, 0.25});
    File("mixer.json", R"({ "_Snapshots": { "Snapshot": {}, "uiOnly": { "Music": 0.5 } } })");
    Scene(R"({ "objects": [
        { "name": "Camera", "Camera": {} },
        { "name": "Hum", "SoundSource": { "_Clip": "hum.wav", "_Loop": true, "_Group": "Music" } },
        { "name": "Stereo", "SoundSource": { "_Clip": "stereo.wav" } } ] })");
    auto hum = At<SoundSource>("Hum");
    hum->Play();
    Vec2 full = Loudness();
    // Can be compared exactly, because a voice copies a mono clip to both channels and doesn't
    // place it in space.
    EXPECT_EQ(full, Vec2(0.5f, 0.5f)); // as in the file

    hum->_Volume = 0.5f;
    EXPECT_NEAR(Loudness().x, full.x / 2, 0.01f);
    hum->_Mute = true;
    EXPECT_EQ(Loudness(), Vec2());
    hum->_Mute = false;
    hum->_Volume = 1;
    Sounds::Current().SetMuted(true);
    EXPECT_EQ(Loudness(), Vec2());
    Sounds::Current().SetMuted(false);

    auto mixer = Assets::Current().Load<SoundMixer>("mixer.json", "the test");
    EXPECT_FALSE(mixer->Apply("nothing", 0));
    EXPECT_TRUE(mixer->Apply("uiOnly", 1));
    // With the 0.1 s of Loudness, half of the fade from 1 to 0.5 has passed, which gives 0.75.
    Hear(0.4);
    EXPECT_NEAR(Loudness().x, full.x * 0.75f, 0.01f);
    Hear(1);
    EXPECT_NEAR(Loudness().x, full.x / 2, 0.01f);
    // This snapshot lists no groups, so Music goes back to 1, and with 0 seconds it does so at
    // once.
    EXPECT_TRUE(mixer->Apply("Snapshot", 0));
    EXPECT_NEAR(Loudness().x, full.x, 0.01f);

    hum->_Pan = -1;
    Vec2 left = Loudness();
    EXPECT_GT(left.x, 4 * left.y);
    hum->_Pan = 0;
    EXPECT_EQ(Loudness(), full);

    hum->_SpatialBlend = 1;
    // Measured anew, since a sound placed in space may be quieter than the file even in the
    // middle.
    float middle = Loudness().x;
    hum->Owner()->SetPosition({0.05f, 0});
    EXPECT_NEAR(Loudness().x, middle, 0.01f); // one that moves past the middle doesn't jump there
    hum->Owner()->SetPosition({0, 4});
    // Logarithmic: the least distance divided by the distance, 1 / 4. Straight above the camera,
    // the side doesn't change, so one channel is enough to compare.
    EXPECT_NEAR(Loudness().x, middle / 4, 0.01f);
    hum->_Rolloff = Rolloff::Linear;
    hum->_MaxDistance = 7;
    // Linear: (7 - 4) / (7 - 1) = 0.5.
    EXPECT_NEAR(Loudness().x, middle / 2, 0.01f);
    hum->_MinDistance = 6;
    // 5 is within the least distance of 6, so the distance takes nothing away and just the side is
    // heard.
    hum->Owner()->SetPosition({5, 0});
    Vec2 right = Loudness();
    EXPECT_GT(right.y, right.x * 1.5f);
    hum->Stop();
    EXPECT_EQ(Loudness(), Vec2());

    At<SoundSource>("Stereo")->Play();
    Vec2 sides = Loudness();
    // A clip that isn't placed keeps its two channels apart, 0.5 and 0.25.
    EXPECT_NEAR(sides.x, 2 * sides.y, 0.01f);
}

TEST_F(SoundTest, OnceOverEachOther) {
    OpenCard();
    Sound("click.wav", 0.5, {0.2});
    Scene(R"({ "name": "Keys", "SoundSource": {} })");
    auto keys = At<SoundSource>("Keys");
    auto click = Assets::Current().Load<SoundClip>("click.wav", "the test");
    keys->PlayOnce(click.get());
    float one = Loudness().x;
    // Begins 0.1 s after the first, so Sounds::Hear doesn't take them for the same sound, and both
    // add up.
    keys->PlayOnce(click.get());
    EXPECT_NEAR(Loudness().x, 2 * one, 0.01f);
    Hear(0.3); // the first one has ended
    // Ends at 0.6 s, the very moment at which the second click is over too, so its last sample is
    // still heard.
    EXPECT_NEAR(Loudness().x, one, 0.01f);
    Hear(0.1);
    EXPECT_FALSE(keys->IsPlaying());

    // Some boards let many things click at once. If one of them breaks off, the others are still heard.
    keys->_Clip = click.get();
    keys->Play();
    keys->PlayOnce(click.get());
    // Both began in the same frame with the same settings, so Sounds::Hear lets just one through:
    // the level is that of one click, not of two.
    EXPECT_NEAR(Loudness().x, one, 0.01f);
    keys->_Clip = nullptr;
    // Without a clip, this just breaks off the source's own sound. The one from PlayOnce has to be
    // heard from now on, whichever of the two was silent before.
    keys->Play();
    EXPECT_NEAR(Loudness().x, one, 0.01f);
    Hear(0.5);

    // A playing sound keeps its clip loaded, also if nobody else uses it.
    keys->PlayOnce(click.get());
    click.reset();
    EXPECT_NEAR(Loudness().x, one, 0.01f);
}

TEST_F(SoundTest, NothingClicksWhenItBreaksOffOrGoesOn) {
    OpenCard();
    Sound("hum.wav", 5, {0.5});
    Scene(R"({ "name": "Hum", "SoundSource": { "_Clip": "hum.wav", "_PlayOnStart": true } })");
    auto hum = At<SoundSource>("Hum");
    float last = Loudness().x;
    for (auto act : {&SoundSource::Pause, &SoundSource::Unpause, &SoundSource::Stop}) {
        (hum->*act)();
        // A voice that fades out is kept for six frames, not for a time, so this long frame
        // doesn't cut it off.
        play.Frame(1); // it was done at the end of a slow frame
        // Compares each sample with the one before it, also across the steps of the loop, as last
        // is kept. A fade in over 10 ms rises by about 0.001 a sample, while a click would be a
        // jump of up to 0.5.
        for (Vec2 sample : Hear(0.2))
            ASSERT_NEAR(std::exchange(last, sample.x), sample.x, 0.01f);
        EXPECT_EQ(last, hum->IsPlaying() ? 0.5f : 0);
    }
}

} // namespace Engine
