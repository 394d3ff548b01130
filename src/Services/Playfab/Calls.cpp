/*
 * Converts event values from and to plain JSON. Booleans and texts keep their kind, and everything
 * else is read by the int codec. Nothing written marks the kind.
 */
#include "Services/Playfab/Calls.h"

#include "Engine/Core/Assets/Reader.h"

using namespace Engine;

void Codec<Playfab::EventValue>::Read(Playfab::EventValue& value, const Json& json, Reader& reader) {
    if (json.is_boolean())
        value = json.get<bool>();
    else if (json.is_string())
        value = json.get<std::string>();
    else
        Codec<int>::Read(value.emplace<int>(), json, reader);
}

void Codec<Playfab::EventValue>::Write(const Playfab::EventValue& value, Json& json) {
    std::visit([&](const auto& held) { json = held; }, value);
}
