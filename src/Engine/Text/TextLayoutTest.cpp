/*
 * Lays out short texts and checks where their lines break, which fonts and glyphs they get and
 * where these end up. Most styles keep the font size 1, so box widths and distances count in font
 * sizes. Two helpers make a layout easy to compare: one writes the text with its breaks, the other
 * lists the visible characters by their place. Tests that replace fonts.json or listen for
 * messages prepare this before their first layout.
 */
#include "Engine/Text/TextLayout.h"

#include "Engine/Text/Fonts.h"
#include "Harness/EngineTest.h"

#include <algorithm>

using namespace Engine;

struct TextLayoutTest : EngineTest {
    // The lines as they are read: "one two|three".
    static std::string Lines(const TextLayout& layout, const std::string& text) {
        std::string lines;
        // Runs on through all lines, so these must cover the text from its start without gaps. The
        // text must have no tags, since their characters aren't counted in a layout.
        size_t at = 0;
        for (const TextLine& line : layout.lines) {
            lines += lines.empty() ? "" : "|";
            // Bytes of the form 10xxxxxx continue a UTF-8 character and are taken along with it: 你
            // is three bytes but one character. After the last character the string's closing zero
            // ends the inner loop.
            for (int i = 0; i < line.count; i++)
                do
                    lines += text[at] == '\n' ? '/' : text[at];
                while ((text[++at] & 0xC0) == 0x80);
        }
        return lines;
    }
};

TEST_F(TextLayoutTest, BreaksLinesWhereTheScriptAllowsIt) {
    struct Case {
        const char* text;
        float width;
        const char* lines;
    };
    // With width 4, the full stop of the fifth case is one character too many. No break is allowed
    // before it, so the line ends at the last chance, after 世. "incredible" offers no chance and
    // is cut at the letter that doesn't fit. With 0.01 no letter fits, but each line still takes
    // one, or the breaking would never advance.
    for (const Case& c : std::initializer_list<Case>{
             {"one two three", 0, "one two three"},
             {"one two three", 4.5f, "one two |three"},
             {"one two   three", 4.5f, "one two   |three"}, // spaces don't need room
             {"incredible fun", 3, "incred|ible |fun"},
             {"one\n\ntwo\n", 0, "one/|/|two/|"},
             {"你好，世界。再见", 3, "你好，|世界。|再见"},
             {"你好世界。", 4, "你好世|界。"}, // a full stop never begins a line
             {"안녕하세요 여러분", 5.5f, "안녕하세요 |여러분"},
             {"go 🇩🇪🇫🇷", 3.2f, "go 🇩🇪|🇫🇷"},
             {"", 5, ""},
             {"abc", 0.01f, "a|b|c"},
         })
        EXPECT_EQ(Lines(LayOutText(c.text, {.box = {c.width, 0}}), c.text), c.lines) << c.text << " in " << c.width;
}

TEST_F(TextLayoutTest, ASoftHyphenIsSeenWhereItEndsALine) {
    const char* text = "ab\u00adcd\u00adef";
    // There are six letters. With 2.4 the first soft hyphen ends a line and is seen as the seventh
    // glyph, while the second stays hidden within its line. With 3.3 neither ends a line.
    for (auto [width, lines, seen] : {std::tuple{2.4f, "ab\u00ad|cd\u00adef", 7}, {3.3f, "ab\u00adcd\u00adef", 6}}) {
        TextLayout layout = LayOutText(text, {.box = {width, 0}});
        EXPECT_EQ(Lines(layout, text), lines);
        EXPECT_EQ(std::ranges::count(layout.glyphs, true, &Glyph::isVisible), seen);
    }
}

TEST_F(TextLayoutTest, CentredLinesAreAboutEquallyLong) {
    struct Case {
        const char* text;
        float width;
        const char* lines;
    };
    // The second case shows that four words fit into 11, so lines filled greedily would leave at
    // most two words for the second line of the first case. Balancing narrows the room until both
    // have three.
    for (const Case& c : std::initializer_list<Case>{
             {"one two one two one two", 11, "one two one |two one two"},
             {"one two one two", 11, "one two one two"},
             {"one\none two one two", 7, "one/|one two |one two"},
             {"incredible is", 5, "incredible |is"}, // no word is cut for it
         })
        EXPECT_EQ(Lines(LayOutText(c.text, {.box = {c.width, 0}, .align = Align::Center}), c.text), c.lines) << c.text;
}

