#pragma once
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Text/Font.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Engine {

struct FontFile {
    std::string FIELD(_Regular);
    std::string FIELD(_Bold); // without one, bold text looks regular
};

// content/fonts.json. A build for phones brings a list and font files of its own.
class FontList : public DataAsset {
public:
    std::map<std::string, std::vector<FontFile>> FIELD(_Families);
};

// Fonts that stand in for each other. Each is loaded when a letter is first looked for in it.
class FontFamily {
public:
    FontFamily(const std::vector<FontFile>& files, FontFamily* next);

    // The first font that has the character; any when none has it, and null only when no font can be loaded.
    const Font* FontFor(uint32_t character, bool bold);

private:
    struct Place {
        std::string address;
        const Font* font = nullptr;
    };
    std::vector<Place> mRegular, mBold;
    FontFamily* mNext; // where a character is looked for that this family lacks
};

class Fonts {
public:
    static Fonts& Current();
    FontFamily& Family(const std::string& name);
    const Font* Load(const std::string& address); // null, with one line in the log, when there is no such font

    // Chinese, Japanese and Korean write some of their shared characters differently. A code as in "ja" or "zh-Hant".
    void SetLanguage(const std::string& code);
    const std::string& Language() const { return mLanguage; }

private:
    std::map<std::string, std::unique_ptr<Font>> mFonts;
    std::map<std::string, FontFamily> mFamilies;
    std::string mLanguage = "en";
};

} // namespace Engine
