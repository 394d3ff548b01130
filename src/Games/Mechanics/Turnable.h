#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// Something that the player turns by dragging round its centre: class Dial : public Piece<Lock, Turnable>
class Turnable : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
protected:
    virtual bool Grip() = 0;             // false refuses the drag
    virtual void Turn(float degrees);    // the finger's way since the last call, counter-clockwise; unless overridden, it follows
    virtual void LetGo(bool forced) = 0; // after every grip
    virtual Vec2 FromCentre(Vec2 world) const; // unless overridden: from its own place, in its parent's frame

private:
    void OnBeginDrag(PointerEvent& event) final;
    void OnDrag(PointerEvent& event) final;
    void OnEndDrag(PointerEvent& event) final;

    std::optional<float> mFingerAngle; // while it is held
};

// The nearest of so many even steps round the circle, counted from 0 degrees. Half-way between two, it is the even one.
int NearestStep(float degrees, int steps);
inline float AngleOfStep(int step, int steps) { return 360.0f * step / steps; }

} // namespace Games
