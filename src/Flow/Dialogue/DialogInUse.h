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
    static Ref<T> Find(Ref<T> wanted = {}) {
        auto serves = [](const Ref<T>& one) {
            Ref<Object> above = one->Owner()->Parent();
            return !above || above->IsActive();
        };
        for (const Ref<T>& known : {wanted, Current()})
            if (known && serves(known)) // whoever waits asks in each frame, and a search in a large scene takes long
                return known;
        std::vector<Ref<T>> all = World::Current().FindComponents<T>(true);
        if (auto found = std::ranges::find_if(all, serves); found != all.end())
            return *found;
        return Current() || all.empty() ? Current() : all.front();
    }
};

} // namespace Flow
