/*
 * Checks which clip is heard, and how loud, for each way of asking the scene's audio for a sound,
 * and then which kind of music PlayMusic starts. Sounds are read off the sound sources in the
 * world, music through the sound manager by its id.
 */
#include "Chapter/Audio/SceneAudio.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Sound/VelloSoundManager.h"
#include "Engine/Data/Preferences.h"
#include "Harness/EngineTest.h"

#include <fmt/format.h>

using namespace Quarrow;

namespace {

using SceneAudioTest = EngineTest;

TEST_F(SceneAudioTest, PlaysWhatItIsToldAndWhatMiniGamesDo) {
    // All are copies of one click under different names, so the address of a source tells which
    // field or entry was used.
    for (std::string name : {"back", "open", "done", "next", "reset", "door"})
        File(name + ".wav", *Assets::Current().ReadFile("ui/click.wav", "the test"));
    Scene(R"({ "name": "Audio", "Quarrow.Common.SceneAudio": { "_CommonAudioVolume": 0.5, "backButton": "back.wav",
        "miniGameOpen": "open.wav", "miniGameCompleted": "done.wav", "nextLevel": "next.wav", "resetButton": "reset.wav",
        "data": { "_AudioList": [{ "id": "door", "audioClip": "door.wav" }] } } })");
    Ref<SceneAudio> audio = SceneAudio::Instance();
    // The order matters at the end: the last case disables the component, which the check after
    // the loop relies on. The delay of 2 in the door case has no effect, as both sounds are
    // expected in the same frame.
    const std::pair<std::function<void()>, std::string> cases[] = {
        {[] { Post(key_MiniGame_Loading, "id"); }, "open.wav 0.5;"},
        {[] { Post(key_MiniGame_Completed, "id"); }, "done.wav 0.5;"},
        {[] { Post(key_MiniGame_Completed_After_Delay, "id"); }, "done.wav 0.5;"},
        {[] { Post(key_MiniGame_Close_Button); }, "back.wav 0.5;"},
        {[] { Post(key_MiniGame_Reset); }, "reset.wav 0.5;"},
        {[&] { audio->PlayNextLevelAudio(); }, "next.wav 1;"},
        {[&] { audio->PlaySound("door", 0.25f), audio->PlaySoundDelayed_Cache("door.wav", 1, 2); }, "door.wav 0.25;door.wav 1;"},
        {[&] { audio->PlaySound("window", 1), audio->PlaySound(Ref<SoundClip>(), 1); }, ""},
        {[&] { audio->SetEnabled(false), Post(key_MiniGame_Reset); }, ""},
    };
    for (const auto& [act, expected] : cases) {
        act();
        play.Frame();
        std::string heard;
        for (Ref<SoundSource> source : world.FindComponents<SoundSource>())
            heard += fmt::format("{} {};", source->_Clip->Address(), source->_Volume);
        EXPECT_EQ(heard, expected);
        // Lets the click run out, so that the next case hears its own sounds alone.
        play.Wait(0.3);
    }
    EXPECT_FALSE(SceneAudio::Instance());
}

TEST_F(SceneAudioTest, MusicIsUIMusicUntilAVolumeHasBeenStored) {
    // The first round has no stored volume and expects UI music; it then stores one, so the second
    // expects ordinary music. The ids count on from round to round.
    for (int id : {1, 2}) {
        Scene(R"({ "Quarrow.Common.PlayMusic": "ui/click.wav" })");
        auto find = id == 1 ? VelloSoundManager::GetUIMusicAudio : VelloSoundManager::GetMusicAudio;
        // The default delay is 1 second: nothing may play after 0.9, and the clip must be playing
        // after 1.4.
        play.Wait(0.9);
        EXPECT_FALSE(find(id));
        play.Wait(0.5);
        EXPECT_TRUE(find(id) && find(id)->IsPlaying());
        Preferences::Current().Set("GlobalSFXVolume", 1.0f);
    }
}

} // namespace
