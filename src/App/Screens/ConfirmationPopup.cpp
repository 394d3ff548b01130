/*
 * Shows a panel and its overlay until a button or ClosePopup answers, then hands that answer to
 * the callback of the latest Show.
 */
#include "App/Screens/ConfirmationPopup.h"

#include "App/Sound/OptionalSound.h"

namespace Quarrow::Common {

COMPONENT(ConfirmationPopup, ClosePopup)

void ConfirmationPopup::BaseCreated() {
    m_YesButton->_Clicked.Listen(this, &ConfirmationPopup::OnYesButtonClick);
    m_NoButton->_Clicked.Listen(this, &ConfirmationPopup::OnNoButtonClick);
}

void ConfirmationPopup::Show(std::function<void(bool)> callback) {
    mWhenClosed = std::move(callback);
    m_Popup->SetActive(true);
    m_Overlay->SetActive(true);
}

void ConfirmationPopup::Answer(bool yes) {
    PlaySoundIfSet(_uiButtonSound);
    m_Popup->SetActive(false);
    m_Overlay->SetActive(false);
    // Emptied before the call, so a callback that calls Show again keeps its new one and a
    // repeated press finds none.
    if (auto callback = std::exchange(mWhenClosed, nullptr))
        callback(yes);
}

} // namespace Quarrow::Common
