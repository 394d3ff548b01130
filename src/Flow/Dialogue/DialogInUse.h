#pragma once
#include "Engine/Core/Objects/World.h"

#include <algorithm>

namespace Flow {

using namespace Engine;

// Finds the dialog in which the scene speaks or asks. A HUD may have one for each game: those of the other games lie in something
// inactive, or were never active themselves.
template <class T> struct DialogInUse {
    Ref<T> dialog; // the one that was set, else the first that was active

    static Ref<T>& Current() { return World::Current().Part<DialogInUse>().dialog; }
    static void Note(T* created) {
        if (!Current())
            Current() = created;
    }
    static Ref<T> Find() {
        std::vector<Ref<T>> all = World::Current().FindComponents<T>(true);
        if (Current())
            all.insert(all.begin(), Current());
        auto found = std::ranges::find_if(all, [](const Ref<T>& one) {
            Ref<Object> above = one->Owner()->Parent();
            return !above || above->IsActive();
        });
        return found != all.end() ? *found : all.empty() ? nullptr : all.front();
    }
};

} // namespace Flow
