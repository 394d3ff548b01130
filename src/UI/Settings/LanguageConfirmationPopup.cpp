/*
 * Asks before a language is changed and makes the change on Yes. Show keeps the name and code and
 * fills in the question, and OnYesButtonClick works with what was kept, so Show has to come first.
 */
#include "UI/Settings/LanguageConfirmationPopup.h"

#include "App/Analytics/AnalyticsManager.h"
#include "UI/Settings/LanguageChoice.h"
#include "UI/Settings/SettingsMenuController.h"

namespace Quarrow::Common {

COMPONENT(LanguageConfirmationPopup)

static void LogLanguageSwitchEvent(const std::string& from, const std::string& to) {
    AnalyticsManager::LogEvent(EventName::LanguageSwitch,
                               {{"To", to}, {"From", from}, {"SystemLanguage", EnumName(DeviceLanguage())}});
}

void LanguageConfirmationPopup::Show(const std::string& language, const std::string& code, std::function<void(bool)> callback) {
    mTargetLanguage = language;
    mTargetLanguageCode = code;
    m_LanguageConfirmationText->_Text = m_LocaleString.Format(language);
    Show(std::move(callback));
}

void LanguageConfirmationPopup::OnYesButtonClick() {
    // The switch happens while the arguments are evaluated, so it precedes the log entry, which
    // needs the old name it returns. The base class answers afterwards, when the new language is
    // already set.
    LogLanguageSwitchEvent(SwitchLanguage(mTargetLanguageCode, mTargetLanguage), mTargetLanguage);
    ConfirmationPopup::OnYesButtonClick();
    if (settingsMenuController)
        settingsMenuController->CloseAllOpenedMenu();
}

void LanguageConfirmationPopup::OnNoButtonClick() {
    LogInfo("close confirmation panel and show language panel again");
    ConfirmationPopup::OnNoButtonClick();
}

} // namespace Quarrow::Common
