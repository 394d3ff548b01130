#include "Chapter/HUD/Inventory/Inventory.h"
#include "Engine/UI/ScrollView.h"

namespace Quarrow::Common {

// Beside the scroll view of the inventory's strip: dragging it lets go of the selected item.
class ScrollRectEventHandler : public Component, public BeginDragHandler {
public:
    void OnBeginDrag(PointerEvent& event) override {
        Ref<Engine::ScrollView> strip = Get<Engine::ScrollView>();
        event.cancelDrag |= strip && !strip->CanScroll(); // then it is a tap whose finger has slid
        if (!event.cancelDrag)
            Inventory::Instance()->DeSelectOnScroll();
    }
};
COMPONENT(ScrollRectEventHandler)

} // namespace Quarrow::Common
