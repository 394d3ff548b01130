#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::App {

// A callback that does nothing once its owner is destroyed: Owned(this, [this](const std::string& text) { ... })
template <class Callback> auto Owned(Ref<Component> owner, Callback callback) {
    return [owner, callback = std::move(callback)](const auto&... values) {
        if (owner)
            Guard(owner, [&] { callback(values...); });
    };
}

// Calls a callback that may have been left out.
template <class Callback, class... Args> void Tell(const Callback& callback, const Args&... args) {
    if (callback)
        callback(args...);
}

} // namespace Quarrow::App
