/*
 * Advances the active Animated components in each animation phase by the game time since they were
 * last seen.
 */
#include "Engine/Animation/Animated.h"

#include "Engine/Core/Objects/World.h"

#include <algorithm>

namespace Engine {

class Animations {
public:
    Animations() {
        World::Current().On(Phase::Animation, [this] { Update(); });
    }

    void Add(Animated* component) {
        if (std::ranges::find(mAll, component, &Ref<Animated>::Get) == mAll.end())
            mAll.push_back(component);
    }

private:
    void Update() {
        std::erase_if(mAll, [](const Ref<Animated>& component) { return !component || !component->IsActive(); });
        // The loop runs over a copy, since an animation may enable other components and so grow
        // mAll.
        for (const Ref<Animated>& component : std::vector(mAll)) {
            if (!component || !component->IsActive())
                continue;
            // mSeen moves on even while the group is held, so held time is skipped afterwards and
            // not played in one jump.
            double now = World::Current().Now(), seconds = now - std::exchange(component->mSeen, now);
            if (!component->IsGroupHeld())
                Guard(component, [&] { component->Animate(seconds); });
        }
    }

    std::vector<Ref<Animated>> mAll;
};

void Animated::BaseEnabled() {
    StartClock();
    World::Current().Part<Animations>().Add(this);
}

void Animated::StartClock() { mSeen = World::Current().Now(); }

} // namespace Engine
