#pragma once
#include "App/Base/Namespaces.h"
#include "Engine/Core/Assets/Asset.h"

namespace Quarrow::App {

enum class SystemLanguage {
    Unknown,
    English = 10,
    Arabic,
    Chinese,
    Dutch,
    French,
    German,
    Hindi,
    Indonesian,
    Italian,
    Japanese,
    Korean,
    Polish,
    Portuguese,
    Russian,
    Spanish,
    Turkish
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
