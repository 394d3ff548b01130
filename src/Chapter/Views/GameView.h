#pragma once
#include "App/Base/Namespaces.h"

namespace Flow {
class View;
}

namespace Quarrow::Common {

class GameViewDataHandler;
class MiniGameRoot;

// One place that the camera shows, with its pictures, scene objects, mini-games and sounds below it. Beside it stand its
// ContentLoader and its GameViewDataHandler.
class GameView : public Component {
public:
    int FIELD(_Order, 0); // its number for the story
    bool FIELD(_AllowBackButton, true);
    bool FIELD(_DynamicLoading, true); // its sub-scene overwrites it with its own
    Ref<SoundClip> FIELD(_AmbientClip);
    Ref<SoundClip> FIELD(_MusicClip);
    Ref<MiniGameRoot> FIELD(_MiniGameRoot); // if none is set, the one below it
    Ref<Flow::View> FIELD(_CameraView);     // what the camera shows of it. If none is set, the one below it

    const std::string& uid() const;
    Ref<Flow::View> CameraView() const;
    Ref<GameViewDataHandler> DataHandler() const;

    // ---- Its addressed pictures, those of its mini-games included ----
    void __Load();
    void __Unload();
    // Whether all pictures have arrived or failed. Always true for a view that doesn't load dynamically.
    bool IsLoaded() const { return !_DynamicLoading || mLoaded; }

    // ---- Its sounds ----
    void InFocus(); // takes the focus from the view that has it
    void OutOfFocus();
    void SetAmbientVolume(float volume, float fadeSeconds);

private:
    void Created() override;
    Routine LoadViewAsync();

    RoutineTicket mLoading;
    bool mLoaded = false;
    int mAmbientAudioId = -1, mMusicAudioId = -1;
};

} // namespace Quarrow::Common
