/*
 * Turns taps and drags into events of the EventDispatcher, and starts blocks on them. A
 * Draggable2D follows the pointer and remembers in mOver the target beneath it, from which the
 * entered, exited and completed events follow. The handlers listen only while they are enabled,
 * and pick the events whose objects are in their lists.
 */
#include "Flow/SceneObjects.h"

#include "Engine/Colliders/Query.h"
#include "Flow/EventDispatcher.h"

#include <algorithm>

namespace Flow {

COMPONENT(Clickable2D)
COMPONENT(DropTarget)
COMPONENT(Draggable2D)
COMPONENT(ObjectClicked)
COMPONENT_AS(DragStarted, DragHandlerOf<DragStartedEvent>)
COMPONENT_AS(DragCancelled, DragHandlerOf<DragCancelledEvent>)
COMPONENT_AS(DragEntered, DragHandlerOf<DragEnteredEvent>)
COMPONENT_AS(DragExited, DragHandlerOf<DragExitedEvent>)
COMPONENT_AS(DragCompleted, DragHandlerOf<DragCompletedEvent>)

static EventDispatcher& Dispatcher() { return EventDispatcher::Current(); }

void Clickable2D::OnPointerClick(PointerEvent&) {
    if (ClickEnabled && !IsCovered)
        Dispatcher().Raise(ObjectClickedEvent{this});
}

// ---- Dragging ----

void Draggable2D::OnBeginDrag(PointerEvent& event) {
    if (!DragEnabled) {
        event.cancelDrag = true;
        return;
    }
    // mStart stays as it was when the object is caught in flight, or else it would later return to
    // the point where it was caught.
    if (mReturn.IsRunning())
        mReturn.Kill(); // caught on its way back to mStart
    else
        mStart = Owner()->LocalPosition();
    // Pressed at (5, 2), an object at (4, 2) gets the grip (-1, 0), so it doesn't jump to the
    // pointer.
    mGrip = Owner()->Position() - event.pressedWorld;
    Dispatcher().Raise(DragStartedEvent{this});
}

void Draggable2D::OnDrag(PointerEvent& event) {
    Owner()->SetPosition(event.world + mGrip);
    Ref<DropTarget> target;
    // The object's own colliders lie beneath the pointer too and are passed over. The first other
    // one with a DropTarget at or above it decides.
    for (const Ref<Collider>& collider : CollidersAt(event.world))
        if (!target && !collider->Owner()->IsBelow(Owner()))
            target = collider->Owner()->GetAbove<DropTarget>();
    Enter(target);
}

void Draggable2D::Enter(Ref<DropTarget> target) {
    if (mOver == target)
        return;
    // mOver changes before the events go out, and the old target is left before the new one is
    // entered.
    if (Ref<DropTarget> left = std::exchange(mOver, target))
        Dispatcher().Raise(DragExitedEvent{this, left});
    if (target)
        Dispatcher().Raise(DragEnteredEvent{this, target});
}

void Draggable2D::OnEndDrag(PointerEvent& event) {
    // A drop on a target empties mOver first, so Enter has nothing to report and no exit comes
    // before the completed event. A forced end leaves it filled: the exit is told, then the
    // cancel.
    Ref<DropTarget> target = event.forced ? nullptr : std::exchange(mOver, nullptr);
    Enter(nullptr);
    if (target ? returnOnCompleted : returnOnCancelled)
        mReturn = Play(LocalMoveTo(Owner(), mStart, returnDuration));
    if (target)
        Dispatcher().Raise(DragCompletedEvent{this, target});
    else
        Dispatcher().Raise(DragCancelledEvent{this});
}

// ---- Handlers ----

template <class T> static bool Accepts(const std::vector<Ref<T>>& wanted, const Ref<T>& found) {
    return wanted.empty() || std::ranges::any_of(wanted, [&](const Ref<T>& one) { return one == found; });
}

void ObjectClicked::Enabled() {
    Dispatcher().AddListener<ObjectClickedEvent>(this, [this](const ObjectClickedEvent& event) {
        if (Accepts(clickableObjects, event.clickable))
            ExecuteBlock();
    });
}
void ObjectClicked::Disabled() { Dispatcher().RemoveListener<ObjectClickedEvent>(this); }

template <class E> void DragHandlerOf<E>::Enabled() {
    Dispatcher().AddListener<E>(this, [this](const E& event) {
        bool accepts = Accepts(draggableObjects, event.draggable);
        // Events without a target, such as DragStartedEvent, pay no heed to targetObjects.
        if constexpr (requires { event.target; })
            accepts = accepts && Accepts(targetObjects, event.target);
        if (accepts)
            ExecuteBlock();
    });
}
template <class E> void DragHandlerOf<E>::Disabled() { Dispatcher().RemoveListener<E>(this); }

} // namespace Flow
