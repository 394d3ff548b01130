/*
 * Starts sounds through VelloSoundManager and keeps their Audio objects in one list, so that a
 * puzzle can pause or stop them together. New sounds enter the list through Follow, which looks up
 * the Audio of an id. Entries that have ended stay until a later call clears them out.
 */
#include "Games/Base/LastingSounds.h"

#include "App/Sound/VelloSoundManager.h"

namespace Games {

void LastingSounds::PlayUnlessPlaying(Clip clip, float volume) {
    ForgetEnded();
    if (!std::ranges::count(mPlaying, clip, &Audio::Clip))
        Play(clip, volume);
}

void LastingSounds::Loop(Clip clip, float volume) {
    ForgetEnded();
    // A single play of the same clip doesn't count, so the loop starts beside it.
    if (std::ranges::none_of(mPlaying, [&](const auto& audio) { return audio->Clip() == clip && audio->Loop(); }))
        Start(clip, volume, true);
}

void LastingSounds::Start(Clip clip, float volume, bool loop) {
    if (clip)
        Follow(VelloSoundManager::PlaySound(clip, volume, loop));
}

void LastingSounds::Follow(int id) {
    ForgetEnded();
    if (auto audio = VelloSoundManager::GetSoundAudio(id))
        mPlaying.push_back(audio);
}

void LastingSounds::Stop(Clip clip) {
    for (const auto& audio : mPlaying)
        if (audio->Clip() == clip)
            audio->Stop();
    std::erase_if(mPlaying, [&](const auto& audio) { return audio->Clip() == clip; });
}

void LastingSounds::StopAll() {
    for (const auto& audio : std::exchange(mPlaying, {}))
        audio->Stop();
}

void LastingSounds::StopAllButLoops() {
    std::erase_if(mPlaying, [](const auto& audio) {
        if (!audio->Loop())
            audio->Stop();
        return !audio->Loop();
    });
}

void LastingSounds::SetPaused(bool paused) {
    ForgetEnded();
    for (const auto& audio : mPlaying) {
        if (paused)
            audio->Pause();
        else
            audio->Resume();
    }
}

void LastingSounds::ForgetEnded() {
    std::erase_if(mPlaying, [](const auto& audio) {
        // A paused sound must stay in the list, or SetPaused(false) would no longer find it to
        // resume it.
        return !audio->AudioSource() || !(audio->Paused() || audio->AudioSource()->IsPlaying());
    });
}

} // namespace Games
