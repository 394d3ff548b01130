/*
 * Lists the languages on offer from a settings asset, and compares or switches the active one,
 * which LocalizationTable holds.
 */
#include "UI/Settings/LanguageChoice.h"

#include "App/Localization/LocalizationTable.h"

namespace Quarrow::Common {

std::vector<LocalizationSettings::LangugeSetting> LanguagesOnOffer(int keptBack, const std::string& listAddress) {
    auto list = Assets::Current().Load<LocalizationSettings>(listAddress, "A list of languages");
    std::vector<LocalizationSettings::LangugeSetting> languages = Ref(list.get())->AvailableLanguages;
    // Of 10 languages with 3 kept back, 7 stay. Keeping back more than there are gives an empty
    // list.
    languages.resize(std::max<std::ptrdiff_t>(0, std::ssize(languages) - keptBack));
    return languages;
}

bool IsActiveLanguage(const std::string& code) {
    const std::string& active = LocalizationTable::Instance()->ActivelanguageCode;
    // While no code is set, "Standard" counts as the active one.
    return code == (active.empty() ? "Standard" : active);
}

std::string SwitchLanguage(const std::string& code, const std::string& name) {
    Ref<LocalizationTable> table = LocalizationTable::Instance();
    // Read before the switch, while the active code still names the old language.
    std::string from = EnumName(table->pLocaleSettings().GetLanguageFromCode(table->ActivelanguageCode));
    table->SetActiveLanguage(code);
    LogInfo("language switched to {} from {}", name, from);
    return from;
}

} // namespace Quarrow::Common
