/*
 * Compares two names by reducing both to a core, cutting off their common start and end, and
 * judging what is left in the middle.
 */
#include "Engine/Base/Spelling.h"

#include <algorithm>
#include <cctype>
#include <string>

namespace Engine {

// The name without its prefix, in small letters.
static std::string CoreOf(std::string_view name) {
    // The m counts as a prefix only before an underscore or a capital: "mSpeed" becomes "speed",
    // but "map" stays.
    if (name.size() > 1 && (name[0] == 'm' || name[0] == 'M') && (name[1] == '_' || std::isupper(name[1])))
        name.remove_prefix(1);
    std::string core;
    for (unsigned char letter : name)
        if (letter != '_')
            core += static_cast<char>(std::tolower(letter));
    return core;
}

bool Resemble(std::string_view name, std::string_view other) {
    const std::string one = CoreOf(name), two = CoreOf(other);
    if (one == two)
        return true;
    auto [differs, otherDiffers] = std::ranges::mismatch(one, two);
    std::string rest(differs, one.end()), otherRest(otherDiffers, two.end());
    // "speed" and "sped" leave "e" and nothing, which is one missing letter. "lihgt" and "light"
    // leave "hg" and "gh", which is a swap.
    while (!rest.empty() && !otherRest.empty() && rest.back() == otherRest.back()) {
        rest.pop_back();
        otherRest.pop_back();
    }
    bool isOneLetter = rest.size() <= 1 && otherRest.size() <= 1,
         isSwapped = rest.size() == 2 && std::ranges::equal(rest, std::string(otherRest.rbegin(), otherRest.rend()));
    constexpr size_t cShort = 3; // "at" isn't "up"
    return std::min(one.size(), two.size()) > cShort && (isOneLetter || isSwapped) &&
           std::ranges::none_of(rest + otherRest, [](unsigned char letter) { return std::isdigit(letter); }); // Lamp1 isn't Lamp2
}

} // namespace Engine
