#pragma once
#include "App/Base/Singleton.h"
#include "App/Loading/AppCover.h"
#include "Engine/Video/VideoPlayer.h"

namespace Quarrow::Common {

// Plays walkthroughs over all of the game, whose music and sounds pause meanwhile. Its close button, the back key, the video's
// end and the OK of an error box close it.
class InGameVideoPlayer : public AppSingleton<InGameVideoPlayer, AppCover> {
public:
    Ref<VideoPlayer> REQUIRED(player);
    Ref<Object> REQUIRED(ui); // all that is seen while a video is open
    Ref<Button> REQUIRED(closeButton);

    void ShowPlayer(); // before PlayVideo, where a puzzle has to pause
    void PlayVideo(const std::string& path, std::function<void()> callOnStart);
    void CloseMediplayer();
    void EventHandler(Ref<VideoPlayer>, VideoEvent event, VideoError); // content may connect it too
    bool IsOpen() const { return ui->IsActiveSelf(); }

private:
    void InstanceCreated() override;
    void ShowUI();
    void ShowError();

    std::function<void()> mStartedToPlay;
};

} // namespace Quarrow::Common
