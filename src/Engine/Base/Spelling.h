#pragma once
#include <string_view>

namespace Engine {

// Whether one name is probably the other, misspelt: they differ only in a prefix such as m_, in capitals, or by one letter that
// is missing, wrong or swapped with the next.
bool Resemble(std::string_view name, std::string_view other);

} // namespace Engine
