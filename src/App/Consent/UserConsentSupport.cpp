#include "App/Analytics/AnalyticsManager.h"
#include "App/Consent/PressedLink.h"
#include "App/Consent/UIUserConsent.h"
#include "App/Localization/LocalizationTable.h"
#include "App/MainApp/MainApp.h"
#include "App/Screens/UISystem.h"
#include "Engine/Data/Preferences.h"

namespace Quarrow::App {

// The popup of the first start. Accepting writes no choice: what isn't declined is allowed.
class UserConsentSupport : public Component, public PointerDownHandler, public PointerUpHandler {
public:
    Ref<UIUserConsent> REQUIRED(uIUserConsent);
    Ref<Button> REQUIRED(termsOfServiceButton);
    Ref<Button> REQUIRED(privacyPolicyButton);
    Ref<Button> REQUIRED(acceptButton);
    Ref<Button> REQUIRED(userConsentSettingsButton);
    Ref<Label> REQUIRED(textToClick); // its link "uc" leads to the settings
    Ref<Label> REQUIRED(tosTMP);
    Ref<Label> REQUIRED(ppTMP);

    void OnPointerDown(PointerEvent& event) override { OnPointerDownEvent(event); }
    void OnPointerUp(PointerEvent& event) override { OnPointerUpEvent(event); }

private:
    void Started() override {
        termsOfServiceButton->_Clicked.Listen(this, [this] { uIUserConsent->OpenTermsOfService(); });
        privacyPolicyButton->_Clicked.Listen(this, [this] { uIUserConsent->OpenPrivacyPolicy(); });
        userConsentSettingsButton->_Clicked.Listen(this, &UserConsentSupport::OpenSettings);
        acceptButton->_Clicked.Listen(this, &UserConsentSupport::Accept);
        tosTMP->_FontSize = ppTMP->_FontSize = LocalizationTable::Instance()->ActivelanguageCode == "ru" ? 26 : 30;
    }

    void OnPointerDownEvent(const PointerEvent& event) { mLink.Press(textToClick, event.world); }
    void OnPointerUpEvent(const PointerEvent& event) {
        if (mLink.Release(ParseColor("#AE5236")) == "uc" && !event.forced)
            OpenSettings();
    }

    void OpenSettings() {
        UIUserConsent::LogWithSource(EventName::PermissionPopupUc);
        uIUserConsent->PlayUIButtonAudio();
        uIUserConsent->ShowSettings(true);
    }

    void Accept() {
        uIUserConsent->PlayUIButtonAudio();
        MainApp::Instance()->GDPRFlowCompleted = true;
        Preferences::Current().Set(UIUserConsent::cAsked, 1);
        UISystem::pInstance()->HideScreen(true);
        AnalyticsManager::LogEvent(EventName::PermissionPopupOlmp, {{"Tap", "Tap"}});
    }

    PressedLink mLink;
};
COMPONENT(UserConsentSupport)

} // namespace Quarrow::App
