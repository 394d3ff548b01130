#include "Games/Mechanics/Draggable.h"

namespace Games {

void Draggable::OnBeginDrag(PointerEvent& event) {
    event.cancelDrag = !Grip();
    if (event.cancelDrag)
        return;
    mTakenFrom = Owner()->LocalPosition();
    mGrip = mTakenFrom - Owner()->Parent()->ToLocal(event.pressedWorld);
}

void Draggable::OnDrag(PointerEvent& event) {
    if (mGrip)
        Owner()->SetLocalPosition(Limit(Owner()->Parent()->ToLocal(event.world) + *mGrip));
}

void Draggable::OnEndDrag(PointerEvent& event) {
    if (!std::exchange(mGrip, std::nullopt))
        return;
    if (event.forced)
        Owner()->SetLocalPosition(mTakenFrom);
    LetGo(event.forced);
}

} // namespace Games
