#pragma once
#include <string>
#include <vector>

namespace Games {

// The letters of a text, one by one. A letter such as Ñ takes several bytes.
std::vector<std::string> LettersOf(const std::string& text);

// Whether two texts are the same but for small and capital letters, in most languages of Western Europe and in Russian.
bool IsSameWord(const std::string& a, const std::string& b);

} // namespace Games
