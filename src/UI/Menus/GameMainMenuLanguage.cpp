// The main menu's choice of language.
#include "UI/Menus/GameMainMenuUI.h"

#include "App/Localization/LocalizationTable.h"
#include "Flow/Flowchart.h"
#include "UI/Menus/Unfold.h"
#include "UI/Settings/LanguageChoice.h"

#include <ranges>

namespace Quarrow::Game::Common {

// With -1 the code must have been put into mTargetLanguageCode before, as
// ShowLanguageConfirmationPanel does.
void GameMainMenuUI::SetLanguage(int id) {
    Ref<LocalizationTable> table = LocalizationTable::Instance();
    if (id == -1)
        table->SetActiveLanguage(mTargetLanguageCode);
    else
        table->SetActiveLanguageIndex(id);
    if (setLanguageBlock) {
        // The variable is set first, so that the block already finds the new code when it runs.
        setLanguageBlock->GetFlowchart()->Set("language", table->ActivelanguageCode);
        setLanguageBlock->Execute();
    }
    // The index is read after the switch, so it fits both ways of choosing. at() throws if it lies
    // outside the list.
    const auto& active = table->pLocaleSettings().AvailableLanguages.at(table->mSelectedLanguageIndex);
    selectedLanguageText->_Text = active.OwnName();
    PopulateChapterMenu();
}

// The first language lies lowest, next to the button.
void GameMainMenuUI::InitLanguageSelect() {
    const auto languages = LanguagesOnOffer(_LanguagesKeptBack, "LocaleSettings_KH");
    // Copies are made from the last language to the first: A, B, C are added as C, B, A.
    for (const auto& language : languages | std::views::reverse) {
        mLanguageItems.push_back(languageItem->CopyInto(itemParent, language.OwnName(), language._LanguageCode));
        // Choosing an item only opens the question. The language changes after a yes.
        mLanguageItems.back()->Chosen.Listen(this, &GameMainMenuUI::ShowLanguageConfirmationPanel);
    }
    SetCurrentLanguageToggle();
}

void GameMainMenuUI::SetCurrentLanguageToggle() {
    for (const Ref<SettingsLanguageItem>& item : mLanguageItems)
        item->MarkIfActive();
}

void GameMainMenuUI::ShowDropdown(bool shown) {
    languageSelectDropdownBG->SetActive(shown);
    languageSelectDropdown->SetActive(shown);
    TurnArrow(this, languageSelectDropdownArrow, !shown);
    if (shown)
        langscrollRect->SetPosition({0, 1});
}

void GameMainMenuUI::ShowLanguageConfirmationPanel(Ref<SettingsLanguageItem> chosen) {
    mTargetLanguageCode = chosen->_LanguageCode;
    // The button stays off while the question is open, and CloseLanguageQuestion turns it on
    // again.
    languageSelectButton->SetInteractable(false);
    languageConfirmationText->_Text = _LocaleString.Format(chosen->languageText->_Text);
    ShowDropdown(false);
    languageConfirmationPopup->SetActive(true);
}

void GameMainMenuUI::OnYesButtonClick() {
    // The switch comes before the closing, which marks the items by the language then active.
    SetLanguage(-1);
    CloseLanguageQuestion();
}

// Serves both answers. After a no, the mark returns to the language that has stayed active.
void GameMainMenuUI::CloseLanguageQuestion() {
    languageSelectButton->SetInteractable(true);
    languageConfirmationPopup->SetActive(false);
    SetCurrentLanguageToggle();
}

} // namespace Quarrow::Game::Common
