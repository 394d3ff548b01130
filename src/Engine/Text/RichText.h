#pragma once
#include "Engine/Base/Math.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// A stretch of a text that can be tapped: <link=id>text</link>.
struct TextLink {
    std::string id, text;
    int first = 0, count = 0; // the characters to which it belongs
};

// A text without its tags. Only what remains is counted as characters, including line breaks.
struct RichText {
    struct Look {
        bool bold;
        std::optional<Color> color; // if there is none, the colour of the text
    };
    std::vector<uint32_t> characters;
    std::vector<Look> looks; // one for each character
    std::vector<TextLink> links;
};

// Takes a text as it is, without looking for tags. Used for what players type.
RichText PlainText(std::string_view text);
// The tags are <b>, <color=#ff0000> or <color=red>, <link=id> and <br>. Everything else stays text.
RichText ParseRichText(std::string_view text);

} // namespace Engine
