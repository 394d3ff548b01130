#pragma once
#include "App/Base/Namespaces.h"

#include <algorithm>

namespace Quarrow::Common {

// A tap on a pointer is meant for what lies under it.
void LetTapsThrough(Ref<Object> pointer);

// The objects on the HUD with which hints point at something, all inactive until a hint uses them, and the labels with the price.
class HintUI : public Component {
public:
    Ref<Object> REQUIRED(_PointerObject);
    Ref<Image> REQUIRED(_InventoryHintPointer); // moves into a slot; its first child shows after its pulse
    Ref<Object> REQUIRED(_HintTrailParticleObject);
    Ref<Particles> REQUIRED(_HintTrail);
    Ref<TrailRenderer> REQUIRED(_HintTrailRenderer);
    // The spots that shine, and their particles in the same order. A spot that isn't given is the object of its particles.
    Ref<Object> FIELD(_GlowSpot);
    Ref<Particles> FIELD(_GlowPrticle);
    std::vector<Ref<Object>> FIELD(_GlowSpots);
    std::vector<Ref<Particles>> FIELD(_GlowParticles);

    std::vector<Ref<Label>> FIELD(_Prices); // the prices on the buttons that buy a hint
    Ref<Object> FIELD(_ScenePriceTag);      // the one of the scene's hint button

    void Created() override {
        if (!_GlowSpot && _GlowPrticle)
            _GlowSpot = _GlowPrticle->Owner();
        for (size_t i = _GlowSpots.size(); i < _GlowParticles.size(); i++)
            _GlowSpots.push_back(_GlowParticles[i] ? _GlowParticles[i]->Owner() : nullptr);
        // A file may show them, also in a chapter without hints.
        std::vector all{_PointerObject, _InventoryHintPointer->Owner(), _HintTrailParticleObject, _GlowSpot};
        all.insert(all.end(), _GlowSpots.begin(), _GlowSpots.end());
        std::ranges::for_each(all, LetTapsThrough);
        ShowAll(all, false);
        SetShown(_ScenePriceTag, false);
    }
};

} // namespace Quarrow::Common
