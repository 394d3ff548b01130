#pragma once
#include "Engine/Text/RichText.h"

namespace Engine {

class Font;

enum class Align { Start, Center, End }; // Start is left, but right for languages that are read from the right
enum class VerticalAlign { Top, Middle, Bottom };

struct TextStyle {
    std::string font = "Default"; // the name of a family in content/fonts.json
    float size = 1;               // the font size. A capital is about 0.7 times as high
    float smallestSize = 0;       // above 0: the text gets smaller, down to this size, until it fits into its box
    Vec2 box{};                   // lines are wrapped at its width. 0 means as wide, or as high, as the text
    Vec2 pivot{0.5f, 0.5f};       // the point of the box that is at 0, 0
    Align align = Align::Start;
    VerticalAlign verticalAlign = VerticalAlign::Top;
    float lineSpacing = 0, paragraphSpacing = 0; // additional space, in hundredths of the font size
    bool hasTags = true;

    bool operator==(const TextStyle&) const = default;
};

struct Glyph {
    Vec2 corners[4];            // the corners of its picture: lower left, upper left, upper right, lower right
    std::optional<Color> color; // replaces the colour of the text
    Box cell;                   // the space that it takes in its line
    int character;              // the number of its first character
    int line;
    bool isVisible; // false for a space
    const Font* font;
    uint32_t id; // its number in the font
};

struct TextLine {
    int first, count; // the characters to which it belongs
    float baseline;
    Box box;
};

// The place of each letter of a text.
struct TextLayout {
    std::vector<Glyph> glyphs; // the glyphs in reading order
    std::vector<TextLine> lines;
    std::vector<TextLink> links;
    int characterCount = 0;
    float size = 0;
    Box bounds; // the box round all lines

    int LinkAt(Vec2 point) const; // its index, or -1
    void SetColor(const TextLink& link, std::optional<Color> color);
};

TextLayout LayOutText(std::string_view text, const TextStyle& style);

} // namespace Engine
