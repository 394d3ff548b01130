#pragma once
#include "Games/Mechanics/Turnable.h"

namespace Games {

// A dial that is turned from its rest to a stop, as on an old telephone, and springs back by the way it came. It follows a little
// behind the finger, and a fast finger doesn't carry it past its stop.
class SpringDial : public Turnable {
public:
    float FIELD(lerpSpeed, 3); // how much of the way to the finger it goes in a second

protected:
    virtual Ref<Object> Disc() const { return Owner(); }
    virtual float RestAngle() const = 0;
    virtual bool MeetsStop() = 0; // asked every two degrees. After a yes it stands, whatever the finger does

    void Turn(float degrees) override { mGoal += degrees; }
    void Follow();                     // from a grip on
    bool StopFollowing(bool forced);   // unless forced, it first goes as far as the finger has turned it. False: it met its stop
    void StandAt(float degrees);       // at a stop
    float Way() const { return mWay; } // from its rest, whole turns included
    TweenTicket SpringBack();

private:
    Vec2 FromCentre(Vec2 world) const final { return Disc()->Parent()->ToLocal(world) - Disc()->LocalPosition(); }
    void FixedStep() final;
    void GoTo(float way);

    bool mFollows = false;
    float mWay = 0;
    float mGoal = 0; // of the finger
};

} // namespace Games
