#pragma once
#include "Engine/Core/Objects/Component.h"

namespace Engine {

// Shows the part of the world around its object. A scene has a main camera. The UI camera draws the canvases over its picture.
class Camera : public Component {
public:
    float FIELD(_Size, 5.4f); // half the height of what it sees, in units
    Color FIELD(_Background, {0, 0, 0, 1});
    bool FIELD(_IsUICamera, false);
    // The part of the screen on which it draws, in fractions of the screen. Outside, nothing of it can be seen or tapped.
    Vec2 FIELD(_ViewportCorner); // the lower left corner
    Vec2 FIELD(_ViewportSize, {1, 1});

    static Ref<Camera> Main(); // the first active main camera. If the scene has none, one with the default values
    static Ref<Camera> UI();
    // The camera that draws this object: the UI camera if the object is on a screen canvas, otherwise the main camera.
    static Ref<Camera> Of(const Object* object);

    // Screen points are pixels with y pointing up. View points go from 0, 0 to 1, 1 in the viewport.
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
    Matrix ViewPlacement() const; // maps -1..1 in the viewport to the world
};

} // namespace Engine
