/*
 * Tests the sound manager in a scene built from its template: fades, volumes, pauses, the pool,
 * scene loads and sounds that lose what they need. The tests start clips through the manager, let
 * time pass, and read the Audio objects back. Many compare a string from Playing, which has one
 * digit for each sound, in the order of the list.
 */
#include "App/Sound/VelloSoundManager.h"
#include "Engine/Sound/Sounds.h"
#include "Harness/EngineTest.h"

using namespace Quarrow;

namespace {

using Manager = VelloSoundManager;

class SoundManagerTest : public EngineTest {
protected:
    void SetUp() override { Scene(R"({ "template": "ui/sound_manager.json" })"); }

    // Asks three getters in turn, because GetAudio doesn't find UI music or ambience.
    static std::shared_ptr<Audio> Any(int id) {
        for (auto find : {Manager::GetAudio, Manager::GetUIMusicAudio, Manager::GetAmbienceMusicAudio})
            if (auto audio = find(id))
                return audio;
        return nullptr;
    }
    // Music, sound, UI sound, UI music and ambience, at half their volume.
    std::vector<std::shared_ptr<Audio>> PlayOneOfEach() {
        std::vector all{Any(Manager::PlayMusic(clip, 0.5f, true)), Any(Manager::PlaySound(clip, 0.5f, true)),
                        Any(Manager::PlayUISound(clip, 0.5f)), Any(Manager::PlayUIMusic(clip, 0.5f, true, false)),
                        Any(Manager::PlayAmbient(clip, 0.5f, true, false))};
        // The UI sound was started without a loop, and has to last through the waits like the
        // others.
        all[2]->SetLoop(true);
        play.Wait(1.1);
        return all;
    }
    // Waits before it looks, so each call also moves the test on by 1.1 seconds.
    std::string Playing(const std::vector<std::shared_ptr<Audio>>& all) {
        play.Wait(1.1);
        std::string playing;
        for (const auto& audio : all)
            playing += audio->IsPlaying() ? '1' : '0';
        return playing;
    }

