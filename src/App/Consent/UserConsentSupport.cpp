/*
 * Runs the popup of the first start: its buttons open the terms, the privacy policy or the
 * settings page, or accept everything. The link "uc" in the text leads to the settings too, if the
 * press that began on it is also released normally. Presses arrive at the popup's own handlers, or
 * through a ConsentText that Started puts on a text lying elsewhere. Accepting marks the question
 * as answered and closes the screen.
 */
#include "App/Analytics/AnalyticsManager.h"
#include "App/Consent/PressedLink.h"
#include "App/Consent/UIUserConsent.h"
#include "App/Localization/LocalizationTable.h"
#include "App/MainApp/MainApp.h"
#include "App/Screens/UISystem.h"
#include "Engine/Data/Preferences.h"

namespace Quarrow::App {

class UserConsentSupport;

// On a text that isn't below the popup: it hands the presses on.
class ConsentText : public Component, public PointerDownHandler, public PointerUpHandler {
public:
    // Set by UserConsentSupport right after it adds this component. The handlers use it unchecked,
    // so whoever adds a ConsentText has to set it.
    Ref<UserConsentSupport> mPopup;

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
};
COMPONENT(ConsentText)

// The popup of the first start. Accepting writes no choice: what isn't declined is allowed.
class UserConsentSupport : public Component, public PointerDownHandler, public PointerUpHandler {
public:
    Ref<UIUserConsent> FIELD(uIUserConsent); // unset: the screen above
    Ref<Button> REQUIRED(termsOfServiceButton);
    Ref<Button> REQUIRED(privacyPolicyButton);
    Ref<Button> REQUIRED(acceptButton);
    Ref<Button> REQUIRED(userConsentSettingsButton);
    Ref<Label> OPTIONAL(textToClick); // its link "uc" leads to the settings
    Ref<Label> OPTIONAL(tosTMP);
    Ref<Label> OPTIONAL(ppTMP);

    void OnPointerDown(PointerEvent&) override { OnPointerDownEvent(); }
    void OnPointerUp(PointerEvent& event) override {
        // A forced release ends the press without following the link, so the settings don't open.
        if (event.forced)
            ReleaseLink();
        else
            OnPointerUpEvent();
    }
    // Reads the pointer's current position instead of an event's, so it can also be called without
    // an event.
    void OnPointerDownEvent() { mLink.Press(textToClick, Camera::UI()->ScreenToWorld(Pointer::Current().Screen())); }
    void OnPointerUpEvent() {
        if (ReleaseLink() == "uc")
            OpenSettings();
    }

private:
    void Started() override {
        if (!uIUserConsent)
            uIUserConsent = Owner()->GetAbove<UIUserConsent>();
        termsOfServiceButton->_Clicked.Listen(this, [this] { uIUserConsent->OpenTermsOfService(); });
        privacyPolicyButton->_Clicked.Listen(this, [this] { uIUserConsent->OpenPrivacyPolicy(); });
        userConsentSettingsButton->_Clicked.Listen(this, &UserConsentSupport::OpenSettings);
        acceptButton->_Clicked.Listen(this, &UserConsentSupport::Accept);
        // The language is read once, when the popup starts: "ru" gives both labels size 26, any
        // other code 30.
        tosTMP->_FontSize = ppTMP->_FontSize = LocalizationTable::Instance()->ActivelanguageCode == "ru" ? 26 : 30;
        if (!textToClick->Owner()->IsBelow(Owner()))
            textToClick->Owner()->Add<ConsentText>()->mPopup = this;
    }

    // Forced and normal releases both come through here, so the link is let go in the same way,
    // with the same colour.
    std::string ReleaseLink() { return mLink.Release(ParseColor("#AE5236")); }

    void OpenSettings() {
        // The player hasn't answered yet on the first start, so LogWithSource reports "GameStart"
        // as the source.
        UIUserConsent::LogWithSource(EventName::PermissionPopupUc);
        uIUserConsent->PlayUIButtonAudio();
        uIUserConsent->ShowSettings(true);
    }

    void Accept() {
        uIUserConsent->PlayUIButtonAudio();
        MainApp::Instance()->GDPRFlowCompleted = true;
        // From now on the key exists, so the next OnPush of the consent screen shows the settings
        // instead of this popup.
        Preferences::Current().Set(UIUserConsent::cAsked, 1);
        UISystem::Instance()->HideScreen(true);
        AnalyticsManager::LogEvent(EventName::PermissionPopupOlmp, {{"Tap", "Tap"}});
    }

    PressedLink mLink;
};
COMPONENT(UserConsentSupport, OnPointerDownEvent, OnPointerUpEvent)

void ConsentText::OnPointerDown(PointerEvent& event) { mPopup->OnPointerDown(event); }
void ConsentText::OnPointerUp(PointerEvent& event) { mPopup->OnPointerUp(event); }

} // namespace Quarrow::App
