#pragma once
#include "Games/Mechanics/Stepping.h"

namespace Games {

enum class SwipeCounts {
    AtRelease,
    OnTheWay,    // as soon as the finger has gone far enough
    AtFirstMove, // with the first drag event, far enough or not
};

// A piece that takes one step for each swipe, however fast the finger is and however far it goes on:
// class Wheel : public Piece<Safe, Swiped<SwipeCounts::OnTheWay>>
// One that is no stepping piece gives another base.
template <SwipeCounts when, class Base = SteppingPiece>
class Swiped : public Base, public PointerDownHandler, public DragHandler, public PointerUpHandler {
protected:
    virtual bool Grip() { return true; }                      // false: the rest of this press does nothing
    virtual int StepOf(const PointerEvent& finger) const = 0; // forwards 1, back -1, and 0 for a way that is no swipe (yet)
    virtual void OnSwipe(int steps) = 0;                      // AtFirstMove it may be 0
    virtual void LetGo(const PointerEvent&) {}                // after every grip that wasn't cut short

    static int StepAlong(float way, float least) { return std::abs(way) < least ? 0 : way > 0 ? 1 : -1; }
    static int StepUp(const PointerEvent& finger, float units) {
        return StepAlong(finger.board.y - finger.pressedBoard.y, units);
    }

private:
    void OnPointerDown(PointerEvent&) final { mIsHeld = mMayStep = Grip(); }

    void OnDrag(PointerEvent& finger) final {
        if (when != SwipeCounts::AtRelease)
            Try(finger);
    }

    void OnPointerUp(PointerEvent& finger) final {
        if (!std::exchange(mIsHeld, false) || finger.forced)
            return;
        if (when == SwipeCounts::AtRelease)
            Try(finger);
        LetGo(finger);
    }

    void Try(const PointerEvent& finger) {
        if (!mMayStep)
            return;
        int steps = StepOf(finger);
        if (steps == 0 && when != SwipeCounts::AtFirstMove)
            return;
        mMayStep = false;
        OnSwipe(steps);
    }

    bool mIsHeld = false, mMayStep = false;
};

} // namespace Games
