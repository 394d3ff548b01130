#pragma once
#include "App/Base/SharedValues.h"
#include "App/Localization/LocaleString.h"
#include "Engine/UI/ScrollView.h"

namespace Quarrow::Common {

// The support page of a chapter's settings. It shows its buttons, the credits or the player's id.
class SettingsSupport : public Component {
public:
    IntegerReference FIELD(gdprScreenId);
    Ref<Button> REQUIRED(feedbackButton);
    Ref<Button> REQUIRED(privacyPolicyButton);
    Ref<Button> REQUIRED(termsOfServiceButton);
    Ref<Button> REQUIRED(userConsentButton);
    Ref<Button> REQUIRED(creditsButton);
    Ref<Button> REQUIRED(creditsBackButton);
    Ref<Button> REQUIRED(playerIDButton);
    Ref<Button> REQUIRED(playerIDBackButton);
    Ref<Object> REQUIRED(creditsPanel);
    Ref<ScrollView> OPTIONAL(creditsScreenScrollRect);
    Ref<Object> REQUIRED(supportButtonsPanel);
    Ref<Object> REQUIRED(playerIDPanel);
    Ref<Label> REQUIRED(playerIDText);
    LocaleString FIELD(_PlayerPanelLocaleText);

    void OnFeedbackButtonClick();
    void OnPrivacyPolicyButtonClick();
    void OnTermsOfServiceButtonClick();
    void OnUserConsentButtonClick();
    void OnCreditsButtonClick();
    void OnCreditsBackButtonClick();
    void OnplayerIDButtonClick(); // shows the player's id, or goes back from it

private:
    void Enabled() override { ShowOnly(supportButtonsPanel); }
    void Started() override;
    void ShowOnly(Ref<Object> shown);
};

} // namespace Quarrow::Common
