#pragma once
#include "Engine/Core/Time/Tween.h"
#include "Engine/Input/Pointer.h"
#include "Flow/EventHandler.h"

namespace Flow {

// A thing of the scene that can be tapped. It needs a collider.
class Clickable2D : public Component, public PointerClickHandler {
public:
    bool FIELD(ClickEnabled, true);
    bool IsCovered = false; // by its close-up. Meanwhile it can't be tapped, whatever ClickEnabled says

    void OnPointerClick(PointerEvent& event) override;
};
struct ObjectClickedEvent {
    Ref<Clickable2D> clickable;
};

// Where something can be dropped. It needs a collider.
class DropTarget : public Component {};

// A thing that can be dragged about, and dropped on a DropTarget.
class Draggable2D : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    bool FIELD(DragEnabled, true);
    bool FIELD(returnOnCancelled, true); // flies back when it is dropped beside all targets
    bool FIELD(returnOnCompleted, true); // flies back when it is dropped on a target
    float FIELD(returnDuration, 1);      // seconds

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

private:
    void Enter(Ref<DropTarget> target);

    Ref<DropTarget> mOver;
    Vec2 mStart, mGrip;
    TweenTicket mReturn;
};
struct DragStartedEvent {
    Ref<Draggable2D> draggable;
};
struct DragCancelledEvent {
    Ref<Draggable2D> draggable;
};
struct DragEnteredEvent {
    Ref<Draggable2D> draggable;
    Ref<DropTarget> target;
};
struct DragExitedEvent {
    Ref<Draggable2D> draggable;
    Ref<DropTarget> target;
};
struct DragCompletedEvent {
    Ref<Draggable2D> draggable;
    Ref<DropTarget> target;
};

// ---- The handlers that start blocks on these events. An empty list stands for all objects. ----

class ObjectClicked : public EventHandler {
public:
    std::vector<Ref<Clickable2D>> FIELD(clickableObjects);

private:
    void Enabled() override;
    void Disabled() override;
};

template <class E> class DragHandlerOf : public EventHandler {
public:
    std::vector<Ref<Draggable2D>> FIELD(draggableObjects);
    std::vector<Ref<DropTarget>> FIELD(targetObjects);

private:
    void Enabled() override;
    void Disabled() override;
};

} // namespace Flow
