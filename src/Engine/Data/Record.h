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
// Saves that need it carry the names of all types, ToJson(save, TypeNames::Embedded). Both forms are read alike. Fields that
// are missing or null keep their defaults, and unknown ones are passed over. Text that is no JSON, holds a value of the
// wrong kind or is "null" reads as none.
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

// The base of records that are known by a common base: a std::shared_ptr<Base> member is stored with the name of what it
// holds. Only classes that their source file registers with RECORD(Class) are ever made by a name read from a file.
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
