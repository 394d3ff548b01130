/*
 * Runs the screen at a chapter's end from its opening to the way out. OnPush prepares the unlock
 * manager, starts loading the character's picture and then lets the manager choose the panel.
 * Continue hides the ordinary panel and leads to the rating question or directly out of the
 * chapter. Both rating answers end in BackToLevelSelection, which picks the menu or the home page.
 */
#include "UI/Chapter/End/UIChapterComplete.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/MainApp/LeaveChapter.h"
#include "App/Sound/GameSilence.h"
#include "Engine/Device/Device.h"
#include "Services/Sharing.h"
#include "UI/Chapter/End/ChapterEndCharacterPlacement.h"
#include "UI/Chapter/End/GameUnlockManager.h"
#include "UI/Sharing/ShareApp.h"

namespace Quarrow::Game::Common {

COMPONENT(UIChapterComplete, DoShare, ShowNextPanelAfterChapterComplete, OnRateUsButtonClick, OnRateUsLaterButtonClick,
          BackToLevelSelection, BackToHomeScreen, SetPanelRootStatus)

void UIChapterComplete::Started() {
    // The silence is held under this screen's pointer, and Disabled ends it with the same one.
    SilenceGame(this);
    shareButton->_Clicked.Listen(this, &UIChapterComplete::DoShare);
    closeChapterCompleteButton->_Clicked.Listen(this, &UIChapterComplete::ShowNextPanelAfterChapterComplete);
    rateButton->_Clicked.Listen(this, &UIChapterComplete::OnRateUsButtonClick);
    rateLaterButon->_Clicked.Listen(this, &UIChapterComplete::OnRateUsLaterButtonClick);
}

// Otherwise the next chapter would be silent.
void UIChapterComplete::Disabled() { EndSilence(this); }

void UIChapterComplete::OnPush() {
    // The setup hides the parent of the character's image and gathers the games before
    // ShowUIOnChapterComplete needs them. Without a manager, the ordinary panel is shown at once.
    if (gameUnlockManager)
        gameUnlockManager->InitializeSetup();
    SetChapterEndCharacterImage();
    if (gameUnlockManager)
        gameUnlockManager->ShowUIOnChapterComplete();
    else
        chapterCompletePanel->SetActive(true);
    SetPanelRootStatus(true);
}

void UIChapterComplete::SetChapterEndCharacterImage() {
    // A reference that was given is kept; otherwise the component is looked up once and
    // remembered. If there is none, the screen has no picture to load.
    if (!chapterEndManager)
        chapterEndManager = Get<ChapterEndCharacterPlacement>();
    if (chapterEndManager)
        chapterEndManager->LoadChapterEndJsonData();
}

void UIChapterComplete::SetPanelRootStatus(bool shown) { panelRoot->SetActive(shown); }

void UIChapterComplete::DoShare() {
    LogInfo("Share button clicked after chapter complete");
    ShareApp();
}

// ---- Rating ----

void UIChapterComplete::ShowNextPanelAfterChapterComplete() {
    chapterCompletePanel->SetActive(false);
    CheckForLevelIndexForRateUsPanel();
}

void UIChapterComplete::CheckForLevelIndexForRateUsPanel() {
    int chapter = UserGameData::Instance()->mSelectedChapterIndex;
    GameMode game = MainApp::Instance()->SelectedGameMode;
    // Index 3 asks in each game. The other chance is 2 in KH and NW but 5 elsewhere, so NW/5 and
    // DQ/2 go on without a question.
    bool isShortGame = game == GameMode::KH || game == GameMode::NW;
    if (ratePanel && (chapter == 3 || chapter == (isShortGame ? 2 : 5)))
        return ShowRateUsPanel();
    if (chapter == 0 || chapter == 1)
        Services::Sharing::Current().RequestReview();
    // Chapters that aren't asked leave by the path of the Later button.
    OnRateUsLaterButtonClick();
}

void UIChapterComplete::ShowRateUsPanel() {
    ratePanel->SetActive(true);
    AnalyticsManager::LogEvent(EventName::RateusPopupShown, {{"Shown", "Shown"}});
}

void UIChapterComplete::OnRateUsButtonClick() {
    BackToLevelSelection();
    if (!rateus_android_url.empty())
        Device::Current().OpenLink(rateus_android_url);
    AnalyticsManager::LogEvent(EventName::RateusPopupYes, {{"Yes", "Yes"}});
}

void UIChapterComplete::OnRateUsLaterButtonClick() {
    BackToLevelSelection();
    // Both answers share one event; its value, "Yes" or "Later", tells them apart.
    AnalyticsManager::LogEvent(EventName::RateusPopupYes, {{"Yes", "Later"}});
}

// ---- Leaving ----

void UIChapterComplete::BackToLevelSelection() {
    // The exchange reads the flag and clears it in one step, so a reward redirects to the home
    // page once, and a further call loads the main menu.
    if (gameUnlockManager && std::exchange(gameUnlockManager->_CanMoveToHomeScreen, false))
        BackToHomeScreen();
    else
        LeaveChapter(&MainApp::LoadMainMenu);
}

void UIChapterComplete::BackToHomeScreen() { LeaveChapter(&MainApp::LoadGameSelectionScreen); }

} // namespace Quarrow::Game::Common
