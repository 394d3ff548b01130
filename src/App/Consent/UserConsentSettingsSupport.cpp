/*
 * Runs the settings page with its switches for ads and analytics, from loading the stored choices
 * to saving, reporting and applying new ones. Enabled copies the preferences into the switches and
 * remembers them in wasDeclined; closing and accepting compare the switches with that snapshot.
 * Accepting saves at once, or goes through the warning if a consent is withdrawn. Saving writes
 * the preferences first, because the events, the analytics check and the ads manager work from the
 * stored values and not from the switches.
 */
#include "App/Consent/UserConsentSettingsSupport.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Economy/AdsManager.h"
#include "App/MainApp/MainApp.h"
#include "App/Screens/UISystem.h"
#include "Engine/Data/Preferences.h"
#include "Engine/Data/Settings.h"
#include "Engine/Input/BackKey.h"

#include <algorithm>

namespace Quarrow::App {

COMPONENT(UserConsentSettingsSupport, OnCloseButtonClick, OnAcceptButtonClick, UpdatePrefsValues, ChangeSliderValueOnTap,
          OpenPartnerPage)

void UserConsentSettingsSupport::Created() {
    if (!uIUserConsent)
        uIUserConsent = Owner()->GetAbove<UIUserConsent>();
    // Enabled and the two buttons loop over this list, so it has to be filled before the page is
    // first enabled.
    mChoices = {{adSlider, "AdMobGdpr", "AdConsent", false}, {analyticsSlider, "AnalyticsGdpr", "AnalyticsConsent", false}};
    if (!m_AndroidPartners.empty())
        analyticsPartnersTMP->_Text = m_AndroidPartners;
    privacyAndTermsTextMeshPro->_Text = _PrivacyAndTermsStartingText.GetLocalized();
    closeButton->_Clicked.Listen(this, &UserConsentSettingsSupport::OnCloseButtonClick);
    acceptButton->_Clicked.Listen(this, &UserConsentSettingsSupport::OnAcceptButtonClick);
    warningAcceptButton->_Clicked.Listen(this, &UserConsentSettingsSupport::OnWarningAccept);
    warningDeclineButton->_Clicked.Listen(this, &UserConsentSettingsSupport::OnWarningDecline);
}

void UserConsentSettingsSupport::Enabled() {
    for (Choice& choice : mChoices) {
        // This snapshot is what IsChanged and IsWithdrawn compare with. Example: a stored 1 puts
        // the switch at 0; moving it to 1 makes the choice changed, but not withdrawn.
        choice.wasDeclined = Preferences::Current().Int(choice.preference) != 0;
        choice.slider->_Changed.Forget(this); // setting the switch here makes no click sound
        choice.slider->SetValue(choice.wasDeclined ? 0 : 1);
        choice.slider->_Changed.Listen(this, [this](float) {
            uIUserConsent->PlayUIButtonAudio();
            HideFeedback();
        });
    }
    HideFeedback();
    BackKey::Current().Observe(this, [this] {
        // While the warning is up, the back key does nothing: one of the warning's own buttons has
        // to answer it.
        if (!warningPopupRoot->IsActive())
            OnCloseButtonClick();
        return true;
    });
}

// ---- Leaving and saving ----

void UserConsentSettingsSupport::OnCloseButtonClick() {
    uIUserConsent->PlayUIButtonAudio();
    // Unsaved changes keep the page open and show the text that asks to save. Without changes, a
    // first start goes back to the popup with nothing stored, so the player still has to answer
    // there.
    if (std::ranges::any_of(mChoices, &Choice::IsChanged))
        ShowFeedback();
    else if (uIUserConsent->isFirstLaunch)
        uIUserConsent->ShowSettings(false);
    else
        CloseAndGoOn();
}

void UserConsentSettingsSupport::OnAcceptButtonClick() {
    uIUserConsent->PlayUIButtonAudio();
    // Turning a switch on needs no second question. One that was on and is now off does, and
    // nothing is stored until the warning is accepted.
    if (std::ranges::any_of(mChoices, &Choice::IsWithdrawn))
        return ShowWarning(true);
    UpdatePrefsValues();
    CloseAndGoOn();
}

void UserConsentSettingsSupport::OnWarningAccept() {
    uIUserConsent->PlayUIButtonAudio();
    // Set before UpdatePrefsValues, so that LogConsent finds the player already asked and reports
    // just the changed choices. OnAcceptButtonClick leaves this to Close, after the event, so a
    // first answer there reports both.
    Preferences::Current().Set(UIUserConsent::cAsked, 1);
    UpdatePrefsValues();
    // Saving doesn't refresh wasDeclined, so this second event still finds the same changes.
    LogConsent(EventName::PermissionPopupIu);
    Close();
}

void UserConsentSettingsSupport::OnWarningDecline() {
    uIUserConsent->PlayUIButtonAudio();
    // Nothing has been written here, and the switches stay as the player has set them: he returns
    // to the page with his changes unsaved.
    LogConsent(EventName::PermissionPopupLmf);
    ShowWarning(false);
}

// The event is sent before the new choice applies, so that a refusal of analytics is still reported.
void UserConsentSettingsSupport::UpdatePrefsValues() {
    // Has to come before LogConsent, which reads the choices back from the preferences.
    for (const Choice& choice : mChoices)
        Preferences::Current().Set(choice.preference, choice.IsDeclined() ? 1 : 0);
    LogConsent(EventName::PermissionPopupUcAccept);
    HideFeedback();
    AnalyticsManager::CheckForAnalyticsPlayerPref();
    AdsManager::Instance()->UpdateNpaValue();
    MainApp::Instance()->GDPRFlowCompleted = true;
}

void UserConsentSettingsSupport::Close() {
    Preferences::Current().Set(UIUserConsent::cAsked, 1);
    UISystem::Instance()->HideScreen(true);
}

void UserConsentSettingsSupport::CloseAndGoOn() {
    Close();
    if (World::Current().SceneName() == m_BootstrapScene)
        MainApp::Instance()->LoadMenu();
}

// A first answer reports both choices, unless it refuses one. All others report only what has changed.
void UserConsentSettingsSupport::LogConsent(EventName event) const {
    const Preferences& stored = Preferences::Current();
    bool wasAsked = stored.Has(UIUserConsent::cAsked);
    AnalyticsManager::Parameters parameters;
    for (const Choice& choice : mChoices) {
        bool isDeclined = stored.Int(choice.preference) != 0;
        // Example: a first answer that allows both stores 0 twice and sends two "OptIn". If the
        // player later allows ads again, the stored 0 differs from wasDeclined, so "AdConsent" is
        // sent as "OptIn" and the unchanged analytics choice is left out.
        if (stored.Has(choice.preference) && (!wasAsked || isDeclined != choice.wasDeclined))
            parameters.push_back({choice.parameter, isDeclined ? "OptOut" : "OptIn"});
    }
    parameters.push_back({"Source", wasAsked ? "Settings" : "GameStart"});
    AnalyticsManager::LogEvent(event, parameters);
}

// ---- What it shows ----

void UserConsentSettingsSupport::ShowWarning(bool show) {
    ShowOnly({mainBlackOverlay, warningBlackOverlay}, show ? warningBlackOverlay : mainBlackOverlay); // they may be the same
    warningPopupRoot->SetActive(show);
}

void UserConsentSettingsSupport::ShowFeedback() {
    // The target's y may be negative, hence the absolute value: with y at -380 and heightValue at
    // 760, the list scrolls to 0.5.
    scrollBar->SetPosition({0, std::abs(Ratio(m_TargetRectTransform->AnchoredPosition().y, heightValue))});
    errorText->Owner()->SetActive(true);
    errorText->_Color.a = 0;
    Play(FadeTo(errorText, 1, 0.25f));
}

// ---- Links ----

void UserConsentSettingsSupport::OpenPartnerPage(const std::string& setting) {
    HideFeedback();
    uIUserConsent->OpenLinkAfterAudio(Settings::Current().Text(setting));
}

void UserConsentSettingsSupport::OnPointerDown(PointerEvent& event) {
    // The text may let taps through. But it may also be covered by the warning, or scrolled away.
    if (warningPopupRoot->IsActive() || !CanvasGroup::TakesPointer(privacyAndTermsTextMeshPro->Owner(), event.world))
        return;
    std::string id = mLink.Press(privacyAndTermsTextMeshPro, event.world);
    // These links open on the press, not on the release; OnPointerUp just lets go of the pressed
    // link.
    if (id != "PP" && id != "TOS")
        return;
    HideFeedback();
    if (id == "PP")
        uIUserConsent->OpenPrivacyPolicy();
    else
        uIUserConsent->OpenTermsOfService();
}

} // namespace Quarrow::App
