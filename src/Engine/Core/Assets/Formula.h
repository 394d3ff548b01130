#pragma once
#include "Engine/Core/Objects/Field.h"

#include <optional>

namespace Engine {

// The value of a name, such as "value", "value.price" or "value.0", or the result of a calculation with such names, numbers,
// + - * / % and brackets. Returns nothing if the text is neither, or if it contains no name.
std::optional<Json> Evaluate(std::string_view formula, const Json& values);

Json NumberAsJson(double number); // without a fraction if possible, so that a name gets "3" and not "3.0"

} // namespace Engine
