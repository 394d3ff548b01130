#include "Engine/UI/Canvas.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Screen.h"

#include <algorithm>

namespace Engine {

COMPONENT(CanvasGroup)
COMPONENT(ClipArea)
COMPONENT(Canvas)

// Whether all groups at and above an object say so, up to the first that stands alone.
template <class Says> static bool All(const Object* object, const Says& says) {
    for (Ref<CanvasGroup> group = object->GetAbove<CanvasGroup>(); group;) {
        if (group->IsEnabled() && !says(*group))
            return false;
        Ref<Object> above = group->Owner()->Parent();
        group = group->_IgnoresParents || !above ? nullptr : above->GetAbove<CanvasGroup>();
    }
    return true;
}

bool CanvasGroup::IsInteractable(const Object* object) {
    return All(object, [](const CanvasGroup& group) { return group._Interactable; });
}

bool CanvasGroup::TakesPointer(const Object* object, Vec2 world) {
    return All(object, [&](const CanvasGroup& group) {
        std::optional<Box> clip = group.Clip();
        return group._BlocksPointer && (!clip || clip->Contains(world));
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

void Canvas::Created() {
    if (!Get<UIRect>())
        Owner()->Add<UIRect>()->SetSize(_DesignSize);
}

void Canvas::FitScreen() {
    Vec2 screen = Screen::Current().Size();
    if (!IsOnScreen() || screen == std::exchange(mScreen, screen))
        return;
    Box seen = Camera::UI()->SeenWorld();
    float unitsPerPixel = std::min(seen.Size().x / _DesignSize.x, seen.Size().y / _DesignSize.y);
    Owner()->SetPosition(seen.Centre());
    Owner()->SetScale(unitsPerPixel);
    Get<UIRect>()->SetSize(seen.Size() / unitsPerPixel);
}

} // namespace Engine
