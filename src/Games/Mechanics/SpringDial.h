#pragma once
#include "Games/Mechanics/Turnable.h"

namespace Games {

// The base of a dial that the player turns up to a stop, as on an old telephone. Then it springs back. It follows a little behind
// the finger, and even a fast finger can't turn it past the stop.
class SpringDial : public Turnable {
public:
    float FIELD(lerpSpeed, 3); // how much of the way to the finger it goes in a second

protected:
    virtual Ref<Object> Disc() const { return Owner(); }
    virtual float RestAngle() const = 0;
    virtual bool MeetsStop() = 0; // asked every two degrees. If true, the dial no longer follows the finger

    void Turn(float degrees) override { mGoal += degrees; }
    void Follow();                     // for Grip
    bool StopFollowing(bool forced);   // for LetGo: the dial catches up with the finger. False if it has met its stop
    void StandAt(float degrees);       // for MeetsStop: puts the dial exactly at the stop
    float Way() const { return mWay; } // degrees from its rest, with whole turns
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
