/*
 * Reads and writes the references that a content field can hold, as a bare constant or as an
 * object.
 */
#include "App/Base/SharedValues.h"

#include <nlohmann/json.hpp>

namespace Quarrow::App {
DATA_ASSET(IntegerVariable)
DATA_ASSET(FloatVariable)
DATA_ASSET(StringVariable)
} // namespace Quarrow::App

using namespace Quarrow;

namespace Engine {

template <class T, class V>
void Codec<ValueReference<T, V>>::Read(ValueReference<T, V>& value, const Json& json, Reader& reader) {
    if (json.is_object())
        return ReadFields(&value, FieldsOf<ValueReference<T, V>>(), json, reader);
    // A bare 9 ends as UseConstant true and ConstantValue 9, even if the reference used a variable
    // before.
    value.UseConstant = true;
    Codec<T>::Read(value.ConstantValue, json, reader);
}

// What is written is the value that applies now: a reference to a variable that holds 7 becomes a
// plain 7.
template <class T, class V> void Codec<ValueReference<T, V>>::Write(const ValueReference<T, V>& value, Json& json) {
    Codec<T>::Write(value.Value(), json);
}

// The bodies above are visible in this file alone, so a further kind of reference needs its own
// line here to link.
template struct Codec<IntegerReference>;
template struct Codec<FloatReference>;
template struct Codec<StringReference>;

} // namespace Engine
