#pragma once
#include "App/Base/Namespaces.h"

#include <algorithm>

namespace Brackmoor::Sound {

// One clip that the sound manager has prepared, with its settings and its fade. It can be kept and played again; once a
// scene load has dropped it, calls on it do nothing.
class Audio {
public:
    enum class AudioType { Music, Sound, UISound, UIMusic, Ambience };

    struct Setup {
        AudioType type;
        Ref<SoundClip> clip;
        float volume = 1;
        bool loop = false, persist = false;
        float fadeInSeconds = 0, fadeOutSeconds = 0;
        Ref<Object> sourceTransform = {}; // it is heard from there; none: from everywhere
    };
    Audio(int id, const Setup& setup);

    const int AudioID;
    const AudioType Type;
    bool Persist; // outlives scene loads
    float FadeInSeconds, FadeOutSeconds;

    void Play() { Play(mInitTargetVolume); } // begins at the start, or goes on if it was paused
    void Play(float volume);
    void Stop(); // fades out first
    void Pause() { SetPaused(true, "Pause"); }
    void UnPause() { SetPaused(false, "UnPause"); }
    void Resume() { SetPaused(false, "Resume"); }
    void SetVolume(float volume) { SetVolume(volume, volume > mTargetVolume ? FadeOutSeconds : FadeInSeconds); }
    void SetVolume(float volume, float fadeSeconds) { SetVolume(volume, fadeSeconds, mVolume); }
    void SetVolume(float volume, float fadeSeconds, float startVolume);

    bool IsPlaying() const { return mIsPlaying; } // follows a pause and the clip's end in the next frame
    bool Paused() const { return mPaused; }
    bool Stopping() const { return mStopping; }
    bool Activated() const { return mActivated; } // has played through a frame
    bool Pooled() const { return mPooled; }
    float Volume() const { return mVolume; }                 // its own, as far as the fade has come
    Ref<SoundSource> AudioSource() const { return mSource; } // none before it plays, and after its end
    Ref<Object> SourceTransform() const { return mSourceTransform; }
    Ref<SoundClip> Clip() const { return mClip.get(); }

    // ---- Settings: they reach a playing source at once ----
    bool Loop() const { return mLoop; }
    void SetLoop(bool loop) { Set(mLoop, loop); }
    bool Mute() const { return mMute; }
    void SetMute(bool mute) { Set(mMute, mute); }
    int Priority() const { return mPriority; }
    void SetPriority(int priority) { Set(mPriority, std::clamp(priority, 0, 256)); }
    float Pitch() const { return mPitch; }
    void SetPitch(float pitch) { Set(mPitch, std::clamp(pitch, -3.0f, 3.0f)); }
    float StereoPan() const { return mStereoPan; }
    void SetStereoPan(float pan) { Set(mStereoPan, std::clamp(pan, -1.0f, 1.0f)); }
    float SpatialBlend() const { return mSpatialBlend; }
    void SetSpatialBlend(float blend) { Set(mSpatialBlend, std::clamp(blend, 0.0f, 1.0f)); }
    float Spread() const { return mSpread; }
    void SetSpread(float degrees) { Set(mSpread, std::clamp(degrees, 0.0f, 360.0f)); }
    Rolloff RolloffMode() const { return mRolloffMode; }
    void SetRolloffMode(Rolloff mode) { Set(mRolloffMode, mode); }
    float Min3DDistance() const { return mMin3DDistance; }
    float Max3DDistance() const { return mMax3DDistance; }
    void Set3DDistances(float min, float max);

private:
    friend class VelloSoundManager;

    template <class T> void Set(T& setting, T value) {
        setting = value;
        ApplyToSource();
    }
    void ApplyToSource();
    void DropSource();
    void SetPaused(bool paused, const char* operation);
    void BeginFade(float from, float to);
    void Fade(float seconds);
    void Update();

    std::shared_ptr<SoundClip> mClip; // music may outlive the scene that brought it
    Ref<Object> mSourceTransform;
    Ref<SoundSource> mSource;
    bool mIsPlaying = false, mPaused = false, mStopping = false, mActivated = false, mPooled = false;
    bool mIsFadingOut = false; // it was stopped. Whoever changes its volume now would bring it back

    bool mLoop, mMute = false;
    int mPriority = 128;
    float mPitch = 1, mStereoPan = 0, mSpatialBlend, mSpread = 0, mMin3DDistance = 1, mMax3DDistance = 500;
    Rolloff mRolloffMode = Rolloff::Logarithmic;

    float mVolume = 0, mTargetVolume, mInitTargetVolume, mFadeStartVolume = 0, mFadeTime = 0;
    std::optional<float> mTempFadeSeconds; // the seconds of the fade under way, in place of its own
};

} // namespace Brackmoor::Sound