TEST_F(TextLayoutTest, FindsEachLetterInAFontThatHasIt) {
    TextLayout layout = LayOutText("Aж ع न 中 の 한 ☎ <b>Bж ع न 中</b>", {});
    // Tags don't count: 15 characters stand before the bold part and 8 in it, so the last has the
    // number 22.
    ASSERT_EQ(layout.characterCount, 23);
    EXPECT_EQ(layout.glyphs.back().character, 22);
    // Glyph 0 is what a font shows for a letter that it lacks.
    for (const Glyph& glyph : layout.glyphs)
        EXPECT_NE(glyph.id, 0u) << "character " << glyph.character;
    EXPECT_NE(layout.glyphs.front().font, layout.glyphs.back().font);
}

TEST_F(TextLayoutTest, TellsOnceWhichLetterNoFontHas) {
    std::string warnings;
    LogListener log([&](LogLevel level, const std::string& text) { warnings += level == LogLevel::Warning ? text + "\n" : ""; });
    LayOutText("A🦉", {.font = "Serif"});
    // The line break is never looked up in a font, so it can't add a warning. The owl comes up in
    // another family and in bold, yet must not be reported again.
    LayOutText("<b>🦉</b> B\n", {});
    EXPECT_EQ(warnings, "No font in fonts.json has the letter 🦉\n");
}

TEST_F(TextLayoutTest, WritesSharedCharactersAsTheLanguageDoes) {
    // Both languages share one code point for this character, so only the language set before the
    // layout can change the glyph.
    auto bone = [](const char* language) {
        Fonts::Current().SetLanguage(language);
        return LayOutText("骨", {}).glyphs.at(0).id;
    };
    EXPECT_NE(bone("ja"), bone("zh-Hans"));
}

TEST_F(TextLayoutTest, UsesTheNextFontWhenOneIsMissing) {
    File("fonts.json", R"({"_Families": {
        "Default": [{"_Regular": "fonts/none.ttf"}, {"_Regular": "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf"}],
        "Signs": [{"_Regular": "fonts/none.ttf"}, {"_Regular": "old.bdf"}]}})");
    // Encoding 65 is A, so this font does contain the letter and drops out only because of its
    // format.
    File("old.bdf", "STARTFONT 2.1\nFONT a\nSIZE 8 75 75\nFONTBOUNDINGBOX 1 1 0 0\nSTARTPROPERTIES 1\nFONT_ASCENT 1\n"
                    "ENDPROPERTIES\nCHARS 1\nSTARTCHAR A\nENCODING 65\nBBX 1 1 0 0\nBITMAP\n80\nENDCHAR\nENDFONT\n");
    play.ExpectError("There is no font fonts/none.ttf");
    play.ExpectError("old.bdf, or it isn't an intact TTF or OTF file"); // HarfBuzz can't read it
    play.ExpectError("fonts.json: there is no family Runes");
    // The families have no bold files, and two of them no usable font at all. The bold A must
    // still get a real glyph each time.
    for (const char* font : {"Default", "Signs", "Runes"}) {
        TextLayout layout = LayOutText("<b>A</b>", {.font = font});
        ASSERT_EQ(layout.glyphs.size(), 1u) << font;
        EXPECT_NE(layout.glyphs[0].id, 0u) << font;
    }
}

TEST_F(TextLayoutTest, StaysEmptyWithoutAnyFont) {
    File("fonts.json", "{}");
    play.ExpectError("fonts.json: there is no family Default");
    // Without a main font, only the character count and the links are filled in. The link exists,
    // but LinkAt goes through the glyphs and finds none.
    TextLayout layout = LayOutText("<link=a>abc</link>", {});
    EXPECT_TRUE(layout.glyphs.empty());
    EXPECT_EQ(layout.LinkAt({0, 0}), -1);
}

