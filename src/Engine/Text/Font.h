#pragma once
#include "Engine/Base/Math.h"

#include <memory>
#include <string>

struct hb_font_t;
struct FT_FaceRec_;

namespace Engine {

// A font file: HarfBuzz reads its measures, FreeType its pictures.
class Font {
public:
    // None, with a line in the log, when there is no such font.
    static std::unique_ptr<Font> Load(const std::string& address);
    ~Font();
    Font(const Font&) = delete;

    bool Has(uint32_t character) const;
    hb_font_t* Measures() const { return mMeasures; }
    FT_FaceRec_* Pictures() const { return mPictures; }
    float UnitsPerEm() const { return mUnitsPerEm; }
    // In ems, from the baseline.
    Box Ink(uint32_t glyph) const; // what its picture covers
    float Ascent() const { return mAscent; }
    float Descent() const { return mDescent; } // below 0
    float LineHeight() const { return mLineHeight; }

private:
    Font(hb_font_t* measures, FT_FaceRec_* pictures);

    hb_font_t* mMeasures;
    FT_FaceRec_* mPictures;
    float mUnitsPerEm, mAscent, mDescent, mLineHeight;
};

} // namespace Engine
