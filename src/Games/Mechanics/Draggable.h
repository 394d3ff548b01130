#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// Something that the player drags to another place: class Photo : public Piece<Album, Draggable>
// Its places are in its parent's frame. It keeps the grip that it was pressed with.
class Draggable : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
protected:
    virtual bool Grip() = 0;                               // false refuses the drag
    virtual Vec2 Limit(Vec2 place) const { return place; } // the nearest place where it may be
    virtual void LetGo(bool forced) = 0;                   // after every grip; when forced, it is back already
    Vec2 TakenFrom() const { return mTakenFrom; }

private:
    void OnBeginDrag(PointerEvent& event) final;
    void OnDrag(PointerEvent& event) final;
    void OnEndDrag(PointerEvent& event) final;

    Vec2 mTakenFrom;
    std::optional<Vec2> mGrip; // from the finger to its place, while it is held
};

} // namespace Games
