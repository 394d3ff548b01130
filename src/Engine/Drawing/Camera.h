#pragma once
#include "Engine/Core/Objects/Component.h"

namespace Engine {

// Looks at the world from its object's place. A scene has a main camera; the UI camera draws the canvases over it.
class Camera : public Component {
public:
    float FIELD(_Size, 5.4f); // half the height of what it sees, in units
    Color FIELD(_Background, {0, 0, 0, 1});
    bool FIELD(_IsUICamera, false);
    // The part of the screen that it draws on, which goes from 0, 0 to 1, 1. Nothing of it is seen or hit outside.
    Vec2 FIELD(_ViewportCorner); // the lower left one
    Vec2 FIELD(_ViewportSize, {1, 1});

    static Ref<Camera> Main(); // the first active one of its kind; a default view when the scene has none
    static Ref<Camera> UI();
    // The one that draws this object: the UI camera for what lies on a screen canvas.
    static Ref<Camera> Of(const Object* object);

    // Screen points are pixels with y up; view points go from 0, 0 to 1, 1 over the viewport.
    Box Viewport() const; // in screen points
    Vec2 ScreenToWorld(Vec2 screen) const { return ViewToWorld(ScreenToView(screen)); }
    Vec2 WorldToScreen(Vec2 world) const;
    Vec2 ScreenToView(Vec2 screen) const;
    Vec2 WorldToView(Vec2 world) const;
    Vec2 ViewToWorld(Vec2 view) const;
    Box SeenWorld() const;

private:
    void BaseEnabled() override;
    void BaseDisabled() override;
    Matrix ViewPlacement() const; // from -1 .. 1 in the viewport to the world
};

} // namespace Engine
