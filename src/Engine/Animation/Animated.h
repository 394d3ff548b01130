#pragma once
#include "Engine/Core/Objects/Component.h"

namespace Engine {

// The base of components that play animations while they are active. When the component is switched off, its animation stops,
// and continues from there when it is switched on again.
class Animated : public Component {
public:
    virtual bool IsOnItsWay() const = 0; // whether it plays an animation that will end: it isn't at rest, and doesn't loop
    // Stops the animation where it is, and drops its remaining events. Code can then play something new. Only the loop with which
    // the component begins goes on: it is scenery, and no code would start it again.
    virtual void Stop() = 0;
    virtual void Rewind() = 0; // returns to the initial pose and clip

protected:
    // The most ends, events and changes of clips in one frame. After that the rest of the frame's time is dropped, so that a very
    // short clip can't stop the game.
    static constexpr int cMostSteps = 1000;

    virtual void Animate(double seconds) = 0; // once a frame, with the game time that has passed
    void BaseEnabled() override;
    void StartClock(); // call it when an animation begins: time before this moment doesn't count for it

private:
    friend class Animations;
    double mSeen = 0;
};

} // namespace Engine
