#pragma once
#include "App/Consent/PressedLink.h"
#include "App/Consent/UIUserConsent.h"
#include "App/Localization/LocaleString.h"
#include "Engine/UI/ScrollView.h"

namespace Quarrow::App {

// The page with the two switches. It can't be left with changes that aren't saved, and asks again before it saves a refusal.
class UserConsentSettingsSupport : public Component, public PointerDownHandler, public PointerUpHandler {
public:
    Ref<UIUserConsent> FIELD(uIUserConsent); // unset: the screen above
    Ref<Button> REQUIRED(closeButton);
    Ref<Button> REQUIRED(acceptButton);
    Ref<Slider> REQUIRED(adSlider); // 1: allowed, 0: declined
    Ref<Slider> REQUIRED(analyticsSlider);
    std::string FIELD(m_BootstrapScene, "Bootstrap"); // in this scene, closing it leads to the menus, but not after a refusal

    Ref<Label> OPTIONAL(analyticsPartnersTMP);
    std::string FIELD(m_AndroidPartners,
                      "Firebase, AppsFlyer, Facebook, Google Analytics, Flurry, PlayFab, Adjust, GameAnalytics");
    Ref<Label> OPTIONAL(privacyAndTermsTextMeshPro); // contains the links "PP" and "TOS"
    LocaleString FIELD(_PrivacyAndTermsStartingText);

    // The text that asks to save first. To show it, the list scrolls by the target's y divided by heightValue.
    Ref<Label> REQUIRED(errorText);
    Ref<ScrollView> OPTIONAL(scrollBar);
    Ref<UIRect> OPTIONAL(m_TargetRectTransform);
    float FIELD(heightValue, 760);

    Ref<Object> OPTIONAL(mainBlackOverlay);
    Ref<Object> OPTIONAL(warningBlackOverlay);
    Ref<Object> REQUIRED(warningPopupRoot);
    Ref<Button> REQUIRED(warningAcceptButton);
    Ref<Button> REQUIRED(warningDeclineButton);

    void OnCloseButtonClick();
    void OnAcceptButtonClick();
    void UpdatePrefsValues();
    void ChangeSliderValueOnTap(Ref<Slider> slider) { slider->SetValue(slider->_Value == 1 ? 0 : 1); }
    void OpenPartnerPage(const std::string& setting); // the setting that holds the page's address

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent&) override { mLink.Release(); }

private:
    struct Choice {
        Ref<Slider> slider;
        const char* preference; // 1: declined
        const char* parameter;  // a parameter of the events
        bool wasDeclined;       // when the page opened

        bool IsDeclined() const { return slider->_Value != 1; }
        bool IsChanged() const { return IsDeclined() != wasDeclined; }
        bool IsWithdrawn() const { return IsDeclined() && !wasDeclined; }
    };

    void Created() override;
    void Enabled() override;
    void OnWarningAccept();
    void OnWarningDecline();
    void ShowWarning(bool show);
    void ShowFeedback();
    void HideFeedback() { errorText->Owner()->SetActive(false); }
    void Close();
    void CloseAndGoOn();
    void LogConsent(EventName event) const;

    std::vector<Choice> mChoices;
    PressedLink mLink;
};

} // namespace Quarrow::App
