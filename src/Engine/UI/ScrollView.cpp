#include "Engine/UI/ScrollView.h"

#include "Engine/Core/Objects/World.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/UI/Canvas.h"

#include <algorithm>
#include <cmath>

namespace Engine {

COMPONENT(ScrollView)

// In the units of the view, also if something between them is scaled.
static Box BoxIn(const Object& view, const UIRect& rect) {
    Vec2 place = view.ToLocal(rect.Owner()->Position()), inner = rect.Owner()->WorldScale(), outer = view.WorldScale();
    Vec2 scale{Ratio(inner.x, outer.x), Ratio(inner.y, outer.y)};
    Box bounds = rect.LocalBox();
    return {place + bounds.min * scale, place + bounds.max * scale};
}

// In the units of the view. If the content is smaller than its window, it stays in the upper left corner.
Box ScrollView::Room() const {
    if (!_Content)
        return {};
    Ref<UIRect> inner; // a ClipArea in the view may leave room for a heading
    if (Ref<ClipArea> area = _Content->Owner()->Parent()->GetAbove<ClipArea>(); area && area->Owner()->IsBelow(Owner()))
        inner = area->Get<UIRect>();
    Box window = BoxIn(*Owner(), inner ? *inner : *Get<UIRect>()), content = BoxIn(*Owner(), *_Content);
    Vec2 toLeft = window.max - content.max, toRight = window.min - content.min; // x for the left edges, y for the lower edges
    Box room{{std::min(toLeft.x, toRight.x), toLeft.y}, {toRight.x, std::max(toRight.y, toLeft.y)}};
    if (!_Horizontal)
        room.min.x = room.max.x = 0;
    if (!_Vertical)
        room.min.y = room.max.y = 0;
    return room;
}

void ScrollView::Shift(Vec2 way) {
    if (!_Content)
        return;
    way = Clamped(way, Room());
    if (way != Vec2{})
        _Content->Owner()->SetPosition(_Content->Owner()->Position() + Owner()->ToWorld().Direction(way));
}

Vec2 ScrollView::Position() const {
    Box room = Room();
    Vec2 size = room.Size();
    return {size.x > 0 ? room.max.x / size.x : 0, size.y > 0 ? -room.min.y / size.y : 0};
}

void ScrollView::SetPosition(Vec2 position) {
    Stop();
    Box room = Room();
    Vec2 way = (Position() - position) * room.Size();
    Shift({way.x, -way.y});
}

// ---- Dragging ----

void ScrollView::OnBeginDrag(PointerEvent& event) {
    mIsDragged = true;
    mSpeed = {};
    // Leaves out the way that the finger had to go before, or else the content would begin with a jump.
    const Vec2 start = event.pressed + (event.screen - event.pressed).Normalized() * Pointer::Current().Slack();
    mLast = Owner()->ToLocal(Camera::Of(Owner())->ScreenToWorld(start));
}

void ScrollView::OnDrag(PointerEvent& event) {
    Vec2 now = Owner()->ToLocal(event.world), way = now - std::exchange(mLast, now);
    Shift(way);
    if (float seconds = World::Current().FrameTime(); seconds > 0)
        mSpeed = Lerp(mSpeed, way / seconds, 0.5f);
}

void ScrollView::OnEndDrag(PointerEvent&) { mIsDragged = false; }

void ScrollView::BaseFrame() {
    float seconds = World::Current().FrameTime();
    if (mIsDragged) {
        mSpeed *= std::exp(-seconds / 0.05f); // if the finger rests before it is lifted, the content doesn't go on scrolling
        return;
    }
    if (mSpeed.Length() < 1)
        return;
    Shift(mSpeed * seconds);
    mSpeed *= std::exp(-seconds / 0.3f); // after a swipe, it slows down more gently
}

Tween ScrollTo(Ref<ScrollView> target, Vec2 position, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->Position(); }, [target](Vec2 at) { target->SetPosition(at); }, position, seconds,
        options);
}

} // namespace Engine
