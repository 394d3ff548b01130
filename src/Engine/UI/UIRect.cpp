/*
 * Places the rectangles of UI objects relative to those of their parents, and decides where the
 * pointer hits them. Place turns the fields into a position: it works out the anchors' point,
 * moves the object by the difference from mAnchorPoint, hands size and pivot to a label, goes on
 * to the children and then tells the listeners on the same object. SetSize, SetAnchors and
 * SetOffsets write fields and then call it themselves. The size on the screen isn't stored: Size
 * computes it at each call, from the parent's if the anchors differ.
 */
#include "Engine/UI/UIRect.h"

#include "Engine/Core/Assets/Reader.h"
#include "Engine/Drawing/LineRenderer.h"
#include "Engine/Drawing/Particles.h"
#include "Engine/Text/Label.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Control.h"
#include "Engine/UI/Image.h"

namespace Engine {

COMPONENT(UIRect)

// ---- Anchors ----

static const std::pair<std::string_view, Anchors> cPlaces[] = {
    {"BottomLeft", {{0, 0}, {0, 0}}},
    {"Bottom", {{0.5f, 0}, {0.5f, 0}}},
    {"BottomRight", {{1, 0}, {1, 0}}},
    {"Left", {{0, 0.5f}, {0, 0.5f}}},
    {"Center", {}},
    {"Right", {{1, 0.5f}, {1, 0.5f}}},
    {"TopLeft", {{0, 1}, {0, 1}}},
    {"Top", {{0.5f, 1}, {0.5f, 1}}},
    {"TopRight", {{1, 1}, {1, 1}}},
    {"StretchBottom", {{0, 0}, {1, 0}}},
    {"StretchTop", {{0, 1}, {1, 1}}},
    {"StretchLeft", {{0, 0}, {0, 1}}},
    {"StretchRight", {{1, 0}, {1, 1}}},
    {"Stretch", {{0, 0}, {1, 1}}},
};

void Codec<Anchors>::Read(Anchors& value, const Json& json, Reader& reader) {
    if (json.is_string()) {
        for (const auto& [name, place] : cPlaces)
            if (name == json.get<std::string>()) {
                value = place;
                return;
            }
        // The value is left as it was.
        reader.Wrong("expected a place such as \"TopRight\" or \"Stretch\"");
    } else if (json.is_array() && json.size() == 2 && json[0].is_array()) {
        // [[0, 0], [1, 0]] comes here because its first element is an array. [0.5, 0] also has two
        // elements, but they are numbers, so it goes below and both points become 0.5, 0.
        Codec<Vec2>::Read(value.min, json[0], reader);
        Codec<Vec2>::Read(value.max, json[1], reader);
    } else {
        Codec<Vec2>::Read(value.min, json, reader);
        value.max = value.min;
    }
}

void Codec<Anchors>::Write(const Anchors& value, Json& json) {
    // The two nulls make the slots that are filled next. A name isn't restored: "Stretch" is
    // written as [[0, 0], [1, 1]].
    json = Json::array({nullptr, nullptr});
    Codec<Vec2>::Write(value.min, json[0]);
    Codec<Vec2>::Write(value.max, json[1]);
}

// ---- The rectangle ----

static Ref<UIRect> Above(const UIRect& rect) {
    Ref<Object> parent = rect.Owner()->Parent();
    return parent ? parent->Get<UIRect>() : Ref<UIRect>();
}

Vec2 UIRect::Size() const {
    // With equal anchors the parent's size has no influence. Otherwise its share is added: a _Size
    // of -200 between anchors 0 and 1 in a parent 1920 wide gives 1720.
    Ref<UIRect> above = _Anchors.min == _Anchors.max ? nullptr : Above(*this);
    return _Size + (above ? above->Size() * (_Anchors.max - _Anchors.min) : Vec2{});
}

Box UIRect::LocalBox() const {
    Vec2 size = Size(), low = -(size * _Pivot);
    return {low, low + size};
}

Box UIRect::WorldBounds() const { return Owner()->ToWorld().BoxAround(LocalBox()); }

Vec2 UIRect::AnchorPoint() const {
    Ref<UIRect> above = Above(*this);
    if (!above)
        return {};
    // The pivot also picks the point between the two anchors. The parent's own pivot is subtracted
    // because local positions count from there: "TopRight" in a centered parent of 1920 x 1080
    // gives 960, 540.
    Vec2 part = _Anchors.min + (_Anchors.max - _Anchors.min) * _Pivot;
    return above->Size() * (part - above->_Pivot);
}

Vec2 UIRect::AnchoredPosition() const { return Owner()->LocalPosition() - mAnchorPoint; }
void UIRect::SetAnchoredPosition(Vec2 position) { Owner()->SetLocalPosition(mAnchorPoint + position); }

void UIRect::SetSize(Vec2 size) {
    // Size() - _Size is the parent's share, and it must stay out of the field. With a share of
    // 1920, a width of 1000 is stored as -920.
    _Size = _Size + size - Size();
    Place();
    // Place tells the listeners on this object, but a layout or a list on the parent has to know
    // as well.
    Tell(Owner()->Parent());
}

void UIRect::SetAnchors(Anchors anchors, Vec2 pivot) {
    _Anchors = anchors;
    _Pivot = pivot;
    Place();
}

void UIRect::SetOffsets(Vec2 low, Vec2 high) {
    _Size = high - low;
    Place();
    // This comes after Place, since it relies on an mAnchorPoint that is up to date. Stretched
    // over a parent 100 wide, offsets of 10 and -20 give a _Size of -30, a width of 70 and, with a
    // centered pivot, a position of -5.
    SetAnchoredPosition(low + _Size * _Pivot);
}

void UIRect::Place() {
    // Other code may have moved the object. So only the part of its position that comes from the anchors is replaced.
    Vec2 anchor = AnchorPoint();
    // An object at 910 whose anchor moves from 960 to 1200 goes to 1150, so it stays 50 to the
    // left of it. The old anchor is needed here and may only be overwritten afterwards.
    Owner()->SetLocalPosition(Owner()->LocalPosition() + anchor - mAnchorPoint);
    mAnchorPoint = anchor;
    if (Ref<Label> label = Get<Label>()) {
        label->_Box = Size();
        label->_Pivot = _Pivot;
    }
    // The way down ends at a child without a rectangle, just as Above looks no further than the
    // direct parent.
    for (const Ref<Object>& child : Owner()->Children())
        if (Ref<UIRect> rect = child ? child->Get<UIRect>() : nullptr)
            rect->Place();
    Tell(Owner());
}

void UIRect::Tell(const Ref<Object>& object) {
    if (object)
        for (const Ref<RectListener>& listener : object->GetAll<RectListener>())
            if (listener)
                listener->OnRectChanged();
}

void UIRect::BaseEnabled() {
    StartPicking(this);
    Tell(Owner()->Parent());
}

void UIRect::BaseDisabled() {
    StopPicking();
    Tell(Owner()->Parent());
}

// Depending on "keep", the rectangle keeps its distance from the anchors or its place in the world.
void UIRect::ParentChanged(Keep keep) {
    // With the new anchor already noted, Place finds no difference and leaves the object where it
    // is. Otherwise it replaces the old parent's anchor by the new one.
    if (keep == Keep::WorldPlacement)
        mAnchorPoint = AnchorPoint();
    Place();
    Tell(Owner()->Parent());
}

// Sprites, lines and particles belong to the scene, and so does everything outside a canvas. There, only colliders are hit.
static bool IsOfUI(const Ref<Drawable>& picture) {
    // An Image also passes for a SpriteRenderer, so it has to be excepted.
    bool isOfScene = (picture.As<SpriteRenderer>() && !picture.As<Image>()) || picture.As<LineRenderer>() ||
                     picture.As<TrailRenderer>() || picture.As<Particles>();
    return !isOfScene && picture->Owner()->GetAbove<Canvas>();
}

bool UIRect::IsHit(Vec2 world) const {
    Vec2 scale = Owner()->WorldScale();
    bool isFlat = scale.x == 0 || scale.y == 0; // at scale 0, every point would seem to be inside
    if (!_IsTouchable || isFlat || !LocalBox().Contains(Owner()->ToLocal(world)))
        return false;
    auto isShown = [](const Ref<Drawable>& picture) { return picture->IsActive() && IsOfUI(picture); };
    // A picture has to be active and part of the UI. A control counts without one, even if it
    // doesn't react at the moment, so that it still blocks what is behind it.
    bool isThere = std::ranges::any_of(Owner()->GetAll<Drawable>(), isShown) || Get<Control>();
    return isThere && CanvasGroup::TakesPointer(Owner(), world);
}

Vec2 AnchoredPosition(const Object& object) {
    Ref<UIRect> rect = object.Get<UIRect>();
    return rect ? rect->AnchoredPosition() : object.LocalPosition();
}

void SetAnchoredPosition(Object& object, Vec2 position) {
    if (Ref<UIRect> rect = object.Get<UIRect>())
        rect->SetAnchoredPosition(position);
    else
        object.SetLocalPosition(position);
}

Tween AnchoredMoveTo(Ref<UIRect> target, Vec2 to, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->AnchoredPosition(); }, [target](Vec2 place) { target->SetAnchoredPosition(place); }, to,
        seconds, options);
}

Tween SizeTo(Ref<UIRect> target, Vec2 to, float seconds, TweenOptions options) {
    // Going through SetSize at each step lets children, labels and the parent's layout follow
    // while the size changes.
    return PropertyTo(
        target, [target] { return target->Size(); }, [target](Vec2 size) { target->SetSize(size); }, to, seconds, options);
}

} // namespace Engine
