#pragma once
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Text/Font.h"

#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace Engine {

struct FontFile {
    std::string FIELD(_Regular);
    std::string FIELD(_Bold); // if there is none, bold text looks like regular text
};

// The content of content/fonts.json. A build for phones needs a list and font files of its own.
class FontList : public DataAsset {
public:
    std::map<std::string, std::vector<FontFile>> FIELD(_Families);
};

// A list of fonts. If the first one lacks a letter, it is taken from the next. Each font is loaded when it is needed.
class FontFamily {
public:
    FontFamily(const std::vector<FontFile>& files, FontFamily* next);

    // The first font that has the character. If none has it, any font. Null only if no font can be loaded.
    const Font* FontFor(uint32_t character, bool bold);

private:
    struct Place {
        std::string address;
        const Font* font = nullptr;
    };
    std::vector<Place> mRegular, mBold;
    FontFamily* mNext; // the family in which missing characters are looked for
};

class Fonts {
public:
    static Fonts& Current();
    FontFamily& Family(const std::string& name);
    const Font* Load(const std::string& address); // if there is no such font, this is logged once, and the result is null

    void ReportMissing(uint32_t character); // once

    // Sets the language by its code, such as "ja" or "zh-Hant". Chinese, Japanese and Korean share characters, but write some of
    // them differently.
    void SetLanguage(const std::string& code);
    const std::string& Language() const { return mLanguage; }

private:
    std::map<std::string, std::unique_ptr<Font>> mFonts;
    std::map<std::string, FontFamily> mFamilies;
    std::set<uint32_t> mMissing; // the characters that no font has, and that were logged
    std::string mLanguage = "en";
};

} // namespace Engine
