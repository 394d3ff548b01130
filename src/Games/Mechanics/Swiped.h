#pragma once
#include "Games/Mechanics/Stepping.h"

namespace Games {

enum class SwipeCounts {
    AtRelease,
    OnTheWay,    // as soon as the finger has gone far enough
    AtFirstMove, // at the first drag event, however short
};

// The base of a piece that makes one step for each swipe, however far the finger moves:
// class Wheel : public Piece<Safe, Swiped<SwipeCounts::OnTheWay>>
// If the piece isn't a SteppingPiece, name another base: Swiped<SwipeCounts::OnTheWay, Component>
template <SwipeCounts when, class Base = SteppingPiece>
class Swiped : public Base, public PointerDownHandler, public DragHandler, public PointerUpHandler {
protected:
    virtual bool Grip() { return true; }                      // at the press. False: this press does nothing
    virtual int StepOf(const PointerEvent& finger) const = 0; // 1 forwards, -1 back, 0 if the finger hasn't moved far enough
    virtual void OnSwipe(int steps) = 0;                      // with AtFirstMove, steps can be 0
    virtual void LetGo(const PointerEvent&) {}                // when the finger is lifted, but not when the press is interrupted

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
