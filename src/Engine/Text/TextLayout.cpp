#include "Engine/Text/TextLayout.h"

#include "Engine/Text/Fonts.h"

#include <fribidi/fribidi.h>
#include <hb.h>
#include <linebreak.h>

#include <algorithm>
#include <numeric>

namespace Engine {

static constexpr uint32_t cSoftHyphen = 0xAD; // a word can be broken here. It is only seen then

namespace {

// All sizes are fractions of the font size until that is known.
struct ShapedGlyph {
    const Font* font;
    uint32_t id;
    Vec2 offset;
    float advance;
};

struct ShapedCharacter {
    int first = 0, count = 0; // its glyphs. None if it is shown together with the character before
    float advance = 0, left = 0;
    float hyphen = 0; // what a soft hyphen adds to a line that ends with it
};

struct Paragraph {
    int first, end;
    FriBidiParType direction = FRIBIDI_PAR_ON;
};

struct Line {
    int first, end;
    float width; // the width without the spaces at its end
    float top;   // the distance from the top of the first line
};

// Lays out one text. Its letters are shaped once. Then the text is broken into lines again and again, until the right size is
// found.
class Typesetter {
public:
    Typesetter(RichText text, const TextStyle& style)
        : mText(std::move(text)), mStyle(style), mFonts(Fonts::Current().Family(style.font)),
          mMainFont(mFonts.FontFor(' ', false)), mTypes(mLength), mLevels(mLength), mBreaks(mLength), mShaped(mLength) {}
    TextLayout LayOut();

private:
    void FindBreaks();
    void FindDirections();
    void Shape();
    void ShapeRun(int first, int end, const Font& font);
    float Room(float size) const { return mStyle.box.x > 0 ? mStyle.box.x / size + 1e-4f : cInfinity; }
    std::vector<Line> BreakLines(float room) const;
    std::vector<Line> Balanced(std::vector<Line> lines) const;
    bool CutsWords(const std::vector<Line>& lines) const;
    float Height(const std::vector<Line>& lines) const { return lines.back().top + mMainFont->Ascent() - mMainFont->Descent(); }
    bool Fits(float size) const;
    float FittingSize() const;
    void Place(const Line& line, const Paragraph& paragraph, float top, TextLayout& layout);
    void Arrange(const Line& line, FriBidiParType direction, float left, float size);
    float Width(int first, int end) const;

    bool IsSpace(int i) const {
        return mText.characters[i] == ' ' || mText.characters[i] == '\n' || mText.characters[i] == U'\u3000';
    }

    RichText mText;
    int mLength = static_cast<int>(mText.characters.size());
    const TextStyle& mStyle;
    FontFamily& mFonts;
    const Font* mMainFont; // determines the height of the lines, also if letters come from other fonts

