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
    int first = 0, count = 0; // its characters
};

// A text with its tags taken out. Characters are counted as the reader sees them: no tags, but line breaks.
struct RichText {
    struct Look {
        bool bold;
        std::optional<Color> color; // none: the text's own
    };
    std::vector<uint32_t> characters;
    std::vector<Look> looks; // one for each character
    std::vector<TextLink> links;
};

// A text as it stands, for what players type.
RichText PlainText(std::string_view text);
// The tags are <b>, <color=#ff0000> or <color=red>, <link=id> and <br>. What is none of these stays text.
RichText ParseRichText(std::string_view text);

} // namespace Engine
