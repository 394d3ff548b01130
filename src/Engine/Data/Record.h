#pragma once
#include "Engine/Core/Objects/Field.h"

#include <optional>
#include <typeinfo>

namespace Engine {

// Any struct of FIELDs can be stored as JSON text and read back, lists and maps of them too:
//
//     struct Wallet { int FIELD(stars); int FIELD(keys); };
//     std::string text = ToJson(wallet);
//     std::optional<Wallet> wallet = FromJson<Wallet>(text);
//
// ToJson(save, TypeNames::Embedded) also writes the names of all types, which some saves need. FromJson reads both forms. Fields
// that are missing or null keep their defaults, and unknown fields are ignored. FromJson returns nothing if the text isn't JSON,
// contains a value of the wrong type, or is "null".
enum class TypeNames { None, Embedded };

std::string WriteRecord(const void* record, const ValueType& type, TypeNames names);
bool ReadRecord(void* record, const ValueType& type, std::string_view text);

template <class T> std::string ToJson(const T& record, TypeNames names = TypeNames::None) {
    static_assert(CanBeField<T>(), "This type can't be stored: docs/data.md lists those that can");
    return WriteRecord(&record, TypeOf<T>(), names);
}
template <class T> std::optional<T> FromJson(std::string_view text) {
    static_assert(CanBeField<T>(), "This type can't be stored: docs/data.md lists those that can");
    T record{};
    return ReadRecord(&record, TypeOf<T>(), text) ? std::optional(std::move(record)) : std::nullopt;
}

// The base of records with derived classes. A member of the type std::shared_ptr<Base> is stored with the name of the object's
// class. When it is read, only classes that are registered with RECORD(Class) in their source files can be created.
struct Record {
    virtual ~Record() = default;
};

struct RecordType {
    std::string name;
    std::shared_ptr<Record> (*make)();
    const FieldList& (*fields)();

    static bool Register(const std::type_info& type, RecordType entry);
};

#define RECORD(Class)                                                                                                  \
    [[maybe_unused]] static const bool ENGINE_JOIN(sRecord, __LINE__) = ::Engine::RecordType::Register(                \
        typeid(Class),                                                                                                 \
        {::Engine::TypeName<Class>(), []() -> std::shared_ptr<::Engine::Record> { return std::make_shared<Class>(); }, \
         []() -> const ::Engine::FieldList& { return ::Engine::FieldsOf<Class>(); }});

std::shared_ptr<Record> ReadAnyRecord(const Json& json, Reader& reader);
void WriteAnyRecord(const Record* record, Json& json);

template <class Base>
    requires std::is_base_of_v<Record, Base>
struct Codec<std::shared_ptr<Base>> {
    static void Read(std::shared_ptr<Base>& value, const Json& json, Reader& reader) {
        value = std::dynamic_pointer_cast<Base>(ReadAnyRecord(json, reader));
    }
    static void Write(const std::shared_ptr<Base>& value, Json& json) { WriteAnyRecord(value.get(), json); }
};

} // namespace Engine