    std::vector<Paragraph> mParagraphs;
    std::vector<FriBidiCharType> mTypes;
    std::vector<FriBidiLevel> mLevels;
    std::vector<char> mBreaks; // whether the line can end after each character
    std::vector<ShapedCharacter> mShaped;
    std::vector<ShapedGlyph> mGlyphs;
};

void Check(FriBidiLevel levels) {
    if (levels == 0)
        throw std::bad_alloc();
}

// The line-break library aborts at flags, which consist of two characters. They are replaced by others with the same breaks.
std::vector<utf32_t> WithoutFlags(std::vector<utf32_t> characters) {
    bool isSecond = false;
    for (utf32_t& character : characters) {
        const bool isOfFlag = character >= 0x1F1E6 && character <= 0x1F1FF;
        if (isOfFlag)
            character = isSecond ? U'\u0301' : U'\u4E00';
        isSecond = isOfFlag && !isSecond;
    }
    return characters;
}

void Typesetter::FindBreaks() {
    [[maybe_unused]] static const bool sReady = (init_linebreak(), true);
    if (mLength > 0)
        set_linebreaks_utf32(WithoutFlags(mText.characters).data(), mLength, Fonts::Current().Language().c_str(), mBreaks.data());
    for (int i = 0; i < mLength && mText.characters[i] == ' '; i++) // Debian 14's library would let them be a line
        mBreaks[i] = LINEBREAK_NOBREAK;
}

void Typesetter::FindDirections() {
    std::vector<FriBidiBracketType> brackets(mLength);
    fribidi_get_bidi_types(mText.characters.data(), mLength, mTypes.data());
    fribidi_get_bracket_types(mText.characters.data(), mLength, mTypes.data(), brackets.data());
    for (int first = 0; first <= mLength;) { // a line break at the end of the text is followed by an empty paragraph
        auto lineBreak = std::find(mText.characters.begin() + first, mText.characters.end(), '\n');
        int next = static_cast<int>(lineBreak - mText.characters.begin()) + 1;
        Paragraph paragraph{first, std::min(next, mLength)};
        if (int length = paragraph.end - first)
            Check(fribidi_get_par_embedding_levels_ex(&mTypes[first], &brackets[first], length, &paragraph.direction,
                                                      &mLevels[first]));
        mParagraphs.push_back(paragraph);
        first = next;
    }
}

// Whether the character joins or marks the letter before it. Then it must come from the same font.
bool BelongsToLetter(uint32_t character) {
    switch (hb_unicode_general_category(hb_unicode_funcs_get_default(), character)) {
    case HB_UNICODE_GENERAL_CATEGORY_FORMAT:
    case HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK: return true;
    default: return false;
    }
}

void Typesetter::Shape() {
    const Font* runFont = nullptr;
    int runFirst = 0;
    for (int i = 0; i <= mLength; i++) {
        const Font* font = nullptr; // null at the end and for line breaks
        if (i < mLength && mText.characters[i] != '\n')
            font = runFont && BelongsToLetter(mText.characters[i]) ? runFont
                                                                   : mFonts.FontFor(mText.characters[i], mText.looks[i].bold);
        if (font != runFont || (font && mLevels[i] != mLevels[runFirst])) {
            if (runFont)
                ShapeRun(runFirst, i, *runFont);
            runFont = font;
            runFirst = i;
        }
    }
}

void Typesetter::ShapeRun(int first, int end, const Font& font) {
    // Switches optional ligatures off, so that each letter can be coloured and shown separately.
    static const hb_feature_t cNoLigatures = {HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
    hb_buffer_t* buffer = hb_buffer_create();
    hb_buffer_add_codepoints(buffer, mText.characters.data(), mLength, first, end - first);
    hb_buffer_set_direction(buffer, FRIBIDI_LEVEL_IS_RTL(mLevels[first]) ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_set_language(buffer, hb_language_from_string(Fonts::Current().Language().c_str(), -1));
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(font.Measures(), buffer, &cNoLigatures, 1);

    unsigned count = 0;
    hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
    auto ems = [&](hb_position_t units) { return static_cast<float>(units) / font.UnitsPerEm(); };
    for (unsigned i = 0; i < count; i++) {
        ShapedCharacter& character = mShaped[infos[i].cluster];
        if (character.count++ == 0)
            character.first = static_cast<int>(mGlyphs.size());
        if (mText.characters[infos[i].cluster] == cSoftHyphen &&
            hb_font_get_nominal_glyph(font.Measures(), '-', &infos[i].codepoint))
            character.hyphen = ems(hb_font_get_glyph_h_advance(font.Measures(), infos[i].codepoint));
        character.advance += ems(positions[i].x_advance);
        mGlyphs.push_back(
            {&font, infos[i].codepoint, {ems(positions[i].x_offset), ems(positions[i].y_offset)}, ems(positions[i].x_advance)});
    }
    hb_buffer_destroy(buffer);
}

float Typesetter::Width(int first, int end) const {
    return std::accumulate(mShaped.begin() + first, mShaped.begin() + end, 0.0f,
                           [](float width, const ShapedCharacter& character) { return width + character.advance; });
}

std::vector<Line> Typesetter::BreakLines(float room) const {
    std::vector<Line> lines;
    int first = 0, chance = 0; // the beginning of the line, and the last place where it can end
    float width = 0;
    auto endLine = [&](int end) {
        float top = 0;
        if (first > 0)
            top = lines.back().top + mMainFont->LineHeight() + mStyle.lineSpacing / 100 +
                  (mText.characters[first - 1] == '\n' ? mStyle.paragraphSpacing / 100 : 0);
        int inkEnd = end;
        while (inkEnd > first && IsSpace(inkEnd - 1))
            inkEnd--;
        lines.push_back({first, end, Width(first, inkEnd) + (end < mLength ? mShaped[end - 1].hyphen : 0), top});
        first = end;
        width = 0;
    };
    for (int i = 0; i < mLength; i++) {
        const ShapedCharacter& character = mShaped[i];
        if (width + character.advance > room && i > first && character.count > 0 && !IsSpace(i)) {
            endLine(chance > first ? chance : i); // a word that is longer than a line is cut
            i = first;
        }
        width += mShaped[i].advance;
        if (mText.characters[i] == '\n')
            endLine(i + 1);
        else if (mBreaks[i] == LINEBREAK_ALLOWBREAK && (character.hyphen == 0 || width + character.hyphen <= room))
            chance = i + 1;
    }
    endLine(mLength);
    return lines;
}

// Makes the lines as short as possible without needing more lines, so that there isn't a single word in the last one.
std::vector<Line> Typesetter::Balanced(std::vector<Line> lines) const {
    if (lines.size() <= mParagraphs.size())
        return lines;
    float tooNarrow = 0, enough = std::ranges::max(lines, {}, &Line::width).width;
    while (enough - tooNarrow > 0.1f) {
        const float room = (tooNarrow + enough) / 2;
        std::vector<Line> narrower = BreakLines(room);
        if (narrower.size() > lines.size() || CutsWords(narrower)) {
            tooNarrow = room;
        } else {
            enough = room;
            lines = std::move(narrower);
        }
    }
    return lines;
}

bool Typesetter::CutsWords(const std::vector<Line>& lines) const {
    return std::ranges::any_of(lines, [&](const Line& line) {
        return line.end > 0 && line.end < mLength && mBreaks[line.end - 1] == LINEBREAK_NOBREAK;
    });
}

bool Typesetter::Fits(float size) const {
    std::vector<Line> lines = BreakLines(Room(size));
    float width = std::ranges::max(lines, {}, &Line::width).width;
    return !CutsWords(lines) && (mStyle.box.x <= 0 || width * size <= mStyle.box.x * 1.0001f) &&
           (mStyle.box.y <= 0 || Height(lines) * size <= mStyle.box.y * 1.0001f);
}

float Typesetter::FittingSize() const {
    if (mStyle.smallestSize <= 0 || mStyle.smallestSize >= mStyle.size || Fits(mStyle.size))
        return mStyle.size;
    float fits = mStyle.smallestSize, tooLarge = mStyle.size;
    while (tooLarge - fits > 0.01f * fits) {
        float size = (fits + tooLarge) / 2;
        (Fits(size) ? fits : tooLarge) = size;
    }
    return fits;
}

void Typesetter::Place(const Line& line, const Paragraph& paragraph, float top, TextLayout& layout) {
    const float size = layout.size, width = line.width * size;
    const bool rightToLeft = FRIBIDI_IS_RTL(paragraph.direction);
    const float share = mStyle.align == Align::Center ? 0.5f : (mStyle.align == Align::Start) == rightToLeft ? 1.0f : 0.0f;
    const Vec2 begin{(mStyle.box.x - width) * share - mStyle.box.x * mStyle.pivot.x,
                     top - (line.top + mMainFont->Ascent()) * size};
    const Box box{begin + Vec2{0, mMainFont->Descent() * size}, begin + Vec2{width, mMainFont->Ascent() * size}};
    layout.lines.push_back({line.first, line.end - line.first, begin.y, box});

    // Spaces at the end of a line are outside of it: on the left if it is read from the right.
    const float spaces = Width(line.first, line.end) * size - width;
    Arrange(line, paragraph.direction, rightToLeft ? begin.x - spaces : begin.x, size);
    for (int i = line.first; i < line.end; i++) {
        const bool isHidden = mText.characters[i] == cSoftHyphen && (i + 1 < line.end || line.end == mLength);
        Vec2 pen{mShaped[i].left, begin.y};
        for (int g = mShaped[i].first; g < mShaped[i].first + mShaped[i].count; g++) {
            const ShapedGlyph& shaped = mGlyphs[g];
            const Box ink = shaped.font->Ink(shaped.id);
            const Vec2 origin = pen + shaped.offset * size, low = origin + ink.min * size, high = origin + ink.max * size;
            const float right = pen.x + shaped.advance * size;
            layout.glyphs.push_back({.corners = {low, {low.x, high.y}, high, {high.x, low.y}},
                                     .color = mText.looks[i].color,
                                     .cell = {{pen.x, box.min.y}, {right, box.max.y}},
                                     .character = i,
                                     .line = static_cast<int>(layout.lines.size()) - 1,
                                     .isVisible = !isHidden && ink.Size().x > 0 && ink.Size().y > 0,
                                     .font = shaped.font,
                                     .id = shaped.id});
            pen.x = right;
        }
    }
}

// Puts the letters of a line side by side, in the order in which they are seen.
void Typesetter::Arrange(const Line& line, FriBidiParType direction, float left, float size) {
    std::vector<FriBidiStrIndex> order(line.end - line.first);
    std::iota(order.begin(), order.end(), line.first);
    if (!order.empty())
        Check(fribidi_reorder_line(0, &mTypes[line.first], line.end - line.first, 0, direction, &mLevels[line.first], nullptr,
                                   order.data()));
    for (int i : order) {
        mShaped[i].left = left;
        left += mShaped[i].advance * size;
    }
}

TextLayout Typesetter::LayOut() {
    TextLayout layout;
    layout.characterCount = mLength;
    if (mMainFont) {
        FindBreaks();
        FindDirections();
        Shape();
        layout.size = FittingSize();
        std::vector<Line> lines = BreakLines(Room(layout.size));
        if (mStyle.align == Align::Center)
            lines = Balanced(std::move(lines));
        const float share = mStyle.verticalAlign == VerticalAlign::Top      ? 0
                            : mStyle.verticalAlign == VerticalAlign::Middle ? 0.5f
                                                                            : 1;
        const float top = mStyle.box.y * (1 - mStyle.pivot.y) - (mStyle.box.y - Height(lines) * layout.size) * share;
        layout.glyphs.reserve(mGlyphs.size());
        auto paragraph = mParagraphs.begin();
        for (const Line& line : lines) {
            Place(line, *paragraph, top, layout);
            if (line.end == paragraph->end)
                paragraph++;
        }
        layout.bounds = layout.lines.front().box;
        for (const TextLine& line : layout.lines)
            layout.bounds = layout.bounds.Around(line.box.min).Around(line.box.max);
    }
    layout.links = std::move(mText.links);
    return layout;
}

} // namespace

TextLayout LayOutText(std::string_view text, const TextStyle& style) {
    return Typesetter(style.hasTags ? ParseRichText(text) : PlainText(text), style).LayOut();
}

// ---- Links ----

static bool Covers(const TextLink& link, const Glyph& glyph) {
    return glyph.character >= link.first && glyph.character < link.first + link.count;
}

int TextLayout::LinkAt(Vec2 point) const {
    for (const Glyph& glyph : glyphs)
        if (glyph.cell.Contains(point))
            for (size_t i = 0; i < links.size(); i++)
                if (Covers(links[i], glyph))
                    return static_cast<int>(i);
    return -1;
}

void TextLayout::SetColor(const TextLink& link, std::optional<Color> color) {
    for (Glyph& glyph : glyphs)
        if (Covers(link, glyph))
            glyph.color = color;
}

} // namespace Engine
