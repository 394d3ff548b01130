#pragma once
#include "Engine/Sound/SoundClip.h"
#include "Games/Base/Prelude.h"

#include <memory>
#include <vector>

namespace Brackmoor::Sound {
class Audio;
}

namespace Games {

// The sounds of a puzzle that accompany something, such as a hum or the creak of a wheel. They pause with the puzzle, and end
// when it is solved or closed. A reset ends all but the loops. A clip may be null.
class LastingSounds {
public:
    using Clip = Engine::Ref<Engine::SoundClip>;

    void Play(Clip clip, float volume = 1) { Start(clip, volume, false); } // plays it again if it is playing already
    void PlayUnlessPlaying(Clip clip, float volume = 1);                   // useful for a drag, which asks for it again and again
    void Loop(Clip clip, float volume = 1);                                // does nothing if it loops already
    void Follow(int id);                                                   // a sound that plays already
    void Stop(Clip clip);                                                  // stops all of them if it plays several times at once
    void StopAll();
    void StopAllButLoops();
    void SetPaused(bool paused);

private:
    void Start(Clip clip, float volume, bool loop);
    void ForgetEnded();

    std::vector<std::shared_ptr<Brackmoor::Sound::Audio>> mPlaying;
};

} // namespace Games
