#pragma once
#include "Engine/Core/Objects/Field.h"

#include <nlohmann/json.hpp>

namespace Engine {

struct ParsedJson {
    Json value = Json(Json::value_t::discarded); // stays so when there is a mistake
    std::string mistake;                         // may quote the text
    size_t line = 0;                             // of the mistake, when it is known
    std::vector<std::string> keysTwice;          // "objects[2].name"; the last of each counts
};

// The one way from text to JSON. Comments are allowed, and so is a comma before a closing bracket. What is nested too deeply to
// be copied or read is a mistake.
ParsedJson ParseJson(std::string_view text);

} // namespace Engine
