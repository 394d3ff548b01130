/*
 * Gives each button of the menu its action, and each action starts with the click sound. The two
 * policies differ only in their setting and their event, so both go through OpenPolicy.
 */
#include "App/Consent/UIUserConsent.h"
#include "App/Screens/UISystem.h"
#include "App/Sound/OptionalSound.h"
#include "UI/Settings/Links.h"
#include "UI/Sharing/ShareApp.h"

namespace Quarrow::Common {

// The support sub-menu of the home page's settings.
class SupportMenu : public Component {
public:
    // The screen that the consent button shows as a popup.
    IntegerReference FIELD(gdprScreenId);
    Ref<Button> REQUIRED(m_ButtonPrivacyPolicy);
    Ref<Button> REQUIRED(m_ButtonTOS);
    Ref<Button> REQUIRED(m_ButtonUserConsent);
    Ref<Button> REQUIRED(m_ButtonShare);
    Ref<SoundClip> FIELD(_uiButtonSound);

    void OnPrivacyPolicyClick() { OpenPolicy("privacy_link", EventName::PermissionPopupPp); }
    void OnTOSClick() { OpenPolicy("terms_link", EventName::PermissionPopupTos); }
    void OnUserConsentClick() {
        PlayUIButtonSound();
        UISystem::Instance()->ShowPopup(gdprScreenId);
    }
    void OnShareClick() {
        PlayUIButtonSound();
        ShareApp();
    }

private:
    void Started() override {
        m_ButtonPrivacyPolicy->_Clicked.Listen(this, &SupportMenu::OnPrivacyPolicyClick);
        m_ButtonTOS->_Clicked.Listen(this, &SupportMenu::OnTOSClick);
        m_ButtonUserConsent->_Clicked.Listen(this, &SupportMenu::OnUserConsentClick);
        m_ButtonShare->_Clicked.Listen(this, &SupportMenu::OnShareClick);
    }
    // Takes the name of the setting that leads to the page, not the page's address. The event is
    // logged after the page has been asked for.
    void OpenPolicy(const std::string& setting, EventName event) {
        PlayUIButtonSound();
        OpenPageOfSetting(setting);
        LogEventsForGDPRWithSource(event);
    }
    // The menu gives only the event; the source reported with it is chosen in LogWithSource.
    static void LogEventsForGDPRWithSource(EventName event) { UIUserConsent::LogWithSource(event); }
    void PlayUIButtonSound() { PlaySoundIfSet(_uiButtonSound); }
};

COMPONENT(SupportMenu)

} // namespace Quarrow::Common
