/*
 * Opens a panel with the player's id and copies the id when a link in it is tapped. Title and id
 * are both wrapped in such a link, so either of them works. The texts are built anew at each
 * opening, from the localized strings and the id of that moment.
 */
#include "UI/Settings/PlayerIDPopup.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Backend/PlayfabService.h"
#include "App/Sound/OptionalSound.h"
#include "Chapter/Utilities/TextIntersectingLink.h"
#include "Engine/Device/Device.h"

namespace Quarrow::Common {

COMPONENT(PlayerIDPopup)

static std::string CopyLink(const std::string& text) { return "<link=Copy>" + text + "</link>"; }
static void LogPlayerIDButtonClickEvent() { AnalyticsManager::LogEvent(EventName::PlayerID, {{"Tap", "Tap"}}); }

void PlayerIDPopup::Started() {
    playerIDButton->_Clicked.Listen(this, &PlayerIDPopup::OnPlayerIDopenButtonClick);
    playerIDBackButton->_Clicked.Listen(this, &PlayerIDPopup::OnPlayerIDCloseButtonClick);
    TextIntersectingLink::OnLinkClicked().Listen(this, [this] {
        if (playerIDPanel->IsActive()) // the event comes for the links of all texts
            CopyPlayerID();
    });
}

void PlayerIDPopup::OnPlayerIDopenButtonClick() {
    playerIDPanel->SetActive(true);
    playerIDTitleText->_Text = CopyLink(_PlayerTitleLocaleText.GetLocalized());
    // The link ends with the id's own line. The two lines of explanation below it are plain text,
    // and a tap on them copies nothing.
    playerIDText->_Text = CopyLink(PlayfabService::Instance().PlayFabId) + "\n" + _PlayerPanelLocaleText.GetLocalized() + "\n" +
                          _PlayerIDCopyLocaleText.GetLocalized();
    PlayUIButtonSound();
    LogPlayerIDButtonClickEvent();
}

void PlayerIDPopup::OnPlayerIDCloseButtonClick() {
    playerIDPanel->SetActive(false);
    PlayUIButtonSound();
}

void PlayerIDPopup::CopyPlayerID() {
    // Takes the id from the service and not from the label, which also holds tags and the
    // explanation.
    Device::Current().SetClipboard(PlayfabService::Instance().PlayFabId);
    PlayUIButtonSound();
}

void PlayerIDPopup::PlayUIButtonSound() { PlaySoundIfSet(_uiButtonSound); }

} // namespace Quarrow::Common
