#pragma once
#include "App/Base/Namespaces.h"
#include "Engine/Core/Assets/Asset.h"

namespace Quarrow::App {

// The languages that a device can have.
enum class SystemLanguage {
    Unknown,
    English = 10,
    Afrikaans,
    Albanian,
    Arabic,
    Armenian,
    Azerbaijani,
    Basque,
    Belarusian,
    Bengali,
    Bosnian,
    Bulgarian,
    Burmese,
    Catalan,
    Chinese,
    ChineseSimplified,
    ChineseTraditional,
    Croatian,
    Czech,
    Danish,
    Dutch,
    Estonian,
    Filipino,
    Finnish,
    French,
    Galician,
    Georgian,
    German,
    Greek,
    Gujarati,
    Hebrew,
    Hindi,
    Hungarian,
    Icelandic,
    Indonesian,
    Irish,
    Italian,
    Japanese,
    Kannada,
    Kazakh,
    Khmer,
    Korean,
    Kyrgyz,
    Lao,
    Latvian,
    Lithuanian,
    Macedonian,
    Malay,
    Malayalam,
    Marathi,
    Mongolian,
    Nepali,
    Norwegian,
    Persian,
    Polish,
    Portuguese,
    Punjabi,
    Romanian,
    Russian,
    Serbian,
    Sinhala,
    Slovak,
    Slovenian,
    Spanish,
    Swahili,
    Swedish,
    Tamil,
    Telugu,
    Thai,
    Turkish,
    Ukrainian,
    Urdu,
    Uzbek,
    Vietnamese,
    Welsh,
    Zulu,
};
SystemLanguage DeviceLanguage();

// The languages on offer. A language's place in the list is its index in the preference "lang".
class LocalizationSettings : public DataAsset {
public:
    struct LangugeSetting {
        SystemLanguage FIELD(_Language, SystemLanguage::English);
        std::string FIELD(_DisplayText);          // "German"
        std::string FIELD(_LocalizedDisplayText); // "Deutsch"
        std::string FIELD(_LanguageCode);         // heads its column in the tables

        const std::string& OwnName() const { return _LocalizedDisplayText.empty() ? _DisplayText : _LocalizedDisplayText; }
    };
    std::vector<LangugeSetting> FIELD(AvailableLanguages);

    // What isn't on offer has the index 0 and the code "Standard", and is English.
    int GetSystemLanguage() const { return GetLananguageIndex(DeviceLanguage()); }
    int GetLananguageIndex(SystemLanguage language) const;
    std::string GetLanguageCode(SystemLanguage language) const;
    SystemLanguage GetLanguageFromCode(const std::string& code) const;
    bool GetLanuageDetailFromIndex(int index, SystemLanguage& language) const;
};

} // namespace Quarrow::App
