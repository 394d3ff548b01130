/*
 * Plays the star counter's animation and particles for spent stars, then puts the plain star back
 * after a second.
 */
#include "Common/HUD/StarCounterEffects.h"

namespace Quarrow::Common {

void StarCounterEffects::PlayConsumedEffect() {
    Animate(starAnimOnStarsConsumed);
    Restart(starParticleOnCounter);
}

void StarCounterEffects::Restart(Ref<Particles> particles) {
    if (!particles)
        return;
    particles->Clear();
    particles->Play();
}

void StarCounterEffects::Animate(Ref<Object> animation) {
    ShowOnly(animation);
    // Without this stop, the timer of an earlier call would bring the plain star back in the
    // middle of the new animation.
    mBackToPlain.Stop();
    mBackToPlain = After(1, [this] { ShowPlainStar(); });
}

void StarCounterEffects::ShowOnly(Ref<Object> shown) {
    if (!starImage || !starAnimOnStarsCollected || !starAnimOnStarsConsumed)
        return;
    for (const Ref<Object>& object : {starImage, starAnimOnStarsCollected, starAnimOnStarsConsumed})
        object->SetActive(object == shown);
}

} // namespace Quarrow::Common
