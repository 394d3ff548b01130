#pragma once
#include "Engine/Core/Time/Tween.h"
#include "Engine/Input/Pointer.h"

namespace Engine {

// The points of the rectangle above to which one is tied, 0, 0 being its lower left and 1, 1 its upper right. Where the two
// differ, it stretches along. In content "TopRight", "Stretch", [0.5, 0] or [[0, 0], [1, 0]].
struct Anchors {
    Vec2 min{0.5f, 0.5f}, max{0.5f, 0.5f};
    bool operator==(const Anchors&) const = default;
};
template <> struct Codec<Anchors> {
    static void Read(Anchors& value, const Json& json, Reader& reader);
    static void Write(const Anchors& value, Json& json);
};

// Gives its object a place and a size within the rectangle above it. The object's origin is the pivot; its "at" in content
// counts from the anchors, in the pixels of the canvas.
//
// A rectangle with a picture or a control on its object is hit by the pointer, and so blocks what lies behind.
class UIRect : public Component, public Pickable {
public:
    Vec2 FIELD(_Size, {100, 100}); // where the anchors differ: what is added to their distance
    Anchors FIELD(_Anchors);
    Vec2 FIELD(_Pivot, {0.5f, 0.5f});
    bool FIELD(_IsTouchable, true);

    Vec2 Size() const;
    Box LocalBox() const;    // round the pivot
    Box WorldBounds() const; // round the rectangle, which may be turned

    void SetSize(Vec2 size); // the real one, whatever the anchors
    void SetAnchors(Anchors anchors, Vec2 pivot = {0.5f, 0.5f});
    Vec2 AnchoredPosition() const;
    void SetAnchoredPosition(Vec2 position);
    // How far the lower left and the upper right corner lie from their anchors.
    Vec2 LowOffset() const { return AnchoredPosition() - _Size * _Pivot; }
    Vec2 HighOffset() const { return LowOffset() + _Size; }
    void SetOffsets(Vec2 low, Vec2 high);

    // Takes its place anew, and so do those below: after a change of the fields above.
    void Place();

private:
    void BaseCreated() override { Place(); }
    void BaseEnabled() override;
    void BaseDisabled() override;
    void ParentChanged(Keep keep) final;
    static void Tell(const Ref<Object>& object);

    Vec2 AnchorPoint() const;
    bool IsHit(Vec2 world) const override;
    Box HitBounds() const override { return WorldBounds(); }
    DrawOrder HitOrder() const override { return DrawOrderOf(Owner()); }
    bool IsUI() const override { return true; }

    Vec2 FIELD(mAnchorPoint); // as it was at the last placing; a copy keeps it with its place
};

// A component that wants to know when the rectangle of its object has a new size, or one right below comes or goes.
class RectListener {
public:
    virtual void OnRectChanged() = 0;
};

Tween AnchoredMoveTo(Ref<UIRect> target, Vec2 to, float seconds, TweenOptions options = {});
Tween SizeTo(Ref<UIRect> target, Vec2 to, float seconds, TweenOptions options = {});

} // namespace Engine
