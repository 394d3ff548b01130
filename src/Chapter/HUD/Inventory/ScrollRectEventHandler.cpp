#include "Chapter/HUD/Inventory/Inventory.h"

namespace Quarrow::Common {

// Beside the scroll view of the inventory's strip: dragging it lets go of the selected item.
class ScrollRectEventHandler : public Component, public BeginDragHandler {
public:
    void OnBeginDrag(PointerEvent&) override { Inventory::Instance()->DeSelectOnScroll(); }
};
COMPONENT(ScrollRectEventHandler)

} // namespace Quarrow::Common
