/*
 * Turns records into JSON text and back with the read and write functions of their ValueType.
 * While reading, a StoredReader collects the first mistake, and one mistake makes the whole read
 * fail. Objects held through a base class take another path: they are looked up in a table of
 * registered classes, by their C++ type when written and by "$type" when read.
 */
#include "Engine/Data/Record.h"

#include "Engine/Core/Assets/JsonText.h"
#include "Engine/Core/Assets/Reader.h"

#include <typeindex>

namespace Engine {

namespace {
// Remembers the first mistake for the caller, without quoting the text, which may be secret.
class StoredReader : public Reader {
public:
    explicit StoredReader(const ValueType& type) : Reader("A stored " + std::string(type.name), mNoAssets) {}
    void Wrong(std::string_view what) const override {
        if (mMistake.empty())
            mMistake = Where() + ": " + std::string(what);
    }
    bool IsStored() const override { return true; }
    mutable std::string mMistake;

private:
    std::vector<std::shared_ptr<Asset>> mNoAssets;
};
} // namespace

std::string WriteRecord(const void* record, const ValueType& type, TypeNames names) {
    Json json;
    std::optional<WithTypeNames> embedded;
    if (names == TypeNames::Embedded)
        embedded.emplace();
    // WithTypeNames works by being alive, so it has to exist before this call and outlast it.
    type.write(record, json);
    return json.dump(-1, ' ', false, Json::error_handler_t::replace);
}

bool ReadRecord(void* record, const ValueType& type, std::string_view text) {
    Json json = ParseJson(text).value;
    if (text.empty() || json.is_null()) // a missing record isn't logged as damaged
        return false;
    StoredReader reader(type);
    if (json.is_discarded())
        reader.Wrong("this is no JSON");
    else
        type.read(record, json, reader);
    if (!reader.mMistake.empty())
        LogWarning("{}", reader.mMistake);
    // On failure the record may be partly filled. FromJson then drops it.
    return reader.mMistake.empty();
}

// ---- Records with derived classes ----

static std::map<std::type_index, RecordType>& Types() {
    // The map is created at its first use, because RECORD fills it from static variables in other
    // source files, whose order isn't fixed.
    static std::map<std::type_index, RecordType> types;
    return types;
}

bool RecordType::Register(const std::type_info& type, RecordType entry) { return Types().emplace(type, std::move(entry)).second; }

// Other builds may write another namespace, or "Outer+Inner, Library". So only the class's own name counts.
static std::string_view OwnName(std::string_view type) {
    type = type.substr(0, type.find(','));
    // "Old.Thing+Collected, Game" loses its end at the comma and then becomes "Collected". Without
    // a dot or plus, npos + 1 is 0 and the name stays whole.
    return type.substr(type.find_last_of(".+") + 1);
}

std::shared_ptr<Record> ReadAnyRecord(const Json& json, Reader& reader) {
    if (json.is_null())
        return nullptr;
    // For a number or a list, find returns end, so such values get the warning and become null
    // too.
    auto name = json.find("$type");
    if (name != json.end() && name->is_string())
        for (const auto& [index, type] : Types())
            if (OwnName(name->get_ref<const std::string&>()) == OwnName(type.name)) {
                std::shared_ptr<Record> record = type.make();
                // The cast to void* gives the address of the whole object, whatever base the
                // pointer refers to.
                ReadFields(dynamic_cast<void*>(record.get()), type.fields(), json, reader);
                return record;
            }
    LogWarning("{}: there is no such type of record", reader.Where());
    return nullptr;
}

void WriteAnyRecord(const Record* record, Json& json) {
    if (!record)
        return;
    // typeid sees the object's real class, so a class derived from a registered one needs its own
    // RECORD.
    auto type = Types().find(typeid(*record));
    if (type == Types().end())
        throw std::runtime_error("A record that is stored through its base isn't registered with RECORD");
    WithTypeNames named; // without the name of its class, it couldn't be read
    WriteFields(dynamic_cast<const void*>(record), type->second.name, type->second.fields(), json);
}

} // namespace Engine
