/*
 * Switches a collider and a dark overlay together, both off at the start.
 */
#include "Chapter/Views/MiniGameRoot.h"

#include "Chapter/SceneObjects/SceneObject.h"

namespace Quarrow::Common {

COMPONENT(MiniGameRoot)

void MiniGameRoot::Created() {
    if (!mRrootCollider)
        mRrootCollider = BoxColliderOf(*Owner());
    Cover(false);
    // Goes last among its siblings: in a parent with five children it gets index 4.
    if (Ref<Object> parent = Owner()->Parent())
        Owner()->SetSiblingIndex(parent->ChildCount() - 1);
}

void MiniGameRoot::Cover(bool covered) {
    SetTouchable(mRrootCollider, covered);
    SetShown(blackMinigameOverlay, covered);
}

} // namespace Quarrow::Common
