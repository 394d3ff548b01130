/*
 * Waits out a delay and then starts a clip as music or as UI music.
 */
#include "App/Sound/VelloSoundManager.h"
#include "Engine/Data/Preferences.h"

namespace Quarrow::Common {

// Starts its music a moment after its scene has begun.
class PlayMusic : public Component {
public:
    Ref<SoundClip> FIELD(musicClip);
    bool FIELD(loop, true);
    float FIELD(volume, 1);
    float FIELD(delay, 1);

private:
    void Started() override {
        Start([this]() -> Routine {
            co_await Seconds(delay);
            // What counts is that a volume is stored, not how high it is: a stored 0 also leads to
            // PlayMusic. Without a clip, neither branch runs.
            if (musicClip && Preferences::Current().Has("GlobalSFXVolume"))
                VelloSoundManager::PlayMusic(musicClip, volume, loop, false);
            else if (musicClip)
                VelloSoundManager::PlayUIMusic(musicClip, volume, loop, false);
        });
    }
};

COMPONENT(PlayMusic)

} // namespace Quarrow::Common
