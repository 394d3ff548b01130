#include "App/Localization/LocalizationSettings.h"

#include "Engine/Device/Device.h"

#include <algorithm>

namespace Quarrow::App {

DATA_ASSET(LocalizationSettings)

SystemLanguage DeviceLanguage() {
    using enum SystemLanguage;
    static const std::map<std::string, SystemLanguage> cByCode{
        {"en", English},    {"ar", Arabic},     {"zh", Chinese}, {"nl", Dutch},    {"fr", French}, {"de", German},
        {"hi", Hindi},      {"id", Indonesian}, {"it", Italian}, {"ja", Japanese}, {"ko", Korean}, {"pl", Polish},
        {"pt", Portuguese}, {"ru", Russian},    {"es", Spanish}, {"tr", Turkish}};
    auto found = cByCode.find(Device::Current().Language());
    return found == cByCode.end() ? Unknown : found->second;
}

int LocalizationSettings::GetLananguageIndex(SystemLanguage language) const {
    auto found = std::ranges::find(AvailableLanguages, language, &LangugeSetting::_Language);
    return found == AvailableLanguages.end() ? 0 : static_cast<int>(found - AvailableLanguages.begin());
}

std::string LocalizationSettings::GetLanguageCode(SystemLanguage language) const {
    auto found = std::ranges::find(AvailableLanguages, language, &LangugeSetting::_Language);
    return found == AvailableLanguages.end() ? "Standard" : found->_LanguageCode;
}

SystemLanguage LocalizationSettings::GetLanguageFromCode(const std::string& code) const {
    auto found = std::ranges::find(AvailableLanguages, code, &LangugeSetting::_LanguageCode);
    return found == AvailableLanguages.end() ? SystemLanguage::English : found->_Language;
}

bool LocalizationSettings::GetLanuageDetailFromIndex(int index, SystemLanguage& language) const {
    bool isListed = index >= 0 && index < std::ssize(AvailableLanguages);
    language = isListed ? AvailableLanguages[index]._Language : SystemLanguage::English;
    return isListed;
}

} // namespace Quarrow::App
