#include "Games/Mechanics/Letters.h"

#include "Engine/Text/RichText.h"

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

// The small form of a capital. The letters are numbers of Unicode.
static uint32_t SmallLetter(uint32_t letter) {
    bool isLatin = (letter >= 'A' && letter <= 'Z') || (letter >= U'À' && letter <= U'Þ' && letter != U'×');
    if (isLatin || (letter >= U'А' && letter <= U'Я'))
        return letter + 0x20;
    return letter == U'Ё' ? U'ё' : letter;
}

bool IsSameWord(const std::string& a, const std::string& b) {
    return std::ranges::equal(Engine::PlainText(a).characters, Engine::PlainText(b).characters, {}, SmallLetter, SmallLetter);
}

} // namespace Games