    // Owns the clip that the reference below points to, and so must be declared before it.
    std::shared_ptr<SoundClip> kept = Assets::Current().Load<SoundClip>("ui/click.wav", "the test");
    Ref<SoundClip> clip = kept.get();
};

TEST_F(SoundManagerTest, NewMusicFadesInWhileTheOldFadesOut) {
    auto old = Any(Manager::PlayMusic(clip, 1, true));
    EXPECT_EQ(old->AudioID, 1);
    play.Wait(1.1);
    auto next = Any(Manager::PlayMusic(clip, 0.8f, true));
    // With the game's time stopped, the fades below can only move by unscaled time.
    world.SetTimeScale(0);
    for (int i = 0; i < 15; i++)
        play.Frame();
    // Both are a quarter through: 1 to 0 gives 0.75, and 0 to 0.8 gives 0.2.
    EXPECT_NEAR(old->Volume(), 0.75f, 0.02f);
    EXPECT_NEAR(next->Volume(), 0.2f, 0.02f);
    EXPECT_EQ(Manager::GetAudio(clip), next); // a story that turns its music down doesn't mean the old one
    world.SetTimeScale(1);
    EXPECT_EQ(Playing({old, next}), "01");
    // A fade down to 0 is enough to send a sound to the pool, without a Stop.
    next->SetVolume(0, 0.1f);
    play.Wait(0.2);
    EXPECT_TRUE(next->Pooled());
}

TEST_F(SoundManagerTest, EachTypeFollowsItsVolumeAndItsSnapshot) {
    auto all = PlayOneOfEach();
    Manager::GlobalVolume() = 0.5f;
    Manager::GlobalMusicVolume() = 0.8f;
    Manager::GlobalSoundsVolume() = 0.4f;
    Manager::GlobalUISoundsVolume() = 0.2f;
    Manager::ApplySnapShot("uiOnly");
    // An unknown name must leave "uiOnly" in force, as the group volumes below show.
    Manager::ApplySnapShot("no such one");
    play.Wait(0.1);
    // Each is 0.5 of its own times 0.5 for all, times its type's volume: 0.8 for music and
    // ambience gives 0.2, 0.4 for sounds gives 0.1, and 0.2 for both UI types gives 0.05.
    const float volumes[] = {0.2f, 0.1f, 0.05f, 0.05f, 0.2f}, groups[] = {0, 0, 1, 1, 0};
    for (int i = 0; i < 5; i++) {
        EXPECT_FLOAT_EQ(all[i]->AudioSource()->_Volume, volumes[i]) << i;
        EXPECT_EQ(Sounds::Current().GroupVolume(all[i]->AudioSource()->_Group), groups[i]) << i;
    }
}

TEST_F(SoundManagerTest, AllMeansAllButUIMusicAndAmbience) {
    auto all = PlayOneOfEach();
    EXPECT_FALSE(Manager::GetAudio(all[3]->AudioID) || Manager::GetAudio(all[4]->AudioID));
    Manager::PauseAll();
    EXPECT_EQ(Playing(all), "00011");
    Manager::ResumeAll();
    EXPECT_EQ(Playing(all), "11111");
    Manager::StopAll(2);
    // The music fades for the 2 seconds given, so it is still heard after 1.1 and gone after 2.2,
    // while the sounds have ended by the first look.
    EXPECT_EQ(Playing(all), "10011");
    EXPECT_EQ(Playing(all), "00011");
}

TEST_F(SoundManagerTest, AFinishedSoundPlaysAgainWithItsSettings) {
    auto audio = Any(Manager::PrepareSound(clip, 0.7f));
    // Beyond the range on purpose: it is clamped to 3, and must still be 3 in the second round,
    // after the pool.
    audio->SetPitch(5);
    for (int round = 0; round < 2; round++) {
        play.Wait(0.5);
        ASSERT_TRUE(audio->Pooled() && !audio->AudioSource());
        EXPECT_EQ(Manager::GetAudio(clip), audio);
        audio->Play();
        EXPECT_EQ(audio->AudioSource()->_Volume, 0.7f);
        EXPECT_EQ(audio->AudioSource()->_Pitch, 3);
    }
}

TEST_F(SoundManagerTest, APausedSoundGoesOnWhenItIsPlayedUnlessItWasStopped) {
    auto tune = Assets::Current().Load<SoundClip>("kit/sounds/solved.ogg", "the test");
    auto audio = Any(Manager::PlaySound(tune.get()));
    auto secondsLeft = [&] {
        double from = world.Now();
        play.Until([&] { return !audio->IsPlaying(); }, "its end");
        return world.Now() - from;
    };
    // The first run, from beginning to end, measures the tune for the comparisons below.
    double length = secondsLeft();
    for (bool stops : {false, true}) {
        audio->Play();
        play.Wait(length / 2);
        audio->Pause();
        // A whole length passes in the pause, so a tune that secretly ran on would be over by now.
        play.Wait(length);
        if (stops)
            audio->Stop();
        audio->Play();
        EXPECT_NEAR(secondsLeft(), stops ? length : length / 2, length / 10);
    }
}

TEST_F(SoundManagerTest, ASceneLoadDropsWhatHasPlayedAndIsNotPersistent) {
    auto music = Any(Manager::PlayMusic(clip, 1, true, true)), sound = Any(Manager::PlaySound(clip, true));
    play.Wait(0.1);
    // No frame passes between this and the scene load, so it hasn't been activated and survives,
    // unlike the sound before it.
    auto late = Any(Manager::PlaySound(clip, true));
    // Gives up the test's own hold, so the music has to keep its clip alive by itself.
    kept.reset();
    Scene("{}");
    sound->Play();
    EXPECT_EQ(Playing({music, sound, late}), "101");
    EXPECT_FALSE(Any(sound->AudioID));
}

TEST_F(SoundManagerTest, WhatHasNoClipOrLosesItsObjectEnds) {
    play.ExpectError("Audio clip is null");
    Ref<Object> bell = Object::Create("Bell");
    // A missing clip still gives an Audio, one that never plays; the other sound is tied to the
    // bell and ends with it.
    std::vector all{Any(Manager::PlaySound({})), Any(Manager::PlaySound(clip, 1, true, bell))};
    EXPECT_EQ(Playing(all), "01");
    bell->Destroy();
    EXPECT_EQ(Playing(all), "00");
}

} // namespace
