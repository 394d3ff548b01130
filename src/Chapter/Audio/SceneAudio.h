#pragma once
#include "App/Base/Singleton.h"

namespace Quarrow::Common {

struct AudioData {
    std::string FIELD(id);
    std::string FIELD(audioClip); // its address: loaded when it is first played
};

class SoundData : public DataAsset {
public:
    std::vector<AudioData> FIELD(_AudioList);
};

// The sound effects of a chapter scene, and the fixed sounds of its mini-games. There is no instance once it is disabled.
class SceneAudio : public SceneSingleton<SceneAudio> {
public:
    Ref<SoundData> FIELD(data);
    Ref<SoundClip> FIELD(backButton);
    Ref<SoundClip> FIELD(miniGameOpen);
    Ref<SoundClip> FIELD(miniGameCompleted);
    Ref<SoundClip> FIELD(nextLevel);
    Ref<SoundClip> FIELD(resetButton);
    float FIELD(_CommonAudioVolume, 1); // the volume of the clips above, except nextLevel

    void PlaySound(Ref<SoundClip> clip, float volume);   // the clip may be null
    void PlaySound(const std::string& id, float volume); // by its id in "data", which may be unknown
    void PlayNextLevelAudio();

    // All four do the same: they play the clip with this address as soon as it has loaded, and keep it for the next time.
    void PlaySound_Cache(const std::string& address, float volume);
    void PlaySound_NoCache(const std::string& address, float volume) { PlaySound_Cache(address, volume); }
    void PlaySoundDelayed_Cache(const std::string& address, float volume, float) { PlaySound_Cache(address, volume); }
    void PlaySoundDelayed_NoCache(const std::string& address, float volume, float) { PlaySound_Cache(address, volume); }
    void ReleaseAllLoaded() { mLoadedClips.clear(); }

private:
    void Enabled() override;
    void Disabled() override;
    Routine PlayWhenLoaded(std::string address, float volume);
    void OnMiniGameLoading(std::string) { PlaySound(miniGameOpen, _CommonAudioVolume); }
    void OnMiniGameCompleted(std::string) { PlaySound(miniGameCompleted, _CommonAudioVolume); }
    void OnCloseButton() { PlaySound(backButton, _CommonAudioVolume); }
    void OnReset() { PlaySound(resetButton, _CommonAudioVolume); }

    std::map<std::string, Task<std::shared_ptr<SoundClip>>> mLoadedClips;
};

} // namespace Quarrow::Common
