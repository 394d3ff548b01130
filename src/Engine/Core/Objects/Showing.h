#pragma once
#include "Engine/Core/Objects/Object.h"
#include "Engine/Core/Time/AtTheEnd.h"

namespace Engine {

// Everything here may be null: content can leave out what is only seen.

void SetShown(Ref<Object> object, bool shown);
// A renderer or another component is shown by switching on both itself and its object, and hidden together with its object.
void SetShown(Ref<Component> component, bool shown);
// The same, but hides only the renderer. Colliders on its object and everything below it stay.
void SetDrawn(Ref<Component> renderer, bool drawn);

template <class T = Object> void ShowAll(const std::vector<Ref<T>>& all, bool shown) {
    for (const Ref<T>& each : all)
        SetShown(each, shown);
}

// Shows one of several and hides the others: ShowOnly({open, shut}, shut)
template <class T = Object> void ShowOnly(const std::vector<Ref<T>>& all, const std::type_identity_t<Ref<T>>& shown) {
    for (const Ref<T>& each : all)
        SetShown(each, each == shown);
}

// The same by number: ShowOnly(levels, mLevels.Current()). If there is no such number, all are hidden. Two numbers may stand for
// the same object.
template <class T> void ShowOnly(const std::vector<Ref<T>>& all, int number) {
    ShowOnly(all, number >= 0 && number < std::ssize(all) ? all[number] : nullptr);
}

// Shows something for a while, such as the light of a pressed button: Schedule(ShowFor(light, 0.5)). When it ends, also by a skip
// or a reset, the object is hidden.
template <class T> Routine ShowFor(Ref<T> shown, double seconds) {
    SetShown(shown, true);
    AtTheEnd hide([shown] { SetShown(shown, false); });
    co_await Seconds(seconds);
}

} // namespace Engine
