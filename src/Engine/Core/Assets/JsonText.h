#pragma once
#include "Engine/Core/Objects/Field.h"

#include <nlohmann/json.hpp>

namespace Engine {

struct ParsedJson {
    Json value = Json(Json::value_t::discarded); // stays discarded if there is a mistake
    std::string mistake;                         // it may quote the text, which can contain secrets
    size_t line = 0;                             // the line of the mistake, or 0
    std::vector<std::string> keysTwice;          // such as "objects[2].name". The last value of each key is used
};

// Reads the JSON of a file or an answer. Comments are allowed, and so is a comma before a closing bracket. Text that is nested
// too deeply is a mistake, because copying it could crash the program.
ParsedJson ParseJson(std::string_view text);

} // namespace Engine
