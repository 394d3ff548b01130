#pragma once
#include "Engine/UI/UIRect.h"

namespace Engine {

// Moves its content behind a window. The window is its own rectangle; put a ClipArea on it or above. A drag that begins on a
// button in the list scrolls it.
class ScrollView : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler, public RectListener {
public:
    Ref<UIRect> FIELD(_Content);
    bool FIELD(_Horizontal, false);
    bool FIELD(_Vertical, true);
    float FIELD(_Glide, 0.3f); // seconds in which a thrown list slows down to a third
    Event<Vec2> FIELD(_Scrolled);

    // 0, 0 shows the content's upper left, 1, 1 its lower right.
    Vec2 Position() const;
    void SetPosition(Vec2 position);

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnRectChanged() override { Shift({}); }

private:
    void BaseEnabled() override { Shift({}); }
    void BaseDisabled() override { mSpeed = {}; }
    void BaseFrame() override;

    Box Room() const; // how far the content can still be shifted
    void Shift(Vec2 way);

    Vec2 mSpeed; // units of the window a second
    Vec2 mLast;
    bool mIsDragged = false;
};

Tween ScrollTo(Ref<ScrollView> target, Vec2 position, float seconds, TweenOptions options = {});

} // namespace Engine
