/*
 * Loads and releases a view's pictures, and plays its sounds while it has the focus. __Load starts
 * a routine that lets some mini-games load for themselves and leaves the rest to the view's
 * ContentLoader. IsLoaded turns true when that loader is done, and __Unload takes everything back,
 * even in the middle of a load. The focus belongs to one view in each World: InFocus silences the
 * last holder and keeps the ids of the new sounds, by which OutOfFocus later stops them.
 */
#include "Chapter/Views/GameView.h"

#include "App/Sound/VelloSoundManager.h"
#include "Chapter/Pictures/ContentLoader.h"
#include "Chapter/SceneObjects/UUID.h"
#include "Chapter/Views/GameViewDataHandler.h"
#include "Chapter/Views/GameviewCharacterHandler.h"
#include "Chapter/Views/MiniGameRoot.h"
#include "Chapter/Views/MiniGameView.h"
#include "Flow/Variable.h"
#include "Flow/Views/CameraManager.h"

namespace Quarrow::Common {

COMPONENT(GameView)
FLOW_VARIABLE("view", Ref<GameView>)

void GameView::Created() {
    if (!_MiniGameRoot)
        _MiniGameRoot = Owner()->GetBelow<MiniGameRoot>(true);
    if (!_MiniGameRoot)
        LogWarning("MiniGame root not found in game view  {}", Owner()->Name());
}

const std::string& GameView::uid() const { return UUID::Of(*this); }
Ref<Flow::View> GameView::CameraView() const { return _CameraView ? _CameraView : Owner()->GetBelow<Flow::View>(true); }
Ref<GameViewDataHandler> GameView::DataHandler() const { return Get<GameViewDataHandler>(); }

// ---- Pictures ----

void GameView::__Load() {
    // A repeated call changes nothing while a load runs or after it is done. A view without
    // _DynamicLoading counts as loaded and never gets past this line.
    if (!IsLoaded() && !mLoading.IsRunning())
        mLoading = Schedule(LoadViewAsync());
}

Routine GameView::LoadViewAsync() {
    std::vector<Ref<Object>> selfLoading;
    for (const Ref<MiniGameView>& board : Owner()->GetAllBelow<MiniGameView>(true))
        if (board->_DynamicLoading) {
            board->Load();
            selfLoading.push_back(board->Owner());
        }
    Ref<ContentLoader> loader = ContentLoader::Of(*this);
    loader->LoadAll(selfLoading);
    // Waits for the view's own loader only. Boards with _DynamicLoading are asked through their
    // own HasLoaded.
    co_await Until([loader] { return !loader->IsLoading(); });
    mLoaded = true;
}

void GameView::__Unload() {
    // Without the stop, a load still under way would set mLoaded after the pictures have been
    // released.
    mLoading.Stop();
    mLoaded = false;
    if (Ref<ContentLoader> loader = Get<ContentLoader>())
        loader->Unload();
    for (const Ref<MiniGameView>& board : Owner()->GetAllBelow<MiniGameView>(true))
        board->UnLoad();
}

// ---- Sounds ----

void GameView::InFocus() {
    if (Ref<GameviewCharacterHandler> character = Get<GameviewCharacterHandler>())
        character->SwitchCharacter();
    struct Focus {
        Ref<GameView> view;
    };
    // A reference, so that the assignment below changes the record kept in the World.
    Ref<GameView>& focused = World::Current().Part<Focus>().view;
    // If this view already has the focus, its own sounds stop here and then start anew.
    if (focused)
        focused->OutOfFocus();
    focused = this;
    if (_AmbientClip)
        mAmbientAudioId = VelloSoundManager::PlayAmbient(_AmbientClip, 1, true, false);
    if (_MusicClip)
        mMusicAudioId = VelloSoundManager::PlayMusic(_MusicClip, 1, true);
}

// The view stays recorded as the one in focus, so the next InFocus calls this once more.
void GameView::OutOfFocus() {
    if (auto music = VelloSoundManager::GetMusicAudio(mMusicAudioId))
        music->Stop();
    if (auto ambience = VelloSoundManager::GetAmbienceMusicAudio(mAmbientAudioId))
        ambience->Stop();
}

// By its clip, one that the story has just stopped isn't found. By its id, it would come back.
void GameView::SetAmbientVolume(float volume, float fadeSeconds) {
    if (auto ambience = VelloSoundManager::GetAmbienceMusicAudio(_AmbientClip))
        ambience->SetVolume(volume, fadeSeconds);
}

} // namespace Quarrow::Common
