#pragma once
#include "App/Localization/LocaleString.h"
#include "App/Screens/ConfirmationPopup.h"

namespace Quarrow::Common {

class SettingsMenuController;

// The home page's question before a change of language. Yes switches, and closes the settings.
class LanguageConfirmationPopup : public ConfirmationPopup {
public:
    Ref<Label> OPTIONAL(m_LanguageConfirmationText);
    LocaleString FIELD(m_LocaleString);
    Ref<SettingsMenuController> FIELD(settingsMenuController);

    using ConfirmationPopup::Show;
    void Show(const std::string& language, const std::string& code, std::function<void(bool yes)> callback);
    void OnYesButtonClick() override;
    void OnNoButtonClick() override;

private:
    std::string mTargetLanguage, mTargetLanguageCode;
};

} // namespace Quarrow::Common
