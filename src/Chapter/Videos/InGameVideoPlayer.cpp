/*
 * Shows a video over the game, and brings all ways of ending it together in CloseMediplayer. The
 * active flag of ui is the only record of being open: ShowUI sets it, CloseMediplayer clears it
 * and IsOpen reads it. The sounds pause when the player reports its start, not when PlayVideo is
 * called, and the close resumes them.
 */
#include "Chapter/Videos/InGameVideoPlayer.h"

#include "App/Base/GameMessageKeys.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/NetworkErrorHandler.h"
#include "App/Sound/VelloSoundManager.h"
#include "Engine/Input/BackKey.h"

namespace Quarrow::Common {

COMPONENT(InGameVideoPlayer, CloseMediplayer, EventHandler)

void InGameVideoPlayer::InstanceCreated() {
    closeButton->_Clicked.Listen(this, &InGameVideoPlayer::CloseMediplayer);
    player->_Events.Listen(this, &InGameVideoPlayer::EventHandler);
    ui->SetActive(false); // a file may show it
}

void InGameVideoPlayer::ShowUI() {
    ui->SetActive(true);
    BackKey::Current().Observe(this, [this] {
        // Asked before the close, since afterwards IsOpen is false and the handler would report
        // that it had nothing to close.
        bool wasOpen = IsOpen();
        CloseMediplayer();
        return wasOpen;
    });
}

void InGameVideoPlayer::ShowPlayer() {
    ShowUI();
    Post(key_WalkthroughStartClose, true);
}

void InGameVideoPlayer::PlayVideo(const std::string& path, std::function<void()> callOnStart) {
    Ref<UserGameData> user = UserGameData::Instance();
    player->_Mute = user->_MainVolume == 0 || user->_SfxVolume == 0;
    ShowUI();
    mStartedToPlay = std::move(callOnStart);
    player->Open(path);
}

void InGameVideoPlayer::CloseMediplayer() {
    // One video can bring several calls, such as a tap on the button and then the video's end.
    // Only the first may resume the sounds and post the message.
    if (!IsOpen())
        return;
    player->Close();
    ui->SetActive(false);
    VelloSoundManager::ResumeAll();
    Post(key_WalkthroughStartClose, false);
}

void InGameVideoPlayer::EventHandler(Ref<VideoPlayer>, VideoEvent event, VideoError) {
    switch (event) {
    case VideoEvent::Started:
        // The member is emptied before the call, so that a second Started event, as from a
        // connection made by content, doesn't run the callback again.
        if (auto started = std::exchange(mStartedToPlay, {}))
            started();
        return VelloSoundManager::PauseAll();
    case VideoEvent::Finished: return CloseMediplayer();
    case VideoEvent::Failed: return ShowError();
    }
}

// Only offers the box. The player stays open behind it until close runs. If the back key was
// quicker, close finds nothing to do.
void InGameVideoPlayer::ShowError() {
    Ref<NetworkErrorHandler> errors = NetworkErrorHandler::Instance();
    auto close = [this](int) { CloseMediplayer(); };
    if (errors)
        errors->OfferRetry(this, "", &NetworkErrorHandler::ShowErrorDownloadFailedMessage, {nullptr, close});
}

} // namespace Quarrow::Common
