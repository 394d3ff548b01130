#pragma once
#include "Engine/Core/Objects/Component.h"

#include <optional>

// Lets plays read a member by its name, as they read a FIELD. Content can't set it, and it isn't copied. The member can be a
// variable of any type that a FIELD can have, or a const function that returns such a type:
//
//     int mRound = 0;
//     SHOWN(mRound);
#define SHOWN(name)                                       \
    [[no_unique_address]] ::Engine::Shown name##IsShown = \
        ::Engine::Shown::Of<&std::remove_pointer_t<decltype(this)>::name>(this, #name)

namespace Engine {

class Shown {
public:
    template <auto Member, class Owner> static Shown Of(Owner*, const char* name) {
        [[maybe_unused]] static const bool isKnown = Add(name, [](const Component& component) -> std::optional<std::string> {
            const auto* owner = dynamic_cast<const Owner*>(&component);
            if (!owner)
                return {};
            const auto& value = std::invoke(Member, *owner);
            return TextOf(&value, TypeOf<std::remove_cvref_t<decltype(value)>>());
        });
        return {};
    }
    // The value of the member with this name, or nothing if there is none.
    static std::optional<std::string> TextIn(const Component& component, const std::string& name);

private:
    using Read = std::optional<std::string> (*)(const Component& component);
    static bool Add(const char* name, Read read);
};

} // namespace Engine
