// The music of a chapter. It is turned down while a close-up or a puzzle is open, stands still during a walkthrough, and plays on
// from scene to scene until the chapter is completed or left for a menu.
#include "App/Base/GameMessageKeys.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Sound/VelloSoundManager.h"
#include "Games/Base/Prelude.h"

namespace Quarrow::Game::KH2 {

// The audio belongs to the world, the flags to each handler. Opening messages lower the volume at
// once through Reduce, closing ones raise it later through Restore, and both go through
// UpdateBGMVolume.
class SoundHandler : public Component {
public:
    Ref<SoundClip> FIELD(_BGMAudioClip);
    bool FIELD(_Loop, false);
    float FIELD(_DefaultVolume, 1);
    float FIELD(_PopupReducedVolume, 1);
    float FIELD(_MinigameReducedVolume, 1);
    float FIELD(_FadeSeconds, 0.25f);

    void PrepareAudioForBGM();
    void PlayPreparedBGMAudio();
    void StopPreparedBGMAudio(bool makeNull);
    void UpdateBGMVolume(float volume, float fadeSeconds);

private:
    // One for all scenes: the next one's handler finds it playing.
    struct Music {
        std::shared_ptr<Audio> audio;
    };
    static std::shared_ptr<Audio>& Prepared() { return World::Current().Part<Music>().audio; }

    void Enabled() override;
    void Started() override;
    void Disabled() override;

    void OnMinigameStarted(const std::string&);
    void OnMiniGameCompleted();
    void OnPopupOpened(const std::string&);
    void OnPopupClosed(const std::string&);
    void OnWalkthrough(bool shown);
    void OnChapterComplete() { StopPreparedBGMAudio(true); }
    void Reduce(float volume);
    Routine Restore();

    // mCanSetDefaultVolume is the gate of UpdateBGMVolume: Reduce opens it, and Restore shuts it
    // while something is still open.
    bool mCanSetDefaultVolume = true, mIsMinigameOpened = false, mIsPopupOpened = false;

    float Volume() const { return Prepared() ? Prepared()->Volume() : 0; }
    bool IsPaused() const { return Prepared() && Prepared()->Paused(); }
    SHOWN(Volume);
    SHOWN(IsPaused);
};

COMPONENT(SoundHandler, PrepareAudioForBGM, PlayPreparedBGMAudio, StopPreparedBGMAudio, UpdateBGMVolume)

void SoundHandler::Enabled() {
    Observe(key_ChapterCompleted, &SoundHandler::OnChapterComplete);
    Observe(key_MiniGame_Started, &SoundHandler::OnMinigameStarted);
    Observe(key_MiniGame_Closed, &SoundHandler::OnMiniGameCompleted);
    Observe(key_Popup_Opened, &SoundHandler::OnPopupOpened);
    Observe(key_Popup_Closed, &SoundHandler::OnPopupClosed);
    Observe(key_WalkthroughStartClose, &SoundHandler::OnWalkthrough);
}

void SoundHandler::Started() {
    // Does nothing when the last scene's music is still there, so that one plays on and this
    // handler's clip isn't used.
    PrepareAudioForBGM();
    if (Prepared() && Prepared()->IsPlaying()) // the last scene may have been left with a close-up open
        UpdateBGMVolume(_DefaultVolume, _FadeSeconds);
    // Starts music that was just prepared, at the default volume and without a fade; music that is
    // playing already is left alone.
    PlayPreparedBGMAudio();
}

void SoundHandler::Disabled() {
    // In any other case, also without player data, the music is left for the next scene's handler.
    if (Ref<UserGameData> player = UserGameData::Instance(); player && player->isAfterRestOrCompletedChapter) {
        StopPreparedBGMAudio(true);
        StopRoutines();
    }
}

// ---- The music ----

void SoundHandler::PrepareAudioForBGM() {
    if (_BGMAudioClip && !Prepared())
        Prepared() = VelloSoundManager::GetAudio(VelloSoundManager::PrepareMusic(_BGMAudioClip));
}

void SoundHandler::PlayPreparedBGMAudio() {
    if (std::shared_ptr<Audio> music = Prepared(); music && !music->IsPlaying()) {
        music->Play();
        music->SetLoop(_Loop);
        music->Persist = true;
        music->SetVolume(_DefaultVolume);
    }
}

void SoundHandler::StopPreparedBGMAudio(bool makeNull) {
    if (std::shared_ptr<Audio> music = Prepared()) {
        // Takes back what PlayPreparedBGMAudio set. With makeNull false the audio is kept and can
        // be played again; with true the next PrepareAudioForBGM can take a new clip.
        music->SetLoop(false);
        music->Persist = false;
        music->Stop();
    }
    if (makeNull)
        Prepared() = nullptr;
}

void SoundHandler::UpdateBGMVolume(float volume, float fadeSeconds) {
    if (mCanSetDefaultVolume && Prepared())
        Prepared()->SetVolume(volume, fadeSeconds);
}

// ---- What is open ----

void SoundHandler::OnMinigameStarted(const std::string&) {
    mIsMinigameOpened = true;
    Reduce(_MinigameReducedVolume);
}

void SoundHandler::OnPopupOpened(const std::string&) {
    mIsPopupOpened = true;
    Reduce(_PopupReducedVolume);
}

void SoundHandler::Reduce(float volume) {
    // An earlier Restore may have shut the gate because something else was open, and without this
    // the new volume would be dropped.
    mCanSetDefaultVolume = true;
    UpdateBGMVolume(volume, _FadeSeconds);
}

void SoundHandler::OnMiniGameCompleted() {
    mIsMinigameOpened = false;
    Start(Restore());
}

void SoundHandler::OnPopupClosed(const std::string&) {
    mIsPopupOpened = false;
    Start(Restore());
}

// Unless something is still open by then, or open again.
Routine SoundHandler::Restore() {
    co_await Seconds(0.25);
    // The flags are read after the wait. If a popup closes and a puzzle starts 0.1 seconds later,
    // the puzzle's flag is set by 0.25 seconds, the gate shuts and the volume stays at
    // _MinigameReducedVolume.
    mCanSetDefaultVolume = !mIsMinigameOpened && !mIsPopupOpened;
    UpdateBGMVolume(_DefaultVolume, _FadeSeconds);
}

void SoundHandler::OnWalkthrough(bool shown) {
    std::shared_ptr<Audio> music = Prepared();
    // Touches neither the flags nor the gate, so a close-up can still change the volume while the
    // music is paused.
    if (!music || !music->AudioSource())
        return;
    if (shown)
        music->Pause();
    else
        music->Resume();
}

} // namespace Quarrow::Game::KH2
