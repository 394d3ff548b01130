/*
 * Opens a font file for two libraries at once. Load gives the same mapped bytes to HarfBuzz and
 * FreeType and passes both objects to the constructor, which turns the font's heights into
 * fractions of the font size. The bytes belong to the HarfBuzz side, so the two objects have to
 * live and end together.
 */
#include "Engine/Text/Font.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Assets/Asset.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb.h>

namespace Engine {

// The library is made at the first call and shared by all fonts.
static FT_Library FreeType() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

std::unique_ptr<Font> Font::Load(const std::string& address) {
    std::filesystem::path path = address;
    if (!path.is_absolute())
        path = Assets::Current().FindFile(address).value_or("");
    // The file is mapped into memory and not read, because large fonts have thousands of letters that aren't needed.
    hb_blob_t* file = hb_blob_create_from_file_or_fail(path.c_str());
    unsigned length = 0;
    const char* data = file ? hb_blob_get_data(file, &length) : nullptr;
    FT_Face pictures = nullptr;
    // The order matters: FreeType only gets data that exists and in which HarfBuzz has found a
    // font. FT_New_Memory_Face returns 0 if it succeeds.
    if (!data || hb_face_count(file) == 0 ||
        FT_New_Memory_Face(FreeType(), reinterpret_cast<const FT_Byte*>(data), length, 0, &pictures)) {
        LogError("There is no font {}, or it isn't an intact TTF or OTF file", address);
        hb_blob_destroy(file);
        return nullptr;
    }
    hb_face_t* face = hb_face_create(file, 0);
    hb_font_t* measures = hb_font_create(face);
    // The measures hold a reference of their own to the face, so this only gives up ours.
    hb_face_destroy(face);
    hb_blob_destroy(file); // the face still refers to it
    return std::unique_ptr<Font>(new Font(measures, pictures));
}

Font::Font(hb_font_t* measures, FT_Face pictures) : mMeasures(measures), mPictures(pictures) {
    hb_font_extents_t extents;
    hb_font_get_h_extents(measures, &extents);
    // HarfBuzz measures in font units unless a scale is set. With 1000 units per em, an ascender
    // of 800, a descender of -200 and a gap of 90 become 0.8, -0.2 and a line height of 1.09.
    mUnitsPerEm = static_cast<float>(hb_face_get_upem(hb_font_get_face(measures)));
    mAscent = static_cast<float>(extents.ascender) / mUnitsPerEm;
    mDescent = static_cast<float>(extents.descender) / mUnitsPerEm;
    mLineHeight = mAscent - mDescent + static_cast<float>(extents.line_gap) / mUnitsPerEm;
}

Font::~Font() {
    // FreeType doesn't copy the bytes it was given. They last as long as the measures, so its face
    // must go first.
    FT_Done_Face(mPictures);
    hb_font_destroy(mMeasures);
}

bool Font::Has(uint32_t character) const {
    hb_codepoint_t glyph;
    return hb_font_get_nominal_glyph(mMeasures, character, &glyph);
}

// HarfBuzz starts at the upper left corner and gives a negative height. With 1000 units per em, a
// bearing of 700 and a height of -710 reach from -0.01 to 0.7.
Box Font::Ink(uint32_t glyph) const {
    hb_glyph_extents_t extents{};
    hb_font_get_glyph_extents(mMeasures, glyph, &extents);
    auto point = [this](hb_position_t x, hb_position_t y) {
        return Vec2{static_cast<float>(x), static_cast<float>(y)} / mUnitsPerEm;
    };
    return {point(extents.x_bearing, extents.y_bearing + extents.height),
            point(extents.x_bearing + extents.width, extents.y_bearing)};
}

} // namespace Engine
