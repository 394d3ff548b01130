/*
 * Passes the screen position of a tap to its listeners while clicks are enabled.
 */
#include "Chapter/SceneObjects/ClickableObject2D.h"

namespace Quarrow::Common {

COMPONENT(ClickableObject2D, ClickEnabled)

void ClickableObject2D::DoPointerClick(Vec2 position) {
    if (clickEnabled)
        OnClicked.Raise(position);
}

} // namespace Quarrow::Common
