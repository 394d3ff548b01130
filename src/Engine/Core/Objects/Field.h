#pragma once
#include "Engine/Base/Math.h"
#include "Engine/Core/Objects/Ref.h"

#include <nlohmann/json_fwd.hpp>

#include <array>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

// Declares a member that content files set by its name, with its default value:
//
//     float FIELD(_OpenTime, 0.5f); // seconds
//     Ref<Object> FIELD(_Handle);
//     std::vector<int> FIELD(_Code, {1, 2, 3});
//
// It works in components, data assets and plain records, which can contain each other. Such members are also copied with their
// object, and saved with a record. A member of a type that can't be read and written doesn't compile.
#define FIELD(name, ...) name = ::Engine::DeclareField(this, #name, ::Engine::Need::None, &name __VA_OPT__(, ) __VA_ARGS__)

// Declares a reference that must be set, or a list of references that must not be empty: Ref<Object> REQUIRED(_Handle);
// This is checked when the component is created or the data asset is loaded. The log names the file, the object and the field.
#define REQUIRED(name) name = ::Engine::DeclareField(this, #name, ::Engine::Need::Required, &name)

// Declares a reference to an object or a component of the engine that content may leave out: Ref<Button> OPTIONAL(_Share);
// The component then gets a spare one, which is never seen. So the code needs no checks.
#define OPTIONAL(name) name = ::Engine::DeclareField(this, #name, ::Engine::Need::Optional, &name)

#define ENGINE_JOIN_(a, b) a##b
#define ENGINE_JOIN(a, b) ENGINE_JOIN_(a, b)

namespace Engine {

class Object;
class Component;
class Label;
class Reader;
class SoundClip;
class Sprite;
class SpriteRenderer;
using Json = nlohmann::ordered_json;

// Describes a type, so that the engine can read, write and copy a value of which it only has the address.
struct ValueType {
    std::string_view name;
    void (*read)(void* value, const Json& json, Reader& reader);
    void (*write)(const void* value, Json& json);
    void (*copy)(void* to, const void* from);
    std::shared_ptr<void> (*make)();
    // Turns references to things inside a copied tree into references to their copies. Null if the type contains no references.
    void (*relink)(void* value, const class Relinker& relinker);
    bool takesNull = false;              // if false, null in stored data means that the value was never set
    const std::string* target = nullptr; // for a reference: the type to which it refers
};

enum class Need { None, Optional, Required };

struct FieldInfo {
    std::string_view name;
    const ValueType* type;
    std::ptrdiff_t offset;
    Need need = Need::None;

