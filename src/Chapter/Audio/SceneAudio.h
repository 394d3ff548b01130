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
    float FIELD(_CommonAudioVolume, 1); // of these, except the next level's

    void PlaySound(Ref<SoundClip> clip, float volume);   // a missing clip is no error
    void PlaySound(const std::string& id, float volume); // from "data"; nor is an unknown id
    void PlayNextLevelAudio();

    // By address. All four play as soon as the clip is there, and keep it.
    void PlaySound_Cache(const std::string& address, float volume);
    void PlaySound_NoCache(const std::string& address, float volume) { PlaySound_Cache(address, volume); }
    void PlaySoundDelayed_Cache(const std::string& address, float volume, float) { PlaySound_Cache(address, volume); }
    void PlaySoundDelayed_NoCache(const std::string& address, float volume, float) { PlaySound_Cache(address, volume); }
    void ReleaseAllLoaded() { mLoadedAudioList.clear(); }

private:
    void Enabled() override;
    void Disabled() override;
    Routine PlayWhenLoaded(std::string address, float volume);
    void OnMiniGameLoading(std::string) { PlaySound(miniGameOpen, _CommonAudioVolume); }
    void OnMiniGameCompleted(std::string) { PlaySound(miniGameCompleted, _CommonAudioVolume); }
    void OnCloseButton() { PlaySound(backButton, _CommonAudioVolume); }
    void OnReset() { PlaySound(resetButton, _CommonAudioVolume); }

    std::map<std::string, Task<std::shared_ptr<SoundClip>>> mLoadedAudioList;
};

} // namespace Quarrow::Common
