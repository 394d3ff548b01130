/*
 * Keeps the readers that SHOWN registers under each member name, and asks them in turn for the
 * value in a component.
 */
#include "Engine/Core/Objects/ForPlays.h"

namespace Engine {

// The map is made on the first call, so Add works however early it runs.
static auto& Readers() {
    static std::map<std::string, std::vector<std::optional<std::string> (*)(const Component&)>> readers;
    return readers;
}

bool Shown::Add(const char* name, Read read) { return Readers()[name].emplace_back(read); }

std::optional<std::string> Shown::TextIn(const Component& component, const std::string& name) {
    for (Read read : Readers()[name])
        if (std::optional<std::string> text = read(component))
            return text;
    return {};
}

} // namespace Engine
