// The story's commands for sounds, music and ambience. Without a clip they do nothing.
#include "App/Sound/VelloSoundManager.h"
#include "Flow/Command.h"

namespace Storyflow::Extension {

using Flow::Command;
using Flow::Holder;

class PlayVelloSound : public Command {
    Ref<SoundClip> FIELD(soundClip);
    float FIELD(volume, 1);
    bool FIELD(loop, false);
    Holder<int> FIELD(soundId, 0); // receives the sound's id
    Holder<float> FIELD(max3DRange, 25);
    Ref<Object> FIELD(sourceTransform);
    bool FIELD(waitUntilFinished, false);

    void OnEnter() override {
        if (!soundClip)
            return Continue();
        int sound = VelloSoundManager::PlaySound(soundClip, volume, loop, sourceTransform);
        SetValue(soundId, sound);
        if (std::shared_ptr<Audio> audio = VelloSoundManager::GetSoundAudio(sound))
            audio->Set3DDistances(Value(max3DRange) - 1, Value(max3DRange));
        if (waitUntilFinished && !loop)
            After(soundClip->Length(), Completion());
        else
            Continue();
    }
};
COMPONENT(PlayVelloSound)

class PlayVelloMusic : public Command {
    Ref<SoundClip> FIELD(musicClip);
    bool FIELD(loop, true);
    float FIELD(fadeDuration, 1); // seconds, in and out, and for the music before
    float FIELD(volume, 1);

    void OnEnter() override {
        if (musicClip)
            VelloSoundManager::PlayMusic(musicClip, volume, loop, false, fadeDuration, fadeDuration, fadeDuration);
        Continue();
    }
};
COMPONENT(PlayVelloMusic)

class PlayVelloUIMusic : public Command {
    Ref<SoundClip> FIELD(musicClip);
    bool FIELD(loop, true);
    float FIELD(volume, 1);

    void OnEnter() override {
        if (musicClip)
            VelloSoundManager::PlayUIMusic(musicClip, volume, loop, false);
        Continue();
    }
};
COMPONENT(PlayVelloUIMusic)

// One ambience at a time.
class PlayVelloAmbient : public Command {
    Ref<SoundClip> FIELD(ambientClip);
    bool FIELD(loop, true);
    float FIELD(volume, 1);

    void OnEnter() override {
        if (ambientClip) {
            VelloSoundManager::StopAllAmbientMusic();
            VelloSoundManager::PlayAmbient(ambientClip, volume, loop, false);
        }
        Continue();
    }
};
COMPONENT(PlayVelloAmbient)

class PlayVelloUISound : public Command {
    Ref<SoundClip> FIELD(soundClip);
    float FIELD(volume, 1);

    void OnEnter() override {
        if (soundClip)
            VelloSoundManager::PlayUISound(soundClip, volume);
        Continue();
    }
};
COMPONENT(PlayVelloUISound)

class StopVelloSound : public Command {
    Holder<int> FIELD(soundId, 0);
    bool FIELD(stopAll, false);

    void OnEnter() override {
        if (stopAll)
            VelloSoundManager::StopAllSounds();
        else if (std::shared_ptr<Audio> audio = VelloSoundManager::GetSoundAudio(Value(soundId)))
            audio->Stop();
        Continue();
    }
};
COMPONENT(StopVelloSound)

class StopVelloAmbient : public Command {
    Holder<int> FIELD(soundId, 0);
    bool FIELD(stopAll, false);

    void OnEnter() override {
        if (stopAll)
            VelloSoundManager::StopAllAmbientMusic();
        else if (std::shared_ptr<Audio> audio = VelloSoundManager::GetAmbienceMusicAudio(Value(soundId)))
            audio->Stop();
        Continue();
    }
};
COMPONENT(StopVelloAmbient)

class SetPlayingAudioVolume : public Command {
    Ref<SoundClip> FIELD(audioClipPlaying); // needed also when the id finds the audio
    bool FIELD(useClip, false);
    bool FIELD(useID, false);
    Holder<int> FIELD(audioClipPlayingID, 0);
    float FIELD(targetVolume, 1);
    float FIELD(fadeSeconds, 0);

    void OnEnter() override {
        using Key = VelloSoundManager::Key;
        if (audioClipPlaying && (useClip || useID))
            if (auto audio = VelloSoundManager::GetAudio(useClip ? Key(audioClipPlaying) : Key(Value(audioClipPlayingID))))
                audio->SetVolume(targetVolume, fadeSeconds);
        Continue();
    }
};
COMPONENT(SetPlayingAudioVolume)

class SetAudioSnapShot : public Command {
    std::string FIELD(snapshotName);

    void OnEnter() override {
        VelloSoundManager::ApplySnapShot(snapshotName);
        Continue();
    }
};
COMPONENT(SetAudioSnapShot)

} // namespace Storyflow::Extension

namespace Storyflow {

class SetVelloAudioVolume : public Flow::Command {
    float FIELD(volume, 1);

    void OnEnter() override {
        VelloSoundManager::GlobalVolume() = volume;
        Continue();
    }
};
COMPONENT(SetVelloAudioVolume)

} // namespace Storyflow
