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

} // namespace Quarrow::App
