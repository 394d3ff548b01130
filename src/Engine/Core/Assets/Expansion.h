#pragma once
#include "Engine/Core/Objects/Field.h"

namespace Engine {

// Spells out what a content file says in short: repetitions, ranges like "Holder{0..8}", and values like "{i + 1}". The
// values are a JSON object, by name. Braces round anything else stay as they are: texts have tags of their own in them.
Json Expand(Json json, const Json& values, Reader& reader);

} // namespace Engine
