/*
 * Turns mini-game messages, ids and addresses into sounds. Ids are looked up in the data asset and
 * lead to an address; addresses are loaded in a routine that ends in the same PlaySound as the
 * fixed clips.
 */
#include "Chapter/Audio/SceneAudio.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Sound/VelloSoundManager.h"
#include "Engine/Content/Content.h"

namespace Quarrow::Common {

DATA_ASSET(SoundData)
COMPONENT(SceneAudio, PlayNextLevelAudio, ReleaseAllLoaded)
OPERATION(SceneAudio, PlaySound, const std::string&, float)

void SceneAudio::Enabled() {
    Observe(key_MiniGame_Loading, &SceneAudio::OnMiniGameLoading);
    Observe(key_MiniGame_Completed, &SceneAudio::OnMiniGameCompleted);
    // Both messages of completion play the same clip.
    Observe(key_MiniGame_Completed_After_Delay, &SceneAudio::OnMiniGameCompleted);
    Observe(key_MiniGame_Close_Button, &SceneAudio::OnCloseButton);
    Observe(key_MiniGame_Reset, &SceneAudio::OnReset);
}

void SceneAudio::Disabled() {
    ReleaseAllLoaded();
    ReleaseInstance();
}

void SceneAudio::PlaySound(Ref<SoundClip> clip, float volume) {
    if (clip)
        VelloSoundManager::PlaySound(clip, volume);
    else
        LogInfo("no audio clip ref");
}

void SceneAudio::PlaySound(const std::string& id, float volume) {
    if (!data)
        return;
    // The first entry with the id wins; a later duplicate isn't reached.
    if (auto entry = std::ranges::find(data->_AudioList, id, &AudioData::id); entry != data->_AudioList.end())
        PlaySound_Cache(entry->audioClip, volume);
}

void SceneAudio::PlayNextLevelAudio() { PlaySound(nextLevel, 1); }

void SceneAudio::PlaySound_Cache(const std::string& address, float volume) { Schedule(PlayWhenLoaded(address, volume)); }

Routine SceneAudio::PlayWhenLoaded(std::string address, float volume) {
    // The map keeps the load itself, not its result, so a second play during loading waits for the
    // same one.
    if (!mLoadedClips.contains(address))
        mLoadedClips.emplace(address, Content::Load<SoundClip>(address));
    std::shared_ptr<SoundClip> clip = co_await mLoadedClips.at(address);
    if (!clip)
        mLoadedClips.erase(address); // the next play tries again
    // After a failed load the clip is null, and PlaySound logs that instead of playing.
    PlaySound(Ref(clip.get()), volume);
}

} // namespace Quarrow::Common
