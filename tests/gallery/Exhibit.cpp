/*
 * Moves a piece between Start, Carried and Home. A release within reach brings it home, a forced
 * or distant one sends it back. Once home, it can't be dragged until Reset.
 */
#include "Exhibit.h"

namespace Gallery {

COMPONENT(Exhibit)

void Exhibit::Reset() {
    TweensOf(Owner()).Kill();
    Owner()->SetLocalPosition(mStart);
    mPlace = Place::Start;
}

void Exhibit::OnBeginDrag(PointerEvent& event) {
    if (IsHome()) {
        event.cancelDrag = true;
        return;
    }
    TweensOf(Owner()).Kill();
    mPlace = Place::Carried;
    // Keeps the piece from jumping to the pointer: at 5, pressed at 4, it stays 1 ahead.
    mGrip = Owner()->BoardPosition() - event.pressedBoard;
}

void Exhibit::OnDrag(PointerEvent& event) { Owner()->SetBoardPosition(event.board + mGrip); }

void Exhibit::OnEndDrag(PointerEvent& event) {
    if (mPlace != Place::Carried)
        return;
    if (event.forced || Distance(Owner()->BoardPosition(), _Pedestal->BoardPosition()) > _Reach)
        return FlyBack();
    // Set before the move, so no new drag can begin during it; listeners hear only at its end.
    mPlace = Place::Home;
    Play(BoardMoveTo(Owner(), _Pedestal->BoardPosition(), 0.15f, {.complete = [this] { _CameHome.Raise(); }}));
}

void Exhibit::OnOverlapStay(const Overlap& overlap) {
    if (mPlace == Place::Carried && overlap.other->Owner()->Tag() == "Light")
        Pointer::Current().EndPress(); // forced: it flies back
}

void Exhibit::FlyBack() {
    mPlace = Place::Start;
    Play(LocalMoveTo(Owner(), mStart, 0.4f));
}

} // namespace Gallery
