/*
 * Decides which panel ends a chapter: the ordinary one, or one that announces games and a reward.
 * InitializeSetup must run first, as it gathers the games and writes the text;
 * ShowUIOnChapterComplete then waits for the decision on the reward and chooses the panel. The
 * list of earned games links the steps: it drives the text, the choice, the analytics and the game
 * that the home page opens with.
 */
#include "UI/Chapter/End/GameUnlockManager.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/GameList/GameNames.h"
#include "App/Loading/WaitingScreen.h"
#include "App/MainApp/LeaveChapter.h"
#include "Engine/Data/Preferences.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <ranges>

namespace Quarrow::Game::Common {

COMPONENT(GameUnlockManager, BackToLevelSelection, BackToHomeScreen)

static const LocaleString cChapterComplete{197, "Chapter Complete!"}, cCongratulations{215, "Congratulations!"},
    cGameReward{381, "Congratulations! Here's your reward for completing the game."};

static UserGameData& Player() { return *UserGameData::Instance(); }
static MainApp& TheApp() { return *MainApp::Instance(); }
// The index counts from zero: with 8 chapters, index 7 leaves 0 and index 6 leaves 1.
static int ChaptersLeft() {
    return GlobalData::Instance()->currentGameDetails.chapterCount() - 1 - Player().mSelectedChapterIndex;
}

static std::string Titles(const std::vector<std::string>& gameIds, const char* between) {
    auto titles = gameIds | std::views::transform([](const std::string& id) { return NamesOf(GameModeOf(id).value()).title; });
    return fmt::format("{}", fmt::join(titles, between));
}

void GameUnlockManager::Created() {
    closeButtonGameUnlock->_Clicked.Listen(this, &GameUnlockManager::BackToLevelSelection);
    mainMenuButton->_Clicked.Listen(this, &GameUnlockManager::BackToHomeScreen);
}

void GameUnlockManager::InitializeSetup() {
    SetShown(characterImageGO->Parent(), false);
    if (ChaptersLeft() == 0) {
        // By now these games are unlocked, so the list kept at completion is used. One chapter
        // earlier they are still locked and have to be looked up.
        mEarnedGames = Player().unlockedGameIDsAfterCompletingChapter;
        CheckForGameUnlockedAndSetPanelText(mEarnedGames.empty() ? cGameReward : lastGULocaleString);
    } else if (ChaptersLeft() == 1) {
        mEarnedGames = Player().LockedGamesEarnedBy(TheApp().SelectedGameMode);
        CheckForGameUnlockedAndSetPanelText(secondLastGULocaleString);
    }
}

void GameUnlockManager::CheckForGameUnlockedAndSetPanelText(const LocaleString& text) {
    // Two forms of the same titles: "Nimbrel Edition" is stored as "NimbrelEdition", and two games
    // are joined by "_" there but by " & " on the panel. An empty list stores an empty name, which
    // replaces an older one.
    std::string name = Titles(mEarnedGames, "_");
    std::erase(name, ' ');
    Preferences::Current().Set(UnlockedGameName, name);
    gameUnlockText->_Text = text.Format(Titles(mEarnedGames, " & "));
}

void GameUnlockManager::ShowUIOnChapterComplete() {
    WaitingScreen::Instance()->Show();
    Schedule([this]() -> Routine { // this may stand below what is still hidden
        // RewardToPay() is read in ChoosePanel, so choosing before the decision could miss the
        // stars.
        co_await Until([] { return !Player().IsDecidingReward(); });
        ChoosePanel();
    });
}

void GameUnlockManager::ChoosePanel() {
    WaitingScreen::Instance()->Hide();
    SetShown(characterImageGO->Parent(), true);
    bool isGameComplete = ChaptersLeft() == 0;
    if (isGameComplete && Player().IsRewardUndecided())
        LogError("GameUnlockManager :: FetchDataFromServer failed");
    // UIChapterComplete reads this flag, too, when it leaves the chapter. A reward alone is enough
    // for the unlock panel, even if no game was earned.
    _CanMoveToHomeScreen = isGameComplete && Player().RewardToPay() > 0;
    bool isAnnouncing = !mEarnedGames.empty() || _CanMoveToHomeScreen;
    if (isAnnouncing)
        ShowUnlockPanel(isGameComplete);
    chapterCompletePanel->SetActive(!isAnnouncing);
}

void GameUnlockManager::ShowUnlockPanel(bool isGameComplete) {
    m_HeaderPanelText->_Text = (isGameComplete ? cCongratulations : cChapterComplete).GetLocalized();
    // Just one way out is offered: Continue before the last chapter, the home page after it.
    closeButtonGameUnlock->Owner()->SetActive(!isGameComplete);
    buttonPanel->SetActive(isGameComplete);
    if (!_CanMoveToHomeScreen) // the player gets no stars. The panel itself stays: it may frame the text, too
        ShowAll(m_StarsRewardPanel->Children(), false);
    chapterCompleteGameUnlockPanel->SetActive(true);

    // A last chapter that brings only a reward logs neither event.
    if (!isGameComplete)
        AnalyticsManager::LogOfGame(EventName::OneChapterAwayPopup);
    else if (!mEarnedGames.empty())
        LogUnlocks();
}

void GameUnlockManager::LogUnlocks() {
    std::string games = Preferences::Current().Text(UnlockedGameName), source = TheApp().GetCurrentSelectedGameName();
    AnalyticsManager::LogEvent(EventName::GameUnlock, {{"GameName", games}, {"Source", source}}, true);
    AnalyticsManager::LogOfGame(EventName::NewGameUnlockPopup);
}

// ---- Leaving ----

void GameUnlockManager::BackToLevelSelection() { LeaveChapter(&MainApp::LoadMainMenu); }

void GameUnlockManager::BackToHomeScreen() {
    // The first earned game becomes the current one, so KH2 and OZ give KH2. With none, as after a
    // reward alone, it is index 0.
    int game = mEarnedGames.empty() ? 0 : static_cast<int>(GameModeOf(mEarnedGames.front()).value());
    Preferences::Current().Set(UserGameData::cCurrentGame, game);
    LeaveChapter(&MainApp::LoadGameSelectionScreen);
    AnalyticsManager::LogOfGame(EventName::NewGameUnlockPopupTap);
}

} // namespace Quarrow::Game::Common
