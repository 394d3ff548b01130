#pragma once
#include "App/Localization/LocaleString.h"
#include "UI/Settings/SettingsLanguageItem.h"

namespace Quarrow::Game::Common {
class UISettings;
}

namespace Quarrow::Common {

// The language page of a chapter's settings.
class SettingsLanguage : public Component {
public:
    Ref<Object> OPTIONAL(blackOverlay);
    Ref<Object> OPTIONAL(closeButton); // the screen's: hidden while the question stands
    Ref<Object> OPTIONAL(scrollView);
    Ref<SettingsLanguageItem> REQUIRED(languageItem);
    Ref<Object> REQUIRED(itemParent);
    Ref<Object> REQUIRED(languageConfirmation);
    Ref<Label> OPTIONAL(languageConfirmationText);
    Ref<Button> REQUIRED(yesButton);
    Ref<Button> REQUIRED(noButton);
    LocaleString FIELD(_LocaleString);
    Ref<Game::Common::UISettings> FIELD(uISettings); // plays the click sound
    int FIELD(_LanguagesKeptBack, 3);                // how many languages at the end of the list aren't offered

    void SetCurrentLanguageToggle();
    void ShowLanguageConfirmationPanel(Ref<SettingsLanguageItem> chosen);
    void OnYesButtonClick();
    void OnNoButtonClick();

private:
    void Enabled() override { SetCurrentLanguageToggle(); }
    void Started() override;
    void ShowQuestion(bool shown);
    void PlayUIButtonAudio();

    std::vector<Ref<SettingsLanguageItem>> mLanguageItems;
    std::string mTargetLanguage, mTargetLanguageCode;
};

} // namespace Quarrow::Common
