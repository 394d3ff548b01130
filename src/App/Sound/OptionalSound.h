#pragma once
// For the sounds that a designer may leave out, such as a button's click: the sound manager takes a missing clip for an error.
#include "App/Sound/VelloSoundManager.h"

namespace Quarrow::App {

inline void PlaySoundIfSet(Ref<SoundClip> clip, float volume = 1) {
    if (clip)
        VelloSoundManager::PlaySound(clip, volume);
}

inline void PlayUISoundIfSet(Ref<SoundClip> clip) { // also heard while the game is silenced
    if (clip)
        VelloSoundManager::PlayUISound(clip);
}

// On a source that the designer may leave out too.
inline void PlayOnceIfSet(Ref<SoundSource> source, Ref<SoundClip> clip) {
    if (source && clip)
        source->PlayOnce(clip);
}

inline void PlayOnceUnlessPlaying(Ref<SoundSource> source, Ref<SoundClip> clip) {
    if (source && !source->IsPlaying())
        PlayOnceIfSet(source, clip);
}

} // namespace Quarrow::App
