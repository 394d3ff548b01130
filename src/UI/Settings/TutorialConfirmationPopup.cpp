/*
 * Lets the player turn the tutorials on or off. A choice counts from the tap, both in the
 * preference and in the running app, and the popup stays open after it. Closing neither confirms
 * nor undoes anything; it only hides the popup and tells whoever opened it.
 */
#include "UI/Settings/TutorialConfirmationPopup.h"

#include "App/MainApp/MainApp.h"
#include "App/Sound/OptionalSound.h"
#include "Engine/Data/Preferences.h"

namespace Quarrow::Common {

COMPONENT(TutorialConfirmationPopup)

static void UpdateTutorialBool(bool canShow) {
    if (Ref<MainApp> app = MainApp::Instance())
        app->IsTutorialEnabled = canShow;
}

void TutorialConfirmationPopup::Started() {
    SetDefaultTutorialState();
    m_OnButton->_Clicked.Listen(this, [this] { SetTutorialStateButtonClicked(true); });
    m_OffButton->_Clicked.Listen(this, [this] { SetTutorialStateButtonClicked(false); });
    m_CloseButton->_Clicked.Listen(this, [this] { ClosePopup(true); });
}

// Only shows the stored choice and leaves the app's flag as it is.
void TutorialConfirmationPopup::SetDefaultTutorialState() { ShowState(Preferences::Current().Int(m_PrefKey) == 1); }

void TutorialConfirmationPopup::SetTutorialStateButtonClicked(bool isOn) {
    Preferences::Current().Set(m_PrefKey, isOn ? 1 : 0);
    ShowState(isOn);
    UpdateTutorialBool(isOn);
    PlaySoundIfSet(_uiButtonSound);
}

void TutorialConfirmationPopup::ShowState(bool isOn) {
    // The chosen option gets onStateSp and the other offStateSp, so with the tutorials off it is
    // offImage that shows onStateSp.
    onImage->_Sprite = isOn ? onStateSp : offStateSp;
    offImage->_Sprite = isOn ? offStateSp : onStateSp;
}

void TutorialConfirmationPopup::ShowPopup(std::function<void()> closed) {
    m_Overlay->SetActive(true);
    m_Popup->SetActive(true);
    mWhenClosed = std::move(closed);
}

void TutorialConfirmationPopup::ClosePopup(bool playClickAudio) {
    m_Overlay->SetActive(false);
    m_Popup->SetActive(false);
    // The callback is taken out before it runs, so closing twice runs it once, and a callback that
    // shows the popup again can set a new one.
    if (auto closed = std::exchange(mWhenClosed, nullptr))
        closed();
    if (playClickAudio)
        PlaySoundIfSet(_uiButtonSound);
}

} // namespace Quarrow::Common
