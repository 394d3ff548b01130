/*
 * Measures a fixed step with 1000 small triggers that drift about the screen. As each is a trigger
 * with a handler, finding pairs and telling both sides are part of the time.
 */
#include "Harness/Bench.h"

using namespace Engine;

namespace {

// Moves about the screen, and counts its overlaps.
class Fly : public Component, public OverlapHandler {
public:
    void FixedStep() override {
        Vec2 place = Owner()->Position() + mSpeed;
        // Only the speed is turned round. The place is still set, so a fly may be beyond the edge
        // by one step before it comes back.
        if (std::abs(place.x) > 9.6f)
            mSpeed.x = -mSpeed.x;
        if (std::abs(place.y) > 5.4f)
            mSpeed.y = -mSpeed.y;
        Owner()->SetPosition(place);
    }
    void OnOverlapEnter(const Overlap&) override { mMet++; }

private:
    Vec2 mSpeed{Random::Float(-0.1f, 0.1f), Random::Float(-0.1f, 0.1f)};
    int mMet = 0;
};
COMPONENT(Fly)

BENCH("overlaps_1000", "ms/step") { // all moving, all triggers
    for (int i = 0; i < 1000; i++) {
        Ref<Object> fly = Object::Create("Fly");
        fly->SetPosition({Random::Float(-9.6f, 9.6f), Random::Float(-5.4f, 5.4f)});
        fly->Add<Fly>();
        auto collider = fly->Add<BoxCollider>();
        collider->SetSize({0.3f, 0.3f});
        collider->_IsTrigger = true;
    }
    return MillisecondsOf([&] { world.Step(World::cFixedStep); });
}

} // namespace
