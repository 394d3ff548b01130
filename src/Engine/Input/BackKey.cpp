/*
 * Counts presses of the back key and, in the Input phase, asks the active observers about each
 * press, newest first, until one returns true.
 */
#include "Engine/Input/BackKey.h"

#include "Engine/Core/Objects/World.h"

#include <ranges>

namespace Engine {

BackKey::BackKey() {
    World::Current().On(Phase::Input, [this] {
        for (int presses = std::exchange(mPresses, 0); presses > 0; presses--)
            Ask();
    });
}

BackKey& BackKey::Current() { return World::Current().Part<BackKey>(); }

void BackKey::Observe(Component* owner, std::function<bool()> take) {
    Forget(owner);
    mObservers.push_back({owner, std::move(take)});
}

void BackKey::Forget(const Component* owner) {
    std::erase_if(mObservers, [&](const Observer& observer) { return !observer.owner || observer.owner == owner; });
}

void BackKey::Ask() const {
    bool isTaken = false;
    // Goes through a copy, because take may call Observe or Forget, which would change mObservers
    // during the loop.
    for (const Observer& observer : std::vector(mObservers) | std::views::reverse)
        if (!isTaken && observer.owner && observer.owner->IsActive())
            Guard(observer.owner, [&] { isTaken = observer.take(); });
}

} // namespace Engine
