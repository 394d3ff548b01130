#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// The things on the HUD with which a scene hint points. All are inactive until one does.
class HintUI : public Component {
public:
    Ref<Object> REQUIRED(_PointerObject);
    Ref<Image> REQUIRED(_InventoryHintPointer); // moves into a slot; its first child shows after its pulse
    Ref<Object> REQUIRED(_HintTrailParticleObject);
    Ref<Particles> REQUIRED(_HintTrail);
    Ref<TrailRenderer> REQUIRED(_HintTrailRenderer);
    // Each glow's spot is the parent of its particles.
    Ref<Particles> REQUIRED(_GlowPrticle);
    std::vector<Ref<Particles>> FIELD(_GlowParticles);
};

} // namespace Quarrow::Common
