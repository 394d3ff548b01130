// Effects with fewer particles for devices with little memory. Three chapters know the same component under names of their own.
#include "Engine/Device/Device.h"
#include "Engine/Drawing/Particles.h"
#include "Games/Base/Prelude.h"

namespace Quarrow::KH2 {

class ParticleCap : public Component {
public:
    Ref<Particles> REQUIRED(_ParticleSystem);
    int FIELD(_ParticleCount);

private:
    void Enabled() override {
        if (Device::Current().Memory() <= 4096)
            _ParticleSystem->_MaxCount = _ParticleCount;
    }
};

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
