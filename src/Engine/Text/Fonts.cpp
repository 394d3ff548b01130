/*
 * Finds a font for each character of a text. A family searches its own files in order and then the
 * default family, and opens a file only when the search gets to it. Fonts owns the families and
 * the opened fonts in maps whose entries don't move, so pointers to them stay valid when more are
 * added.
 */
#include "Engine/Text/Fonts.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Objects/World.h"

#include <array>
#include <fribidi.h>

namespace Engine {

DATA_ASSET(FontList)

FontFamily::FontFamily(const std::vector<FontFile>& files, FontFamily* next) : mNext(next) {
    for (const FontFile& file : files) {
        mRegular.push_back({file._Regular});
        mBold.push_back({file._Bold.empty() ? file._Regular : file._Bold});
    }
}

const Font* FontFamily::FontFor(uint32_t character, bool bold) {
    const Font* any = nullptr;
    for (Place& place : bold ? mBold : mRegular) {
        // The address is emptied by the first attempt, so a file that can't be loaded isn't tried
        // again.
        if (!place.font && !place.address.empty())
            place.font = Fonts::Current().Load(std::exchange(place.address, ""));
        if (place.font && place.font->Has(character))
            return place.font;
        any = any ? any : place.font;
    }
    // Only the last family in the chain reports, because the others can't know yet whether the
    // character is missing. Without any font, Load has already logged the reason.
    if (any && !mNext)
        Fonts::Current().ReportMissing(character);
    const Font* next = mNext ? mNext->FontFor(character, bold) : nullptr;
    // The other family's font is taken if it has the character, or if this family has no font at
    // all.
    return next && (!any || next->Has(character)) ? next : any;
}

Fonts& Fonts::Current() { return World::Current().Part<Fonts>(); }

const Font* Fonts::Load(const std::string& address) {
    auto [font, isNew] = mFonts.try_emplace(address);
    // After a failure the entry stays with a null pointer, so the next call finds it and logs
    // nothing.
    if (isNew)
        font->second = Font::Load(address);
    return font->second.get();
}

void Fonts::ReportMissing(uint32_t character) {
    std::array<char, 8> letter = {};
    fribidi_unicode_to_charset(FRIBIDI_CHAR_SET_UTF8, &character, 1, letter.data());
    if (mMissing.insert(character).second)
        LogWarning("No font in fonts.json has the letter {}", letter.data());
}

FontFamily& Fonts::Family(const std::string& name) {
    static const std::string cDefault = "Default";
    if (auto known = mFamilies.find(name); known != mFamilies.end())
        return known->second;
    auto list = Assets::Current().Load<FontList>("fonts.json", "text");
    std::vector<FontFile> files;
    if (list && list->_Families.contains(name))
        files = list->_Families.at(name);
    else if (list)
        LogError("fonts.json: there is no family {}", name);
    // The default family has no next one, which ends the recursion. An unknown family is stored
    // without files, so its text uses the default fonts and the error is logged once.
    FontFamily* next = name == cDefault ? nullptr : &Family(cDefault);
    return mFamilies.try_emplace(name, files, next).first->second;
}

void Fonts::SetLanguage(const std::string& code) { mLanguage = code; }

} // namespace Engine
