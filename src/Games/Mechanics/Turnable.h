#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// Something that the player turns by dragging round its centre: class Dial : public Piece<Lock, Turnable>
// Once its puzzle is solved it stands, also under a finger that is still down.
class Turnable : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    // The shortest way; at once without seconds. A grip ends the snap, and "then" doesn't come.
    TweenTicket SnapTo(float degrees, float seconds = 0, std::function<void()> then = {});
    // For rings that are copied from one template, which needs a SpriteRenderer and a CircleCollider.
    void DressAsRing(Ref<Sprite> picture, int order, float diameter);

protected:
    struct Driven {
        Ref<Object> wheel;
        float ratio = 1; // to the finger's way: -1 turns against it
    };

    virtual bool Grip() = 0;                   // false refuses the drag
    virtual void Turn(float degrees);          // the finger's way since the last call, counter-clockwise; turns the driven wheels
    virtual void LetGo(bool forced) = 0;       // after every grip
    virtual Vec2 FromCentre(Vec2 world) const; // unless overridden: from its own place, in its parent's frame
    virtual std::vector<Driven> DrivenWheels() const { return {{Owner()}}; }

    void TurnBack();                 // all driven wheels, to where they stood at the grip
    bool HasTurnedBy(float degrees); // since the grip, or since it last said so: for a ratchet's sound

private:
    void OnBeginDrag(PointerEvent& event) final;
    void OnDrag(PointerEvent& event) final;
    void OnEndDrag(PointerEvent& event) final;
    bool IsPuzzleSolved() const;

    std::optional<float> mFingerAngle; // while it is held
    std::vector<std::pair<Ref<Object>, float>> mAnglesAtGrip;
    float mCountedFrom = 0;
    TweenTicket mSnap;
    float mSnapGoal = 0;
};

// Whole turns make no difference, so 359 is near 0. The tolerance itself is still near.
inline bool IsNearAngle(float a, float b, float tolerance) { return std::abs(ShortestTurn(a, b)) <= tolerance; }

enum class Halfway { ToEven, Down }; // which of two steps an angle in their very middle goes to

// Where a wheel snaps to: the nearest multiple of a step, from 0 to below 360,
float NearestMultiple(float degrees, float step, Halfway halfway = Halfway::ToEven);
// or the first angle of a table that is near, if there is one.
std::optional<int> FirstNearAngle(float degrees, const std::vector<int>& table, float tolerance);

} // namespace Games
