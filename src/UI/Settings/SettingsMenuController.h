#pragma once
#include "UI/Settings/LanguageConfirmationPopup.h"
#include "UI/Settings/MenuLooks.h"
#include "UI/Settings/PlayerIDPopup.h"
#include "UI/Settings/SlideMenu.h"
#include "UI/Settings/TutorialConfirmationPopup.h"

namespace Quarrow::Common {

// The home page's side menu with its two sub-menus and its popups. It also answers the page's back key, unless a screen or
// the game info panel has opened since.
class SettingsMenuController : public Component {
public:
    Ref<Button> REQUIRED(m_ButtonSettings);
    Ref<Button> REQUIRED(m_ButtonLanguage);
    Ref<Button> OPTIONAL(m_ButtonMusic);
    Ref<Button> REQUIRED(m_ButtonSound);
    Ref<Button> REQUIRED(m_ButtonSupport);
    Ref<Button> REQUIRED(m_ButtonCloseMenu);
    Ref<Button> REQUIRED(m_ButtonTutorialState);
    Ref<Button> REQUIRED(m_ButtonExit);
    Ref<ToggleButton> FIELD(m_ToggleMusic);
    Ref<ToggleButton> REQUIRED(m_ToggleSound);
    Ref<Label> OPTIONAL(m_LabelVersion);
    Ref<SlideMenu> REQUIRED(m_SettingsMenu);
    Ref<SlideMenu> REQUIRED(m_LanguageMenu);
    Ref<SlideMenu> REQUIRED(m_SupportMenu);
    Ref<ConfirmationPopup> REQUIRED(m_ExitConfirmationPopup);
    Ref<LanguageConfirmationPopup> REQUIRED(m_LanguageConfirmationPopup);
    Ref<PlayerIDPopup> REQUIRED(m_PlayerIDPopup);
    Ref<TutorialConfirmationPopup> REQUIRED(m_TutorialConfirmationPopup);
    Ref<SoundClip> FIELD(_sideMenuInButtonSound), FIELD(_sideMenuOutButtonSound), FIELD(_musicToggleSound), FIELD(_uiButtonSound);
    Ref<Object> FIELD(firstTimeLoginGO); // while it is shown, the back key does nothing

    void OnSettingsClicked();
    void OnLanguageClicked();
    void OnSupportClicked();
    void OnCloseMenuClicked();
    void OnMusicClicked() { m_ToggleMusic->Toggle(); } // changes only the switch's picture, not the volume
    void OnSoundClicked();
    void OnTutorialStateClicked();
    void OnExitClicked();

    Ref<SlideMenu> CloseSubMenu(); // gives the one that it closed
    void CloseAllOpenedMenu();
    bool _IsRootInTransition() const;

private:
    void Enabled() override;
    void Started() override;
    void OnBack();

    void OnSettingsOpened();
    void OnSettingsClosed();
    bool MustWaitForSlide() const;
    bool SwitchSubMenu(Ref<SlideMenu> menu, Ref<Button> button); // whether it has opened
    void OpenMenu(Ref<SlideMenu> menu);
    Ref<SlideMenu> CloseTopMenu();
    void SetSoundToggleState();
    void OnSoundToggleValueChange(bool on);
    static void HighLightButton(Ref<Button> button, bool on);
    void ResetAllSelection();

    std::vector<Ref<SlideMenu>> mOpenMenus; // the settings menu first
};

} // namespace Quarrow::Common
