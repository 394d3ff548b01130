#pragma once
#include "Engine/Sound/SoundClip.h"
#include "Games/Base/Prelude.h"

#include <memory>
#include <vector>

namespace Brackmoor::Sound {
class Audio;
}

namespace Games {

// The sounds of a puzzle that accompany something, such as a hum or the creak of a wheel. They stand while it is paused, and end
// when it is solved or closed. A clip that still plays isn't started a second time; no clip is silence.
class LastingSounds {
public:
    using Clip = Engine::Ref<Engine::SoundClip>;

    void Play(Clip clip, float volume = 1) { Start(clip, volume, false); }
    void Loop(Clip clip, float volume = 1) { Start(clip, volume, true); }
    void Stop(Clip clip);
    void StopAll();
    void SetPaused(bool paused);

private:
    void Start(Clip clip, float volume, bool loop);
    void ForgetEnded();

    std::vector<std::shared_ptr<Brackmoor::Sound::Audio>> mPlaying;
};

} // namespace Games
