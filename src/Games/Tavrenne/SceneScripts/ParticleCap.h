#pragma once
#include "Games/Base/Prelude.h"

namespace Quarrow::KH2 {

// An effect with fewer particles for devices with little memory. Content knows it under several names.
class ParticleCap : public Component {
public:
    Ref<Particles> FIELD(_ParticleSystem); // the one on its own object, unless it is given
    int FIELD(_ParticleCount);

private:
    void Enabled() override;
};

} // namespace Quarrow::KH2
