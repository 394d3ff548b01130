#include "Games/Mechanics/Draggable.h"

namespace Games {

Box AreaBetween(const std::vector<Ref<Object>>& topRightBottomLeft) {
    Box area;
    if (topRightBottomLeft.size() != 4)
        return area;
    auto span = [&](int high, float Vec2::* axis) {
        if (Ref<Object> to = topRightBottomLeft[high], from = topRightBottomLeft[high + 2]; from && to) {
            area.min.*axis = from->LocalPosition().*axis;
            area.max.*axis = to->LocalPosition().*axis;
        }
    };
    span(0, &Vec2::y);
    span(1, &Vec2::x);
    return area;
}

// ---- Places ----

// The position of a sibling isn't converted, so that the piece lies on it exactly.
Vec2 Draggable::PlaceOf(const Ref<Object>& object) const {
    return object->Parent() == Body()->Parent() ? object->LocalPosition() : object->PositionIn(Body()->Parent());
}

float Draggable::FromBoardUnits(float length) const { return Ratio(length, Body()->Parent()->ToBoard().x.Length()); }

Vec2 Draggable::OnlyInside(Vec2 place, const Box& area) const {
    return place.x > area.min.x && place.x < area.max.x && place.y > area.min.y && place.y < area.max.y ? place : Place();
}

void Draggable::PutAt(Vec2 place) {
    mGrip.reset();
    Body()->SetLocalPosition(place);
}

void Draggable::BackToStart() {
    if (!mStart)
        mStart = {Place(), Body()->LocalAngle()};
    PutAt(mStart->place);
    Body()->SetLocalAngle(mStart->angle);
}

// ---- The order ----

void Draggable::RestoreOrder() {
    if (auto restore = std::exchange(mRestoreOrder, nullptr))
        restore();
}

// The depth decides only between equal orders, and this one is too small to pass what content has put in front. Only the drawing
// sees it: the puzzle may give the piece to another parent meanwhile, or look for colliders by their depth.
void Draggable::BaseLateFrame() {
    if (!mLifted)
        return;
    const float lift = mGrip ? 0.002f : mGlide.Exists() ? 0.001f : 0; // what is held passes above what glides
    if (lift == 0) {
        mLifted = nullptr;
        return;
    }
    const float depth = mLifted->LocalDepth();
    mLifted->SetLocalDepth(depth - lift);
    World::RunNextFrame([body = mLifted, depth] {
        if (body)
            body->SetLocalDepth(depth);
    });
}

// ---- The finger ----

void Draggable::OnBeginDrag(PointerEvent& event) {
    event.cancelDrag = !Grip();
    if (event.cancelDrag)
        return;
    mLifted = Body(); // it may be another one at each drag
    mTakenFrom = Place();
    mGrip = mTakenFrom - Body()->Parent()->ToLocal(event.pressedWorld);
}

void Draggable::OnDrag(PointerEvent& event) {
    if (!mGrip || !Follows())
        return;
    Body()->SetLocalPosition(Limit(Body()->Parent()->ToLocal(event.world) + *mGrip));
    Dragged();
}

void Draggable::OnEndDrag(PointerEvent& event) {
    if (std::exchange(mGrip, std::nullopt) && event.forced) {
        PutAt(mTakenFrom);
        RestoreOrder();
    }
    LetGo(event.forced);
}

void TapOrDrag::OnPointerDown(PointerEvent&) {
    mWasDragged = false;
    Pressed();
}

void TapOrDrag::OnBeginDrag(PointerEvent& event) {
    mWasDragged = true;
    Draggable::OnBeginDrag(event);
}

void TapOrDrag::OnPointerClick(PointerEvent&) {
    if (!mWasDragged)
        Tapped();
}

} // namespace Games
