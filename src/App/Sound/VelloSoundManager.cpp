/*
 * Keeps the app's audios in two tables that belong to the world, not to the component, so the
 * static calls work before a component exists. What plays or prepares turns a Setup into a new
 * Audio in inUse; only the playing calls start it at once. Frame updates what is in use and moves
 * whatever no longer plays to the pool, where look-ups still find it and RestoreAudioFromPool can
 * bring it back under the same id. A scene load then clears both tables, except for persistent and
 * not yet activated audios.
 */
#include "App/Sound/VelloSoundManager.h"

namespace Brackmoor::Sound {

COMPONENT(VelloSoundManager)

using enum Audio::AudioType;
// The order is that of GetAudio's search by clip. PauseAll and ResumeAll use this list too, but
// StopAll names the same three types itself, so a change here needs one there.
static constexpr Audio::AudioType cCommonTypes[] = {Music, Sound, UISound};

struct VelloSoundManager::State {
    static State& Current() { return World::Current().Part<State>(); }

    std::map<int, std::shared_ptr<Audio>> inUse, pool; // an audio is in one of the two
    // Only counts up, so an id is never given twice in a world and a lower id is an older audio.
    int lastId = 0;
    float volume = 1, musicVolume = 1, soundsVolume = 1, uiSoundsVolume = 1;
};

// ---- The component ----

Ref<VelloSoundManager> VelloSoundManager::Needed() {
    // Once the world has quit, nothing new is made and the result may be null, so callers have to
    // check it.
    if (Instance() || World::Current().HasQuit())
        return Instance();
    // A component that the world already holds, but that isn't the instance yet, is preferred, so
    // that no second one is made beside it.
    Ref<VelloSoundManager> waking = World::Current().FindComponent<VelloSoundManager>(true);
    return waking ? waking : Object::Create("VelloSoundManager")->Add<VelloSoundManager>();
}

void VelloSoundManager::InstanceCreated() { World::Current().SceneLoaded.Listen(this, &VelloSoundManager::OnSceneLoaded); }

void VelloSoundManager::Frame() {
    // A duplicate stops here. Otherwise the shared tables would be updated more than once a frame.
    if (!IsInstance())
        return;
    State& state = State::Current();
    // Walks a copy, because the body takes entries out of inUse. The copy also keeps each audio
    // and its id valid until the end of its turn; audios added meanwhile wait for the next frame.
    for (const auto& [id, audio] : std::map(state.inUse)) {
        audio->Update();
        // A paused audio stays in use, which is how ForEach can still reach it to resume it.
        if (audio->IsPlaying() || audio->Paused())
            continue;
        audio->DropSource();
        audio->mPooled = true;
        // Moves the map node itself, so id and Audio stay the same. If Update has already led to
        // its removal from inUse, the node is empty and nothing is inserted.
        state.pool.insert(state.inUse.extract(id));
    }
}

// Drops the sounds of the old scene. Those that the new scene has just started aren't activated yet, and stay.
void VelloSoundManager::OnSceneLoaded(std::string) {
    for (auto* table : {&State::Current().inUse, &State::Current().pool})
        std::erase_if(*table, [](const auto& entry) {
            Audio& audio = *entry.second;
            if (audio.Persist || !audio.Activated())
                return false;
            // Others may still hold the shared pointer, so erasing the entry needn't end the
            // audio. Its source is therefore dropped explicitly.
            audio.DropSource();
            return true;
        });
}

// ---- Playing and preparing ----

std::shared_ptr<Audio> VelloSoundManager::PrepareAudio(const Audio::Setup& setup) {
    // A missing clip is only logged; the caller still gets an Audio with an id.
    if (!setup.clip)
        LogError("[Vello Sound Manager] Audio clip is null");
    State& state = State::Current();
    int id = ++state.lastId;
    return state.inUse[id] = std::make_shared<Audio>(id, setup);
}

int VelloSoundManager::PlayAudio(const Audio::Setup& setup, float currentMusicfadeOutSeconds) {
    std::shared_ptr<Audio> audio = PrepareAudio(setup);
    // This marks the new one as stopping too, so that it ends when its volume is later faded to 0.
    if (setup.type == Music || setup.type == UIMusic)
        StopAllAudio(setup.type, currentMusicfadeOutSeconds);
    // The new audio was in inUse during the stopping and was reached by it, so Play has to come
    // after that.
    audio->Play();
    return audio->AudioID;
}

int VelloSoundManager::PlayMusic(Clip clip, float volume, bool loop, bool persist, float fadeInSeconds, float fadeOutSeconds,
                                 float currentMusicfadeOutSeconds, Ref<Object> sourceTransform) {
    return PlayAudio({Music, clip, volume, loop, persist, fadeInSeconds, fadeOutSeconds, sourceTransform},
                     currentMusicfadeOutSeconds);
}

int VelloSoundManager::PlayUIMusic(Clip clip, float volume, bool loop, bool persist) {
    return PlayAudio({UIMusic, clip, volume, loop, persist, 1, 1});
}

// Unlike music and UI music, ambience doesn't stop others of its type, so several can sound
// together.
int VelloSoundManager::PlayAmbient(Clip clip, float volume, bool loop, bool persist) {
    return PlayAudio({Ambience, clip, volume, loop, persist, 1, 1});
}

int VelloSoundManager::PlaySound(Clip clip, float volume, bool loop, Ref<Object> sourceTransform) {
    // Names its fields because it skips some in the middle; persist and the fade times keep the
    // defaults of Audio::Setup.
    return PlayAudio({.type = Sound, .clip = clip, .volume = volume, .loop = loop, .sourceTransform = sourceTransform});
}

int VelloSoundManager::PlayUISound(Clip clip, float volume) { return PlayAudio({UISound, clip, volume}); }

// Leaves the current music alone, since only PlayAudio stops others of the type.
int VelloSoundManager::PrepareMusic(Clip clip, float volume, bool loop, bool persist, float fadeInSeconds, float fadeOutSeconds,
                                    Ref<Object> sourceTransform) {
    return PrepareAudio({Music, clip, volume, loop, persist, fadeInSeconds, fadeOutSeconds, sourceTransform})->AudioID;
}

int VelloSoundManager::PrepareSound(Clip clip, float volume, bool loop, Ref<Object> sourceTransform) {
    return PrepareAudio({.type = Sound, .clip = clip, .volume = volume, .loop = loop, .sourceTransform = sourceTransform})
        ->AudioID;
}

int VelloSoundManager::PrepareUISound(Clip clip, float volume) { return PrepareAudio({UISound, clip, volume})->AudioID; }

// Also true for an id that is in use already: the extract then finds nothing, and the final
// look-up decides.
bool VelloSoundManager::RestoreAudioFromPool(int id) {
    State& state = State::Current();
    if (auto pooled = state.pool.extract(id)) {
        // Has to come before the insert, which empties the node handle.
        pooled.mapped()->mPooled = false;
        state.inUse.insert(std::move(pooled));
    }
    return state.inUse.contains(id);
}

Ref<SoundSource> VelloSoundManager::AddSource(const Audio& audio) {
    Ref<VelloSoundManager> manager = Needed();
    if (!manager)
        return {};
    // The sound comes from the audio's own object if it has one, else from the manager's.
    Ref<SoundSource> source = (audio.SourceTransform() ? audio.SourceTransform() : manager->Owner())->Add<SoundSource>();
    if (auto group = manager->mixerGroupMap.find(audio.Type); group != manager->mixerGroupMap.end())
        source->_Group = group->second;
    return source;
}

// ---- Look-ups ----

// By its clip, one that fades out isn't found. A story that changes the volume of a room's music may already be in the next room,
// where the same music has begun anew, or another one.
std::shared_ptr<Audio> VelloSoundManager::Find(AudioType type, Key key) {
    // Searches inUse first, so a playing audio wins over a finished one with the same clip; within
    // a table the lowest id wins. If ids 3 and 7 share a clip and both play, 3 is found; once 3 is
    // in the pool, 7 is. The type has to match even in a search by id.
    for (const auto* table : {&State::Current().inUse, &State::Current().pool})
        for (const auto& [id, audio] : *table)
            if (audio->Type == type && (key.clip ? audio->Clip() == key.clip && !audio->mIsFadingOut : id == key.id))
                return audio;
    return nullptr;
}

std::shared_ptr<Audio> VelloSoundManager::GetAudio(Key key) {
    // UI music and ambience aren't found here, not even by their id.
    for (AudioType type : cCommonTypes)
        if (std::shared_ptr<Audio> audio = Find(type, key))
            return audio;
    return nullptr;
}

// ---- Many at once ----

void VelloSoundManager::ForEach(AudioType type, const std::function<void(Audio&)>& action) {
    // Walks the table itself, not a copy as Frame does, so an action must not take its audio out
    // of inUse. Audios in the pool aren't reached.
    for (const auto& [id, audio] : State::Current().inUse)
        if (audio->Type == type)
            action(*audio);
}

// Only a positive time replaces the audio's own: 2 makes each fade out for 2 seconds, while 0 and
// cOwnFade both leave FadeOutSeconds as it was.
void VelloSoundManager::StopAllAudio(AudioType type, float fadeOutSeconds) {
    ForEach(type, [&](Audio& audio) {
        if (fadeOutSeconds > 0)
            audio.FadeOutSeconds = fadeOutSeconds;
        audio.Stop();
    });
}

void VelloSoundManager::StopAll(float musicFadeOutSeconds) {
    StopAllMusic(musicFadeOutSeconds);
    StopAllSounds();
    StopAllUISounds();
}

void VelloSoundManager::PauseAll() {
    for (AudioType type : cCommonTypes)
        ForEach(type, &Audio::Pause);
}

void VelloSoundManager::ResumeAll() {
    for (AudioType type : cCommonTypes)
        ForEach(type, &Audio::Resume);
}

// ---- Volumes ----

float& VelloSoundManager::GlobalVolume() { return State::Current().volume; }
float& VelloSoundManager::GlobalMusicVolume() { return State::Current().musicVolume; }
float& VelloSoundManager::GlobalSoundsVolume() { return State::Current().soundsVolume; }
float& VelloSoundManager::GlobalUISoundsVolume() { return State::Current().uiSoundsVolume; }

// The factors multiply: with a global volume of 0.5 and a music volume of 0.4, music and ambience
// get 0.2. UI music falls through to the last line and follows the UI sounds.
float VelloSoundManager::VolumeOf(AudioType type) {
    if (type == Music || type == Ambience)
        return GlobalVolume() * GlobalMusicVolume();
    return GlobalVolume() * (type == Sound ? GlobalSoundsVolume() : GlobalUISoundsVolume());
}

void VelloSoundManager::ApplySnapShot(const std::string& name) {
    Ref<VelloSoundManager> manager = Needed();
    // Without a manager or a mixer nothing happens, and the name is logged only if the mixer
    // reports that it has applied it.
    if (manager && manager->audioMixer && manager->audioMixer->Apply(name, 0.01))
        LogInfo("AM: {}", name);
}

} // namespace Brackmoor::Sound
