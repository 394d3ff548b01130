#pragma once
#include "Engine/Core/Objects/Field.h"

namespace Engine {

// Writes out the short forms of a content file: repetitions, ranges such as "Holder{0..8}", and calculations such as "{i + 1}".
// "values" is a JSON object with the values of the names. Braces round anything else stay as they are: texts use them too.
Json Expand(Json json, const Json& values, Reader& reader);

} // namespace Engine
