/*
 * Lists the languages on offer and switches to one after a question. A tap on an item stores its
 * name and code and opens the question; Yes applies them, while No and the back key leave the
 * language alone. ShowQuestion swaps the list and the question in both directions.
 */
#include "UI/Chapter/SettingsLanguage.h"

#include "App/Analytics/AnalyticsManager.h"
#include "Chapter/Story/Texts/AddressedLocalization.h"
#include "Engine/Input/BackKey.h"
#include "UI/Chapter/UISettings.h"
#include "UI/Settings/LanguageChoice.h"

namespace Quarrow::Common {

COMPONENT(SettingsLanguage)

static void LogLanguageSwitchEvent(const std::string& from, const std::string& to) {
    AnalyticsManager::LogEvent(EventName::LanguageSwitch, {{"From", from}, {"To", to}});
}

void SettingsLanguage::Started() {
    for (const auto& language : LanguagesOnOffer(_LanguagesKeptBack)) {
        mLanguageItems.push_back(languageItem->CopyInto(itemParent, language.OwnName(), language._LanguageCode));
        mLanguageItems.back()->Chosen.Listen(this, &SettingsLanguage::ShowLanguageConfirmationPanel);
    }
    yesButton->_Clicked.Listen(this, &SettingsLanguage::OnYesButtonClick);
    noButton->_Clicked.Listen(this, &SettingsLanguage::OnNoButtonClick);
    // Needed here although Enabled does the same: while the list is empty, that call marks
    // nothing.
    SetCurrentLanguageToggle();
}

void SettingsLanguage::SetCurrentLanguageToggle() {
    for (const Ref<SettingsLanguageItem>& item : mLanguageItems)
        item->MarkIfActive();
}

void SettingsLanguage::ShowLanguageConfirmationPanel(Ref<SettingsLanguageItem> chosen) {
    // Kept in members because the Yes button passes no item along.
    mTargetLanguage = chosen->languageText->_Text;
    mTargetLanguageCode = chosen->_LanguageCode;
    languageConfirmationText->_Text = _LocaleString.Format(mTargetLanguage);
    ShowQuestion(true);
    // Must follow ShowQuestion, which forgets this observer and would undo an earlier
    // registration.
    BackKey::Current().Observe(this, [this] {
        OnNoButtonClick();
        return true;
    });
}

void SettingsLanguage::OnYesButtonClick() {
    std::string from = SwitchLanguage(mTargetLanguageCode, mTargetLanguage);
    // A story that is in play has its own texts and must be switched as well; outside one, there
    // is nothing to find.
    if (auto story = World::Current().FindComponent<Storyflow::AddressedLocalization>())
        story->SetActiveLanguage(mTargetLanguageCode, true);
    // The marks are renewed after the switch, so that they show the new language.
    SetCurrentLanguageToggle();
    ShowQuestion(false);
    LogLanguageSwitchEvent(from, mTargetLanguage);
}

void SettingsLanguage::OnNoButtonClick() {
    LogInfo("close confirmation panel and show language panel again");
    SetCurrentLanguageToggle();
    ShowQuestion(false);
}

void SettingsLanguage::PlayUIButtonAudio() {
    if (uISettings)
        uISettings->PlayUIButtonAudio();
}

void SettingsLanguage::ShowQuestion(bool shown) {
    // Done on opening and on closing, so the back key no longer answers a question that has gone.
    BackKey::Current().Forget(this);
    scrollView->SetActive(!shown);
    languageConfirmation->SetActive(shown);
    blackOverlay->SetActive(shown);
    closeButton->SetActive(!shown);
    PlayUIButtonAudio();
}

} // namespace Quarrow::Common
