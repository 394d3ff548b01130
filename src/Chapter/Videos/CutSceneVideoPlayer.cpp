#include "Chapter/Videos/CutSceneVideoPlayer.h"

#include "App/PlayerData/UserGameData.h"

namespace Quarrow::Common {

COMPONENT(CutSceneVideoPlayer, SetMediaPlayerUIStatus, CloseMediaPlayer)

void CutSceneVideoPlayer::PlayVideo(const std::string& path, bool canAutoPlay, bool canLoop, Action callOnStart,
                                    Action callOnFinished, Action callOnError) {
    if (!uiGO || !mediaPlayer)
        return;
    uiGO->SetActive(true);
    m_StartingToPlay = std::move(callOnStart);
    m_FinishedPlaying = std::move(callOnFinished);
    m_OnError = std::move(callOnError);
    mediaPlayer->_Events.Forget(this);
    mediaPlayer->_Events.Listen(this, &CutSceneVideoPlayer::EventHandler);
    mediaPlayer->_Loop = canLoop;
    mediaPlayer->_Mute = mIsSilent || UserGameData::Instance()->_MainVolume == 0;
    mediaPlayer->Open(path, canAutoPlay);
}

void CutSceneVideoPlayer::SetMediaPlayerUIStatus(bool shown) { SetShown(uiGO, shown); }

void CutSceneVideoPlayer::CloseMediaPlayer() {
    SetMediaPlayerUIStatus(false);
    if (mediaPlayer)
        mediaPlayer->Close();
}

void CutSceneVideoPlayer::EventHandler(Ref<VideoPlayer>, VideoEvent event, VideoError) {
    if (event == VideoEvent::Finished)
        LogInfo("EventHandler :: FinishedPlaying");
    // A copy, because the callback may start the next video, which replaces the member.
    Action callback = event == VideoEvent::Started    ? m_StartingToPlay
                      : event == VideoEvent::Finished ? m_FinishedPlaying
                                                      : m_OnError;
    if (callback)
        callback();
}

} // namespace Quarrow::Common
