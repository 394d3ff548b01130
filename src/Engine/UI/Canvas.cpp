#include "Engine/UI/Canvas.h"

#include "Engine/Drawing/Camera.h"

#include <algorithm>

namespace Engine {

COMPONENT(CanvasGroup)
COMPONENT(ClipArea)
COMPONENT(Canvas)

// Whether this is true for all groups of one kind at and above an object.
template <class Group, class Says> static bool All(const Object* object, const Says& says) {
    for (; object; object = object->Parent())
        for (Component* component : object->Components())
            if (auto* group = dynamic_cast<Group*>(component); group && group->IsEnabled() && !says(*group))
                return false;
    return true;
}

bool CanvasGroup::IsInteractable(const Object* object) {
    return All<CanvasGroup>(object, [](const CanvasGroup& group) { return group._Interactable; });
}

bool CanvasGroup::IsSeen(const Object* object) {
    return All<CanvasGroup>(object, [](const CanvasGroup& group) { return group._Alpha > 0; });
}

bool CanvasGroup::TakesPointer(const Object* object, Vec2 world) {
    bool isOnScreen = false; // what clips the scene doesn't clip the screen
    return All<CanvasGroup>(object, [](const CanvasGroup& group) { return group._BlocksPointer; }) &&
           All<SortingGroup>(object, [&](const SortingGroup& group) {
               isOnScreen |= group.IsDrawnByUICamera();
               std::optional<Box> clip = isOnScreen ? std::nullopt : group.Clip();
               return !clip || clip->Contains(world);
           });
}

Tween FadeTo(Ref<CanvasGroup> target, float alpha, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->_Alpha; }, [target](float value) { target->_Alpha = value; }, alpha, seconds, options);
}

std::optional<Box> ClipArea::Clip() const {
    Ref<UIRect> rect = Get<UIRect>();
    return rect ? std::optional(rect->WorldBounds()) : std::nullopt;
}

void Canvas::BaseCreated() {
    if (Get<UIRect>())
        return;
    Ref<UIRect> rect = Owner()->Add<UIRect>();
    if (_Place == CanvasPlace::Screen && Outer()) {
        rect->SetAnchors({{0, 0}, {1, 1}});
        rect->SetOffsets({}, {});
    } else {
        rect->SetSize(_DesignSize);
    }
}

static bool HasLayer(Ref<Object> object) {
    auto has = [](const Ref<SortingGroup>& group) { return group->_SortingLayer != SortingLayer(); };
    return object && (std::ranges::any_of(object->GetAll<SortingGroup>(), has) || HasLayer(object->Parent()));
}

bool Canvas::IsApart() const {
    if (_Place == CanvasPlace::Scene)
        return false;
    // With an order alone, it would lie behind the screen or the board that it belongs to, if that has a layer.
    return !Outer() || _SortingLayer != SortingLayer() || (_Order != 0 && !HasLayer(Owner()->Parent()));
}

Ref<Canvas> Canvas::Outer() const {
    Ref<Object> parent = Owner()->Parent();
    return parent ? parent->GetAbove<Canvas>() : nullptr;
}

// A clip that moves or scales the whole screen changes nothing: the canvas fits the screen again before it is drawn.
void Canvas::FitScreen() {
    if (!IsDrawnByUICamera())
        return;
    Box seen = Camera::UI()->SeenWorld();
    float unitsPerPixel = std::min(Ratio(seen.Size().x, _DesignSize.x), Ratio(seen.Size().y, _DesignSize.y));
    Vec2 place = seen.Centre(), scale{unitsPerPixel, unitsPerPixel};
    if (seen == std::exchange(mFitted, seen) && Owner()->Position() == place && Owner()->Scale() == scale)
        return;
    Owner()->SetPosition(place);
    Owner()->SetScale(scale);
    Get<UIRect>()->SetSize(unitsPerPixel == 0 ? _DesignSize : seen.Size() / unitsPerPixel);
}

} // namespace Engine
