#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// The base of a HUD with a star counter: for a second, the star beside the number gives way to an animation.
class StarCounterEffects : public Component {
public:
    Ref<Object> FIELD(starImage);
    Ref<Object> FIELD(starAnimOnStarsCollected); // both animations play when they are activated
    Ref<Object> FIELD(starAnimOnStarsConsumed);
    Ref<Particles> FIELD(starParticleOnCounter);

    virtual void ShowStars() = 0; // shows at once how many stars the player has

protected:
    void PlayCollectedEffect() { Animate(starAnimOnStarsCollected); }
    void PlayConsumedEffect();
    void ShowPlainStar() { ShowOnly(starImage); }
    static void Restart(Ref<Particles> particles);
    // Stars burst out, and after the delay the carrier takes their trail to the counter.
    Routine FlyToCounter(Ref<Particles> burst, Ref<Particles> trail, Ref<Object> carrier, float delay, float seconds);

private:
    void Animate(Ref<Object> animation);
    void ShowOnly(Ref<Object> shown);

    RoutineTicket mBackToPlain;
};

} // namespace Quarrow::Common
