#include "Games/Mechanics/Letters.h"

#include <algorithm>

namespace Games {

std::vector<std::string> LettersOf(const std::string& text) {
    std::vector<std::string> letters;
    for (char byte : text)
        if ((byte & 0xc0) == 0x80 && !letters.empty()) // it continues a letter
            letters.back() += byte;
        else
            letters.emplace_back(1, byte);
    return letters;
}

// The number of a letter in Unicode. A capital gets that of its small letter.
static char32_t SmallLetter(const std::string& letter) {
    size_t bytes = letter.size();
    char32_t number = letter[0] & (0xff >> (bytes > 1 ? bytes + 1 : 1));
    for (char byte : letter.substr(1))
        number = number * 64 + (byte & 0x3f);
    bool isLatin = (number >= 'A' && number <= 'Z') || (number >= U'À' && number <= U'Þ' && number != U'×');
    if (isLatin || (number >= U'А' && number <= U'Я'))
        return number + 0x20;
    return number == U'Ё' ? U'ё' : number;
}

bool IsSameWord(const std::string& a, const std::string& b) {
    return std::ranges::equal(LettersOf(a), LettersOf(b), {}, SmallLetter, SmallLetter);
}

} // namespace Games
