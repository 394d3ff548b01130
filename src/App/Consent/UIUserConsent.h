#pragma once
#include "App/Analytics/EventName.h"
#include "App/Screens/UIScreen.h"

namespace Quarrow::App {

// Asks whether the app may use personalised ads and analytics: with a popup on the first start, later with a page of settings.
class UIUserConsent : public UIScreen {
public:
    static constexpr const char* cAsked = "isFirstTime"; // the preference that is there once the player has answered

    Ref<Object> REQUIRED(userConsentRoot);
    Ref<Object> REQUIRED(userConsentSettingRoot);
    Ref<SoundClip> FIELD(m_UIButtonClick);
    bool isFirstLaunch = false;

    void OnPush() override;
    void ShowSettings(bool show); // shows the settings in place of the popup
    void PlayUIButtonAudio();
    void OpenLinkAfterAudio(const std::string& address); // the browser would cut the click off
    void OpenPrivacyPolicy();
    void OpenTermsOfService();
    static void LogWithSource(EventName event);

private:
    Routine OpenLinkLater(std::string address);

    RoutineTicket mLink;
};

} // namespace Quarrow::App
