#include "UI/Chapter/End/GameUnlockManager.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Base/Owned.h"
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
static int ChaptersLeft() {
    return GlobalData::Instance()->currentGameDetails.chapterCount() - 1 - Player().mSelectedChapterIndex;
}

static std::string Titles(const std::vector<GameMode>& games, const char* between) {
    auto titles = games | std::views::transform([](GameMode game) { return NamesOf(game).title; });
    return fmt::format("{}", fmt::join(titles, between));
}

// ---- Completed games ----

void GameUnlockManager::SetCompletedGamesPlayerPrefValue(const std::string& gameID) { AddToList(completedGamePrefKey, gameID); }

void GameUnlockManager::CheckForCompletedGames(GameMode game) {
    if (game == GameMode::NW) // the collection isn't one of the stories
        return;
    SetCompletedGamesPlayerPrefValue(GameIdOf(game));
    std::vector<std::string> completed = GamesListedIn(completedGamePrefKey);
    std::erase(completed, GameIdOf(GameMode::NW)); // which the home page lists, too
    if (completed.size() < std::size(cGameModes) - 1)
        return;
    LogInfo("CheckForCompletedGames :: all games completed");
    int days = AnalyticsManager::GetDaysSinceInstall(Preferences::Current().Text("FirstTimeOpened"));
    AnalyticsManager::LogEvent(EventName::AllGamesComplete, {{"DaySinceInstall", std::to_string(days)}});
}

void GameUnlockManager::Created() {
    closeButtonGameUnlock->_Clicked.Listen(this, &GameUnlockManager::BackToLevelSelection);
    mainMenuButton->_Clicked.Listen(this, &GameUnlockManager::BackToHomeScreen);
}

void GameUnlockManager::InitializeSetup() {
    SetShown(characterImageGO->Parent(), false);
    mGamesToUnlock = Player().LockedGamesEarnedBy(TheApp().SelectedGameMode);
    if (ChaptersLeft() == 0) {
        CheckForCompletedGames(TheApp().SelectedGameMode);
        // This also stores their names for the reward, which is paid even if the app ends now.
        CheckForGameUnlockedAndSetPanelText(mGamesToUnlock.empty() ? cGameReward : lastGULocaleString);
    }

    mIsServerDataFetched = !HasReachedToLastChapter();
    if (!mIsServerDataFetched)
        Player().FetchRewardedGames(Owned(this, [this](bool fetched) {
            mIsServerDataFetched = true;
            if (!fetched)
                LogError("GameUnlockManager :: FetchDataFromServer failed");
        }));
}

// ---- The reward ----

bool GameUnlockManager::HasReachedToLastChapter() const {
    int completed = Preferences::Current().Int(UserGameData::CompletedChapterCountKey(TheApp().SelectedGameMode));
    return ChaptersLeft() == 0 && completed == Player().mSelectedChapterIndex + 1;
}

bool GameUnlockManager::CheckIfRewardApplicable() const {
    return HasReachedToLastChapter() && Preferences::Current().Has(UserGameData::UnlockRewardKey);
}

// ---- The panel ----

void GameUnlockManager::ShowUIOnChapterComplete() {
    WaitingScreen::Instance()->Show();
    Schedule([this]() -> Routine { // this may stand below what is still hidden
        co_await Until([this] { return mIsServerDataFetched; });
        ChoosePanel();
    });
}

void GameUnlockManager::ChoosePanel() {
    WaitingScreen::Instance()->Hide();
    _CanMoveToHomeScreen = CheckIfRewardApplicable();
    SetShown(characterImageGO->Parent(), true);
    if (ChaptersLeft() == 0)
        CompleteGame();
    else if (ChaptersLeft() == 1)
        AnnounceUnlocks();
    chapterCompletePanel->SetActive(!chapterCompleteGameUnlockPanel->IsActiveSelf());
}

void GameUnlockManager::AnnounceUnlocks() {
    CheckForGameUnlockedAndSetPanelText(secondLastGULocaleString);
    if (mGamesToUnlock.empty())
        return;
    ShowUnlockPanel(false);
    AnalyticsManager::LogOfGame(EventName::OneChapterAwayPopup);
}

void GameUnlockManager::CompleteGame() {
    Player().unlockedGameIDsAfterCompletingChapter.clear(); // they may be left from a game that was completed earlier
    bool unlocks = !mGamesToUnlock.empty();
    if (unlocks || _CanMoveToHomeScreen)
        ShowUnlockPanel(true);
    if (unlocks)
        UnlockGames();
}

void GameUnlockManager::ShowUnlockPanel(bool isGameComplete) {
    SetTitlePanelText(isGameComplete ? cCongratulations : cChapterComplete);
    closeButtonGameUnlock->Owner()->SetActive(!isGameComplete);
    buttonPanel->SetActive(isGameComplete);
    if (!_CanMoveToHomeScreen) // the player gets no stars. The panel itself stays: it may frame the text, too
        ShowAll(m_StarsRewardPanel->Children(), false);
    chapterCompleteGameUnlockPanel->SetActive(true);
}

void GameUnlockManager::SetTitlePanelText(const LocaleString& text) { m_HeaderPanelText->_Text = text.GetLocalized(); }

void GameUnlockManager::CheckForGameUnlockedAndSetPanelText(const LocaleString& text) {
    std::string name = Titles(mGamesToUnlock, "_");
    std::erase(name, ' ');
    Preferences::Current().Set(UnlockedGameName, name);
    gameUnlockText->_Text = text.Format(Titles(mGamesToUnlock, " & "));
}

// The first of them becomes the game that the home page offers.
void GameUnlockManager::UnlockGames() {
    Player().UnlockGameMode(mGamesToUnlock, 0, false);
    std::vector<std::string>& unlocked = Player().unlockedGameIDsAfterCompletingChapter;
    for (GameMode game : mGamesToUnlock)
        if (std::ranges::count(GlobalData::Instance()->GameListData.list, GameIdOf(game), &GameListData::GameInfo::id))
            unlocked.push_back(GameIdOf(game));
    if (!unlocked.empty()) {
        HexmoorGameSelectionData selection = Player().hexmoorGameSelectionData().value_or(HexmoorGameSelectionData{});
        selection.isFirstTime = false;
        selection.continue_gameID = unlocked.front();
        Player().UpdateHexmoorGameSelectionData(selection);
    }
    AnalyticsManager::LogEvent(
        EventName::GameUnlock,
        {{"GameName", Preferences::Current().Text(UnlockedGameName)}, {"Source", TheApp().GetCurrentSelectedGameName()}}, true);
    AnalyticsManager::LogOfGame(EventName::NewGameUnlockPopup);
}

// ---- Leaving ----

void GameUnlockManager::BackToLevelSelection() { LeaveChapter(&MainApp::LoadMainMenu); }

void GameUnlockManager::BackToHomeScreen() {
    int game = mGamesToUnlock.empty() ? 0 : static_cast<int>(mGamesToUnlock.front());
    Preferences::Current().Set(UserGameData::cCurrentGame, game);
    LeaveChapter(&MainApp::LoadGameSelectionScreen);
    AnalyticsManager::LogOfGame(EventName::NewGameUnlockPopupTap);
}

} // namespace Quarrow::Game::Common
