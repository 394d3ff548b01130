/*
 * Translates the device's language code into a SystemLanguage, and looks up the languages on offer
 * by language, code or index. The lookups go through AvailableLanguages from the front, so the
 * first match wins, and each has a fallback for what isn't listed.
 */
#include "App/Localization/LocalizationSettings.h"

#include "Engine/Device/Device.h"

#include <algorithm>

namespace Quarrow::App {

DATA_ASSET(LocalizationSettings)

SystemLanguage DeviceLanguage() {
    using enum SystemLanguage;
    // The keys have no region, because it is cut off before the lookup.
    static const std::map<std::string, SystemLanguage> cByCode{
        {"en", English},    {"af", Afrikaans},  {"sq", Albanian},  {"ar", Arabic},    {"hy", Armenian},  {"az", Azerbaijani},
        {"eu", Basque},     {"be", Belarusian}, {"bn", Bengali},   {"bs", Bosnian},   {"bg", Bulgarian}, {"my", Burmese},
        {"ca", Catalan},    {"zh", Chinese},    {"hr", Croatian},  {"cs", Czech},     {"da", Danish},    {"nl", Dutch},
        {"et", Estonian},   {"fil", Filipino},  {"fi", Finnish},   {"fr", French},    {"gl", Galician},  {"ka", Georgian},
        {"de", German},     {"el", Greek},      {"gu", Gujarati},  {"he", Hebrew},    {"hi", Hindi},     {"hu", Hungarian},
        {"is", Icelandic},  {"id", Indonesian}, {"ga", Irish},     {"it", Italian},   {"ja", Japanese},  {"kn", Kannada},
        {"kk", Kazakh},     {"km", Khmer},      {"ko", Korean},    {"ky", Kyrgyz},    {"lo", Lao},       {"lv", Latvian},
        {"lt", Lithuanian}, {"mk", Macedonian}, {"ms", Malay},     {"ml", Malayalam}, {"mr", Marathi},   {"mn", Mongolian},
        {"ne", Nepali},     {"nb", Norwegian},  {"no", Norwegian}, {"fa", Persian},   {"pl", Polish},    {"pt", Portuguese},
        {"pa", Punjabi},    {"ro", Romanian},   {"ru", Russian},   {"sr", Serbian},   {"si", Sinhala},   {"sk", Slovak},
        {"sl", Slovenian},  {"es", Spanish},    {"sw", Swahili},   {"sv", Swedish},   {"ta", Tamil},     {"te", Telugu},
        {"th", Thai},       {"tr", Turkish},    {"uk", Ukrainian}, {"ur", Urdu},      {"uz", Uzbek},     {"vi", Vietnamese},
        {"cy", Welsh},      {"zu", Zulu},       {"iw", Hebrew},    {"in", Indonesian}}; // the old codes, which Android has kept
    std::string code = Device::Current().Language();
    // "zh-Hans-HK" is simplified, "zh-TW" and "zh-Hant" are traditional. A bare "zh" doesn't get
    // here and becomes Chinese through the map.
    if (code.starts_with("zh-")) // what follows names the script, or the country, which tells it
        return code == "zh-CN" || code == "zh-SG" || code.starts_with("zh-Hans") ? ChineseSimplified : ChineseTraditional;
    // "de-AT" is looked up as "de". Without a hyphen, find gives npos and substr keeps the whole
    // code.
    auto found = cByCode.find(code.substr(0, code.find('-')));
    return found == cByCode.end() ? Unknown : found->second;
}

// The result 0 can mean the first language or one that isn't listed; callers can't tell which.
int LocalizationSettings::GetLananguageIndex(SystemLanguage language) const {
    auto found = std::ranges::find(AvailableLanguages, language, &LangugeSetting::_Language);
    return found == AvailableLanguages.end() ? 0 : static_cast<int>(found - AvailableLanguages.begin());
}

// If no table has a column headed "Standard", LocalizationTable falls back to the first column of
// texts.
std::string LocalizationSettings::GetLanguageCode(SystemLanguage language) const {
    auto found = std::ranges::find(AvailableLanguages, language, &LangugeSetting::_Language);
    return found == AvailableLanguages.end() ? "Standard" : found->_LanguageCode;
}

// The code must match exactly: "de-DE" doesn't find an entry with "de".
SystemLanguage LocalizationSettings::GetLanguageFromCode(const std::string& code) const {
    auto found = std::ranges::find(AvailableLanguages, code, &LangugeSetting::_LanguageCode);
    return found == AvailableLanguages.end() ? SystemLanguage::English : found->_Language;
}

// The language is set even when the result is false, and LocalizationTable relies on that to
// activate English. With seven languages, 0 to 6 are listed, while -1 and 7 are not.
bool LocalizationSettings::GetLanuageDetailFromIndex(int index, SystemLanguage& language) const {
    bool isListed = index >= 0 && index < std::ssize(AvailableLanguages);
    language = isListed ? AvailableLanguages[index]._Language : SystemLanguage::English;
    return isListed;
}

} // namespace Quarrow::App
