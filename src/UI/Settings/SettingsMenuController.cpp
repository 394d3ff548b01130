/*
 * Keeps the open menus as a stack, with the settings menu at the bottom and at most one sub-menu
 * above it. Buttons change the stack only while none of the three menus slides, so a tap during a
 * slide is dropped and not queued. The events of the settings menu's slide show the close button
 * and bring back the settings button. The back key goes through OnBack, which closes one thing at
 * a time and asks to quit when nothing is open.
 */
#include "UI/Settings/SettingsMenuController.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Sound/OptionalSound.h"
#include "Engine/Device/Device.h"
#include "Engine/Input/BackKey.h"
#include "UI/Settings/SoundSwitch.h"

namespace Quarrow::Common {

COMPONENT(SettingsMenuController, OnCloseMenuClicked, CloseAllOpenedMenu)

static void LogHomeScreenSettingsEvent(EventName event) { AnalyticsManager::LogEvent(event, {{"Tap", "Tap"}}); }

void SettingsMenuController::Enabled() {
    // The answer is true even when OnBack ignores the press.
    BackKey::Current().Observe(this, [this] {
        OnBack();
        return true;
    });
}

void SettingsMenuController::Started() {
    m_LabelVersion->_Text = "V " + Device::Current().AppVersion();
    m_SettingsMenu->OnEnter().Listen(this, &SettingsMenuController::OnSettingsOpened);
    m_SettingsMenu->OnExit().Listen(this, &SettingsMenuController::OnSettingsClosed);
    m_ButtonSettings->_Clicked.Listen(this, &SettingsMenuController::OnSettingsClicked);
    m_ButtonLanguage->_Clicked.Listen(this, &SettingsMenuController::OnLanguageClicked);
    m_ButtonSound->_Clicked.Listen(this, &SettingsMenuController::OnSoundClicked);
    m_ButtonSupport->_Clicked.Listen(this, &SettingsMenuController::OnSupportClicked);
    m_ButtonCloseMenu->_Clicked.Listen(this, &SettingsMenuController::OnCloseMenuClicked);
    m_ButtonTutorialState->_Clicked.Listen(this, &SettingsMenuController::OnTutorialStateClicked);
    m_ButtonExit->_Clicked.Listen(this, &SettingsMenuController::OnExitClicked);
    m_ButtonMusic->_Clicked.Listen(this, &SettingsMenuController::OnMusicClicked);
}

void SettingsMenuController::OnBack() {
    if (Pointer::Current().IsPressed() || (firstTimeLoginGO && firstTimeLoginGO->IsActive()))
        return;
    // Popups are asked before menus because they open above them. With the id panel open over the
    // support menu, and each slide finished in between, the first press closes the panel, the
    // second support, the third settings, and the fourth asks to quit.
    if (m_ExitConfirmationPopup->m_Popup->IsActive())
        m_ExitConfirmationPopup->ClosePopup();
    else if (m_LanguageConfirmationPopup->m_Popup->IsActive())
        m_LanguageConfirmationPopup->ClosePopup();
    else if (m_PlayerIDPopup->playerIDPanel->IsActive())
        m_PlayerIDPopup->OnPlayerIDCloseButtonClick();
    else if (m_TutorialConfirmationPopup->m_Popup->IsActive())
        m_TutorialConfirmationPopup->ClosePopup(false);
    else if (!mOpenMenus.empty())
        OnCloseMenuClicked();
    else
        OnExitClicked();
}

// ---- The menus ----

bool SettingsMenuController::_IsRootInTransition() const {
    return m_SettingsMenu->IsSliding() || m_LanguageMenu->IsSliding() || m_SupportMenu->IsSliding();
}

bool SettingsMenuController::MustWaitForSlide() const {
    if (_IsRootInTransition())
        LogInfo("root is in transition returning from here");
    return _IsRootInTransition();
}

void SettingsMenuController::OnSettingsClicked() {
    if (MustWaitForSlide())
        return;
    // Stays hidden until OnSettingsClosed, so the settings menu can't be put on the stack twice.
    m_ButtonSettings->Owner()->SetActive(false);
    OpenMenu(m_SettingsMenu);
    SetSoundToggleState();
    BackKey::Current().Observe(m_SettingsMenu, [this] { // so that it closes before a game's info panel below it
        // Read before OnBack, which may empty the stack: the press that closes the last menu must
        // still answer true.
        bool isOpen = !mOpenMenus.empty();
        if (isOpen)
            OnBack();
        return isOpen;
    });
}

void SettingsMenuController::OnSettingsOpened() { m_ButtonCloseMenu->Owner()->SetActive(true); }

// Runs when the slide out has ended, or at once after CloseImmediately.
void SettingsMenuController::OnSettingsClosed() {
    m_ButtonSettings->Owner()->SetActive(true);
    ResetAllSelection();
}

void SettingsMenuController::OnLanguageClicked() { SwitchSubMenu(m_LanguageMenu, m_ButtonLanguage); }

void SettingsMenuController::OnSupportClicked() {
    // A tap that closes the menu, or that comes during a slide, is not logged.
    if (SwitchSubMenu(m_SupportMenu, m_ButtonSupport))
        LogHomeScreenSettingsEvent(EventName::Support);
}

bool SettingsMenuController::SwitchSubMenu(Ref<SlideMenu> menu, Ref<Button> button) {
    // CloseSubMenu gives the menu that it closed, so a tap on the open sub-menu's own button ends
    // here. With support open, a tap on language closes support and goes on to open language. The
    // slide must be checked before this, since closing the old menu starts one itself.
    if (MustWaitForSlide() || CloseSubMenu() == menu)
        return false;
    HighLightButton(button, true);
    OpenMenu(menu);
    return true;
}

void SettingsMenuController::OpenMenu(Ref<SlideMenu> menu) {
    menu->Open(menu != m_SettingsMenu);
    mOpenMenus.push_back(menu);
    PlaySoundIfSet(_sideMenuInButtonSound);
}

// Needs a stack that isn't empty; both callers check that first.
Ref<SlideMenu> SettingsMenuController::CloseTopMenu() {
    Ref<SlideMenu> menu = mOpenMenus.back();
    mOpenMenus.pop_back();
    menu->Close();
    ResetAllSelection();
    return menu;
}

Ref<SlideMenu> SettingsMenuController::CloseSubMenu() {
    // With fewer than two menus open there is no sub-menu, and the result is null, as it is during
    // a slide. The settings menu is not closed from here.
    return MustWaitForSlide() || mOpenMenus.size() < 2 ? Ref<SlideMenu>() : CloseTopMenu();
}

void SettingsMenuController::OnCloseMenuClicked() {
    if (MustWaitForSlide())
        return;
    if (!mOpenMenus.empty())
        CloseTopMenu();
    // The close button stays while a sub-menu gives way to the settings menu, and goes with the
    // last one.
    m_ButtonCloseMenu->Owner()->SetActive(!mOpenMenus.empty());
    PlaySoundIfSet(_sideMenuOutButtonSound);
}

void SettingsMenuController::CloseAllOpenedMenu() {
    if (MustWaitForSlide())
        return;
    // The stack is emptied before the first menu raises its exit event, so listeners already find
    // no menu open.
    for (const Ref<SlideMenu>& menu : std::exchange(mOpenMenus, {}))
        menu->CloseImmediately();
    m_ButtonCloseMenu->Owner()->SetActive(false);
    PlaySoundIfSet(_sideMenuOutButtonSound);
}

// ---- Their other buttons ----

void SettingsMenuController::SetSoundToggleState() { m_ToggleSound->On(IsSoundOn()); }

void SettingsMenuController::OnSoundClicked() {
    m_ToggleSound->Toggle();
    // The picture has just been flipped and now serves as the new state.
    OnSoundToggleValueChange(m_ToggleSound->IsOn());
    ResetAllSelection();
}

void SettingsMenuController::OnSoundToggleValueChange(bool on) {
    SwitchSound(on);
    PlaySoundIfSet(_musicToggleSound);
}

void SettingsMenuController::OnTutorialStateClicked() {
    if (MustWaitForSlide())
        return;
    CloseSubMenu();
    HighLightButton(m_ButtonTutorialState, true);
    // The popup runs this callback however it is closed. ResetAllSelection can leave this button
    // out for that reason.
    m_TutorialConfirmationPopup->ShowPopup([this] { HighLightButton(m_ButtonTutorialState, false); });
    PlaySoundIfSet(_uiButtonSound);
}

void SettingsMenuController::OnExitClicked() {
    ResetAllSelection();
    m_ExitConfirmationPopup->Show({});
    PlaySoundIfSet(_uiButtonSound);
    LogHomeScreenSettingsEvent(EventName::Exit);
}

void SettingsMenuController::HighLightButton(Ref<Button> button, bool on) {
    if (auto selection = button->Get<SettingsUISelectionController>())
        selection->UpdateUISelection(on);
    // The picture assigned to the button comes first, then a Drawable on the button itself. Off
    // makes it fully transparent, so it has to be a background behind the caption and not the
    // caption.
    Ref<Drawable> look = button->_Picture ? button->_Picture : button->Get<Drawable>();
    if (look.As<Image>()) // a button that is only a text would vanish
        look->_Color = on ? Color{1, 1, 1, 1} : Color{0, 0, 0, 0};
}

void SettingsMenuController::ResetAllSelection() {
    HighLightButton(m_ButtonLanguage, false);
    HighLightButton(m_ButtonSupport, false);
}

} // namespace Quarrow::Common
