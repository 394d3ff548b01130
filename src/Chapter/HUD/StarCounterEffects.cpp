/*
 * Plays the star effects beside a HUD's counter. An effect swaps the plain star for an animation,
 * and a timer swaps it back. A flight ends in the same effect, but leaves the number to the
 * derived HUD.
 */
#include "Chapter/HUD/StarCounterEffects.h"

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

Routine StarCounterEffects::FlyToCounter(Ref<Particles> burst, Ref<Particles> trail, Ref<Object> carrier, float delay,
                                         float seconds) {
    Restart(burst);
    carrier->SetPosition(burst->Owner()->Position());
    co_await Seconds(0.1 + delay);
    Restart(trail);
    // Without particles on the counter the carrier stays where it is, and the effect still follows
    // after the same time.
    Ref<Object> counter = starParticleOnCounter ? starParticleOnCounter->Owner() : carrier;
    co_await Play(MoveTo(carrier, counter->Position(), seconds));
    PlayCollectedEffect();
    trail->Stop();
}

void StarCounterEffects::Animate(Ref<Object> animation) {
    ShowOnly(animation);
    // The timer of an earlier effect would cut the new animation short.
    mBackToPlain.Stop();
    mBackToPlain = After(1, [this] { ShowPlainStar(); });
}

void StarCounterEffects::ShowOnly(Ref<Object> shown) {
    if (starImage && starAnimOnStarsCollected && starAnimOnStarsConsumed)
        Engine::ShowOnly({starImage, starAnimOnStarsCollected, starAnimOnStarsConsumed}, shown);
}

} // namespace Quarrow::Common
