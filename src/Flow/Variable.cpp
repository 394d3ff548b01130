/*
 * Holds the table of named variable types and moves variables between memory and content. Reading
 * picks a type from the literal or from the name in a one-key object, makes an empty value of it
 * and lets the type fill it in. Copying, writing, relinking and turning into text all go through
 * that same type.
 */
#include "Flow/Variable.h"

#include "Engine/Core/Assets/Reader.h"

#include <algorithm>
#include <cctype>

namespace Flow {

// The map is made at the first call. Types are registered while statics are set up, in no fixed
// order between source files, so a plain global might not exist yet.
static std::map<std::string, const Engine::ValueType*>& Types() {
    static std::map<std::string, const Engine::ValueType*> types;
    return types;
}

// A name that is taken keeps its first type, and the result is false.
bool Variable::RegisterType(std::string name, const Engine::ValueType* type) {
    return Types().emplace(std::move(name), type).second;
}

FLOW_VARIABLE("object", Engine::Ref<Engine::Object>)
FLOW_VARIABLE("objects", std::vector<Engine::Ref<Engine::Object>>)

// A copied flowchart has variables of its own.
Variable& Variable::operator=(const Variable& other) {
    // Without this the value would be replaced by a fresh one before it is copied from.
    if (this == &other)
        return *this;
    mType = other.mType;
    mValue = mType ? mType->make() : nullptr;
    if (mType)
        mType->copy(mValue.get(), other.mValue.get());
    return *this;
}

std::string Variable::Text() const { return mType ? TextOf(mValue.get(), *mType) : ""; }

bool IsWord(std::string_view text) {
    // isalnum is undefined for negative values, which a plain char can have; hence the unsigned
    // one.
    return !text.empty() && std::ranges::all_of(text, [](unsigned char c) { return std::isalnum(c) || c == '_'; });
}

bool ReadVariableName(const Engine::Json& json, std::string& name) {
    std::string text = json.is_string() ? json.get<std::string>() : "";
    // IsWord refuses an empty rest, so text[1] exists when it is looked at. "$count" gives
    // "count".
    if (!text.starts_with('$') || !IsWord(text.substr(1)) || std::isdigit(text[1])) // "$5" is a price
        return false;
    name = text.substr(1);
    return true;
}

void WriteVariableName(const std::string& name, Engine::Json& json) { json = "$" + name; }

} // namespace Flow

namespace Engine {

void Codec<Flow::Variable>::Read(Flow::Variable& value, const Json& json, Reader& reader) {
    if (json.is_null()) {
        value = {};
        return;
    }
    const Json* source = &json;
    // Integers count as numbers too, so they are asked for first: 3 becomes an int and 1.5 a
    // float.
    const ValueType* type = json.is_boolean()          ? &TypeOf<bool>()
                            : json.is_number_integer() ? &TypeOf<int>()
                            : json.is_number()         ? &TypeOf<float>()
                            : json.is_string()         ? &TypeOf<std::string>()
                                                       : nullptr;
    // An unknown name leaves the type empty and ends in the error below, before the variable is
    // changed.
    if (json.is_object() && json.size() == 1) {
        auto known = Flow::Types().find(json.begin().key());
        if (known != Flow::Types().end())
            type = known->second;
        source = &json.begin().value();
    }
    if (!type)
        return reader.Wrong("expected true, 3, 1.5, \"text\" or { \"object\": \"Board/Lamp\" }");
    value.mType = type;
    value.mValue = type->make();
    type->read(value.mValue.get(), *source, reader);
}

void Codec<Flow::Variable>::Write(const Flow::Variable& value, Json& json) {
    if (value.mType)
        value.mType->write(value.mValue.get(), json);
}

void Codec<Flow::Variable>::Relink(Flow::Variable& value, const Relinker& relinker) {
    // Types without references to objects needn't have a relink.
    if (value.mType && value.mType->relink)
        value.mType->relink(value.mValue.get(), relinker);
}

} // namespace Engine
