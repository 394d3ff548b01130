#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// Holds the boards of a view. While one is open, it darkens the view and catches the taps beside the board.
class MiniGameRoot : public Component {
public:
    Ref<Collider> FIELD(mRrootCollider); // the one beside it, unless given
    Ref<Object> FIELD(blackMinigameOverlay);

    void OnGameInFocus() { Cover(true); }
    void OnGameClosed() { Cover(false); }

private:
    void Created() override;
    void Cover(bool covered);
};

} // namespace Quarrow::Common
