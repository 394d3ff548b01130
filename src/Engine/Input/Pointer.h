#pragma once
#include "Engine/Objects/Component.h"

#include <optional>

namespace Engine {

struct PointerEvent {
    Vec2 screen, world;  // pixels with y up; the world of the camera that shows the object hit
    Vec2 pressed;        // the screen point where the press began
    Vec2 moved;          // pixels since the last event of this press
    Ref<Object> hit;     // the object that was really hit
    Ref<Object> under;   // for drag events: the object now under the pointer
    bool forced = false; // input was cut or the board closes: clear your flags, but don't act as on a release
    bool cancelDrag = false; // set by a handler: no more drag events of this press
};

// A component derives from the kinds of event it handles. Each kind goes to the nearest object at or above the one hit
// that handles that kind.
class PointerDownHandler {
public:
    virtual void OnPointerDown(PointerEvent& event) = 0;
};
class PointerUpHandler {
public:
    virtual void OnPointerUp(PointerEvent& event) = 0;
};
class PointerClickHandler {
public:
    virtual void OnPointerClick(PointerEvent& event) = 0;
};
class PointerEnterHandler {
public:
    virtual void OnPointerEnter(PointerEvent& event) = 0;
};
class PointerExitHandler {
public:
    virtual void OnPointerExit(PointerEvent& event) = 0;
};
class BeginDragHandler {
public:
    virtual void OnBeginDrag(PointerEvent& event) = 0;
};
class DragHandler {
public:
    virtual void OnDrag(PointerEvent& event) = 0;
};
class EndDragHandler {
public:
    virtual void OnEndDrag(PointerEvent& event) = 0;
};

// Something the pointer can hit: a collider, or a picture of the UI. It registers itself while it is active.
class Pickable {
public:
    virtual bool IsHit(Vec2 world) const = 0; // in the world of the camera that shows its object
    virtual bool BelongsToScene() const = 0;  // reached only while scene input is on

protected:
    void StartPicking(Component* self);
    void StopPicking(Component* self);
};

// The one pointer of the app: mouse or first finger.
class Pointer {
public:
    Pointer();
    static Pointer& Current();

    bool IsPressed() const;
    bool WasPressed() const;  // in this frame
    bool WasReleased() const; // in this frame; also when a press was cut
    Vec2 Screen() const;      // pixels, y up
    Vec2 World() const;       // through the main camera
    bool IsOverUI() const;
    Ref<Object> Under(Vec2 screen) const; // the front-most thing that can be hit there

    // One switch for the scene, its HUD and the board of a mini-game; the last writer wins. A press in progress is ended
    // with what is still missing, marked as forced.
    void SetSceneInput(bool on);
    bool HasSceneInput() const;
    void EndPress(); // the same for the press alone

    // What the window and plays feed: the pointer's place and whether it is down. Taken in at the next frame.
    void Feed(Vec2 screen, bool down);
};

} // namespace Engine
