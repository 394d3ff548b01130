/*
 * Picks the camera for an object and converts points between the screen, the viewport and the
 * world. Enabled cameras enter a list that belongs to the current world; the first of the wanted
 * kind counts, and if there is none, a default one is made and kept. The conversions to and from
 * the world share ViewPlacement, whose axes reach from the middle of the view to its right and
 * upper edges.
 */
#include "Engine/Drawing/Camera.h"

#include "Engine/Core/Assets/SceneFile.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Drawing/Drawable.h"
#include "Engine/Drawing/Screen.h"

namespace Engine {

COMPONENT(Camera)

struct Cameras {
    static Cameras& Current() { return World::Current().Part<Cameras>(); }
    std::vector<Ref<Camera>> active;
    std::shared_ptr<SceneFile> defaults[2]; // the cameras for scenes without any

    Ref<Camera> First(bool ui) {
        for (const Ref<Camera>& camera : active)
            if (camera && camera->_IsUICamera == ui)
                return camera;
        if (!defaults[ui])
            defaults[ui] = SceneFile::From("the default view", {{"name", "Camera"}, {"Camera", {{"_IsUICamera", ui}}}});
        return defaults[ui]->Template()->Get<Camera>();
    }
};

Ref<Camera> Camera::Main() { return Cameras::Current().First(false); }
Ref<Camera> Camera::UI() { return Cameras::Current().First(true); }

Ref<Camera> Camera::Of(const Object* object) {
    for (SortingGroup* group = SortingGroup::Of(object); group; group = SortingGroup::Of(group->Owner()->Parent()))
        if (group->IsDrawnByUICamera())
            return UI();
    return Main();
}

void Camera::BaseEnabled() { Cameras::Current().active.push_back(this); }
void Camera::BaseDisabled() { std::erase(Cameras::Current().active, this); }

Box Camera::Viewport() const {
    Vec2 screen = Screen::Current().Size();
    return {_ViewportCorner * screen, (_ViewportCorner + _ViewportSize) * screen};
}

Matrix Camera::ViewPlacement() const {
    Vec2 screen = Viewport().Size(), right = Direction(Owner()->Angle());
    // With a _Size of 5 and a viewport of 1000 by 500 pixels, the axes are 10 and 5 units long.
    // The object's scale isn't used, so it doesn't change the view.
    return {right * Ratio(_Size * screen.x, screen.y), Vec2{-right.y, right.x} * _Size, Owner()->Position()};
}

Vec2 Camera::ScreenToView(Vec2 screen) const {
    Vec2 size = Viewport().Size(), within = screen - Viewport().min;
    return {Ratio(within.x, size.x), Ratio(within.y, size.y)};
}

Vec2 Camera::ViewToWorld(Vec2 view) const { return ViewPlacement().Point(view * 2 - Vec2{1, 1}); }

Vec2 Camera::WorldToView(Vec2 world) const {
    Matrix view = ViewPlacement();
    Vec2 from = world - view.origin;
    // The axes are perpendicular, so dividing by their squared lengths gives how far along each
    // the point lies, from -1 to 1 in the view. That is then moved to 0 to 1.
    return (Vec2{Ratio(from.Dot(view.x), view.x.Dot(view.x)), Ratio(from.Dot(view.y), view.y.Dot(view.y))} + Vec2{1, 1}) * 0.5f;
}

Vec2 Camera::WorldToScreen(Vec2 world) const { return Viewport().min + WorldToView(world) * Viewport().Size(); }

Box Camera::SeenWorld() const { return ViewPlacement().BoxAround({{-1, -1}, {1, 1}}); }

} // namespace Engine
