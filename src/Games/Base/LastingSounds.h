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
// when it is solved or closed. No clip is silence.
class LastingSounds {
public:
    using Clip = Engine::Ref<Engine::SoundClip>;

    void Play(Clip clip, float volume = 1) { Start(clip, volume, false); } // also over itself
    void PlayUnlessPlaying(Clip clip, float volume = 1);                   // for what is asked for again and again, as by a drag
    void Loop(Clip clip, float volume = 1);                                // a clip that loops already goes on
    void Stop(Clip clip);                                                  // as often as it plays
    void StopAll();
    void SetPaused(bool paused);

private:
    void Start(Clip clip, float volume, bool loop);
    void ForgetEnded();

    std::vector<std::shared_ptr<Brackmoor::Sound::Audio>> mPlaying;
};

} // namespace Games
