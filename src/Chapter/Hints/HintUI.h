#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// The objects on the HUD with which hints point at something, all inactive until a hint uses them, and the labels with the price.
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

    std::vector<Ref<Label>> FIELD(_Prices); // on the buttons that buy a hint
    Ref<Object> FIELD(_ScenePriceTag);      // the one of the scene's hint button
};

} // namespace Quarrow::Common
