/*
 * Turns a short UTF-8 text into a picture that just encloses its visible pixels. The constructor
 * splits the text into code points, Faces renders them one by one, AddDots copies each glyph's
 * pixels at the pen's place, and Gather fits a picture round them all. A rendered glyph lives in
 * its face and is overwritten by the next one, so its pixels have to be copied first. The opened
 * fonts are shared by all letterings.
 */
#include "Engine/Drawing/Lettering.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <fribidi.h>

#include <algorithm>
#include <map>
#include <mutex>

namespace Engine {
namespace {

constexpr uint32_t cAsEmoji = 0xfe0f; // this character after a symbol asks for its coloured form

class Faces {
public:
    // The order of the files is their priority in Render. A file that can't be opened is skipped.
    explicit Faces(const std::vector<std::string>& files) {
        FT_Init_FreeType(&mLibrary);
        for (const std::string& file : files)
            if (FT_Face face; FT_New_Face(mLibrary, file.c_str(), 0, &face) == 0)
                mFaces.push_back(face);
    }
    // This closes the faces too, as they belong to the library.
    ~Faces() { FT_Done_FreeType(mLibrary); }
    Faces(const Faces&) = delete;

    // The result is valid until the next call. Null if no font has the character.
    FT_GlyphSlot Render(uint32_t character, bool asEmoji, int size) const {
        // The first font with the character wins, but for an emoji a later font with colours
        // replaces it.
        FT_Face found = nullptr;
        for (FT_Face face : mFaces)
            if (FT_Get_Char_Index(face, character) && (!found || (asEmoji && FT_HAS_COLOR(face))))
                found = face;
        if (!found)
            return nullptr;
        // Fonts made of bitmaps can't be scaled, so their first size is taken and the wanted one
        // is ignored.
        if (FT_HAS_FIXED_SIZES(found))
            FT_Select_Size(found, 0);
        else
            FT_Set_Pixel_Sizes(found, 0, size);
        return FT_Load_Char(found, character, FT_LOAD_RENDER | FT_LOAD_COLOR | FT_LOAD_NO_HINTING) ? nullptr : found->glyph;
    }

private:
    FT_Library mLibrary = nullptr;
    std::vector<FT_Face> mFaces;
};

struct Dot {
    int x, y;
    uint32_t color;
};

// Dots are relative to the start of the baseline, with y going down: a bitmap_top of 10 puts the
// first row at -10. A grey glyph has one byte per pixel, used for all four parts, so 128 becomes
// 0x80808080, white multiplied with its alpha.
void AddDots(FT_GlyphSlot glyph, int pen, std::vector<Dot>& dots) {
    const FT_Bitmap& bitmap = glyph->bitmap;
    for (int y = 0; y < static_cast<int>(bitmap.rows); y++)
        for (int x = 0; x < static_cast<int>(bitmap.width); x++) {
            const uint8_t* row = bitmap.buffer + y * bitmap.pitch;
            auto part = [&](int i) { return uint32_t{row[bitmap.pixel_mode == FT_PIXEL_MODE_BGRA ? x * 4 + i : x]}; };
            if (part(3) > 0)
                dots.push_back({pen + glyph->bitmap_left + x, y - glyph->bitmap_top,
                                part(2) | part(1) << 8 | part(0) << 16 | part(3) << 24});
        }
}

Pixels Gather(const std::vector<Dot>& dots) {
    if (dots.empty())
        return {1, 1};
    // Both ends are included: dots from -1 to 3 make a width of 5.
    auto [left, right] = std::ranges::minmax(dots, {}, &Dot::x);
    auto [top, bottom] = std::ranges::minmax(dots, {}, &Dot::y);
    Pixels pixels(right.x - left.x + 1, bottom.y - top.y + 1);
    for (const Dot& dot : dots) {
        uint32_t& color = pixels.At(dot.x - left.x, dot.y - top.y);
        // Alpha is the highest byte, so where glyphs overlap, the more opaque dot stays.
        color = std::max(color, dot.color);
    }
    return pixels;
}

} // namespace

Lettering::Lettering(const std::string& text, const std::vector<std::string>& fonts, int size) {
    // No character takes less than a byte, and the extra 0 at the end lets the loop look one
    // character ahead.
    std::vector<uint32_t> characters(text.size() + 1);
    int count = fribidi_charset_to_unicode(FRIBIDI_CHAR_SET_UTF8, text.data(), static_cast<int>(text.size()), characters.data());
    // Opening the fonts takes much longer than drawing a few letters, so they stay open. Threads take turns in using them.
    static std::map<std::vector<std::string>, Faces> opened;
    static std::mutex turn;
    // Held to the end, because rendering changes the size and glyph of the shared faces.
    std::lock_guard lock(turn);
    const Faces& faces = opened.try_emplace(fonts, fonts).first->second;
    std::vector<Dot> dots;
    for (int i = 0, pen = 0; i < count; i++) {
        if (characters[i] == cAsEmoji)
            continue;
        FT_GlyphSlot glyph = faces.Render(characters[i], characters[i] >= 0x1f000 || characters[i + 1] == cAsEmoji, size);
        isComplete &= glyph != nullptr;
        if (!glyph)
            continue;
        isColoured |= glyph->bitmap.pixel_mode == FT_PIXEL_MODE_BGRA;
        AddDots(glyph, pen, dots);
        // The advance is in 64ths of a pixel: 640 moves the pen by 10.
        pen += static_cast<int>(glyph->advance.x / 64);
    }
    pixels = Gather(dots);
}

} // namespace Engine
