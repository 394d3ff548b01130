#pragma once
#include "Engine/UI/UIRect.h"

namespace Engine {

// Lets the player scroll its content. Only the part inside its own rectangle should be visible, so put a ClipArea on the same
// object or above. One between the view and its content may be smaller, and leave room for a heading. A drag that begins on a
// button inside scrolls too.
class ScrollView : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler, public RectListener {
public:
    Ref<UIRect> FIELD(_Content);
    bool FIELD(_Horizontal, false);
    bool FIELD(_Vertical, true);

    // Which part is visible: 0, 0 is the upper left corner of the content, and 1, 1 the lower right.
    Vec2 Position() const;
    void SetPosition(Vec2 position);
    void Stop() { mSpeed = {}; } // it no longer scrolls on after a swipe. SetPosition does this too

    void OnBeginDrag(PointerEvent& event) override;
    bool NeedsSwipe() const override { return !IsActive() || Room().Size().Length() < 1; } // nothing to scroll
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnRectChanged() override { Shift({}); }

private:
    void BaseEnabled() override { Shift({}); }
    void BaseDisabled() override { mSpeed = {}; }
    void BaseFrame() override;

    Box Room() const; // how far the content can still be moved
    void Shift(Vec2 way);

    Vec2 mSpeed; // the speed in units of the rectangle per second
    Vec2 mLast;
    bool mIsDragged = false;
};

Tween ScrollTo(Ref<ScrollView> target, Vec2 position, float seconds, TweenOptions options = {});

} // namespace Engine
