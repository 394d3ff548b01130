#pragma once
#include "App/Base/Namespaces.h"
#include "Engine/Video/VideoPlayer.h"

namespace Quarrow::Common {

// Plays a cutscene's videos and tells how each goes. What follows is the cutscene's matter.
class CutSceneVideoPlayer : public Component {
public:
    using Action = std::function<void()>;

    Ref<VideoPlayer> FIELD(mediaPlayer);
    Ref<Object> FIELD(uiGO); // shown while a video is open

    // The callbacks, which may be empty, take the place of those of the last video.
    void PlayVideo(const std::string& path, bool canAutoPlay, bool canLoop, Action callOnStart, Action callOnFinished,
                   Action callOnError);
    void SetMediaPlayerUIStatus(bool shown);
    void CloseMediaPlayer();

private:
    void Created() override { mIsSilent = mediaPlayer && mediaPlayer->_Mute; }
    void EventHandler(Ref<VideoPlayer>, VideoEvent event, VideoError);

    bool mIsSilent = false; // by its file
    Action mWhenStarted, mWhenFinished, mWhenFailed;
};

} // namespace Quarrow::Common
