#pragma once
#include "Engine/Drawing/Drawable.h"
#include "Engine/UI/UIRect.h"

namespace Engine {

// Fades, locks and lets through the pointer for its object and all below it as one.
class CanvasGroup : public SortingGroup {
public:
    float FIELD(_Alpha, 1);
    bool FIELD(_Interactable, true);    // controls answer
    bool FIELD(_BlocksPointer, true);   // off: the pointer goes through to what lies behind
    bool FIELD(_IgnoresParents, false); // what the groups above say doesn't count

    float Alpha() const override { return _Alpha; }

    static bool IsInteractable(const Object* object);           // as far as the groups above it allow
    static bool TakesPointer(const Object* object, Vec2 world); // the same, and the point isn't cut off
};

Tween FadeTo(Ref<CanvasGroup> target, float alpha, float seconds, TweenOptions options = {});

// Shows only what lies within the rectangle of its object.
class ClipArea : public CanvasGroup {
public:
    std::optional<Box> Clip() const override;
};

enum class CanvasPlace {
    Screen, // over everything, drawn by the UI camera, as large as the screen
    Scene,  // in its place among the sprites: beside a door, on a board, growing with it
};

// The root of UI. Its rectangle counts in pixels of the design screen. On screen it is scaled so that the design screen is
// wholly seen; other aspects see more at two sides.
//
// An on-screen canvas inside another is only a rectangle of that one, but with a layer and an order of its own.
class Canvas : public CanvasGroup {
public:
    CanvasPlace FIELD(_Place, CanvasPlace::Screen);
    Vec2 FIELD(_DesignSize, {1920, 1080});

    bool IsOnScreen() const override { return IsApart() && !IsInner(); }
    bool IsApart() const override { return _Place == CanvasPlace::Screen; }

private:
    void BaseCreated() override;
    void BaseEnabled() override { FitScreen(); }
    void BaseLateFrame() override { FitScreen(); }
    void FitScreen();
    bool IsInner() const;

    Box mFitted; // what the camera saw then
};

} // namespace Engine
