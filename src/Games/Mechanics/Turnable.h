#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// The base of a wheel that the player turns by dragging round its centre: class Dial : public Piece<Lock, Turnable>
// When the puzzle is solved, it stops, even if the finger is still down.
class Turnable : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    // Turns it to an angle, the shortest way. If the player grips it meanwhile, this ends, and "then" isn't called.
    TweenTicket SnapTo(float degrees, float seconds = 0, std::function<void()> then = {});
    // For rings that are copied from one template. It needs a SpriteRenderer and a CircleCollider.
    void DressAsRing(Ref<Sprite> picture, int order, float diameter);

protected:
    struct Driven {
        Ref<Object> wheel;
        float ratio = 1; // how far it turns for each degree of the finger. -1 turns in the opposite direction
    };

    virtual bool Grip() = 0;                   // when a drag begins. Returns whether the wheel may be turned
    virtual void Turn(float degrees);          // turns the driven wheels as far as the finger has moved, counter-clockwise
    virtual void LetGo(bool forced) = 0;       // at the end. "forced" if the drag was interrupted
    virtual Vec2 FromCentre(Vec2 world) const; // from the wheel's centre to a place, in its parent's units
    virtual std::vector<Driven> DrivenWheels() const { return {{Owner()}}; }

    void TurnBack();                 // turns all driven wheels back to where they were at the grip
    bool HasTurnedBy(float degrees); // for a ratchet's sound: whether it has turned so far since this was last true

private:
    void OnBeginDrag(PointerEvent& event) final;
    void OnDrag(PointerEvent& event) final;
    void OnEndDrag(PointerEvent& event) final;
    bool IsPuzzleSolved() const;

    std::optional<float> mFingerAngle; // set while the wheel is held
    std::vector<std::pair<Ref<Object>, float>> mAnglesAtGrip;
    float mCountedFrom = 0;
    TweenTicket mSnap;
    float mSnapGoal = 0;
};

// Whole turns make no difference: 359 is near 0.
inline bool IsNearAngle(float a, float b, float tolerance) { return std::abs(ShortestTurn(a, b)) <= tolerance; }

enum class Halfway { ToEven, Down }; // where an angle goes that is exactly between two multiples

// The nearest multiple of a step, from 0 to below 360.
float NearestMultiple(float degrees, float step, Halfway halfway = Halfway::ToEven);
// The first angle in a table that is near this one, if there is one.
std::optional<int> FirstNearAngle(float degrees, const std::vector<int>& table, float tolerance);

} // namespace Games
