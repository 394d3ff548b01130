#include "Games/Base/LastingSounds.h"

#include "App/Sound/VelloSoundManager.h"

namespace Games {

void LastingSounds::Start(Clip clip, float volume, bool loop) {
    ForgetEnded();
    if (!clip || std::ranges::count(mPlaying, clip, &Audio::Clip))
        return;
    if (auto audio = VelloSoundManager::GetSoundAudio(VelloSoundManager::PlaySound(clip, volume, loop)))
        mPlaying.push_back(audio);
}

void LastingSounds::Stop(Clip clip) {
    auto audio = std::ranges::find(mPlaying, clip, &Audio::Clip);
    if (audio == mPlaying.end())
        return;
    (*audio)->Stop();
    mPlaying.erase(audio);
}

void LastingSounds::StopAll() {
    for (const auto& audio : std::exchange(mPlaying, {}))
        audio->Stop();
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
        return !audio->AudioSource() || !(audio->Paused() || audio->AudioSource()->IsPlaying());
    });
}

} // namespace Games
