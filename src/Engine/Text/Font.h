#pragma once
#include "Engine/Base/Math.h"

#include <memory>
#include <string>

struct hb_font_t;
struct FT_FaceRec_;

namespace Engine {

// A font file. HarfBuzz reads the sizes of its letters, and FreeType their shapes.
class Font {
public:
    // If there is no such font, this is logged, and the result is null.
    static std::unique_ptr<Font> Load(const std::string& address);
    ~Font();
    Font(const Font&) = delete;

    bool Has(uint32_t character) const;
    hb_font_t* Measures() const { return mMeasures; }
    FT_FaceRec_* Pictures() const { return mPictures; }
    float UnitsPerEm() const { return mUnitsPerEm; }
    // These sizes are fractions of the font size, measured from the baseline.
    Box Ink(uint32_t glyph) const; // the area that the letter covers
    float Ascent() const { return mAscent; }
    float Descent() const { return mDescent; } // a negative number
    float LineHeight() const { return mLineHeight; }

private:
    Font(hb_font_t* measures, FT_FaceRec_* pictures);

    hb_font_t* mMeasures;
    FT_FaceRec_* mPictures;
    float mUnitsPerEm, mAscent, mDescent, mLineHeight;
};

} // namespace Engine
