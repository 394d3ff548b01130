#pragma once
#include "Engine/Core/Objects/Component.h"

namespace Engine {

// A component that moves by itself while it is active. One that is switched off stands still, and later goes on from there.
class Animated : public Component {
public:
    virtual bool IsOnItsWay() const = 0; // to an end: not at rest, and not in a loop
    // It stands where it is and fires nothing more, until code gives it something new to play. Only the loop that it begins with
    // goes on: that is scenery, which no code would start again.
    virtual void Stop() = 0;
    virtual void Rewind() = 0; // to the pose and the clip that it begins with

protected:
    // What is left of a frame's time after so many ends, events and changes is dropped, however short or fast a clip is.
    static constexpr int cMostSteps = 1000;

    virtual void Animate(double seconds) = 0; // once a frame, with the game time since it began to move
    void BaseEnabled() override;
    void StartClock(); // what begins now has lasted no time yet

private:
    friend class Animations;
    double mSeen = 0;
};

} // namespace Engine
