#pragma once
#include "Engine/Text/RichText.h"

namespace Engine {

class Font;

enum class Align { Start, Center, End }; // Start is the left, or the right for what is read from there
enum class VerticalAlign { Top, Middle, Bottom };

struct TextStyle {
    std::string font = "Default"; // a family of content/fonts.json
    float size = 1;               // of the font; a capital is about 0.7 of it
    float smallestSize = 0;       // above 0: the size goes down to it until the text fits into its box
    Vec2 box{};                   // lines are wrapped to its width; 0: as wide, or as high, as the text
    Vec2 pivot{0.5f, 0.5f};       // where in the box the origin lies: 0, 0 is its bottom left
    Align align = Align::Start;
    VerticalAlign verticalAlign = VerticalAlign::Top;
    float lineSpacing = 0, paragraphSpacing = 0; // more room, in hundredths of the size
    bool hasTags = true;

    bool operator==(const TextStyle&) const = default;
};

struct Glyph {
    Vec2 corners[4];            // of its picture: bottom left, top left, top right, bottom right
    std::optional<Color> color; // in place of the text's
    Box cell;                   // the room it takes in its line
    int character;              // the first that it shows
    int line;
    bool isVisible; // a space isn't
    const Font* font;
    uint32_t id; // in the font
};

struct TextLine {
    int first, count; // its characters
    float baseline;
    Box box;
};

// Where each letter of a text stands.
struct TextLayout {
    std::vector<Glyph> glyphs; // in reading order
    std::vector<TextLine> lines;
    std::vector<TextLink> links;
    int characterCount = 0;
    float size = 0;
    Box bounds; // of all lines

    int LinkAt(Vec2 point) const; // its index; -1: none
    void SetColor(const TextLink& link, std::optional<Color> color);
};

TextLayout LayOutText(std::string_view text, const TextStyle& style);

} // namespace Engine
