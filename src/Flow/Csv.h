#pragma once
#include <string>
#include <string_view>
#include <vector>

// Tables of texts as translators' programs write them. Commas, quotes and line breaks inside a cell come back unchanged.
namespace Flow::Csv {

std::string Escape(const std::string& cell);
std::string Unescape(const std::string& cell); // a cell as it stands in a file; one that needs no quotes is returned as it is
std::vector<std::vector<std::string>> Read(std::string_view text);

} // namespace Flow::Csv
