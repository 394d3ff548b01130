#pragma once
#include "Engine/Core/Objects/Field.h"

#include <initializer_list>

namespace Engine {

// The number of a layer, for Object::SetLayer. A layer gets its number when it is named for the first time. There can be 32
// layers. Objects are on the layer "Default", unless content or code sets another.
int LayerOf(std::string_view name);

// A set of layers. At first it contains all of them. Content files write it as a list of names.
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
