/*
 * Switches the consent screen between the popup of the first start and the settings page, and
 * opens the privacy and terms pages for both. OnPush decides by whether the cAsked preference
 * exists, and ShowSettings turns one root on and the other off. A link goes through
 * OpenLinkAfterAudio, which lets the click sound end before it hands the address to the device.
 */
#include "App/Consent/UIUserConsent.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Localization/LocalizationTable.h"
#include "App/Sound/OptionalSound.h"
#include "Engine/Data/Preferences.h"
#include "Engine/Data/Settings.h"
#include "Engine/Device/Device.h"

namespace Quarrow::App {

COMPONENT(UIUserConsent)

void UIUserConsent::OnPush() {
    isFirstLaunch = !Preferences::Current().Has(cAsked);
    ShowSettings(!isFirstLaunch);
    if (isFirstLaunch)
        AnalyticsManager::LogEvent(EventName::PermissionPopupShown, {{"Shown", "Shown"}});
}

void UIUserConsent::ShowSettings(bool show) {
    userConsentRoot->SetActive(!show);
    userConsentSettingRoot->SetActive(show);
}

void UIUserConsent::PlayUIButtonAudio() {
    if (isFirstLaunch)
        PlaySoundIfSet(m_UIButtonClick);
    else
        PlayUISoundIfSet(m_UIButtonClick);
}

void UIUserConsent::OpenLinkAfterAudio(const std::string& address) {
    if (address.empty())
        return;
    // A second tap replaces a link that is still waiting, so one page opens, not two.
    mLink.Stop();
    if (userConsentRoot->IsActive() || userConsentSettingRoot->IsActive())
        mLink = Start(OpenLinkLater(address));
    else
        Device::Current().OpenLink(address);
}

// Takes the address by value: the caller's string may be gone when the routine goes on after its
// waits.
Routine UIUserConsent::OpenLinkLater(std::string address) {
    PlayUIButtonAudio();
    // Without a clip the wait is 0.01 seconds.
    co_await Seconds(m_UIButtonClick ? m_UIButtonClick->Length() : 0.01);
    co_await EndOfFrame();
    Device::Current().OpenLink(address);
}

void UIUserConsent::OpenPrivacyPolicy() {
    LogWithSource(EventName::PermissionPopupPp);
    OpenLinkAfterAudio(Settings::Current().Text("privacy_link"));
}

void UIUserConsent::OpenTermsOfService() {
    LogWithSource(EventName::PermissionPopupTos);
    OpenLinkAfterAudio(Settings::Current().Text("terms_link"));
}

void UIUserConsent::LogWithSource(EventName event) {
    AnalyticsManager::LogEvent(event, {{"Source", Preferences::Current().Int(cAsked) ? "Settings" : "GameStart"}});
}

// Makes all labels read their texts again.
class UserConsentMenu : public Component {
public:
    void ShowPlayButton() {
        Ref<LocalizationTable> table = LocalizationTable::Instance();
        table->SetActiveLanguage(table->ActiveLanguage);
    }
};
COMPONENT(UserConsentMenu, ShowPlayButton)

} // namespace Quarrow::App
