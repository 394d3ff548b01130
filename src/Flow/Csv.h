#pragma once
#include <string>
#include <string_view>
#include <vector>

// Tables of texts as translators' programs write them. Commas, quotes and line breaks inside a cell come back unchanged.
namespace Flow::Csv {

std::string Escape(const std::string& cell);
// If the name of its file is given, the log tells what is wrong in the table.
std::vector<std::vector<std::string>> Read(std::string_view text, const std::string& file = {});

} // namespace Flow::Csv