// Tells which characters stand from left to right.
static std::vector<int> FromTheLeft(TextLayout layout) {
    // Glyphs are stored in the order of the text, so only their cells tell where they stand. The
    // layout is a copy and can be sorted freely.
    std::ranges::stable_sort(layout.glyphs, {}, [](const Glyph& glyph) { return glyph.cell.min.x; });
    std::vector<int> order;
    for (const Glyph& glyph : layout.glyphs)
        if (glyph.isVisible)
            order.push_back(glyph.character);
    return order;
}

TEST_F(TextLayoutTest, PutsLettersInReadingDirection) {
    struct Case {
        const char* text;
        std::vector<int> order;
    };
    // The first strong letter decides the direction of a paragraph. In the third case the word
    // runs from the right, but the digits 4 and 5 keep their order to its left. Spaces are
    // invisible and therefore missing from the lists, such as 2 and 6 in the fourth case.
    for (const Case& c : std::initializer_list<Case>{
             {"abc", {0, 1, 2}},
             {"دار", {2, 1, 0}},
             {"دار 12", {4, 5, 2, 1, 0}},
             {"ab دار c", {0, 1, 5, 4, 3, 7}},
             {"دا (ر)", {5, 4, 3, 1, 0}},
         })
        EXPECT_EQ(FromTheLeft(LayOutText(c.text, {})), c.order) << c.text;
}

TEST_F(TextLayoutTest, AlignsLinesInItsBox) {
    struct Case {
        const char* text;
        Align align;
        float fromLeft, fromRight; // room on both sides; below 0: whatever is left
    };
    for (const Case& c : std::initializer_list<Case>{
             {"abc ", Align::Start, 0, -1},
             {"abc ", Align::End, -1, 0},
             {"دار ", Align::Start, -1, 0},
             {"دار ", Align::End, 0, -1},
         }) {
        // With this pivot the box reaches from 0, 0 to 10, 4. Only the three letters are measured,
        // because the space at the end hangs outside the line and must not push them away from the
        // edge.
        TextLayout layout = LayOutText(c.text, {.box = {10, 4}, .pivot = {0, 0}, .align = c.align});
        Box letters = layout.glyphs[0].cell;
        for (int i : {1, 2})
            letters = letters.Around(layout.glyphs[i].cell.min).Around(layout.glyphs[i].cell.max);
        EXPECT_NEAR(c.fromLeft < 0 ? 10 - letters.max.x : letters.min.x, 0, 1e-4f) << c.text;
        EXPECT_NEAR(layout.bounds.max.y, 4, 1e-4f);
    }
    TextLayout centred = LayOutText("abc", {.box = {10, 4}, .align = Align::Center, .verticalAlign = VerticalAlign::Middle});
    EXPECT_NEAR(centred.bounds.Centre().Length(), 0, 1e-4f);
    // The box has no height here, so its lower edge is at 0 and the text stands on it.
    TextLayout low = LayOutText("abc", {.verticalAlign = VerticalAlign::Bottom});
    EXPECT_NEAR(low.bounds.min.y, 0, 1e-4f);
}

TEST_F(TextLayoutTest, SpacesLinesAndParagraphs) {
    auto baselines = [](TextStyle style) {
        style.size = 2;
        style.box.x = 6;
        TextLayout layout = LayOutText("one two\nthree", style);
        // The first distance lies within a paragraph, the second between two. The width 6 at size
        // 2 leaves room for 3 font sizes, which separates "one" from "two".
        return Vec2{layout.lines.at(0).baseline - layout.lines.at(1).baseline,
                    layout.lines.at(1).baseline - layout.lines.at(2).baseline};
    };
    Vec2 plain = baselines({}), spaced = baselines({.lineSpacing = 30, .paragraphSpacing = 10});
    // Hundredths of the font size 2: 0.3 * 2 = 0.6 within a paragraph, and (0.3 + 0.1) * 2 = 0.8
    // between paragraphs.
    EXPECT_NEAR(spaced.x - plain.x, 0.6f, 1e-4f);
    EXPECT_NEAR(spaced.y - plain.y, 0.8f, 1e-4f);
}

