/*
 * Numbers layers by the order in which their names first appear, and turns lists of names into
 * bits and back. The names belong to the current World, so a mask means the same layers only
 * within that world.
 */
#include "Engine/Core/Objects/LayerMask.h"

#include "Engine/Core/Assets/Reader.h"
#include "Engine/Core/Objects/World.h"

#include <algorithm>

namespace Engine {

struct LayerNames {
    std::vector<std::string> names{"Default"};
};

int LayerOf(std::string_view name) {
    auto& names = World::Current().Part<LayerNames>().names;
    auto found = std::ranges::find(names, name);
    if (found == names.end() && names.size() == 32) {
        LogError("There are 32 layers already, so {} counts as \"Default\"", name);
        return 0;
    }
    // For a new name this is the old size, so the first one after Default gets 1. It is worked out
    // before emplace_back, which can invalidate found.
    auto number = static_cast<int>(found - names.begin());
    if (found == names.end())
        names.emplace_back(name);
    return number;
}

LayerMask::LayerMask(std::initializer_list<std::string_view> names) : mBits(0) {
    for (std::string_view name : names)
        mBits |= 1u << LayerOf(name);
}

void Codec<LayerMask>::Read(LayerMask& value, const Json& json, Reader& reader) {
    if (json.is_number()) // bits, which would count as the name of a layer
        return reader.Wrong("expected a list of layer names");
    std::vector<std::string> names;
    Codec<std::vector<std::string>>::Read(names, json, reader);
    // A default LayerMask has every bit set, so start from none.
    value = LayerMask({});
    for (const std::string& name : names)
        value.mBits |= 1u << LayerOf(name);
}

void Codec<LayerMask>::Write(const LayerMask& value, Json& json) {
    json = Json::array();
    const auto& names = World::Current().Part<LayerNames>().names;
    for (size_t i = 0; i < names.size(); i++)
        if (value.Has(static_cast<int>(i)))
            json.push_back(names[i]);
}

} // namespace Engine
