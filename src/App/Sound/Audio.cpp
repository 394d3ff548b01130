/*
 * Holds the settings and the fade of one sound and writes them to a source that the manager
 * supplies. Play, Stop and SetVolume only set a new fade going; Update moves it on by the frame's
 * time, and ends a stopped sound once its volume has reached 0.
 */
#include "App/Sound/Audio.h"

#include "App/Sound/VelloSoundManager.h"

namespace Brackmoor::Sound {

Audio::Audio(int id, const Setup& setup)
    : AudioID(id), Type(setup.type), Persist(setup.persist), FadeInSeconds(setup.fadeInSeconds),
      FadeOutSeconds(setup.fadeOutSeconds),
      mClip(setup.clip ? std::static_pointer_cast<SoundClip>(setup.clip->shared_from_this()) : nullptr),
      mSourceTransform(setup.sourceTransform), mLoop(setup.loop), mSpatialBlend(setup.sourceTransform ? 1 : 0),
      mTargetVolume(setup.volume), mInitTargetVolume(setup.volume) {}

void Audio::Play(float volume) {
    if (!VelloSoundManager::RestoreAudioFromPool(AudioID))
        return;
    if (!mSource)
        mSource = VelloSoundManager::AddSource(*this);
    if (!mSource)
        return;
    mIsPlaying = true;
    mIsFadingOut = false;
    // Has to be read before BeginFade sets a new target: Stop leaves the target at 0, which is how
    // a sound stopped during its pause is told from one merely paused.
    bool goesOn = std::exchange(mPaused, false) && mTargetVolume > 0; // one that was stopped while it was paused begins anew
    BeginFade(mVolume, volume);
    Fade(0); // so that a sound without a fade is heard from its first frame
    ApplyToSource();
    if (goesOn)
        mSource->Unpause();
    // Also covers a source that Unpause didn't wake.
    if (!goesOn || !mSource->IsPlaying())
        mSource->Play();
}

void Audio::Stop() {
    mStopping = mIsFadingOut = true;
    BeginFade(mVolume, 0);
}

void Audio::SetPaused(bool paused, const char* operation) {
    mPaused = paused;
    if (!mSource)
        LogInfo("Brackmoor.Sound.Audio {} :: AudioSource is null", operation);
    else if (paused)
        mSource->Pause();
    else
        mSource->Unpause();
}

void Audio::SetVolume(float volume, float fadeSeconds, float startVolume) {
    BeginFade(startVolume, std::clamp(volume, 0.0f, 1.0f));
    mTempFadeSeconds = fadeSeconds;
}

// Min is set directly, because the Set for max applies both to the source.
void Audio::Set3DDistances(float min, float max) {
    mMin3DDistance = std::max(min, 0.0f);
    Set(mMax3DDistance, std::max(max, 0.01f));
}

void Audio::BeginFade(float from, float to) {
    mFadeStartVolume = from;
    mTargetVolume = to;
    mFadeTime = 0;
}

void Audio::Fade(float seconds) {
    if (mVolume != mTargetVolume) {
        mFadeTime += seconds;
        float length = mTempFadeSeconds.value_or(mVolume > mTargetVolume ? FadeOutSeconds : FadeInSeconds);
        // From 0 to 0.8 in 1 second, 0.25 seconds give 0.2. A length of 0 goes straight to the
        // target and never divides. The end assigns the target itself, so the exact comparisons
        // here and in Update hold.
        mVolume = mFadeTime < length ? Lerp(mFadeStartVolume, mTargetVolume, mFadeTime / length) : mTargetVolume;
    }
    if (mVolume == mTargetVolume)
        mTempFadeSeconds.reset();
}

void Audio::ApplyToSource() {
    SoundSource* source = mSource;
    if (!source)
        return;
    source->_Clip = Clip();
    source->_Volume = mVolume * VelloSoundManager::VolumeOf(Type);
    source->_Loop = mLoop;
    source->_Mute = mMute;
    source->_Priority = mPriority;
    source->_Pitch = mPitch;
    source->_Pan = mStereoPan;
    source->_SpatialBlend = mSpatialBlend;
    source->_Spread = mSpread;
    source->_Rolloff = mRolloffMode;
    source->_MinDistance = mMin3DDistance;
    source->_MaxDistance = mMax3DDistance;
}

void Audio::Update() {
    if (mSource) {
        mActivated = true;
        // Unscaled time, so fades go on while the game's time stands still.
        Fade(World::Current().UnscaledFrameTime());
        ApplyToSource();
        if (mVolume == 0 && mStopping) {
            mSource->Stop();
            mStopping = mPaused = false;
        }
    }
    mIsPlaying = mSource && mSource->IsPlaying(); // the source may have been destroyed with its object
}

void Audio::DropSource() {
    mIsPlaying = mIsFadingOut = false;
    if (mSource)
        mSource->Destroy();
}

} // namespace Brackmoor::Sound
