#pragma once
#include "Engine/Core/Objects/Field.h"

#include <initializer_list>

namespace Engine {

// The number of a layer, for Object::SetLayer. Layers get one when they are first named, at most 32 of them; the one that
// objects are on from the start is called "Default".
int LayerOf(std::string_view name);

// Which layers something looks at: all of them at first. Content writes it as a list of names.
class LayerMask {
public:
    LayerMask() = default;
    LayerMask(std::initializer_list<std::string_view> names);
    bool Has(int layer) const { return mBits >> layer & 1; }
    bool operator==(const LayerMask&) const = default;

private:
    friend struct Codec<LayerMask>;
    uint32_t mBits = ~0u;
};
template <> struct Codec<LayerMask> {
    static void Read(LayerMask& value, const Json& json, Reader& reader);
    static void Write(const LayerMask& value, Json& json);
};

} // namespace Engine
