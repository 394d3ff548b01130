#pragma once
#include "App/Base/Singleton.h"
#include "App/Sound/Audio.h"
#include "Engine/Sound/SoundMixer.h"

#include <concepts>

namespace Brackmoor::Sound {

// The app's sounds go through it: VelloSoundManager::PlaySound(_Click). Only some objects have a SoundSource of their own. What
// plays or prepares gives back the id of an Audio; ids begin at 1, so 0 can stand for none. Where no scene holds the component,
// it makes itself.
class VelloSoundManager : public AppSingleton<VelloSoundManager> {
public:
    using AudioType = Audio::AudioType;
    using AudioTypeMixerDictionary = std::map<AudioType, std::string>;
    using Clip = Ref<SoundClip>;
    static constexpr float cOwnFade = -1; // each audio that is stopped keeps its own fade-out time

    Ref<SoundMixer> FIELD(audioMixer);
    AudioTypeMixerDictionary FIELD(mixerGroupMap); // a type without a group is never turned down by a snapshot

    // ---- Playing. New music and UI music stop what plays of their type ----
    static int PlayMusic(Clip clip, float volume = 1, bool loop = false, bool persist = false, float fadeInSeconds = 1,
                         float fadeOutSeconds = 1, float currentMusicfadeOutSeconds = cOwnFade, Ref<Object> sourceTransform = {});
    static int PlayUIMusic(Clip clip, float volume, bool loop, bool persist);
    static int PlayAmbient(Clip clip, float volume, bool loop, bool persist);
    static int PlaySound(Clip clip, float volume = 1, bool loop = false, Ref<Object> sourceTransform = {});
    static int PlaySound(Clip clip, std::same_as<bool> auto loop) { return PlaySound(clip, 1, loop); }
    static int PlayUISound(Clip clip, float volume = 1);

    // ---- Preparing: silent until Audio::Play ----
    static int PrepareMusic(Clip clip, float volume = 1, bool loop = false, bool persist = false, float fadeInSeconds = 1,
                            float fadeOutSeconds = 1, Ref<Object> sourceTransform = {});
    static int PrepareSound(Clip clip, float volume = 1, bool loop = false, Ref<Object> sourceTransform = {});
    static int PrepareSound(Clip clip, std::same_as<bool> auto loop) { return PrepareSound(clip, 1, loop); }
    static int PrepareUISound(Clip clip, float volume = 1);

    // ---- Look-ups by id or by clip, finished ones included; null when there is none ----
    struct Key {
        Key(int id) : id(id) {}
        Key(Clip clip) : clip(clip) {}
        int id = 0;
        Clip clip;
    };
    static std::shared_ptr<Audio> GetAudio(Key key); // among music, sounds and UI sounds
    static std::shared_ptr<Audio> GetMusicAudio(Key key) { return Find(AudioType::Music, key); }
    static std::shared_ptr<Audio> GetSoundAudio(Key key) { return Find(AudioType::Sound, key); }
    static std::shared_ptr<Audio> GetUISoundAudio(Key key) { return Find(AudioType::UISound, key); }
    static std::shared_ptr<Audio> GetUIMusicAudio(Key key) { return Find(AudioType::UIMusic, key); }
    static std::shared_ptr<Audio> GetAmbienceMusicAudio(Key key) { return Find(AudioType::Ambience, key); }

    // ---- Many at once. "All" leaves UI music and ambience alone ----
    static void StopAll(float musicFadeOutSeconds = cOwnFade);
    static void StopAllMusic(float fadeOutSeconds = cOwnFade) { StopAllAudio(AudioType::Music, fadeOutSeconds); }
    static void StopAllUIMusic(float fadeOutSeconds = cOwnFade) { StopAllAudio(AudioType::UIMusic, fadeOutSeconds); }
    static void StopAllSounds() { StopAllAudio(AudioType::Sound, cOwnFade); }
    static void StopAllUISounds() { StopAllAudio(AudioType::UISound, cOwnFade); }
    static void StopAllAmbientMusic() { StopAllAudio(AudioType::Ambience, cOwnFade); }
    static void PauseAll();
    static void PauseAllMusic() { ForEach(AudioType::Music, &Audio::Pause); }
    static void PauseAllSounds() { ForEach(AudioType::Sound, &Audio::Pause); }
    static void PauseAllUISounds() { ForEach(AudioType::UISound, &Audio::Pause); }
    static void PauseAllAmbience() { ForEach(AudioType::Ambience, &Audio::Pause); }
    static void ResumeAll();
    static void ResumeAllMusic() { ForEach(AudioType::Music, &Audio::Resume); }
    static void ResumeAllSounds() { ForEach(AudioType::Sound, &Audio::Resume); }
    static void ResumeAllUISounds() { ForEach(AudioType::UISound, &Audio::Resume); }
    static void ResumeAllAmbience() { ForEach(AudioType::Ambience, &Audio::Resume); }

    // ---- Volumes, to read and to write: VelloSoundManager::GlobalVolume() = 0 ----
    static float& GlobalVolume();
    static float& GlobalMusicVolume(); // the volume of music and ambience
    static float& GlobalSoundsVolume();
    static float& GlobalUISoundsVolume(); // the volume of UI sounds and UI music
    // "uiOnly" while a screen covers the game, "Snapshot" afterwards.
    static void ApplySnapShot(const std::string& name);

private:
    friend class Audio;
    struct State;

    static Ref<VelloSoundManager> Needed(); // the instance, which is made when there is none
    static std::shared_ptr<Audio> PrepareAudio(const Audio::Setup& setup);
    static int PlayAudio(const Audio::Setup& setup, float currentMusicfadeOutSeconds = cOwnFade);
    static void StopAllAudio(AudioType type, float fadeOutSeconds);
    static void ForEach(AudioType type, const std::function<void(Audio&)>& action);
    static std::shared_ptr<Audio> Find(AudioType type, Key key);
    static bool RestoreAudioFromPool(int id); // false when a scene load has dropped it
    static Ref<SoundSource> AddSource(const Audio& audio);
    static float VolumeOf(AudioType type);

    void InstanceCreated() override;
    void DuplicateCreated() override {} // does nothing more; what else is on its object stays
    void Frame() override;
    void OnSceneLoaded(std::string);
};

} // namespace Brackmoor::Sound
