#include "Exhibit.h"

namespace Gallery {

COMPONENT(Exhibit)

void Exhibit::Reset() {
    TweensOf(Owner()).Kill();
    Owner()->SetLocalPosition(mStart);
    mPlace = Place::Start;
}

void Exhibit::OnBeginDrag(PointerEvent& event) {
    if (IsHome())
        return void(event.cancelDrag = true);
    TweensOf(Owner()).Kill();
    mPlace = Place::Carried;
    mGrip = Owner()->Position() - event.world;
}

void Exhibit::OnDrag(PointerEvent& event) { Owner()->SetPosition(event.world + mGrip); }

void Exhibit::OnEndDrag(PointerEvent& event) {
    if (mPlace != Place::Carried)
        return;
    if (event.forced || Distance(Owner()->Position(), _Pedestal->Position()) > _Reach)
        return FlyBack();
    mPlace = Place::Home;
    Play(MoveTo(Owner(), _Pedestal->Position(), 0.15f, {.complete = [this] { _CameHome.Raise(); }}));
}

void Exhibit::OnOverlapEnter(const Overlap& overlap) {
    if (mPlace == Place::Carried && overlap.other->Owner()->Tag() == "Light")
        Pointer::Current().EndPress(); // forced: it flies back
}

void Exhibit::FlyBack() {
    mPlace = Place::Start;
    Play(LocalMoveTo(Owner(), mStart, 0.4f));
}

} // namespace Gallery
