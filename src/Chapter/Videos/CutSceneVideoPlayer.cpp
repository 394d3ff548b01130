/*
 * Plays one video at a time on its player and passes the start, end or failure on to the caller.
 * PlayVideo stores the three callbacks and connects EventHandler before it opens the video, and
 * EventHandler picks among whatever is stored when an event arrives. The end of a video doesn't
 * hide the picture: that takes CloseMediaPlayer.
 */
#include "Chapter/Videos/CutSceneVideoPlayer.h"

#include "App/PlayerData/UserGameData.h"

namespace Quarrow::Common {

COMPONENT(CutSceneVideoPlayer, SetMediaPlayerUIStatus, CloseMediaPlayer)

void CutSceneVideoPlayer::PlayVideo(const std::string& path, bool canAutoPlay, bool canLoop, Action callOnStart,
                                    Action callOnFinished, Action callOnError) {
    if (!uiGO || !mediaPlayer)
        return;
    uiGO->SetActive(true);
    mWhenStarted = std::move(callOnStart);
    mWhenFinished = std::move(callOnFinished);
    mWhenFailed = std::move(callOnError);
    // Forgetting first keeps to one connection, however often PlayVideo is called.
    mediaPlayer->_Events.Forget(this);
    mediaPlayer->_Events.Listen(this, &CutSceneVideoPlayer::EventHandler);
    mediaPlayer->_Loop = canLoop;
    // mIsSilent holds what the file said, since _Mute is overwritten here for each video. A player
    // muted at volume 0 can thus be heard again at volume 1.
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
    Action callback = event == VideoEvent::Started ? mWhenStarted : event == VideoEvent::Finished ? mWhenFinished : mWhenFailed;
    if (callback)
        callback();
}

} // namespace Quarrow::Common
