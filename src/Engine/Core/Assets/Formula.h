#pragma once
#include "Engine/Core/Objects/Field.h"

#include <optional>

namespace Engine {

// The value that a name has, "value", "value.price", "value.0", or the result of a sum with such names, numbers, + - * / %
// and brackets. None when it is neither, or names no value at all.
std::optional<Json> Evaluate(std::string_view formula, const Json& values);

Json NumberAsJson(double number); // whole where it can be, so that it reads "3" in a name

} // namespace Engine
