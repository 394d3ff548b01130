#pragma once
#include "App/GameList/GlobalData.h"
#include "App/Localization/LocaleString.h"
#include "App/Screens/UIScreen.h"
#include "Engine/UI/ScrollView.h"
#include "Flow/Block.h"
#include "UI/Settings/SettingsLanguageItem.h"

namespace Quarrow::Game::Common {

// The main menu of any of the games: its chapters, a page of links, the credits and a choice of language.
class GameMainMenuUI : public UIScreen {
public:
    std::string FIELD(_ChapterDataAddress, "KHData"); // the game's details

    Ref<Object> FIELD(firstTimeLoginMenu); // stands before the menu on the very first run
    Ref<Object> OPTIONAL(loginMenu);
    Ref<Button> OPTIONAL(tapToPlayLoginButton), OPTIONAL(guestLoginButton);
    Ref<Object> REQUIRED(mainMenuRoot);

    Ref<Object> OPTIONAL(levelSelectRoot);
    Ref<Object> OPTIONAL(connectUsRoot);
    Ref<Object> FIELD(moreGamesRoot), FIELD(exitGameRoot);
    Ref<Object> OPTIONAL(creditsPanel);
    Ref<ScrollView> OPTIONAL(creditsScreenScrollRect);
    Ref<Object> REQUIRED(ContentParent);
    Ref<Object> REQUIRED(ChapterListItem); // a template with a ChapterSelectItem
    Ref<Toggle> FIELD(levelSelectToggle);
    Ref<Toggle> FIELD(connectUsToggle);
    Ref<Toggle> FIELD(moreGamesToggle);
    Ref<Toggle> FIELD(exitGameToggle);
    Ref<Button> OPTIONAL(creditsButton), OPTIONAL(creditsBackButton), OPTIONAL(exitGameYesButton);

    Ref<Flow::Block> FIELD(setLanguageBlock); // runs after each change, with the code in the variable "language"
    Ref<SettingsLanguageItem> REQUIRED(languageItem);
    Ref<Object> REQUIRED(itemParent);
    Ref<Button> OPTIONAL(languageSelectButton);
    Ref<Button> REQUIRED(languageSelectYesButton);
    Ref<Button> REQUIRED(languageSelectNoButton);
    Ref<Label> OPTIONAL(selectedLanguageText);
    Ref<Object> REQUIRED(languageConfirmationPopup);
    Ref<Object> REQUIRED(languageSelectDropdown); // opens upwards
    Ref<Object> OPTIONAL(languageSelectDropdownBG);
    Ref<Object> OPTIONAL(languageSelectDropdownArrow);
    Ref<Label> OPTIONAL(languageConfirmationText);
    Ref<ScrollView> OPTIONAL(langscrollRect);
    LocaleString FIELD(_LocaleString);
    int FIELD(_LanguagesKeptBack, 2); // how many languages at the end of the list aren't offered

    bool _IsLevelItemsPopulated = false;
    int lastUnlockedChapter = -1; // the place of the first locked entry; -1: none is

    void OnPush() override;
    void OnBack() override;

    // ---- Chapters ----
    void PopulateChapterMenu(); // stops a build of the list that is still running
    void AddMoreGamesToChaptersList(int index, Ref<Object> item) { AddEntry(item)->SetSiblingIndex(index); }
    void ChapterButtonClicked(int selectedIndex);
    void OnChapterReset(int selectedIndex) { ChapterButtonClicked(selectedIndex); }
    static void UpdateUnlockedChapterCount(int ch);

    // ---- Pages ----
    void OnTapToPlayButtonClick() { ShowStartPanel(false); }
    void OnGuestLoginButtonClick() { ShowStartPanel(false); }
    void WaitForMainMenu();
    void OnLevelSelectToggleValueChange(bool on) { levelSelectRoot->SetActive(on); }
    void OnConnectUsToggleValueChange(bool on);
    void OnMoreGamesToggleValueChange(bool on);
    void OnExitGameToggleValueChange(bool on);
    void OnCreditsButtonClick() { ShowCredits(true); }
    void OnCreditsBackButtonClick() { ShowCredits(false); }
    void OnExitGameYesClick();
    void OnMoreGamesButtonClick(); // the maker's page in the store

    // ---- Language ----
    void SetLanguage(int id); // its index in the table's list; -1: the one that the player has chosen
    void InitLanguageSelect();
    void SetCurrentLanguageToggle();
    void OnLanguageSelectButtonClick() { ShowDropdown(!languageSelectDropdown->IsActiveSelf()); }
    void ShowLanguageConfirmationPanel(Ref<SettingsLanguageItem> chosen);
    void OnYesButtonClick();
    void OnNoButtonClick() { CloseLanguageQuestion(); }

private:
    void Enabled() override;
    void Started() override;
    void Disabled() override;
    void WireControls();
    void ShowStartPanel(bool shown);
    void ShowCredits(bool shown);
    void LeaveForHomePage();

    Routine BuildChapterList();
    Routine ListChapters(std::vector<GameChapterData> chapters);
    Ref<Object> AddEntry(Ref<Object> item);

    void ShowDropdown(bool shown);
    void CloseLanguageQuestion();

    RoutineTicket mBuild;
    std::vector<Ref<Object>> mEntries;
    std::vector<Ref<SettingsLanguageItem>> mLanguageItems;
    std::string mTargetLanguageCode;
};

} // namespace Quarrow::Game::Common
