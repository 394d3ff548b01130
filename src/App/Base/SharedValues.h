/*
 * Lets a field take its number or text from itself or from a data asset that other fields name as
 * well. A reference looks its value up at each read, so a change made to the asset through one
 * reference shows in the others. The codec at the end lets content use both forms.
 */
#pragma once
// Values that designers set either as a constant or as a variable that several files share, as screen ids are.
#include "App/Base/Namespaces.h"
#include "Engine/Core/Assets/Asset.h"

namespace Quarrow::App {

template <class T> struct NumberVariable : DataAsset {
    T FIELD(Value);

    void SetValue(T value) { Value = value; }
    void SetValue(const NumberVariable& other) { Value = other.Value; }
    void ApplyChange(T amount) { Value += amount; }
    void ApplyChange(const NumberVariable& other) { Value += other.Value; }
};
struct IntegerVariable : NumberVariable<int> {};
struct FloatVariable : NumberVariable<float> {};
struct StringVariable : DataAsset {
    std::string FIELD(value);

    std::string& Value() { return value; }
};

// In content: the constant itself, 7, or { "UseConstant": false, "Variable": "screens/store_id.json" }.
template <class T, class SharedVariable> struct ValueReference {
    bool FIELD(UseConstant, true);
    T FIELD(ConstantValue);
    Ref<SharedVariable> FIELD(Variable);

    ValueReference() = default;
    // Not explicit, so a plain value can be assigned to the field. UseConstant keeps its default,
    // true.
    ValueReference(T value) { ConstantValue = std::move(value); }

    // With UseConstant off, Variable has to be set, as it is followed without a check.
    T Value() const {
        // StringVariable offers Value() as a method and the number variables have it as a field,
        // so the branch is chosen at compile time.
        if constexpr (std::is_same_v<T, std::string>)
            return UseConstant ? ConstantValue : Variable->Value();
        else
            return UseConstant ? ConstantValue : Variable->Value;
    }
    operator T() const { return Value(); }
};
using IntegerReference = ValueReference<int, IntegerVariable>;
using FloatReference = ValueReference<float, FloatVariable>;
using StringReference = ValueReference<std::string, StringVariable>;

} // namespace Quarrow::App

template <class T, class V> struct Engine::Codec<Quarrow::ValueReference<T, V>> {
    static void Read(Quarrow::ValueReference<T, V>& value, const Json& json, Reader& reader);
    static void Write(const Quarrow::ValueReference<T, V>& value, Json& json);
};
