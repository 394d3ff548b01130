#include "Games/Tavrenne/SceneScripts/ParticleCap.h"

#include "Engine/Device/Device.h"

namespace Quarrow::KH2 {

void ParticleCap::Enabled() {
    Ref<Particles> particles = _ParticleSystem ? _ParticleSystem : Get<Particles>();
    if (particles && Device::Current().Memory() <= 4096)
        particles->_MaxCount = _ParticleCount;
}

namespace CH06::ParticalOptimizer {
class ParticalOptimizer : public ParticleCap {};
COMPONENT(ParticalOptimizer)
} // namespace CH06::ParticalOptimizer

namespace CH07::ParticleOptimizer {
class ParticleOptimizer : public ParticleCap {};
COMPONENT(ParticleOptimizer)
} // namespace CH07::ParticleOptimizer

namespace CH08::ParticalOptimizer {
class ParticleOptimizer : public ParticleCap {};
COMPONENT(ParticleOptimizer)
} // namespace CH08::ParticalOptimizer

} // namespace Quarrow::KH2
