/*
 * Opens the main menu and moves between its pages. OnPush asks for the player's progression and
 * then sets the language, which also starts the build of the chapter list. Started takes the
 * loading screen away, chooses between the first-run panel and the menu, and connects the
 * controls. The tabs then show their pages or leave for the home page, while OnBack undoes one
 * open layer at a time.
 */
#include "UI/Menus/GameMainMenuUI.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Consent/UIUserConsent.h"
#include "App/Economy/EconomyManager.h"
#include "App/Loading/LoadingScreen.h"
#include "App/Localization/LocalizationTable.h"
#include "App/MainApp/MainApp.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/UICamera.h"
#include "Engine/Data/Preferences.h"
#include "UI/Settings/CreditsRoll.h"
#include "UI/Settings/Links.h"

namespace Quarrow::Game::Common {

COMPONENT(GameMainMenuUI, WaitForMainMenu, OnMoreGamesButtonClick, OnLanguageSelectButtonClick, AddMoreGamesToChaptersList)

static void LogFirstLaunch() {
    std::string stars = std::to_string(EconomyManager::Instance()->pWallet().stars);
    AnalyticsManager::LogEvent(EventName::LoadingQueryComplete, {{"Loading", "Complete"}});
    AnalyticsManager::LogEvent(EventName::FirstOpen, {{"Stars", stars}, {"Language", EnumName(DeviceLanguage())}});
    AnalyticsManager::LogEvent(EventName::GameLaunch, {{"Stars", stars}});
}

void GameMainMenuUI::OnPush() {
    // This comes first: it marks the player's data as not ready, and the list of chapters waits until they are.
    UserGameData::Instance()->GetProgressionForGame(UserGameData::SelectedGameId(), {},
                                                    [] { LogInfo("failed to get server progression"); });
    // Passing the index that is already selected isn't idle: it fills the language label, runs the
    // language block and starts the first build of the chapter list.
    SetLanguage(LocalizationTable::Instance()->mSelectedLanguageIndex);
    InitLanguageSelect();
}

void GameMainMenuUI::Started() {
    LoadingScreen::Instance()->Hide();
    // The consent key doubles as the mark of an earlier run: as long as it is missing, this counts
    // as the first.
    bool isFirstRun = !Preferences::Current().Has(UIUserConsent::cAsked);
    // A menu without a first-run panel opens directly, but the first launch is logged all the
    // same.
    ShowStartPanel(isFirstRun && firstTimeLoginMenu);
    if (isFirstRun)
        LogFirstLaunch();
    Ref<Camera> camera = UICamera::Instance()->Camera();
    // The menu uses the whole screen, so a viewport that was narrowed before is widened again.
    camera->_ViewportCorner = {0, 0};
    camera->_ViewportSize = {1, 1};
    WireControls();
}

void GameMainMenuUI::WireControls() {
    using Self = GameMainMenuUI;
    for (auto [button, action] : {std::pair{tapToPlayLoginButton, &Self::OnTapToPlayButtonClick},
                                  {guestLoginButton, &Self::OnGuestLoginButtonClick},
                                  {creditsButton, &Self::OnCreditsButtonClick},
                                  {creditsBackButton, &Self::OnCreditsBackButtonClick},
                                  {exitGameYesButton, &Self::OnExitGameYesClick},
                                  {languageSelectButton, &Self::OnLanguageSelectButtonClick},
                                  {languageSelectYesButton, &Self::OnYesButtonClick},
                                  {languageSelectNoButton, &Self::OnNoButtonClick}})
        button->_Clicked.Listen(this, action);
    for (auto [tab, action] : {std::pair{levelSelectToggle, &Self::OnLevelSelectToggleValueChange},
                               {connectUsToggle, &Self::OnConnectUsToggleValueChange},
                               {moreGamesToggle, &Self::OnMoreGamesToggleValueChange},
                               {exitGameToggle, &Self::OnExitGameToggleValueChange}})
        if (tab) {
            // Each action also runs once by hand with the tab's present state, so the pages agree
            // with the tabs from the start. The more-games and exit tabs must therefore match
            // their pages in the scene, or the menu is left at once.
            tab->_Changed.Listen(this, action);
            (this->*action)(tab->_IsOn);
        }
}

// Works from the innermost layer outwards: the language question, the dropdown, another tab's
// page, and last the menu itself. A press that is still held blocks it, so that back can't cut
// into a tap.
void GameMainMenuUI::OnBack() {
    if (Pointer::Current().IsPressed())
        return;
    if (languageConfirmationPopup->IsActive())
        OnNoButtonClick();
    else if (languageSelectDropdown->IsActive())
        OnLanguageSelectButtonClick();
    else if (levelSelectToggle && !levelSelectToggle->_IsOn)
        levelSelectToggle->SetOn(true);
    else if (mainMenuRoot->IsActive() && _IsLevelItemsPopulated)
        LeaveForHomePage();
}

// ---- Pages ----

void GameMainMenuUI::ShowStartPanel(bool shown) {
    // The login menu is hidden in either case. Of the other two, exactly one is switched on,
    // provided that the first-run panel exists.
    loginMenu->SetActive(false);
    SetShown(firstTimeLoginMenu, shown);
    mainMenuRoot->SetActive(!shown);
}

void GameMainMenuUI::WaitForMainMenu() {
    After(0.3, [this] { OnGuestLoginButtonClick(); });
}

void GameMainMenuUI::OnConnectUsToggleValueChange(bool on) {
    connectUsRoot->SetActive(on);
    // Credits lie over the page of links, so they are closed on entering and on leaving. The page
    // opens with its links each time.
    creditsPanel->SetActive(false);
}

void GameMainMenuUI::ShowCredits(bool shown) {
    creditsPanel->SetActive(shown);
    connectUsRoot->SetActive(!shown);
    // The roll starts after its panel is active, and is ended when the links come back.
    if (shown)
        StartCreditsTween(this, creditsScreenScrollRect, 2);
    else
        KillCreditsTween(this, creditsScreenScrollRect);
}

void GameMainMenuUI::OnMoreGamesToggleValueChange(bool on) {
    // Leaves only if the tab and its page disagree. Without a page, switching the tab on leads
    // home and switching it off does nothing. With an active page, on does nothing.
    if (on != (moreGamesRoot && moreGamesRoot->IsActiveSelf()))
        LeaveForHomePage();
}

void GameMainMenuUI::OnExitGameToggleValueChange(bool on) {
    if (on != (exitGameRoot && exitGameRoot->IsActive()))
        LeaveForHomePage();
}

void GameMainMenuUI::OnExitGameYesClick() {
    // A second tap would otherwise start the departure again.
    exitGameYesButton->SetInteractable(false);
    LeaveForHomePage();
}

void GameMainMenuUI::LeaveForHomePage() {
    // The loading screen comes up first, so that it covers the change of scene.
    LoadingScreen::Instance()->Show();
    MainApp::Instance()->LoadMenu();
}

void GameMainMenuUI::OnMoreGamesButtonClick() { OpenPageOfSetting("maker_store_link"); }

} // namespace Quarrow::Game::Common
