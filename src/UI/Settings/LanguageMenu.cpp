#include "App/Sound/OptionalSound.h"
#include "UI/Settings/LanguageChoice.h"
#include "UI/Settings/LanguageConfirmationPopup.h"

namespace Quarrow::Common {

// The language sub-menu of the home page's settings. The active language's button can't be tapped.
class LanguageMenu : public Component {
public:
    Ref<Object> REQUIRED(m_LanguageItem); // a template with the children "Label" and "Button"
    Ref<Object> REQUIRED(m_LanguageHolder);
    Ref<LanguageConfirmationPopup> REQUIRED(m_LanguageConfirmation);
    Ref<SoundClip> FIELD(_uiButtonSound);
    int FIELD(_LanguagesKeptBack, 3); // how many languages at the end of the list aren't offered

    void OnLanguageSelect(Ref<Button> button, const std::string& name, const std::string& code) {
        PlaySoundIfSet(_uiButtonSound);
        m_LanguageConfirmation->Show(name, code, [this, button](bool yes) {
            if (!yes)
                return;
            EnableAllButtons();
            button->SetInteractable(false);
        });
    }
    void EnableAllButtons() {
        for (const Ref<Button>& button : m_LanguageHolder->GetAllBelow<Button>(true))
            button->SetInteractable(true);
    }

private:
    void Started() override {
        for (const auto& language : LanguagesOnOffer(_LanguagesKeptBack)) {
            Ref<Object> item = Spawn(m_LanguageItem, m_LanguageHolder);
            item->SetName(language._DisplayText);
            item->Child("Label")->Get<Label>()->_Text = language.OwnName();
            Ref<Button> button = item->Child("Button")->Get<Button>();
            button->SetInteractable(!IsActiveLanguage(language._LanguageCode));
            button->_Clicked.Listen(
                this, [this, button, language] { OnLanguageSelect(button, language._DisplayText, language._LanguageCode); });
        }
    }
};

COMPONENT(LanguageMenu)

} // namespace Quarrow::Common
