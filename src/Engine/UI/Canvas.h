#pragma once
#include "Engine/Drawing/Drawable.h"
#include "Engine/UI/UIRect.h"

namespace Engine {

// Controls its object and everything below it together: fades them, disables their controls, or lets the pointer go through them.
class CanvasGroup : public SortingGroup {
public:
    float FIELD(_Alpha, 1);
    bool FIELD(_Interactable, true);  // if false, controls below it are disabled
    bool FIELD(_BlocksPointer, true); // if false, the pointer hits what is behind

    float Alpha() const override { return _Alpha; }

    static bool IsInteractable(const Object* object); // false if a group above the object disables it
    static bool IsSeen(const Object* object);         // false if a group above the object makes it invisible
    // Whether the pointer can hit the object at this point, which a ClipArea may hide.
    static bool TakesPointer(const Object* object, Vec2 world);
};

Tween FadeTo(Ref<CanvasGroup> target, float alpha, float seconds, TweenOptions options = {});

// Hides what is outside the rectangle of its object.
class ClipArea : public SortingGroup {
public:
    std::optional<Box> Clip() const override;
};

enum class CanvasPlace {
    Screen, // as large as the screen, and in front of everything. The UI camera draws it
    Scene,  // among the sprites, for example on a board, with which it grows
};

// The root of UI. Everything in it is measured in pixels of the design screen. It is scaled so that the whole design screen is
// visible. Screens of another shape show more at two of their sides.
//
// A screen canvas inside another one has no size of its own. It stays in its place there, unless it has a layer or an order,
// which then apply on the whole screen. If what it lies in has a layer, an order alone applies only among its neighbours.
class Canvas : public SortingGroup {
public:
    CanvasPlace FIELD(_Place, CanvasPlace::Screen);
    Vec2 FIELD(_DesignSize, {1920, 1080});

    bool IsDrawnByUICamera() const override { return _Place == CanvasPlace::Screen && !Outer(); }
    bool IsApart() const override;

private:
    void BaseCreated() override;
    void BaseEnabled() override { FitScreen(); }
    void BaseLateFrame() override { FitScreen(); }
    void FitScreen();
    Ref<Canvas> Outer() const;

    Box mFitted; // what the camera saw when it was last scaled
};

} // namespace Engine
