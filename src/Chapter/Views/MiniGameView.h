#pragma once
#include "Chapter/Views/IMiniGame.h"

namespace Quarrow::Common {

// Tells the host how a board opens and closes. A puzzle may change the times before the host reads them: _ScaleInDuration up to
// the end of Initialize, _AutoCloseDelay up to the completion, and _ScaleOutDuration before OnBack is called.
class MiniGameView : public Component {
public:
    float FIELD(_ScaleInDuration, 1); // seconds
    float FIELD(_ScaleOutDuration, 1);
    float FIELD(_AutoCloseDelay, 3);     // seconds from key_MiniGame_Completed_After_Delay to the close
    bool FIELD(_CloseOnComplete, false); // key_MiniGame_Completed closes it at once
    Ref<Object> FIELD(_Root);            // what moves and grows: the board, unless given
    Ref<Object> FIELD(_Anchor);          // where it grows from: the board's parent, unless given
    Ref<Object> FIELD(_Target);          // where it stands while it is open: the board's parent, unless given
    bool FIELD(_DynamicLoading, false);  // the board loads its addressed pictures itself, and not with those of its view
    bool FIELD(_UnloadOnFocusLost, true);

    Ref<IMiniGame> Game() const { return Get<IMiniGame>(); }
    Ref<Object> Root() const { return _Root ? _Root : Owner(); }

    void InFocus() { Game()->Show(); }
    void OutOfFocus();

    // Its own pictures. Without _DynamicLoading it has none.
    void Load();
    void UnLoad();
    bool HasLoaded() const; // none is still on its way

private:
    bool mIsLoaded = false; // true from the start of the load
};

} // namespace Quarrow::Common
