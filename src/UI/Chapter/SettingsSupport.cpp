/*
 * Switches a settings page between three panels: the support buttons, the credits and the player's
 * id. ShowOnly names all three, so a click handler just passes the panel it wants to see. Started
 * connects the buttons, and Enabled, in the header, goes back to the support buttons.
 */
#include "UI/Chapter/SettingsSupport.h"

#include "App/Backend/PlayfabService.h"
#include "App/Screens/UISystem.h"
#include "UI/Settings/CreditsRoll.h"
#include "UI/Settings/Links.h"

namespace Quarrow::Common {

COMPONENT(SettingsSupport)

void SettingsSupport::Started() {
    feedbackButton->_Clicked.Listen(this, &SettingsSupport::OnFeedbackButtonClick);
    privacyPolicyButton->_Clicked.Listen(this, &SettingsSupport::OnPrivacyPolicyButtonClick);
    termsOfServiceButton->_Clicked.Listen(this, &SettingsSupport::OnTermsOfServiceButtonClick);
    userConsentButton->_Clicked.Listen(this, &SettingsSupport::OnUserConsentButtonClick);
    creditsButton->_Clicked.Listen(this, &SettingsSupport::OnCreditsButtonClick);
    creditsBackButton->_Clicked.Listen(this, &SettingsSupport::OnCreditsBackButtonClick);
    playerIDButton->_Clicked.Listen(this, &SettingsSupport::OnplayerIDButtonClick);
    // Shares the handler of playerIDButton, which toggles, so the way back needs no handler of its
    // own.
    playerIDBackButton->_Clicked.Listen(this, &SettingsSupport::OnplayerIDButtonClick);
}

void SettingsSupport::ShowOnly(Ref<Object> shown) { Engine::ShowOnly({supportButtonsPanel, creditsPanel, playerIDPanel}, shown); }

void SettingsSupport::OnFeedbackButtonClick() { OpenFeedbackMail(); }
void SettingsSupport::OnPrivacyPolicyButtonClick() { OpenPageOfSetting("privacy_link"); }
void SettingsSupport::OnTermsOfServiceButtonClick() { OpenPageOfSetting("terms_link"); }
void SettingsSupport::OnUserConsentButtonClick() { UISystem::Instance()->ShowPopup(gdprScreenId); }

void SettingsSupport::OnCreditsButtonClick() {
    ShowOnly(creditsPanel);
    StartCreditsTween(this, creditsScreenScrollRect, 1);
}

void SettingsSupport::OnCreditsBackButtonClick() {
    ShowOnly(supportButtonsPanel);
    // Takes the same component and scroll view as StartCreditsTween; keep the two calls in step.
    KillCreditsTween(this, creditsScreenScrollRect);
}

void SettingsSupport::OnplayerIDButtonClick() {
    // The panel's own active flag decides the direction, so no second flag has to be kept in step
    // with it.
    ShowOnly(playerIDPanel->IsActiveSelf() ? supportButtonsPanel : playerIDPanel);
    playerIDText->_Text = PlayfabService::Instance().PlayFabId + "\n" + _PlayerPanelLocaleText.GetLocalized();
}

} // namespace Quarrow::Common
