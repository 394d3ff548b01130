#pragma once
#include "App/Sound/VelloSoundManager.h"

namespace Quarrow::Common {

// A menu's sounds are all optional.
inline void PlayClick(Ref<SoundClip> clip) {
    if (clip)
        VelloSoundManager::PlaySound(clip);
}

} // namespace Quarrow::Common
