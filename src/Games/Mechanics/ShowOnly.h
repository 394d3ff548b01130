#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

inline Ref<Object> ObjectOf(const Ref<Object>& object) { return object; }
inline Ref<Object> ObjectOf(const Ref<Component>& part) { return part ? part->Owner() : nullptr; }

// Shows or hides several objects. In all of these functions, a component stands for its object.
template <class T = Object> void ShowAll(const std::vector<Ref<T>>& all, bool shown) {
    for (const Ref<T>& each : all)
        SetShown(ObjectOf(each), shown);
}

// Shows one of several objects and hides the others: ShowOnly({open, shut}, shut)
template <class T = Object> void ShowOnly(const std::vector<Ref<T>>& all, const std::type_identity_t<Ref<T>>& shown) {
    for (const Ref<T>& each : all)
        SetShown(ObjectOf(each), each == shown);
}

// The same by number: ShowOnly(levels, mLevels.Current()). If there is no such number, all are hidden.
template <class T> void ShowOnly(const std::vector<Ref<T>>& all, int number) {
    for (int i = 0; const Ref<T>& each : all)
        SetShown(ObjectOf(each), i++ == number);
}

// Shows something for a while, such as the light of a pressed button: Schedule(ShowFor(light, 0.5)). When it ends, also by a skip
// or a reset, the object is hidden.
template <class T> Routine ShowFor(Ref<T> shown, double seconds) {
    SetShown(shown, true);
    std::shared_ptr<void> hideAtTheEnd(nullptr, [shown](void*) { SetShown(shown, false); });
    co_await Seconds(seconds);
}

} // namespace Games
