// A clock whose hands the player sets. Angles count from three o'clock, against the clock.
#include "App/Sound/OptionalSound.h"
#include "Chapter/Props/Props.h"

namespace Quarrow::Common {

class ClockPopupManager;

// A child of the clock's face. Its picture points along its x axis, and has its middle at the radius.
class ClockHand : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    Ref<Flow::Flowchart> FIELD(flowchart); // its "clock_time_set" locks the hand

    void Initialize(Ref<ClockPopupManager> clock, Vec2 centre, float radius, float startAngle);
    // An exact comparison works because CheckTime follows a snap to a multiple of 30; a solution
    // angle between those steps could never be met.
    bool IsAt(float angle) const { return Owner()->LocalAngle() == WrapAngle(angle); }

private:
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    bool IsLocked() const { return flowchart && flowchart->Get<bool>("clock_time_set"); }
    // Measured about the hand's centre in the face's space, so turning the hand doesn't change the
    // result.
    float AngleOf(Vec2 world) const { return (Owner()->Parent()->ToLocal(world) - mCentre).Angle(); }
    void Place(float angle);

    Ref<ClockPopupManager> mClock;
    Vec2 mCentre;
    float mRadius = 0, mStartAngle = 0, mGripAngle = 0;
    bool mIsDragging = false;
};

class ClockPopupManager : public Component {
public:
    Ref<ClockHand> REQUIRED(hourHand);
    Ref<ClockHand> REQUIRED(minuteHand);
    Ref<SoundClip> FIELD(rotateHand);
    float FIELD(hourHandRadius, 0.84f);
    float FIELD(minuteHandRadius, 1.16f);
    Vec2 FIELD(hourHandCenterPosn, {0, 0.045f});
    Vec2 FIELD(minuteHandCenterPosn, {0, -0.016f});
    // With the defaults the hour hand has to point at 6 (270) and the minute hand at 5 (300),
    // which is 25 past.
    float FIELD(hourHandSolnAngle, 270);
    float FIELD(minHandSolnAngle, 300);

    void InitHands() {
        // The hands start at 11 (120) and at 1 (60).
        hourHand->Initialize(this, hourHandCenterPosn, hourHandRadius, 120);
        minuteHand->Initialize(this, minuteHandCenterPosn, minuteHandRadius, 60);
    }
    void CheckTime() const {
        if (hourHand->IsAt(hourHandSolnAngle) && minuteHand->IsAt(minHandSolnAngle))
            Flow::Flowchart::BroadcastStoryMessage("ShowClockInsides");
    }
};

COMPONENT(ClockHand)
COMPONENT(ClockPopupManager, InitHands)

void ClockHand::Initialize(Ref<ClockPopupManager> clock, Vec2 centre, float radius, float startAngle) {
    mCentre = centre;
    mRadius = radius;
    mIsDragging = false;
    // Only the first call places the hand; later ones leave it where the player put it.
    if (!std::exchange(mClock, clock))
        Place(startAngle);
}

void ClockHand::Place(float angle) {
    Owner()->SetLocalAngle(angle);
    // At 270 degrees, with a radius of 0.84 and the centre at (0, 0.045), the picture's middle
    // goes to (0, -0.795).
    Owner()->SetLocalPosition(mCentre + Direction(angle) * mRadius);
}

void ClockHand::OnBeginDrag(PointerEvent& event) {
    CloseHint();
    mIsDragging = mClock && !IsLocked();
    if (!mIsDragging) {
        event.cancelDrag = true;
        return;
    }
    mStartAngle = Owner()->LocalAngle();
    mGripAngle = AngleOf(event.pressedWorld);
    PlaySoundIfSet(mClock->rotateHand);
}

void ClockHand::OnDrag(PointerEvent& event) {
    // Turns the hand by as much as the pointer has turned, so it doesn't jump to the finger:
    // gripped at 110 while at 120, it stands at 90 once the pointer is at 80.
    if (mIsDragging && !IsLocked())
        Place(mStartAngle + AngleOf(event.world) - mGripAngle);
}

void ClockHand::OnEndDrag(PointerEvent& event) {
    if (!std::exchange(mIsDragging, false))
        return;
    // A drag that was broken off puts the hand back and doesn't check the time.
    if (event.forced)
        return Place(mStartAngle);
    // Snaps to the nearest hour mark: 283 / 30 is about 9.4, which gives 270, and 296 gives 300.
    Place(static_cast<float>(30 * RoundToInt(Owner()->LocalAngle() / 30)));
    mClock->CheckTime();
}

} // namespace Quarrow::Common