    void* In(void* owner) const { return static_cast<char*>(owner) + offset; }
    const void* In(const void* owner) const { return static_cast<const char*>(owner) + offset; }
};
using FieldList = std::vector<FieldInfo>;
const FieldInfo* FindField(const FieldList& fields, std::string_view name);

// The name of a type as content files write it, "Gallery.Lamp". It needs no definition of the type.
std::string TypeNameIn(std::string_view signature);
template <class T> const std::string& TypeName() {
    static const std::string name = TypeNameIn(__PRETTY_FUNCTION__);
    return name;
}

template <class T> const ValueType& TypeOf();
template <class T> consteval bool CanBeField();

// Finds the fields of a type. The engine constructs one object of the type as a trial; while a FieldRecorder exists, all fields
// that are constructed in that object's memory report to it. A type's own fields come before those of its bases.
class FieldRecorder {
public:
    explicit FieldRecorder(const void* owner);
    ~FieldRecorder();
    static void Report(const void* owner, const std::string& declaredBy, std::string_view name, const void* member,
                       const ValueType& type, Need need);
    static inline thread_local FieldRecorder* sCurrent = nullptr; // records are also written in the background
    FieldList mFields;

private:
    const void* mOwner;
    const std::string* mClass = nullptr; // the class whose fields are being constructed
    std::ptrdiff_t mOfClass = 0;
    FieldRecorder* mOuter;
};

template <class Owner, class T>
T DeclareField(Owner* owner, const char* name, Need need, T* member, std::type_identity_t<T> value = {}) {
    static_assert(CanBeField<T>(), "This type can't be a field: docs/data.md lists those that can");
    if (FieldRecorder::sCurrent) {
        const void* address = owner;
        if constexpr (std::is_base_of_v<Component, Owner>)
            address = static_cast<const Component*>(owner);
        FieldRecorder::Report(address, TypeName<Owner>(), name, member, TypeOf<T>(), need);
    }
    return value;
}

template <class T> const FieldList& FieldsOf() {
    static const FieldList fields = [] {
        alignas(T) char memory[sizeof(T)] = {};
        FieldRecorder recorder(memory);
        std::destroy_at(new (memory) T());
        return std::move(recorder.mFields);
    }();
    return fields;
}

void ReadFields(void* owner, const FieldList& fields, const Json& json, Reader& reader);
void WriteFields(const void* owner, std::string_view type, const FieldList& fields, Json& json);
void RelinkFields(void* owner, const FieldList& fields, const Relinker& relinker);
std::string TextOf(const void* value, const ValueType& type); // the value as plays and the log show it

// As long as one exists, records, lists and maps are written together with the names of their types, as in stored data:
// {"$type": "Gallery.Lamp", "_Blinks": 3}, {"$type": "List", "$values": [1, 2]}. Data with and without these names can be read.
struct WithTypeNames {
    WithTypeNames() : mOuter(std::exchange(sOn, true)) {}
    ~WithTypeNames() { sOn = mOuter; }
    static inline thread_local bool sOn = false;

private:
    bool mOuter;
};

// ---- How types are read and written. For a type that needs a format of its own, specialise Codec. ----

// A class without a Codec of its own is a record, which is written as a JSON object with its FIELDs.
template <class T> struct Codec {
    static constexpr bool cIsRecord = true;
    static void Read(T& value, const Json& json, Reader& reader) { ReadFields(&value, FieldsOf<T>(), json, reader); }
    static void Write(const T& value, Json& json) { WriteFields(&value, TypeName<T>(), FieldsOf<T>(), json); }
    static void Relink(T& value, const Relinker& relinker) { RelinkFields(&value, FieldsOf<T>(), relinker); }
};

template <class T> struct PlainCodec {
    static void Read(T& value, const Json& json, Reader& reader);
    static void Write(const T& value, Json& json);
};
template <> struct Codec<bool> : PlainCodec<bool> {};
template <> struct Codec<int> : PlainCodec<int> {};
template <> struct Codec<int64_t> : PlainCodec<int64_t> {};
template <> struct Codec<uint32_t> : PlainCodec<uint32_t> {};
template <> struct Codec<uint8_t> : PlainCodec<uint8_t> {};
template <> struct Codec<float> : PlainCodec<float> {};
template <> struct Codec<double> : PlainCodec<double> {};
template <> struct Codec<std::string> : PlainCodec<std::string> {};
template <> struct Codec<Vec2> : PlainCodec<Vec2> {};   // [x, y]
template <> struct Codec<Color> : PlainCodec<Color> {}; // "#rrggbb", "#rrggbbaa" or [r, g, b, a]

// Enums are written by the names of their values, and can also be read by their numbers. The names of the values from -8 to 127
// are found automatically. If an enum has other values, list them outside of any namespace:
//
//     template <> struct Engine::Codec<Coin> : Engine::EnumCodec<Coin, Coin::Thousand, Coin::Million> {};
struct EnumNames {
    EnumNames(std::string_view signature, std::initializer_list<int> values);
    int Read(int present, const Json& json, Reader& reader) const;
    void Write(int value, Json& json) const;
    std::string_view NameOf(int value) const;

private:
    std::vector<std::pair<int, std::string_view>> mNames;
};
template <class E, E... Values> EnumNames SpellValues() { return {__PRETTY_FUNCTION__, {static_cast<int>(Values)...}}; }
template <class E, E... Others> struct EnumCodec {
    static const EnumNames& Names() {
        static const EnumNames names = []<int... I>(std::integer_sequence<int, I...>) {
            return SpellValues<E, static_cast<E>(I - 8)..., Others...>();
        }(std::make_integer_sequence<int, 136>());
        return names;
    }
    static void Read(E& value, const Json& json, Reader& reader) {
        value = static_cast<E>(Names().Read(static_cast<int>(value), json, reader));
    }
    static void Write(const E& value, Json& json) { Names().Write(static_cast<int>(value), json); }
};
template <class E>
    requires std::is_enum_v<E>
struct Codec<E> : EnumCodec<E> {};
template <class E> std::string EnumName(E value) { return std::string(Codec<E>::Names().NameOf(static_cast<int>(value))); }

// Lists.
size_t ListSize(const Json& json, Reader& reader); // a single value counts as a list with one entry
void ReadItem(void* item, const ValueType& type, const Json& list, size_t index, Reader& reader);
void AddItem(const void* item, const ValueType& type, Json& list);
template <class T> struct Codec<std::vector<T>> {
    using Item = T;
    static void Read(std::vector<T>& value, const Json& json, Reader& reader) {
        value.clear();
        value.resize(ListSize(json, reader));
        for (size_t i = 0; i < value.size(); i++) {
            if constexpr (std::is_same_v<T, bool>) {
                bool item = false;
                ReadItem(&item, TypeOf<T>(), json, i, reader);
                value[i] = item;
            } else {
                ReadItem(&value[i], TypeOf<T>(), json, i, reader);
            }
        }
    }
    static void Write(const std::vector<T>& value, Json& json) {
        AddItem(nullptr, TypeOf<T>(), json);
        for (const T& item : value)
            AddItem(&item, TypeOf<T>(), json);
    }
    static void Relink(std::vector<T>& value, const Relinker& relinker) {
        if constexpr (!std::is_same_v<T, bool>)
            if (auto relink = TypeOf<T>().relink)
                for (T& item : value)
                    relink(&item, relinker);
    }
};

// Lists of a fixed length. Entries that aren't written keep their values. Too many entries are a mistake.
size_t ListSize(const Json& json, size_t atMost, Reader& reader);
template <class T, size_t N> struct Codec<std::array<T, N>> {
    using Item = T;
    static void Read(std::array<T, N>& value, const Json& json, Reader& reader) {
        for (size_t i = 0, size = ListSize(json, N, reader); i < size; i++)
            ReadItem(&value[i], TypeOf<T>(), json, i, reader);
    }
    static void Write(const std::array<T, N>& value, Json& json) {
        AddItem(nullptr, TypeOf<T>(), json);
        for (const T& item : value)
            AddItem(&item, TypeOf<T>(), json);
    }
    static void Relink(std::array<T, N>& value, const Relinker& relinker) {
        if (auto relink = TypeOf<T>().relink)
            for (T& item : value)
                relink(&item, relinker);
    }
};

// A value or null.
bool IsNull(const Json& json);
template <class T> struct Codec<std::optional<T>> {
    using Item = T;
    static constexpr bool cTakesNull = true;
    static void Read(std::optional<T>& value, const Json& json, Reader& reader) {
        if (IsNull(json))
            value.reset();
        else
            Codec<T>::Read(value ? *value : *(value = T()), json, reader);
    }
    static void Write(const std::optional<T>& value, Json& json) {
        if (value)
            Codec<T>::Write(*value, json);
    }
    static void Relink(std::optional<T>& value, const Relinker& relinker) {
        if (auto relink = TypeOf<T>().relink; relink && value)
            relink(&*value, relinker);
    }
};

// Maps. They are written as an object if the keys are texts, and otherwise as a list of [key, value].
void ReadEntries(const Json& json, Reader& reader, const ValueType& type,
                 const std::function<void*(const Json& key, Reader&)>& add);
void AddEntry(const void* key, const ValueType& keyType, const void* value, const ValueType& type, Json& json);
template <class K, class V> struct Codec<std::map<K, V>> {
    using Item = V;
    using Key = K;
    static void Read(std::map<K, V>& value, const Json& json, Reader& reader) {
        value.clear();
        ReadEntries(json, reader, TypeOf<V>(), [&](const Json& key, Reader& keyReader) -> void* {
            K k{};
            TypeOf<K>().read(&k, key, keyReader);
            return &value[k];
        });
    }
    static void Write(const std::map<K, V>& value, Json& json) {
        AddEntry(nullptr, TypeOf<K>(), nullptr, TypeOf<V>(), json);
        for (const auto& [k, v] : value)
            AddEntry(&k, TypeOf<K>(), &v, TypeOf<V>(), json);
    }
    static void Relink(std::map<K, V>& value, const Relinker& relinker) {
        if (auto relink = TypeOf<V>().relink)
            for (auto& [k, v] : value)
                relink(&v, relinker);
    }
};

// References. They only need the name of the target's type, so a header can refer to a class that it doesn't include.
void ReadReference(AnyRef& reference, const std::string& type, const Json& json, Reader& reader);
void WriteReference(const AnyRef& reference, Json& json);
void RelinkReference(AnyRef& reference, const Relinker& relinker);
template <class T> struct Codec<Ref<T>> {
    static const std::string& Target() { return TypeName<std::remove_const_t<T>>(); }
    static void Read(Ref<T>& value, const Json& json, Reader& reader) { ReadReference(value, Target(), json, reader); }
    static void Write(const Ref<T>& value, Json& json) { WriteReference(value, json); }
    static void Relink(Ref<T>& value, const Relinker& relinker) { RelinkReference(value, relinker); }
};

template <class T> const ValueType& TypeOf() {
    static const ValueType type = [] {
        ValueType t{TypeName<T>(), nullptr, nullptr, nullptr, nullptr, nullptr};
        t.read = [](void* value, const Json& json, Reader& reader) { Codec<T>::Read(*static_cast<T*>(value), json, reader); };
        t.write = [](const void* value, Json& json) { Codec<T>::Write(*static_cast<const T*>(value), json); };
        t.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
        t.make = [] { return std::shared_ptr<void>(new T()); };
        if constexpr (requires(T& value, const Relinker& relinker) { Codec<T>::Relink(value, relinker); })
            t.relink = [](void* value, const Relinker& relinker) { Codec<T>::Relink(*static_cast<T*>(value), relinker); };
        t.takesNull = requires { Codec<T>::cTakesNull; };
        if constexpr (requires { Codec<T>::Target(); })
            t.target = &Codec<T>::Target();
        return t;
    }();
    return type;
}

// The usual types of fields. Their code is compiled only once, in Field.cpp.
#define ENGINE_USUAL_FIELDS(declare)                             \
    declare const ValueType& TypeOf<bool>();                     \
    declare const ValueType& TypeOf<int>();                      \
    declare const ValueType& TypeOf<float>();                    \
    declare const ValueType& TypeOf<std::string>();              \
    declare const ValueType& TypeOf<Vec2>();                     \
    declare const ValueType& TypeOf<Ref<Object>>();              \
    declare const ValueType& TypeOf<Ref<Label>>();               \
    declare const ValueType& TypeOf<Ref<SoundClip>>();           \
    declare const ValueType& TypeOf<Ref<Sprite>>();              \
    declare const ValueType& TypeOf<Ref<SpriteRenderer>>();      \
    declare const ValueType& TypeOf<std::vector<int>>();         \
    declare const ValueType& TypeOf<std::vector<Vec2>>();        \
    declare const ValueType& TypeOf<std::vector<Ref<Object>>>(); \
    declare const ValueType& TypeOf<std::vector<Ref<Sprite>>>(); \
    declare const ValueType& TypeOf<std::vector<Ref<SpriteRenderer>>>();
ENGINE_USUAL_FIELDS(extern template)

template <class T> consteval bool CanBeField() {
    if constexpr (requires { typename Codec<T>::Key; }) {
        return CanBeField<typename Codec<T>::Key>() && CanBeField<typename Codec<T>::Item>();
    } else if constexpr (requires { typename Codec<T>::Item; }) {
        return CanBeField<typename Codec<T>::Item>();
    } else if constexpr (requires { Codec<T>::cIsRecord; }) {
        // A class with fields can't be constructed by the compiler. So one that can be has no fields.
        constexpr bool hasNoFields = requires { typename std::bool_constant<(void(T()), true)>; };
        constexpr bool isOfLibrary = std::string_view(__PRETTY_FUNCTION__).find("T = std::") != std::string_view::npos;
        return std::is_class_v<T> && !isOfLibrary && (std::is_empty_v<T> || !hasNoFields);
    } else {
        return true;
    }
}

} // namespace Engine
