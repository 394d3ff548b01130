/*
 * Limits an effect's particle count on devices with little memory, and registers that one
 * component in three namespaces.
 */
#include "Games/Tavrenne/SceneScripts/ParticleCap.h"

#include "Engine/Device/Device.h"

namespace Quarrow::KH2 {

void ParticleCap::Enabled() {
    Ref<Particles> particles = _ParticleSystem ? _ParticleSystem : Get<Particles>();
    // A device with exactly 4096 still counts as small; above that the effect keeps its own
    // _MaxCount.
    if (particles && Device::Current().Memory() <= 4096)
        particles->_MaxCount = _ParticleCount;
}

namespace CH06::ParticalOptimizer {
COMPONENT_AS(ParticalOptimizer, ParticleCap)
} // namespace CH06::ParticalOptimizer

namespace CH07::ParticleOptimizer {
COMPONENT_AS(ParticleOptimizer, ParticleCap)
} // namespace CH07::ParticleOptimizer

namespace CH08::ParticalOptimizer {
COMPONENT_AS(ParticleOptimizer, ParticleCap)
} // namespace CH08::ParticalOptimizer

} // namespace Quarrow::KH2