TEST_F(TextLayoutTest, ShrinksUntilItFits) {
    TextStyle style{.size = 2, .smallestSize = 0.5f, .box = {10, 3}};
    EXPECT_EQ(LayOutText("short", style).size, 2);
    TextLayout fitted = LayOutText("a text that needs several lines", style);
    EXPECT_LT(fitted.size, 2);
    EXPECT_GT(fitted.size, 0.8f); // no smaller than it has to be
    EXPECT_GT(fitted.lines.size(), 1u);
    // Fits tolerates a ten-thousandth more than the box, here 3.0003.
    EXPECT_LE(fitted.bounds.Size().y, 3.001f);
    TextLayout word = LayOutText("unquestionable", style);
    EXPECT_EQ(word.lines.size(), 1u); // rather than cut in two
    // This word would be cut at every size tried, so the search never moves its lower end and
    // returns exactly the smallest size.
    EXPECT_EQ(LayOutText(std::string(500, 'x'), style).size, 0.5f);
}

TEST_F(TextLayoutTest, TagsChangeNothingElse) {
    // The tags are crossed, left open or closed without a beginning, and <i> is no tag. A link
    // starts between A and V, whose spacing must stay that of one run.
    const std::string plain = "Sign here or there: 1 < 2 <i> AV";
    const std::string tagged = "Sign <link=Page1><color=red>here</color></link> or <link=\"Page "
                               "2\">the<color=#00ff00>re</link></color>: 1 < 2 <i> A</b><link=V>V";
    TextLayout a = LayOutText(plain, {}), b = LayOutText(tagged, {});
    ASSERT_EQ(a.glyphs.size(), b.glyphs.size());
    // The glyph index serves as the character number here and below, as each of these characters
    // has one glyph.
    for (size_t i = 0; i < a.glyphs.size(); i++)
        for (int corner = 0; corner < 4; corner++)
            EXPECT_NEAR(Distance(a.glyphs[i].corners[corner], b.glyphs[i].corners[corner]), 0, 1e-5f) << plain[i];
    auto colorAt = [&](int i) { return b.glyphs[i].color.value_or(Color{1, 1, 1}); };
    EXPECT_EQ(colorAt(4), Color(1, 1, 1));
    EXPECT_EQ(colorAt(5), Color(1, 0, 0));
    EXPECT_EQ(colorAt(16), Color(0, 1, 0));
    EXPECT_EQ(colorAt(18), Color(1, 1, 1));

    ASSERT_EQ(b.links.size(), 3u);
    EXPECT_EQ(b.links[0].id + "," + b.links[0].text, "Page1,here");
    EXPECT_EQ(b.links[1].id + "," + b.links[1].text, "Page 2,there");
    EXPECT_EQ(b.links[1].first, 13);
    EXPECT_EQ(b.links[1].count, 5);
    EXPECT_EQ(b.links[2].text, "V");
    EXPECT_EQ(b.LinkAt(b.glyphs[14].cell.Centre()), 1);
    EXPECT_EQ(b.LinkAt(b.glyphs[10].cell.Centre()), -1);
}

TEST_F(TextLayoutTest, TakesAnyBytes) {
    struct Case {
        std::string text;
        int characters;
    };
    // Broken bytes count as one character each, and "\r\n" as one together. The first literal is
    // split because \xffb would be read as a single escape. The narrow box makes the line breaking
    // work on these texts too.
    for (const Case& c : std::initializer_list<Case>{
             {"a\xff"
              "b",
              3},
             {"\xed\xa0\x80", 3}, // half a surrogate pair
             {"\xe4\xbd", 2},     // the beginning of a letter
             {"a\r\nb\tc", 5},
             {std::string("a\0b", 3), 3},
             {"<", 1},
             {"<<b>x<", 3},
             {"\u202e\u0301\u200d", 3},
             {"\u2067", 1},
         }) {
        TextLayout layout = LayOutText(c.text, {.box = {0.5f, 0}});
        EXPECT_EQ(layout.characterCount, c.characters) << c.text;
    }
}
