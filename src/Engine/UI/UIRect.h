#pragma once
#include "Engine/Core/Time/Tween.h"
#include "Engine/Input/Pointer.h"

namespace Engine {

// Two points of the parent's rectangle to which a rectangle is attached. 0, 0 is the parent's lower left corner, and 1, 1 the
// upper right. If the two points differ, the rectangle gets larger with its parent. In content files, anchors are written as
// "TopRight", "Stretch", [0.5, 0] or [[0, 0], [1, 0]].
struct Anchors {
    Vec2 min{0.5f, 0.5f}, max{0.5f, 0.5f};
    bool operator==(const Anchors&) const = default;
};
template <> struct Codec<Anchors> {
    static void Read(Anchors& value, const Json& json, Reader& reader);
    static void Write(const Anchors& value, Json& json);
};

// Gives its object a place and a size in the rectangle of its parent. The object's position is that of the pivot. Its "at" in
// content files is measured from the anchors, in pixels of the canvas.
//
// If there is a picture or a control on the same object, the pointer can hit the rectangle, and it blocks what is behind it.
// Sprites, lines and particles don't count: they belong to the scene, where only colliders are hit. Outside a canvas, only
// controls count.
class UIRect : public Component, public Pickable {
public:
    Vec2 FIELD(_Size, {100, 100}); // if the anchors differ, this is added to the distance between them
    Anchors FIELD(_Anchors);
    Vec2 FIELD(_Pivot, {0.5f, 0.5f});
    bool FIELD(_IsTouchable, true);

    Vec2 Size() const;
    Box LocalBox() const;    // measured from the pivot
    Box WorldBounds() const; // a box around the rectangle, which may be turned

    void SetSize(Vec2 size); // the size on the screen, also if the anchors differ
    void SetAnchors(Anchors anchors, Vec2 pivot = {0.5f, 0.5f});
    Vec2 AnchoredPosition() const;
    void SetAnchoredPosition(Vec2 position);
    // The distances of the lower left and the upper right corner from their anchors.
    void SetOffsets(Vec2 low, Vec2 high);

    // Call it after you have changed the fields above. It updates this rectangle and those below it.
    void Place();

private:
    void BaseCreated() override { Place(); }
    void BaseEnabled() override;
    void BaseDisabled() override;
    void ParentChanged(Keep keep) final;
    void FieldsChanged() final { Place(); }
    static void Tell(const Ref<Object>& object);

    Vec2 AnchorPoint() const;
    bool IsHit(Vec2 world) const override;
    Box HitBounds() const override { return WorldBounds(); }
    DrawOrder HitOrder() const override { return DrawOrderOf(Owner()); }
    bool IsUI() const override { return true; }

    Vec2 FIELD(mAnchorPoint); // the anchors' place at the last update. A FIELD, so that it is copied together with the position
};

// An object's "at", as content files write it. If it has no rectangle, that is its place in its parent.
Vec2 AnchoredPosition(const Object& object);
void SetAnchoredPosition(Object& object, Vec2 position);

// Derive a component from this to be told when the rectangle of its object changes, or a child is shown, hidden or resized.
class RectListener {
public:
    virtual void OnRectChanged() = 0;
};

Tween AnchoredMoveTo(Ref<UIRect> target, Vec2 to, float seconds, TweenOptions options = {});
Tween SizeTo(Ref<UIRect> target, Vec2 to, float seconds, TweenOptions options = {});

} // namespace Engine
